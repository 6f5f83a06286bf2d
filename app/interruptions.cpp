/*
 * Keeps count of how often the game talks to the player out of turn. On each update it looks for
 * hands, bubbles and unasked screens that speak together, or that speak while the mine is still
 * empty. Separately, it is told of each dialog that opens, and counts those by day and by the time
 * since the last. The totals go into the run's figures when these are collected.
 */
#include "app/interruptions.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/input/input.h"
#include "engine/platform/run_figures.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/floor/stations/item_station.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/ui/hud/bubble.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/tutorial/pointing_hand.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app {
namespace {

using namespace engine;
using Game::UI::Weight;
using Gameplay::Tutorial::PointingHand;
using Gameplay::Tutorial::TutorialManager;
using Zorv::UI::UiScreen;
using Zorv::UI::UiScreenManager;

constexpr double kSecondsBetweenLooks = 0.25;
constexpr float kSecondsFromTapToScreen = 4;            // Some ask the backend first.
// That is 898 seconds: a gap of 897 counts as hasty, one of 898 doesn't.
constexpr double kSecondsBetweenDialogs = 15 * 60 - 2;  // The rule goes by whole seconds.

struct Kind {
  std::string latest;  // What was said, while it goes on.
  int times = 0;
};

// Those that had their turn, but for what answers the player.
struct Dialogs {
  DateTime day;
  int today = 0;
  int mostInADay = 0;
  // Lets the first dialog pass even at time 0, as the gap is then exactly 898.
  double last = -kSecondsBetweenDialogs;
  int hasty = 0;
};

struct State {
  double nextLook = 0;
  std::size_t openScreens = 0;
  std::vector<Ref<UiScreen>> unasked;
  Kind atOnce;
  Kind early;
  Dialogs dialogs;
};
constinit Static<State> state;

void NoteUnaskedScreens() {
  const auto& open = UiScreenManager::ActiveUiScreens();
  // A screen is unasked if the number of open ones grew while the input had been quiet for 4
  // seconds. Just the topmost is noted, even if several opened since the last update.
  if (open.size() > state->openScreens && Input::IsQuietFor(kSecondsFromTapToScreen))
    state->unasked.push_back(open.back());
  state->openScreens = open.size();
  std::erase_if(state->unasked, [](const auto& screen) { return !screen || !screen->IsDisplaying(); });
}

std::vector<std::string> Speakers() {
  std::vector<std::string> speakers;
  for (const PointingHand* hand : Scenes::All<PointingHand>()) {
    const Object* words = hand->Owner().FindBelow("Advice");
    // A hand that both points and gives advice is still one speaker.
    if (hand->Spot() || (words && words->IsActiveSelf())) speakers.push_back("the hand of " + hand->Owner().Name());
  }
  for (const auto* bubble : Scenes::All<Game::UI::Bubble>()) {
    if (bubble->IsSeen()) speakers.push_back("the bubble " + bubble->Owner().Name());
  }
  for (const auto& screen : state->unasked) {
    if (dynamic_cast<const Gameplay::Economy::ClaimOfflineEarningsScreen*>(screen.Get())) continue;
    speakers.push_back("the screen " + screen->Owner().Name());
  }
  return speakers;
}

void Count(Kind& kind, const std::string& heading, const std::string& said) {
  // The latest is replaced even by an empty text, which is how an interruption ends. "A", "A", "",
  // "A" counts twice, and a change from "A" to "B" counts as a new one.
  if (std::exchange(kind.latest, said) == said || said.empty()) return;
  ++kind.times;
  Log::Info(heading + said);
}

void ListenAround() {
  // Done on every update, before the limit below, because it compares the number of screens with
  // that of the update before. A later look could mistake an answer to a tap for an unasked
  // screen.
  NoteUnaskedScreens();
  if (Time::UnscaledNow() < state->nextLook) return;
  state->nextLook = Time::UnscaledNow() + kSecondsBetweenLooks;

  const std::vector<std::string> speakers = Speakers();
  const std::string said = Join(speakers, " and ");
  const bool isEmptyMine = Scenes::Get<Gameplay::ItemStation>() && TutorialManager::HasCompletedBasicTutorial() &&
                           Gameplay::Economy::UpgradeManager::IsMineEmpty();
  // A single speaker interrupts nobody, so the empty text is passed and ends what was going on.
  Count(state->atOnce, "At once: ", speakers.size() > 1 ? said : "");
  Count(state->early, "Before the first station: ", isEmptyMine ? said : "");
}

std::string DialogInFront() {
  // An overlay lies over the game's own screens, so its title goes first.
  if (SystemOverlay::Current()) return SystemOverlay::Current()->title;
  const auto& open = UiScreenManager::ActiveUiScreens();
  return open.empty() ? "?" : open.back()->Owner().Name();
}

void CountDialog(Weight weight) {
  const bool isAnswer = weight == Weight::Urgent;
  Log::Info((isAnswer ? "In answer: " : "By itself: ") + DialogInFront());
  // Answers are logged but leave the day's count and the time of the last dialog as they were.
  if (isAnswer) return;
  Dialogs& dialogs = state->dialogs;
  const DateTime today = Time::LocalNow().Date();
  // A new local date starts the count again, while mostInADay keeps the highest that any day
  // reached.
  if (std::exchange(dialogs.day, today) != today) dialogs.today = 0;
  dialogs.mostInADay = std::max(dialogs.mostInADay, ++dialogs.today);
  const double now = Time::UnscaledNow();
  if (now - std::exchange(dialogs.last, now) < kSecondsBetweenDialogs) ++dialogs.hasty;
}

}  // namespace

void Interruptions::Watch() {
  Game::UI::DialogTurns::OnOpened() += &CountDialog;
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &ListenAround;
  // The numbers are read when the figures are collected, not when Watch is called.
  RunFigures::Collecting() += [](Json& figures) {
    figures.Set("interruptions", OfOneAnother());
    figures.Set("interruptionsOfStart", OfTheStart());
    figures.Set("dialogsInADay", state->dialogs.mostInADay);
    figures.Set("hastyDialogs", state->dialogs.hasty);
  };
}

int Interruptions::OfOneAnother() { return state->atOnce.times; }
int Interruptions::OfTheStart() { return state->early.times; }

}  // namespace app
