#include "engine/navigation/walker.h"

#include "engine/navigation/crowd.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace engine {

void Walker::SetSpeed(float unitsPerSecond) {
  speed = unitsPerSecond;
  agent.SetSpeed(speed);
}

void Walker::SetDestination(Vec3 target) {
  if (!agent.InCrowd()) return;
  FollowObject();
  agent.SetDestination(OnGround(target));
  PlaceObject();
}

void Walker::ClearPath() {
  const bool wasOnLink = agent.IsOnLink();
  agent.ClearPath();
  if (wasOnLink) PlaceObject();
}

void Walker::SetNextPosition(Vec3 place) {
  if (!agent.InCrowd()) return;
  FollowObject();
  agent.Warp(agent.Grid().Slide(agent.LinkEnd(), OnGround(place)));
  PlaceObject();
}

Vec3 Walker::LinkEnd() const { return IsOnLink() ? InWorld(agent.LinkEnd()) : Owner().Position(); }

void Walker::WhenEnabled() {
  agent.SetSpeed(speed);
  agent.SetRadius(radius);
  agent.Join(Navigation::Walkers(), OnGround(Owner().Position()));
}

void Walker::WhenDisabled() { agent.Leave(); }

void Walker::Advance() {
  if (!agent.IsWalking()) return;
  const float seconds = Time::Delta();
  agent.Advance(seconds);
  PlaceObject();
  if (turnRate > 0) TurnObject(seconds);
}

// For an object that was copied first and put in its place afterwards.
void Walker::FollowObject() {
  const Vec2 place = OnGround(Owner().Position());
  if (Distance(place, agent.Position()) > 0.001f) agent.Warp(place);
}

void Walker::PlaceObject() { Owner().SetPosition(InWorld(agent.Position())); }

void Walker::TurnObject(float seconds) {
  const Vec2 way = agent.Velocity();
  if (way == Vec2{}) return;
  // Halfway between straight ahead and the way lie the sine and cosine of half the heading, as a rotation has them.
  const Vec2 half = way.y < 0 ? Vec2{Length(way) - way.y, way.x} : Vec2{way.x, Length(way) + way.y};
  const Vec2 unit = half / Length(half);
  Owner().SetRotation(Lerp(Owner().Rotation(), Quat{0, unit.x, 0, unit.y}, turnRate * seconds));
}

Vec3 Walker::InWorld(Vec2 point) const {
  return AtHeight(point, agent.Grid().HasFloor() ? agent.Grid().Height() : Owner().Position().y);
}

void Walker::Describe(TypeOf<Walker>& type) {
  type.Base<Component>()
      .Field("speed", &Walker::speed)
      .Field("radius", &Walker::radius)
      .Field("turnRate", &Walker::turnRate);
}
static const Registered<Walker> registered;

}  // namespace engine
