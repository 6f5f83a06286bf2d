// The choice between the device's account and the one that the games sign-in belongs to.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Authentication {

class AuthComponent;

struct AuthMultipleAccountsInfoDetailed {
  AuthComponent* PrimaryAuthComponent = nullptr;
  CloudSave::CloudSaveState PrimaryCloudSaveState;
  AuthComponent* RecoverableAuthComponent = nullptr;
  std::optional<CloudSave::CloudSaveState> RecoverableCloudSaveState;  // None for an account that never saved.
  // The device moves away from its account, but another games identity still leads there.
  bool PrimaryAccountStaysInUse = false;
};

// Whichever progress the player keeps, the device moves to the games sign-in's account. A choice that is cancelled or
// fails leaves both accounts as they were, and returns at the next start.
class MultipleAccountsController {
 public:
  static void Initialize();
  // What the cards show, or showed last.
  static const AuthMultipleAccountsInfoDetailed& CurrentAuthMultipleAccountsInfoDetailed();

  // Whoever keeps sats in the device's account answers true.
  static inline engine::StaticEvent<bool&> HoldsSats;

  // Between these two the backend's session may be another account's: nothing may be uploaded or downloaded.
  static inline engine::StaticEvent<> ResolutionStartedAction;
  static inline engine::StaticEvent<> ResolutionEndedAction;
};

}  // namespace Zorv::Authentication
