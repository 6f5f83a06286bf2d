/*
 * Lists the stage's unlocks that aren't collected yet, one row for each, and connects their
 * purchases to sounds, flying sats and the scene's events about gems. The rows are built at the
 * first display and again at each change of stage; in between they remove themselves. The index of
 * the last skip that was too dear links a row's complaint to the later unlock that settles it.
 */
#include "game/floor/panels/global_unlock_screen.h"

#include <utility>

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/panels/sat_marks.h"
#include "game/sats/wallet/marrowfen_sat_helper.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Economy {

void GlobalUnlockScreen::OnDisplay() {
  UiScreen::OnDisplay();
  // Later displays keep the rows and the handlers. Connecting them again would run each one twice.
  if (std::exchange(setup, true)) return;
  BuildRows();
  Stages::StageManager::OnStageChanged() += {this, &GlobalUnlockScreen::BuildRows};
  UnlockManager::UnlockAdded() += {this, [this](int index) {
                                     ShowWhetherComplete();
                                     // However the wait ended, the gems asked for are no longer
                                     // needed. The initial -1 matches no unlock.
                                     if (index == tooDearToSkip) onGemsNotNeeded.Raise();
                                   }};
}

void GlobalUnlockScreen::BuildRows() {
  // The stage can change while the list is closed, so inactive rows have to be found as well.
  for (GlobalUnlockDisplay* row : SlotsHolder().AllBelow<GlobalUnlockDisplay>(engine::Include::Inactive))
    row->Dispose();
  for (int index = 0; index < CurrentLevelPropertiesAccessor::GetUnlockCount(); ++index) {
    if (!UnlockManager::IsUnlockUnlocked(index)) AddRow(index);
  }
  ShowWhetherComplete();
}

void GlobalUnlockScreen::AddRow(int index) {
  engine::Object& object = unlockDisplayTemplate->Copy(&SlotsHolder());
  object.SetName("UnlockRow");
  auto& row = object.Require<GlobalUnlockDisplay>();

  // Holds the row by reference, since the flight starts at its star. That works because only the
  // row's own button calls it.
  const auto celebrate = [&row, index] {
    Game::Audio::AudioManager::Instance()->Play("StationLevelUp");
    if (Game::Vuz::MarrowfenSatHelper::RequestAddSat(Stages::StageStar::OfUnlock(index)))
      SendSatFlying(row.StarIcon().Owner().Position());
  };
  row.Setup(index, {this, celebrate}, {this, [this, index](double missing) {
                                         tooDearToSkip = index;
                                         // The index is noted first, so it is already known to
                                         // whatever the event sets off.
                                         onGemsMissing.Raise(missing);
                                       }});
}

bool GlobalUnlockScreen::HasSomethingToBuy() const {
  return UnlockManager::GetHasAffordableUnlock(CurrencyWallet::Coins().CurrentAmount());
}

void GlobalUnlockScreen::ShowWhetherComplete() const {
  allUnlocksCompleteText->SetActive(UnlockManager::HasAllUnlocks());
}

void GlobalUnlockScreen::Describe(engine::TypeOf<GlobalUnlockScreen>& type) {
  using Self = GlobalUnlockScreen;
  type.Base<UiScreen>()
      .Field("unlockDisplayTemplate", &Self::unlockDisplayTemplate)
      .Field("unlockDisplayParent", &Self::unlockDisplayParent)
      .Field("allUnlocksCompleteText", &Self::allUnlocksCompleteText)
      .Field("onGemsMissing", &Self::onGemsMissing)
      .Field("onGemsNotNeeded", &Self::onGemsNotNeeded);
}
static const engine::Registered<GlobalUnlockScreen> registered;

}  // namespace Gameplay::Economy
