// The keen player spends its gems in the spellbook: on a new spell before a further level, unless that is far cheaper.
#include <algorithm>

#include "app/keen/habit.h"
#include "app/keen/savings.h"
#include "engine/text/format.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_reward_screens.h"
#include "game/challenges/artifacts/artifact_ui_screen.h"
#include "game/challenges/power/power_feedback_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/floor/panels/global_unlock_screen.h"
#include "game/framework/conditions/condition_manager.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Artifacts;

// A new spell is worth this many of the cheapest level.
constexpr int kWorthOfNewSpell = 2;

// The cast keeps the half: a new spell at 25 ranks as 12.5, where whole numbers would give 12. A
// spell already unlocked ranks by its full upgrade cost.
double Reluctance(const Artifact* spell) {
  return spell->Unlocked() ? spell->UpgradeCost() : static_cast<double>(spell->UnlockCost()) / kWorthOfNewSpell;
}

// None while it is saving up.
const Artifact* AffordableSpell() {
  std::vector<const Artifact*> wishes;
  for (const Artifact* spell : ArtifactManager::OfferedArtifacts()) {
    if (spell->CanBeUpgraded()) wishes.push_back(spell);
  }
  // The next spell to learn joins the upgrades as one more candidate, and may be null when there
  // is none.
  if (const Artifact* next = ArtifactManager::NextToLearn()) wishes.push_back(next);
  const auto best = std::ranges::min_element(wishes, {}, &Reluctance);
  if (best == wishes.end()) return nullptr;
  // The full price counts here, not the halved one. With an upgrade at 60 and a new spell at 100,
  // the new one wins by 50 to 60; with 80 gems to spare the result is null and the player saves
  // on.
  const int price = (*best)->Unlocked() ? (*best)->UpgradeCost() : (*best)->UnlockCost();
  return price <= SpareGems() ? *best : nullptr;
}

bool WantsSpell() {
  return Zorv::Conditions::ConditionManager::IsConditionEnabled("ArtifactsEnabled") && AffordableSpell();
}

// The way to a spell takes three habits over several glances: this one opens the unlocks,
// OpenTheBook goes on from there to the spellbook, and LearnSpell taps the card. The first two ask
// WantsSpell, so the book isn't opened for a spell that can't be paid.
bool GoToTheBook() { return WantsSpell() && TapControl("OpenUnlocks"); }

bool OpenTheBook() {
  return Front<Gameplay::Economy::GlobalUnlockScreen>() && WantsSpell() && TapControl("OpenSpellbook");
}

bool LearnSpell() {
  const auto* book = Front<ArtifactUIScreen>();
  const Artifact* wish = book ? AffordableSpell() : nullptr;
  if (!wish) return false;
  const auto& cards = book->SpellDisplays();
  // Cards are matched by address, so a card must show the very object that AffordableSpell
  // returned. Without such a card nothing is tapped.
  const auto card = std::ranges::find(cards, wish, [](const auto& shown) { return shown->GetArtifactInfo(); });
  return card != cards.end() && Tap(*(*card)->ButtonAnchor());
}

bool CollectPrizes() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  // The screen is known by a component on its object, whatever its name.
  return screen && screen->Owner().Get<ArtifactRewardsCollectScreen>() && Tap(screen->Owner(), "CollectPrizes");
}

void LogPower() {
  using Power = Gameplay::PowerFeedback::PowerFeedbackManager;
  Log(engine::Format("has a lasting power of {0:0}% where {1:0}% are asked for", Power::CalculateMaxPower(),
                     Power::TargetPower()));
}

void WatchSpells() {
  // Power is a mere report and goes to Log; a learnt spell is noted and so counts as progress.
  Gameplay::Stages::StageManager::OnStageComplete() += &LogPower;
  Artifact::ArtifactUpgradedEvent() += [](const Artifact& spell) {
    Note("learns " + spell.ArtifactName() + " " + std::to_string(spell.CurrentLevel()));
  };
}

const Habit goToTheBook(Rank::Purchase, &GoToTheBook, &WatchSpells);
const Habit openTheBook(Rank::Screen, &OpenTheBook);
const Habit learnSpell(Rank::Screen, &LearnSpell);
const Habit collectPrizes(Rank::Screen, &CollectPrizes);

}  // namespace
}  // namespace app::Keen
