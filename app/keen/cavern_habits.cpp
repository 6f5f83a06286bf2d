// The keen player digs whenever the tank is full, and spends what it brings home on the machine.
#include <algorithm>
#include <array>
#include <functional>

#include "app/hands.h"
#include "app/keen/habit.h"
#include "engine/base/static.h"
#include "engine/input/screen.h"
#include "engine/navigation/navigation.h"
#include "engine/time/time.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"
#include "game/cavern/menu/cc_cavern_door.h"
#include "game/cavern/run/cc_gameplay_manager.h"

namespace app::Keen {
namespace {

using namespace Events::CrystalCavern;
using engine::Vec2;
using engine::Vec3;

// Where a thumb rests, in pixels from the top left of the screen.
Vec2 RestingPlace() { return engine::Scaled(engine::Screen::Size(), {0.5F, 0.78F}); }

// Whether no wall stands in between.
bool IsOpen(Vec3 from, Vec3 to) {
  constexpr float kStep = 0.5F;
  const Vec3 way = engine::Normalized(to - from);
  for (float walked = kStep; walked < engine::Length(to - from); walked += kStep) {
    const Vec3 place = from + way * walked;
    const auto floor = engine::Navigation::NearestFloorPoint(place, 0, engine::kAllAreas, engine::Obstacles::Ignore);
    if (!floor || engine::Distance(*floor, {place.x, floor->y, place.z}) > kStep / 2) return false;
  }
  return true;
}

// Where it got no further, and which way: before a gate, or at a corner that the machine doesn't fit round.
struct DeadEnd {
  Vec3 place;
  Vec3 way;
};

struct Drive {
  Vec3 place;  // where it came last, and when
  double since = 0;
  Vec3 way;
  Vec3 side = Vec3::Right();  // where it looks for the way out of a hall that it has cleared
  std::vector<DeadEnd> deadEnds;
};
constinit engine::Static<Drive> drive;

// Even the hardest rock gives way in less.
constexpr double kSecondsToGiveUp = 2.5;

void NoticeDeadEnd(Vec3 place) {
  const double now = engine::Time::Now();
  if (engine::Distance(place, drive->place) > 0.5F) {
    drive->place = place;
    drive->since = now;
  } else if (now - drive->since > kSecondsToGiveUp) {
    drive->deadEnds.push_back({place, drive->way});
    drive->since = now;
  }
}

bool LeadsToDeadEnd(Vec3 from, Vec3 way) {
  return std::ranges::any_of(drive->deadEnds, [&](const DeadEnd& end) {
    return engine::Distance(end.place, from) < 3 && engine::Dot(end.way, way) > 0.7F;
  });
}

// On into the cave, and along each wall until it ends.
Vec3 WayOut(Vec3 place) {
  constexpr float kAhead = 2;
  if (IsOpen(place, place + Vec3::Forward() * kAhead)) return Vec3::Forward();
  if (!IsOpen(place, place + drive->side * kAhead)) drive->side = -drive->side;
  return drive->side;
}

// To the rock that pays most for the way there.
Vec3 MostTemptingWay(const engine::Object& digger) {
  std::vector<std::pair<float, Vec3>> rocks;
  // More of the cave comes into view all the time.
  for (const CCDestructableRock* rock : engine::Scenes::All<CCDestructableRock>()) {
    const Vec3 place = rock->Owner().Position();
    rocks.emplace_back(static_cast<float>(1 + 2 * rock->Level()) / (1 + engine::Distance(place, digger.Position())),
                       place);
  }
  std::ranges::sort(rocks, std::greater(), [](const auto& rock) { return rock.first; });
  const auto best = std::ranges::find_if(rocks, [&](const auto& rock) {
    return !LeadsToDeadEnd(digger.Position(), engine::Normalized(rock.second - digger.Position())) &&
           IsOpen(digger.Position(), rock.second);
  });
  return best == rocks.end() ? WayOut(digger.Position()) : engine::Normalized(best->second - digger.Position());
}

void Steer(const engine::Object& digger) {
  if (!Hands::IsThumbDown()) Hands::PressThumb(RestingPlace());
  NoticeDeadEnd(digger.Position());
  const Vec3 way = drive->way = MostTemptingWay(digger);
  Hands::MoveThumb(RestingPlace() + Vec2{way.x, -way.z} * (0.12F * engine::Screen::Size().x));
}

bool Dig() {
  const auto diggers = Every<CCDiggerMovementHandler>();
  if (diggers.empty()) {
    if (Hands::IsThumbDown()) Hands::LiftThumb();
    drive->deadEnds.clear();
    return false;
  }
  const CCGameplayStage stage = CCGameplayManager::CurrentGameplayStage();
  // A thumb that came down before the cave was there has to begin anew.
  if (stage == CCGameplayStage::PreGameplay && Hands::IsThumbDown()) {
    Hands::LiftThumb();
    return true;
  }
  if (stage == CCGameplayStage::PreGameplay || stage == CCGameplayStage::ActiveGameplay) {
    Steer(diggers.front()->Owner());
    return true;
  }
  if (Hands::IsThumbDown()) Hands::LiftThumb();
  // A gate's offer is turned down, as any screen that it has no use for.
  if (stage == CCGameplayStage::Paused) return false;
  if (!TapControl("TakeHome")) TapControl("EndRun");
  return true;
}
const Habit dig(Rank::Screen, &Dig);

// However much fuel is stored, the mine is what they came for.
constexpr double kSecondsBetweenRuns = 600;
constinit engine::Static<double> nextRun;

bool IsReadyToDig() { return CCFuelHandler::IsFuelMax() && engine::Time::UnscaledNow() >= *nextRun; }

bool IsInWorkshop() { return engine::Scenes::Active().Name() == CCEventManager::CCEventSceneName; }

// Prizes of the ladder, and geodes: the first is cracked, and the rest left.
bool TakeWhatWasWon() {
  if (TapControl("ClaimAll")) return true;
  return IsInWorkshop() && std::ranges::any_of(std::array{"Claim", "CrackFree", "CloseGeodes", "LeaveGeodes"},
                                               [](const char* control) { return TapControl(control); });
}
const Habit takeWhatWasWon(Rank::Screen, &TakeWhatWasWon);

bool UseTheWorkshop() {
  if (!IsInWorkshop()) return false;
  if (CCRewardLadderController::GetAnyRewardsReady(Data::DataEventType::MajorEvent) && TapControl("LadderBar")) {
    return true;
  }
  if (!TapControl("Buy") && !(IsReadyToDig() && TapControl("Dig"))) TapControl("LeaveCavern");
  return true;
}
const Habit useTheWorkshop(Rank::Onward, &UseTheWorkshop);

bool EnterTheCavern() {
  if (!IsReadyToDig() || !CCEventManager::IsEventActive()) return false;
  return std::ranges::any_of(Every<CCCavernDoor>(),
                             [](const CCCavernDoor* door) { return Tap(door->Owner(), "Glitter"); });
}
const Habit enterTheCavern(Rank::Onward, &EnterTheCavern, [] {
  CCGameplayManager::GameplayCompleteAction() += [] {
    Note("has dug in the crystal cavern");
    *nextRun = engine::Time::UnscaledNow() + kSecondsBetweenRuns;
  };
});

}  // namespace
}  // namespace app::Keen
