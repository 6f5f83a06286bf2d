/*
 * Plays at random by drawing from one seeded generator and turning the draws into script lines
 * that are logged and followed. Act is the frame's entry: it keeps the clock, ends troubles,
 * audits the figures, and then lets the keen player, an overlay or a weighted draw decide the
 * move. Faults are recorded before they are set off, and the lines that undo them are kept until
 * the trouble ends. The order and number of draws are part of the game that a seed stands for, so
 * changing either changes every later move.
 */
#include "app/monkey/monkey.h"

#include <algorithm>
#include <cmath>

#include "app/hands.h"
#include "app/keen/keen_player.h"
#include "app/look.h"
#include "app/player.h"
#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/input/screen.h"
#include "engine/platform/run_figures.h"
#include "engine/platform/system_overlay.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "services/stand_in.h"

namespace app {
namespace {

using namespace engine;

constexpr double kSecondsBetweenAudits = 10;
constexpr double kMostSecondsTrapped = 300;
constexpr double kDay = 24 * 3600;

constexpr const char* kWords[] = {"Old Tom", "A&B&cc=x", "<b>{0}</b>", "-1", "Grubenlämpchen 矿", "'; --"};
constexpr const char* kLinks[] = {"mine://shop", "mine://login?code=1&state=", "mine://?%zz&=&a", "::"};
constexpr int kFailureCodes[] = {1, 2, 3, 401, 404, 429, 500, 503};

// Stops the run at the first number that is negative, infinite or not a number. Figures that
// aren't numbers are passed over.
void AuditFigures() {
  Json figures = Json::Object{};
  RunFigures::Collecting().Raise(figures);
  for (const auto& [name, value] : figures.Members()) {
    if (!value.IsNumber() || (std::isfinite(value.AsNumber()) && value.AsNumber() >= 0)) continue;
    throw Error(FormatInvariant("The figure \"{0}\" is {1}.", name, value.AsNumber()));
  }
}

// Pixels count from the bottom, script points from the top: on a screen 1080 high, pixel row 0
// becomes 1079.
std::string AsScriptPoint(Vec2 pixel) {
  return FormatInvariant("{0},{1}", static_cast<int>(pixel.x), Screen::Height() - 1 - static_cast<int>(pixel.y));
}

}  // namespace

void Monkey::Act(double seconds) {
  clock += seconds;
  // Stands before the early returns, so a trouble ends on time even while the keen player is being
  // aped.
  if (!remedies.empty() && clock >= troubleEnds) EndTrouble();
  if (clock >= nextAudit) {
    nextAudit = clock + kSecondsBetweenAudits;
    AuditFigures();
  }
  // Only PointOfSomething moves lastFree on, and only when it finds a target in reach.
  if (clock - lastFree > kMostSecondsTrapped) throw Error("The monkey has had nothing to tap for five minutes.");
  if (clock < apingEnds) return Keen::Act(seconds);
  if (Hands::IsThumbDown()) Hands::LiftThumb();
  // Busy hands put off the next move, except under an overlay, which is answered regardless.
  if (clock < nextMove || (Hands::IsBusy() && !SystemOverlay::Current())) return;

  // From the very next frame, which meets screens in motion, to long enough for them to settle.
  nextMove = clock + OnAnyScale(0.02, 3);
  if (SystemOverlay::Current()) return AnswerOverlay();
  // Emptied before the tap, so it is made once.
  if (!secondTap.empty()) return Do("tap " + std::exchange(secondTap, ""));
  MakeMove();
}

void Monkey::MakeMove() {
  struct Move {
    int inAThousand;
    void (Monkey::*make)();
  };
  // The weights must add up to 1000, or the highest rolls would make no move. A roll of 625 still
  // falls to the first entry; 626 leaves 0 there, goes below zero at the second and taps twice.
  static constexpr Move kMoves[] = {
      {626, &Monkey::TapSomething}, {120, &Monkey::TapTwice},   {70, &Monkey::TapAnywhere},
      {25, &Monkey::HoldSomething}, {50, &Monkey::Drag},        {55, &Monkey::PressBack},
      {10, &Monkey::Type},          {8, &Monkey::Leave},        {4, &Monkey::LeaveUntilTheTurn},
      {2, &Monkey::FollowLink},     {10, &Monkey::MakeTrouble}, {20, &Monkey::ApeTheKeenPlayer},
  };
  int roll = static_cast<int>(Below(1000));
  for (const Move& move : kMoves) {
    if ((roll -= move.inAThousand) < 0) return (this->*move.make)();
  }
}

void Monkey::TapSomething() { Do("tap " + PointOfSomething()); }

void Monkey::TapTwice() {
  secondTap = PointOfSomething();
  Do("tap " + secondTap);
  // Replaces the pause that Act has just drawn, so the second tap comes within a tenth of a
  // second.
  nextMove = clock + Between(0, 0.1);
}

void Monkey::TapAnywhere() { Do("tap " + AnyPoint()); }

void Monkey::HoldSomething() {
  // Drawn in a statement of its own: the order in which arguments are evaluated isn't fixed, and
  // one seed must give one game.
  const std::string point = PointOfSomething();
  Do(FormatInvariant("hold {0} {1:F2}", point, Between(0.2, 3)));
}

void Monkey::Drag() {
  const std::string from = AnyPoint();
  Do("drag " + from + " " + AnyPoint());
}

void Monkey::PressBack() { Do("back"); }

void Monkey::Type() { Do(Below(3) == 0 ? "key Enter" : std::string("type ") + kWords[Below(std::size(kWords))]); }

void Monkey::Leave() { Do(FormatInvariant("leave {0:F0}", OnAnyScale(1, 5 * kDay))); }

// Days, weeks and events begin and end at these hours, and this time it plays.
void Monkey::LeaveUntilTheTurn() {
  constexpr int kHours[] = {0, 7, 8};
  const DateTime now = Time::TrustedUtcNow();
  // One to seven days after today's midnight, at one of the hours above.
  const DateTime turn = now.Date().AddDays(1 + Below(7)).AddHours(kHours[Below(std::size(kHours))]);
  // Returns 2 to 200 seconds early, so that the turn comes during play. If the turn is 60 seconds
  // off and the lead is 100, the result would be -40, and the absence lasts 1 second instead.
  Do(FormatInvariant("leave {0:F0}", std::max((turn - now).TotalSeconds() - OnAnyScale(2, 200), 1.0)));
}

void Monkey::FollowLink() {
  faults.Order("link");
  Do(std::string("link ") + kLinks[Below(std::size(kLinks))]);
}

// Chance alone would never finish a stage.
void Monkey::ApeTheKeenPlayer() { apingEnds = clock + Between(1, 15); }

void Monkey::MakeTrouble() {
  // Troubles that pile up share the end set by the first, and are all undone together.
  if (remedies.empty()) troubleEnds = clock + OnAnyScale(3, 120);
  if (Below(4) == 0) {
    faults.Order("offline");
    remedies.push_back("online");
    return Do("offline");
  }
  const std::vector<std::string> parties = services::StandIn::Names();
  const std::string& party = parties[Below(parties.size())];
  // Every way is worded before one is picked, so the delay and the code use up draws even when
  // they go unused.
  const std::string ways[] = {FormatInvariant("late {0:F1}", OnAnyScale(1, 60)), "silent",
                              FormatInvariant("fail {0}", kFailureCodes[Below(std::size(kFailureCodes))])};
  faults.Order(party);
  remedies.push_back("outside " + party + " normal");
  Do("outside " + party + " " + ways[Below(std::size(ways))]);
}

void Monkey::EndTrouble() {
  // The list is emptied first, so Act sees no trouble left and the remedies aren't repeated.
  for (const std::string& line : std::exchange(remedies, {})) Do(line);
}

void Monkey::AnswerOverlay() {
  // The point was chosen on a screen that the overlay now covers.
  secondTap.clear();
  const Overlay& overlay = *SystemOverlay::Current();
  if (Below(50) == 0) return Leave();
  // Most adverts are watched to their end.
  if (overlay.buttons.empty() || (overlay.secondsLeft && Below(20) != 0)) return;
  Do("tap " + overlay.buttons[Below(overlay.buttons.size())].text);
}

// Logged before it is followed, so a move that throws is still the last one in the log.
void Monkey::Do(const std::string& line) {
  Log::Info(FormatInvariant("Monkey {0:F2} {1}", clock, line));
  Follow(ParseScript("0 " + line, "monkey").front());
}

std::string Monkey::AnyPoint() {
  // A separate statement fixes that x is drawn before y; within one sum the order would be open.
  const std::size_t x = Below(Screen::Width());
  return std::to_string(x) + "," + std::to_string(Below(Screen::Height()));
}

// Tries the targets in random order and drops those out of reach. If none is left, any point will
// do, but lastFree stays as it was and the time trapped runs on.
std::string Monkey::PointOfSomething() {
  for (std::vector<Object*> targets = TapTargets(); !targets.empty();) {
    const auto target = targets.begin() + Below(targets.size());
    if (const std::optional<Vec2> pixel = TapPointIfInReach(**target)) {
      lastFree = clock;
      return AsScriptPoint(*pixel);
    }
    targets.erase(target);
  }
  return AnyPoint();
}

// Both ends can be drawn. The product is a double before it is divided, so nothing is lost to
// whole numbers.
double Monkey::Between(double least, double most) { return least + (most - least) * dice() / dice.max(); }

// Even on the logarithm, so the least must be above zero. Between 0.02 and 3, half the draws lie
// below about 0.24, the root of their product.
double Monkey::OnAnyScale(double least, double most) { return std::exp(Between(std::log(least), std::log(most))); }

}  // namespace app
