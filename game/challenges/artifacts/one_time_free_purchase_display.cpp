/*
 * Offers something for free and remembers that it was taken. On start it makes sure that the saved
 * flag exists, then announces whether the offer stands. Claim sets the flag and announces first
 * the claim, then the end of the offer.
 */
#include "game/challenges/artifacts/one_time_free_purchase_display.h"

#include "engine/types/describe.h"
#include "game/save/save_manager.h"

namespace Gameplay::Artifacts {

void OneTimeFreePurchaseDisplay::WhenStarted() {
  // A screen that is made when it is first asked for comes after the scene's saved fields.
  if (!saveClaimedFreePurchase) {
    Zorv::Save::SaveManager::InitializeVariantSaveValues(*this, engine::TypeFor<OneTimeFreePurchaseDisplay>());
  }
  // Must follow the step above, as FreePurchaseAvailable reads through the saved flag.
  onSetFreePurchaseAvailable.Raise(FreePurchaseAvailable());
}

void OneTimeFreePurchaseDisplay::Claim() {
  if (!FreePurchaseAvailable()) return;
  // Set before the events, so a listener that asks FreePurchaseAvailable, or calls Claim again,
  // already finds the offer gone.
  saveClaimedFreePurchase->SetValue(true);
  onClaimFreePurchase.Raise();
  onSetFreePurchaseAvailable.Raise(false);
}

void OneTimeFreePurchaseDisplay::Describe(engine::TypeOf<OneTimeFreePurchaseDisplay>& type) {
  using Self = OneTimeFreePurchaseDisplay;
  type.Base<engine::Component>()
      .Implements<Zorv::Save::ISaveValueVariant>()
      .Field("oneTimePurchaseId", &Self::oneTimePurchaseId)
      .Field("onSetFreePurchaseAvailable", &Self::onSetFreePurchaseAvailable)
      .Field("onClaimFreePurchase", &Self::onClaimFreePurchase)
      .Field("useRemoteToggle", &Self::useRemoteToggle)
      .Field("saveClaimedFreePurchase", &Self::saveClaimedFreePurchase,
             Zorv::Save::ManagedSaveValueAttribute("FreePurchaseClaimed"))
      .Operation("Claim", &Self::Claim);
}
static const engine::Registered<OneTimeFreePurchaseDisplay> registeredFreePurchase;

}  // namespace Gameplay::Artifacts
