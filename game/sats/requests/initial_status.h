// How far the starting balance has got in this run.
#pragma once

namespace Zorv::Security {

class InitialStatus {
 public:
  // For five seconds after a sending, unless the answer comes sooner.
  static bool WaitingForResponse();
  static bool HasSentAndReceived();

  static void RegisterAsSent();
  static void TryRegisterAsReceived();
};

}  // namespace Zorv::Security
