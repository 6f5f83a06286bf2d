/*
 * Keeps a scene object and its agent in the crowd in step. The agent plans and moves in the flat
 * coordinates of the floor; after each move the object is put where the agent is and turned
 * towards its velocity. Calls that start from the object's place first bring the agent to it.
 * Frames are asked for by the setters and declined once the agent no longer walks.
 */
#include "engine/navigation/walker.h"

#include "engine/navigation/crowd.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/component_life.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

constexpr float kFacing = 0.9995f;  // The cosine of an angle too small to be worth turning by.

}  // namespace

void Walker::SetSpeed(float unitsPerSecond) {
  speed = unitsPerSecond;
  agent.SetSpeed(speed);
  ComponentLife::Want(*this, FrameStep::Advance);
}

void Walker::SetStopped(bool value) {
  agent.SetStopped(value);
  ComponentLife::Want(*this, FrameStep::Advance);
}

void Walker::SetDestination(Vec3 target) {
  if (!agent.InCrowd()) return;
  FollowObject();
  agent.SetDestination(OnGround(target));
  ComponentLife::Want(*this, FrameStep::Advance);
  // Forgets the way last faced, so that TurnObject looks at the object's real rotation again.
  facedWay = {};
  PlaceObject();
}

void Walker::ClearPath() {
  // Asked first, because the path the answer depends on is gone after the next call.
  const bool wasOnLink = agent.IsOnLink();
  agent.ClearPath();
  if (wasOnLink) PlaceObject();
}

void Walker::SetNextPosition(Vec3 place) {
  if (!agent.InCrowd()) return;
  FollowObject();
  // On a link the slide starts from its far end, not from a point halfway across.
  agent.Warp(agent.Grid().Slide(agent.LinkEnd(), OnGround(place)));
  PlaceObject();
}

Vec3 Walker::LinkEnd() const { return IsOnLink() ? InWorld(agent.LinkEnd()) : Owner().Position(); }

// The fields can be filled through Describe, which bypasses SetSpeed, so the agent gets them here
// before it joins.
void Walker::WhenEnabled() {
  agent.SetSpeed(speed);
  agent.SetRadius(radius);
  agent.Join(Navigation::Walkers(), OnGround(Owner().Position()));
}

void Walker::WhenDisabled() { agent.Leave(); }

void Walker::Advance() {
  if (!agent.IsWalking()) return ComponentLife::Decline(*this, FrameStep::Advance);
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

// A turn about the upright axis is the sine and cosine of half its heading, so this needs no angles.
void Walker::TurnObject(float seconds) {
  const Vec2 way = agent.Velocity();
  // Standing still returns here too, as 0 >= 0, so no vector of length 0 is normalized below.
  if (Dot(way, facedWay) >= kFacing * Length(way)) return;
  const Quat rotation = Owner().Rotation();
  const Vec2 current{rotation.y, rotation.w};
  // Both forms give the same half heading, but each shrinks to nothing in one direction: for (0,
  // -1) the second would be (0, 0), while the first gives (2, 0), half a turn. For (1, 0) the
  // second gives (1, 1), a quarter turn.
  Vec2 wanted = Normalized(way.y < 0 ? Vec2{Length(way) - way.y, way.x} : Vec2{way.x, Length(way) + way.y});
  // A rotation and its negative are the same; the nearer one makes the shorter turn.
  if (Dot(current, wanted) < 0) wanted = -wanted;

  const bool isThere = Dot(current, wanted) > kFacing;
  const Vec2 next = isThere ? wanted : Normalized(Lerp(current, wanted, turnRate * seconds));
  Owner().SetRotation({0, next.x, 0, next.y});
  // Left at zero until the turn is done, so the next frame carries on with it.
  facedWay = isThere ? Normalized(way) : Vec2{};
}

// Without a floor the object keeps its own height.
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
