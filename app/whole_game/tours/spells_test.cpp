// The spellbook, from the first free spell to the prizes of an improvement, and the power rating.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/challenges/artifacts/artifact_manager.h"

namespace app {
namespace {

// Goes from the first free spell through two improvements to the prizes, and then by way of the
// profile to the power rating and its tips. Several stops leave their screen open because the next
// way goes on from it, so closing one earlier would break the taps that follow. The contrast of
// the texts is checked at each stop too.
class Spells : public ScreenTour {
  bool AsksForContrast() override { return true; }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"Spellbook", "tip_chance/Medal", [] {
         EnterAt(2);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Spells);
         Wallet(CurrencyType::HardCurrency).SetCurrency(500);
         Play(1);
         // The lesson has to be out of the way before the taps, which go where this tour wants and
         // not where a lesson leads.
         SkipTutorial();
         Taps({"OpenUnlocks", "OpenSpellbook", "LearnFree"})();
       }, IsNotTried},
      {"SpellMilestones", "SpellMilestonesScreen/Panel/Close", Taps({"all_income_boost/Medal"})},
      {"SpellRewards", "CollectPrizes", [] {
         Taps({"all_income_boost/Learnt/Improve", "all_income_boost/Learnt/Improve"})();
         WaitFor("CollectPrizes");
       }, IsNotTried},
      {"PowerRating", "PowerRatingScreen/Panel/Close", [] {
         for (auto* spell : Gameplay::Artifacts::ArtifactManager::Artifacts()) spell->Unlock();
         // The prizes are still open from the stop before. The screens are closed from the top
         // down until the profile can be reached.
         Taps({"CollectPrizes", "SpellbookScreen/Panel/Close", "UnlockScreen/Panel/Close", "OpenProfile", "OpenPowerRating"})();
         Play(1);
       }, IsNotTried},
      {"PowerTips", "PowerTipsScreen/Panel/Close", [] {
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         Tap("OpenTips");
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<Spells> spells("Spells");

}  // namespace
}  // namespace app
