// The screens of a player who has come far: a crowded floor, the cash-out, a mine that is complete.
#include "app/whole_game/full_stage_test.h"
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/vuz_withdraw_data.h"
#include "game/stages/player/player_level_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Game::Vuz;
using namespace Gameplay::Stages;
using services::RemoteConfigTable;

// Starts on a late stage and goes on in one session to the end of the mine. The settings and the
// stage are fixed before the game is entered. Two offers compete after the sats are earned, so the
// first stops cope with either order. The cash-out is then walked page by page up to a payment,
// with its rarer pop-ups opened by direct calls. Completing the stage comes last, because it
// leaves the floor on which the other stops stand.
class LastStage : public ScreenTour {
  bool AsksForContrast() override { return true; }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"WithdrawUnlock", "WithdrawUnlock/Panel/Close", [] {
         // Counted from zero: stage 9 is the one whose scene is fetched below as Stage_10.
         SettleOnStage(9);
         RemoteConfigTable::Set("ads_start_seconds_played", "0");
         RemoteConfigTable::Set("sats_for_redeem_popup", "1000");
         RemoteConfigTable::Set("checklist_unlock_stage", "999");  // Its announcement has a tour of its own.
         Enter();
         SkipTutorial();
         // 620 stays below the 1000 set above for the redeem popup, so that one does not join in.
         EarnSats(620);
         WaitFor("CashOutLater");
         // CashOutLater can belong to either offer, so the close button tells which one came. If
         // it is this one, the stop is already there and no day has to pass.
         if (IsInReach("WithdrawUnlock/Panel/Close")) return;
         CloseIfShown("WalletBoost/Panel/Close");  // Both are due, there is one offer a day, and either may come first.
         Leave(24 * 3600);
         WaitFor("CollectEarnings");
         Tap("CollectEarnings");
         WaitFor("CashOutLater");
       }},
      {"WalletBoost", "WalletBoost/Panel/Close", [] {
         // The offer may still be up from the stop before. It is closed first, so that its own
         // button can be tapped to open it.
         CloseIfShown("WalletBoost/Panel/Close");
         Tap("OpenWalletBoost");
       }},
      {"hud", "AdBanner", [] {
         FillTheStage(engine::Scenes::ByName("Stage_10"));
         // A balance of 888 trillion gives the counter a large amount to show.
         Wallet(CurrencyType::SoftCurrency).AddCurrency(8.88e14);
         // 25 hours, so a full day has passed since the last offer, with an hour to spare.
         Leave(25 * 3600);
         WaitFor("CollectEarnings");
         Tap("CollectEarnings");
         // At its most crowded.
         for (const char* name : {"FreeBoost", "FreeBoostPrompt"}) engine::Scenes::Active().Find(name)->SetActive(true);
         WaitForWords("ad_boost_welcome");
       }, IsNotTried},
      {"late_panel", "BuyLevel", Taps({"Station1/Signpost"})},
      {"CashOut", "NextPage", Taps({"SatsCounter"}), IsNotTried},
      {"cash_out_wallet", "NextPage", Taps({"NextPage"}), IsNotTried},
      {"cash_out_redeem", "Redeem", Taps({"NextPage"})},
      {"cash_out_paid", "KeepDigging", Taps({"SatsCounter", "Redeem", "digger"})},
      {"BonusClaim", "ClaimBonus", Awaits("ClaimBonus")},
      {"cash_out_cooldown", "Okay", Taps({"SatsCounter"})},
      {"cash_out_paused", "Okay", [] { VuzManager::Instance()->Screen().ShowDisabledPopup(); Play(1); }},
      {"cash_out_gamertag", "KeepGamertag", [] { VuzManager::Instance()->Screen().OpenConfirmPopup(); Play(1); }},
      {"RemoveAdsOffer", "BuyRemoveAds", [] {
         engine::Scenes::Active().Find("RemoveAdsOffer")->Require<Zorv::UI::UiScreen>().Display(false);
         Play(1);
       }},
      {"LevelUp", "TakeLevel", [] { PlayerLevelManager::Instance().AddXp(300); WaitFor("TakeLevel"); }},
      {"MineComplete", "OpenNextMine", [] {
         // The stage is marked complete while the player is still on it; leaving it then leads to
         // the rewards.
         StageManager::ApplyStageComplete();
         StageManager::LeaveLevel();
         WaitFor("TakeRewards");
         Tap("TakeRewards");
         // A new level may come with the rewards. It is taken only if it is there, and the wait
         // for CompleteMine follows either way.
         if (CanTap("TakeLevel")) Tap("TakeLevel");
         WaitFor("CompleteMine");
         Tap("CompleteMine");
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<LastStage> lastStage("LastStage");

}  // namespace
}  // namespace app
