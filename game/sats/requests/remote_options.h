// The remote values of the sats client, read at every use. One that is absent or no integer gives its default.
#pragma once

namespace Zorv::Security::RemoteOptions {

// At least 1.
int AddRequestBatchSize();
int SystemIteration();
// In minutes.
int WithdrawFailTimeout();

}  // namespace Zorv::Security::RemoteOptions
