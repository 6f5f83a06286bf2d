// Walks its object over the floor, round obstacles and other walkers.
#pragma once

#include "engine/navigation/agent.h"
#include "engine/scene/component.h"

namespace engine {

// To move the object by hand, switch the walker off meanwhile. One that is off has no path, takes no destination
// and is in nobody's way.
class Walker : public Component {
 public:
  float Speed() const { return speed; }
  void SetSpeed(float unitsPerSecond);
  Vec3 Velocity() const { return {agent.Velocity().x, 0, agent.Velocity().y}; }

  // A stopped walker keeps its path, and stays stopped when it gets another.
  bool IsStopped() const { return agent.IsStopped(); }
  void SetStopped(bool value);

  // The path is planned inside the call. It ends as near to the target as the floor allows.
  void SetDestination(Vec3 target);
  void ClearPath();
  bool HasPath() const { return agent.HasPath(); }
  // Along the path; 0 without one.
  float RemainingDistance() const { return agent.RemainingDistance(); }

  // Puts it there at once, or as far that way as walls and obstacles let it.
  void SetNextPosition(Vec3 place);

  // Left alone, it crosses a link in a straight line at its usual speed.
  bool IsOnLink() const { return agent.IsOnLink(); }
  Vec3 LinkEnd() const;

  static void Describe(TypeOf<Walker>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void Advance() override;

  void FollowObject();
  void PlaceObject();
  void TurnObject(float seconds);
  Vec3 InWorld(Vec2 point) const;

  Agent agent;
  Vec2 facedWay;  // Once a turn is done; saves asking the object in every frame.
  float speed = 1.5f;
  float radius = 0.25f;
  float turnRate = 10;  // How briskly the object turns to where it goes; at 0 it doesn't.
};

}  // namespace engine
