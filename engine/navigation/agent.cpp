#include "engine/navigation/agent.h"

#include <array>

#include "engine/navigation/avoidance.h"
#include "engine/navigation/crowd.h"

namespace engine {
namespace {

constexpr float kLegTime = 0.15f;
constexpr float kAgility = 0.7f;      // How much of a change of course one leg makes.
constexpr float kCornerRange = 0.9f;  // From this near, a corner is cut as soon as the next one is in sight.
constexpr float kPatience = 0.6f;     // Seconds without progress before an agent starts to squeeze,
constexpr float kSqueezeTime = 2;     // and from then until it has no width left.
constexpr std::size_t kMostNeighbours = 16;

}  // namespace

void Agent::Join(Crowd& joined, Vec2 place) {
  Leave();
  position = place;
  crowd = &joined;
  grid = &joined.Paths().Grid();
  crowd->Add(*this);
}

void Agent::Leave() {
  if (!crowd) return;
  ClearPath();
  crowd->Remove(*this);
  crowd = nullptr;
}

void Agent::Warp(Vec2 place) {
  position = place;
  if (HasPath()) Plan();
  Rethink();
}

void Agent::SetSpeed(float unitsPerSecond) {
  if (speed == unitsPerSecond) return;
  speed = unitsPerSecond;
  Rethink();
}

void Agent::SetStopped(bool value) {
  if (stopped == value) return;
  stopped = value;
  Rethink();
}

void Agent::SetDestination(Vec2 target) {
  if (!crowd) return;
  position = LinkEnd();
  destination = target;
  Plan();
  leastDistanceLeft = RemainingDistance();
  stalledFor = 0;
  Rethink();
}

void Agent::ClearPath() {
  position = LinkEnd();
  path.clear();
  next = 0;
  Rethink();
}

// Ends the present leg here.
void Agent::Rethink() {
  legLeft = 0;
  legEnd = position;
  walking = HasPath() && !stopped && speed > 0;
  if (!walking) velocity = {};
  if (crowd) crowd->Note(*this);
}

void Agent::Plan() {
  crowd->Paths().Plan(position, destination, path);
  plannedVersion = crowd->Paths().Version();
  next = 0;
  MeasureBeyondNext();
  PassCorners();
}

void Agent::MeasureBeyondNext() {
  beyondNext = 0;
  for (std::size_t i = next + 1; i < path.size(); ++i) beyondNext += Distance(path[i - 1].point, path[i].point);
}

void Agent::PassCorners() {
  const auto canCut = [&] {
    return next + 1 < path.size() && !path[next].byLink && !path[next + 1].byLink &&
           LengthSquared(path[next].point - position) < kCornerRange * kCornerRange &&
           grid->IsClear(position, path[next + 1].point);
  };
  while (HasPath() && (Approximately(position, path[next].point) || canCut())) {
    ++next;
    MeasureBeyondNext();
  }
}

// Returns the seconds that are left for the leg then begun.
float Agent::FinishLegs(float seconds) {
  while (walking && seconds >= legLeft) {
    seconds -= legLeft;
    position = legEnd;
    BeginLeg();
  }
  return walking ? seconds : 0;
}

void Agent::BeginLeg() {
  PassCorners();
  if (HasPath() && !IsOnLink() && plannedVersion != crowd->Paths().Version()) {
    Plan();
    leastDistanceLeft = RemainingDistance();
  }
  if (!HasPath()) return Rethink();
  crowd->Note(*this);
  if (IsOnLink()) return WalkStraight();

  const Vec2 toCorner = path[next].point - position;
  const float distance = Length(toCorner);
  TrackProgress(distance + beyondNext);
  if (distance > speed * kLegTime) {
    const Vec2 wanted = AvoidOthers({position, velocity, toCorner / distance, speed, distance + beyondNext, kLegTime});
    if (TryLeg(LerpUnclamped(velocity, wanted, kAgility)) || TryLeg(wanted)) return;
  } else if (grid->IsClear(position, path[next].point)) {
    return WalkStraight();
  }

  // Giving way has brought a wall between it and its corner.
  Plan();
  if (!HasPath()) return Rethink();
  WalkStraight();
}

void Agent::TrackProgress(float distanceLeft) {
  const bool progressed = distanceLeft < leastDistanceLeft - speed * kLegTime / 4;
  if (progressed) leastDistanceLeft = distanceLeft;
  stalledFor = Clamp(stalledFor + (progressed ? -kLegTime : kLegTime), 0.0f, kPatience + kSqueezeTime);
}

Vec2 Agent::AvoidOthers(const Course& course) const {
  const float girth = 1 - Clamp01((stalledFor - kPatience) / kSqueezeTime);
  std::array<Neighbour, kMostNeighbours> neighbours;
  std::size_t count = 0;
  bool hindered = false;
  // Those behind look out for themselves.
  crowd->ForEachNear(position + course.direction * (kLookAhead / 2), kLookAhead * 0.75f, [&](const Agent& other) {
    if (&other == this || count == kMostNeighbours) return;
    Neighbour& neighbour = neighbours[count++];
    neighbour = {other.position - position, other.velocity, (radius + other.radius) * girth};
    // Whoever stands on the destination has to share it.
    if (!other.walking) neighbour.spacing = Min(neighbour.spacing, Distance(other.position, path.back().point) * 0.9f);
    hindered |= IsInTheWay(course, neighbour);
  });
  if (!hindered) return course.direction * speed;
  return SteerRound(course, {neighbours.data(), count}, *grid);
}

// Along the path, which needs no check, and no further than its next corner.
void Agent::WalkStraight() {
  const Vec2 corner = path[next].point;
  const float distance = Distance(position, corner);
  velocity = (corner - position) * (speed / distance);
  legLeft = Min(distance / speed, kLegTime);
  legEnd = legLeft < kLegTime ? corner : position + velocity * kLegTime;
}

bool Agent::TryLeg(Vec2 legVelocity) {
  const Vec2 end = position + legVelocity * kLegTime;
  if (!grid->IsClear(position, end)) return false;
  velocity = legVelocity;
  legLeft = kLegTime;
  legEnd = end;
  return true;
}

}  // namespace engine
