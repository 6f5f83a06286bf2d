/*
 * Plays the game by itself. Act receives each frame's length, moves a clock on and, once the next
 * glance is due, asks the habits in order of rank until one returns true. Habits reach the screen
 * through functions such as Tap, TapControl and PressBack, which record the move in CountMove
 * before Hands carries it out. All of them share one state: CountMove sets the earliest next
 * glance and counts repeats, while Note marks progress. Too many repeats or too long without
 * progress ends in GiveUp, which throws.
 */
#include "app/keen/keen_player.h"

#include <algorithm>
#include <deque>
#include <optional>

#include "app/hands.h"
#include "app/keen/habit.h"
#include "app/keen/savings.h"
#include "app/look.h"
#include "app/player.h"
#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/platform/system_overlay.h"
#include "engine/text/format.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_hits.h"
#include "engine/ui/ui_rect.h"
#include "engine/ui/widget.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app::Keen {
namespace {

using namespace engine;

constexpr double kQuickPace = 0.3;
constexpr double kSecondsOfHold = 2;
constexpr double kSecondsBetweenGlances = 1;
constexpr double kSecondsBetweenSearches = 60;

// When it gives up.
constexpr std::size_t kMovesTold = 8;
// The first move of a run counts as 0 repeats, so this limit is met when the same move has
// followed itself 60 times. Note sets the count back to 0.
constexpr int kMostRepeats = 60;
constexpr double kMostSecondsWithoutProgress = 30 * 60;

struct State {
  bool hasBegun = false;
  double played = 0;
  double nextGlance = 0;
  double lastProgress = 0;
  std::deque<std::string> lastMoves;  // The latest first, without repeats.
  int repeats = 0;
  int looksAround = 0;
  bool hoards = false;
  double pace = kQuickPace;
  std::vector<std::string> ignored;
};
constinit Static<State> state;

// Habits are globals of several source files and register while those are being initialised, in no
// fixed order between files. A static inside the function exists by the time the first of them
// asks for it.
std::vector<const Habit*>& Habits() {
  static std::vector<const Habit*> byRank;
  return byRank;
}

// 3725 seconds give 1:02:05.
std::string TimePlayed() {
  const int seconds = static_cast<int>(state->played);
  return FormatInvariant("{0}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

[[noreturn]] void GiveUp(const std::string& why) {
  std::string report = "The keen player can't go on at " + TimePlayed() + ": " + why + ". Its moves, latest first:\n";
  for (const std::string& move : state->lastMoves) report += "  " + move + "\n";
  throw Error(report);
}

// Must run before the touch it describes, so that a stuck player throws instead of touching again.
// Callers that want another wait than the pace have to set nextGlance after this call.
void CountMove(std::string move) {
  const bool isRepeat = !state->lastMoves.empty() && move == state->lastMoves.front();
  state->repeats = isRepeat ? state->repeats + 1 : 0;
  state->nextGlance = state->played + state->pace;
  if (!isRepeat) state->lastMoves.push_front(std::move(move));
  if (state->lastMoves.size() > kMovesTold) state->lastMoves.pop_back();
  if (state->repeats >= kMostRepeats) GiveUp("it has made the same move " + std::to_string(kMostRepeats) + " times");
}

// Hands count from the top left, and want whole pixels on the screen.
Vec2 ForHands(Vec2 pixel) {
  // The last pixel is one less than the size: on a screen 1920 high, y = 100.7 becomes 1919 - 100
  // = 1819. The clamps keep a point beyond the edge on the screen.
  const Vec2 last = Screen::Size() - Vec2{1, 1};
  return {Clamp(std::floor(pixel.x), 0.f, last.x), Clamp(last.y - std::floor(pixel.y), 0.f, last.y)};
}

// Some colliders lie everywhere, such as the camera's bounds: the barest spot is the one with the fewest.
std::size_t ThingsAt(Vec2 pixel) { return Collider::RaycastAll(Camera::Main()->ScreenPointToRay(pixel)).size(); }

// Draws what is at that pixel towards the middle of the screen, from a spot where the press opens nothing.
bool DragFloor(Vec2 pixel) {
  // The drag goes from the pixel's side towards the middle, by half the screen's width at most, so
  // a far target takes several drags.
  const Vec2 middle = Screen::Size() / 2;
  const Vec2 way = MoveTowards(Vec2{}, middle - pixel, middle.x);
  std::vector<Vec2> grips;
  for (const float y : {0.f, 0.15f, -0.15f, 0.3f, -0.3f}) {
    for (const float x : {0.f, 0.3f, -0.3f, 0.6f, -0.6f}) {
      // Half of the way lies on each side of the middle. On a screen of 1000 by 2000 with a way of
      // (500, 0), the first grip is (250, 1000) and the drag ends at (750, 1000). The offsets
      // shift the whole stroke to find a start that no UI covers.
      const Vec2 grip = middle - way / 2 + Scaled(middle, {x, y});
      if (Screen::Bounds().Contains(grip) && !TopUiHitAt(grip)) grips.push_back(grip);
    }
  }
  // ThingsAt needs the camera, so this check has to come before the search for the barest grip.
  // Among equals the earliest wins, which is the one nearest to the plain centred stroke.
  if (grips.empty() || !Camera::Main()) return false;
  const Vec2 from = std::ranges::min(grips, {}, &ThingsAt);
  Hands::Drag(ForHands(from), ForHands(from + way));
  return true;
}

// False when the row's position is already within the viewport, as scrolling would gain nothing.
// Otherwise the stroke is centred in the viewport and at most 0.8 of its shorter side: in one of
// 600 by 1000 it reaches no further than 240 pixels from the middle, so both ends stay inside.
bool DragList(const ScrollView& list, const Object& row) {
  const UiRect& viewport = list.Viewport();
  const Rect window = Canvas::PixelBounds(viewport.LocalRect(), Canvas::ToPixels(viewport.Owner()).value());
  const Vec2 place = ToVec2(row.Position());
  if (window.Contains(place)) return false;
  const Vec2 middle = window.Min() + window.Size() / 2;
  const Vec2 way = MoveTowards(Vec2{}, middle - place, Min(window.width, window.height) * 0.8f);
  Hands::Drag(ForHands(middle - way / 2), ForHands(middle + way / 2));
  return true;
}

// It moves with the floor, so no drag brings out what lies behind it.
bool IsBehindStationPanel(const Object& target) {
  if (Canvas::RootAbove(target) || !Camera::Main()) return false;
  const Object* cover = TopUiHitAt(ToVec2(Camera::Main()->WorldToScreenPoint(target.Position())));
  return cover && cover->Path().find("/StationPanel/") != std::string::npos;
}

// True means that a drag was made, not that the target can now be tapped; a later glance finds
// that out. UI outside a list can't be moved, and a target in the world needs a collider.
bool BringIntoReach(const Object& target) {
  if (const auto* list = target.GetAbove<ScrollView>()) return DragList(*list, target);
  if (Canvas::RootAbove(target) || !Camera::Main() || !target.GetBelow<Collider>()) return false;
  return DragFloor(ToVec2(Camera::Main()->WorldToScreenPoint(target.Position())));
}

// Runs once, from the first Act. A second run would add every handler again, and each deed would
// be logged twice.
void Begin() {
  state->hasBegun = true;
  Scenes::SceneLoaded() += [](const Scene&, LoadMode) { LookAround(); };
  Zorv::UI::UiScreenManager::ScreenMadeAction() += [](Zorv::UI::UiScreen&) { LookAround(); };
  for (const Habit* habit : Habits()) {
    if (habit->watch) habit->watch();
  }
}

}  // namespace

// app/keen/castle_habit.cpp is about the castle.
static std::string_view SubjectOf(std::string_view file) {
  // Without a slash, rfind gives npos and adding 1 wraps to 0, so a bare file name is kept whole.
  // The cut also fits names ending in "_habits".
  file.remove_prefix(file.rfind('/') + 1);
  return file.substr(0, file.find("_habit"));
}

// upper_bound puts a habit behind those of equal rank, so within one file the order of definition
// decides who is asked first. The list keeps the pointer, so a habit has to live as long as the
// player runs.
Habit::Habit(Rank rank, bool (*act)(), void (*watch)(), std::source_location place)
    : rank(rank), act(act), watch(watch), subject(SubjectOf(place.file_name())) {
  Habits().insert(std::ranges::upper_bound(Habits(), rank, {}, &Habit::rank), this);
}

bool IsSlow() { return state->pace > kSecondsOfHold; }

// True means that a move was made, be it the tap, the back key or a drag, and the caller should
// stop there for this glance. False leaves the turn to the next candidate.
static bool Press(Object& target, double seconds) {
  if (!target.IsActiveInHierarchy() || SystemOverlay::Current()) return false;
  if (const std::optional<Vec2> pixel = TapPointIfInReach(target)) {
    CountMove("a tap on " + target.Path());
    seconds > 0 ? Hands::Hold(ForHands(*pixel), seconds) : Hands::Tap(ForHands(*pixel));
    return true;
  }
  if (IsBehindStationPanel(target)) {
    PressBack();
    return true;
  }
  if (!BringIntoReach(target)) return false;
  CountMove("a drag towards " + target.Path());
  state->nextGlance = state->played + kQuickPace;  // One move with the tap that follows.
  return true;
}

bool Tap(Object& target) { return Press(target, 0); }

bool TapOrHold(Object& target) { return Press(target, IsSlow() ? kSecondsOfHold : 0); }

bool Tap(const Object& parent, std::string_view name) {
  Object* target = parent.FindBelow(name);
  const Widget* widget = target ? target->Get<Widget>() : nullptr;
  return target && !(widget && widget->LooksOff()) && Tap(*target);
}

// Several controls may share the name; those that look off or can't be pressed are passed over
// until one takes the tap.
bool TapControl(std::string_view name) {
  return std::ranges::any_of(Every<Widget>(), [&](const Widget* control) {
    return control->Owner().Name() == name && !control->LooksOff() && Tap(control->Owner());
  });
}

// A spot outside the screen is dragged closer instead. It counts as the same move either way, so a
// spot that stays out of reach ends in GiveUp.
void TapAt(Vec2 pixel, std::string_view what) {
  CountMove("a tap on " + std::string(what));
  if (Screen::Bounds().Contains(pixel)) return Hands::Tap(ForHands(pixel));
  DragFloor(pixel);
}

void PressBack() {
  CountMove("the back key" + (FrontScreen() ? " on " + FrontScreen()->Owner().Path() : ""));
  Hands::PressKey("Escape");
}

void Log(const std::string& deed) { engine::Log::Info("Keen " + TimePlayed() + " " + deed); }

// Resets both reasons for giving up, the clock without progress and the repeats. Log alone resets
// neither, so deeds that prove no progress belong there.
void Note(const std::string& achievement) {
  state->lastProgress = state->played;
  state->repeats = 0;
  Log(achievement);
}

Zorv::UI::UiScreen* FrontScreen() {
  const auto& screens = Zorv::UI::UiScreenManager::ActiveUiScreens();
  return screens.empty() ? nullptr : screens.back().Get();
}

bool IsOn(std::string_view screen) { return FrontScreen() && FrontScreen()->Owner().Name() == screen; }

void LookAround() { ++state->looksAround; }

// Grows with each LookAround and each full minute played: 3 looks and 130 seconds give 3 + 2 = 5.
int SearchRound() { return state->looksAround + static_cast<int>(state->played / kSecondsBetweenSearches); }

void SetHoards(bool value) { state->hoards = value; }

bool Hoards() { return state->hoards; }

void SetPace(double seconds) { state->pace = seconds; }

// Replaces the former list. Every name is checked before anything is stored, so a misspelt one
// throws and leaves the old list in force.
void Ignore(std::vector<std::string> subjects) {
  for (const std::string& subject : subjects) {
    if (std::ranges::count(Habits(), subject, &Habit::subject) == 0) {
      throw Error("The keen player has no habit called \"" + subject + "\": app/keen/ has a file for each.");
    }
  }
  state->ignored = std::move(subjects);
}

// Nobody gets around the first lessons.
bool Ignores(std::string_view subject) {
  using Gameplay::Tutorial::TutorialManager;
  const bool isBeginner = TutorialManager::Instance() && !TutorialManager::HasCompletedBasicTutorial();
  return !isBeginner && std::ranges::count(state->ignored, subject) > 0;
}

void Act(double seconds) {
  if (!state->hasBegun) Begin();
  state->played += seconds;
  // The clock above runs on while the player waits or its hands are busy, so waiting counts
  // towards the time without progress.
  if (state->played < state->nextGlance || Hands::IsBusy()) return;
  if (state->played - state->lastProgress > kMostSecondsWithoutProgress) GiveUp("it has got nowhere for half an hour");

  // A dialog answers nobody while it opens.
  if (const auto* screen = FrontScreen(); screen && screen->IsTransitioning()) return;

  state->nextGlance = 0;
  const bool isAtIt =
      std::ranges::any_of(Habits(), [](const Habit* habit) { return !Ignores(habit->subject) && habit->act(); });
  // The later time wins. With a pace of 5, a tap at 10 keeps the 15 that CountMove set; a habit
  // that returned true without a move is asked again at 10.3, and an idle player looks again at
  // 11.
  state->nextGlance = std::max(state->nextGlance, state->played + (isAtIt ? kQuickPace : kSecondsBetweenGlances));
}

void Play(double seconds) {
  app::Play({}, seconds, [](double frame) {
    Act(frame);
    return true;
  });
}

void PlayUntil(const std::function<bool()>& goal, double mostSeconds) {
  app::Play({}, mostSeconds, [&](double frame) {
    if (goal()) return false;
    Act(frame);
    return true;
  });
  // Asked once more because the last frame may have reached the goal. The goal should therefore
  // bear being called again after it was met.
  if (!goal()) GiveUp("its time is up");
}

}  // namespace app::Keen
