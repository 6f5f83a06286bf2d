/*
 * Gives away one pack per period. A saved flag tells whether it was claimed: Claim sets it and
 * opens the pack, and a reset clears it and announces the pack again.
 */
#include "game/store/items/timed_cosmetic_pack_handler.h"

#include "engine/types/describe.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"

namespace Gameplay::Offers {

void TimedCosmeticPackHandler::Claim() {
  if (!IsAvailable()) return;
  // Set before the pack opens, so a second Claim from within the opening would stop at the check
  // above.
  saveHasClaimed->SetValue(true);
  packHandler->OpenPack(packId);
  OnPackAvailableStateChanged.Raise(false);
}

void TimedCosmeticPackHandler::OnReset() {
  saveHasClaimed->SetValue(false);
  OnPackAvailableStateChanged.Raise(true);
}

void TimedCosmeticPackHandler::Describe(engine::TypeOf<TimedCosmeticPackHandler>& type) {
  using Self = TimedCosmeticPackHandler;
  type.Base<TimedResettableHandler>()
      .Field("packId", &Self::packId)
      .Field("packHandler", &Self::packHandler)
      .Field("saveHasClaimed", &Self::saveHasClaimed, Zorv::Save::ManagedSaveValueAttribute("HasClaimed", true))
      .Operation("Claim", &Self::Claim);
}
static const engine::Registered<TimedCosmeticPackHandler> registered;

}  // namespace Gameplay::Offers
