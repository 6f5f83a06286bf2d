// A player without a plan: it taps whatever can be tapped, comes and goes, and sets the outside parties against the
// game.
#pragma once

#include <random>
#include <string>
#include <vector>

#include "app/monkey/ordered_faults.h"

namespace app {

// Its moves are lines of the script language, and it writes each to the log. One seed always plays the same game.
class Monkey {
 public:
  explicit Monkey(int seed) : dice(seed) {}

  // Before each frame, with that frame's length. A game that traps it, or shows a figure that can't be, is an
  // engine::Error.
  void Act(double seconds);

  const OrderedFaults& Faults() const { return faults; }

 private:
  void MakeMove();
  void TapSomething();
  void TapTwice();
  void TapAnywhere();
  void HoldSomething();
  void Drag();
  void PressBack();
  void Type();
  void Leave();
  void LeaveUntilTheTurn();
  void FollowLink();
  void ApeTheKeenPlayer();
  void MakeTrouble();
  void EndTrouble();
  void AnswerOverlay();

  void Do(const std::string& line);
  std::string AnyPoint();
  std::string PointOfSomething();
  double Between(double least, double most);
  // Each tenfold is as likely as the next.
  double OnAnyScale(double least, double most);
  std::size_t Below(std::size_t count) { return dice() % count; }

  std::mt19937 dice;
  OrderedFaults faults;
  double clock = 0;
  double nextMove = 0;
  double nextAudit = 0;
  double troubleEnds = 0;
  double apingEnds = 0;
  double lastFree = 0;
  std::string secondTap;
  // The lines that set things right again.
  std::vector<std::string> remedies;
};

}  // namespace app
