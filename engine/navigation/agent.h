// One who walks in a crowd: follows its path, and steers round the others.
#pragma once

#include <cstddef>

#include "engine/navigation/path.h"

namespace engine {

class Crowd;
class FloorGrid;
struct Course;

// An agent walks in short straight legs and thinks only between them, so a frame mostly just moves it on.
// One that stands is never pushed. One that gets no further grows thin and squeezes through, so all arrive.
class Agent {
 public:
  Agent() = default;
  Agent(const Agent&) = delete;
  Agent& operator=(const Agent&) = delete;
  ~Agent() { Leave(); }

  void Join(Crowd& crowd, Vec2 position);
  void Leave();
  bool InCrowd() const { return crowd != nullptr; }
  // Only while in a crowd.
  const FloorGrid& Grid() const { return *grid; }

  Vec2 Position() const { return position; }
  Vec2 Velocity() const { return velocity; }
  // Puts it there, on the floor or not; it goes on to its destination from there.
  void Warp(Vec2 place);

  void SetSpeed(float unitsPerSecond);
  void SetRadius(float value) { radius = value; }
  // A stopped agent keeps its path.
  bool IsStopped() const { return stopped; }
  void SetStopped(bool value);

  // Plans at once. Outside a crowd it does nothing.
  void SetDestination(Vec2 target);
  // Nobody is left in the middle of a link: this and SetDestination put it at the link's end.
  void ClearPath();
  bool HasPath() const { return next < path.size(); }
  float RemainingDistance() const { return HasPath() ? Distance(position, path[next].point) + beyondNext : 0; }

  bool IsOnLink() const { return HasPath() && path[next].byLink; }
  Vec2 LinkEnd() const { return IsOnLink() ? path[next].point : position; }

  bool IsWalking() const { return walking; }
  void Advance(float seconds) {
    if (seconds >= legLeft) seconds = FinishLegs(seconds);
    legLeft -= seconds;
    position += velocity * seconds;
  }

 private:
  friend class Crowd;

  float FinishLegs(float seconds);
  void Rethink();
  void Plan();
  void PassCorners();
  void MeasureBeyondNext();
  void BeginLeg();
  void TrackProgress(float distanceLeft);
  Vec2 AvoidOthers(const Course& course) const;
  void WalkStraight();
  bool TryLeg(Vec2 legVelocity);

  Vec2 position;
  Vec2 velocity;
  float legLeft = 0;  // Seconds.
  bool walking = false;
  bool stopped = false;
  float radius = 0.25f;
  float speed = 1;
  Vec2 legEnd;

  Crowd* crowd = nullptr;
  const FloorGrid* grid = nullptr;
  std::size_t slot = 0;

  Vec2 destination;
  Path path;
  std::size_t next = 0;
  float beyondNext = 0;
  int plannedVersion = 0;

  float leastDistanceLeft = 0;
  float stalledFor = 0;
};

}  // namespace engine
