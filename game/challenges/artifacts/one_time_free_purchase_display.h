// Something that each player may take once, for nothing.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/data/remote_config/remote_values.h"
#include "game/save/saved.h"

namespace Gameplay::Artifacts {

class OneTimeFreePurchaseDisplay : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  // Tells the saved flags of several offers apart, so each offer needs an id of its own.
  std::string SaveValueVariant() const override { return oneTimePurchaseId; }
  // Without useRemoteToggle the remote value isn't asked, and the offer is on.
  bool FreePurchaseActive() const { return !useRemoteToggle || freePurchaseActive.Value(); }
  // While the offer is active this reads the saved flag, which must exist by then; WhenStarted
  // sees to that at the latest.
  bool FreePurchaseAvailable() const { return FreePurchaseActive() && !saveClaimedFreePurchase->Value(); }
  // Hands it over, if it is still to be had.
  void Claim();

  static void Describe(engine::TypeOf<OneTimeFreePurchaseDisplay>& type);

 private:
  void WhenStarted() override;

  // Set in the scene, and needed before the saved flag is set up, because it is the flag's
  // variant.
  std::string oneTimePurchaseId;
  engine::SceneEvent<bool> onSetFreePurchaseAvailable;
  engine::SceneEvent<> onClaimFreePurchase;
  bool useRemoteToggle = false;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveClaimedFreePurchase;
  Zorv::RemoteConfig::RemoteBool freePurchaseActive{"free_purchase_active", true};
};

}  // namespace Gameplay::Artifacts
