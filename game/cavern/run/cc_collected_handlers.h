// What the player has found in this run. It is handed over on the way out, unless the run was broken off.
#pragma once

#include <map>

#include "game/cavern/run/cc_gameplay_handler.h"

namespace Events::CrystalCavern {

class CCGameplayHandlerRocksCollected : public CCGameplayHandler {
 public:
  void AddCollectedRock(int level);
  double GetTotalRockScValue() const;
  double GetTotalRockXpValue() const;
  // With the event currency that all rocks so far are worth.
  engine::Event<double>& OnRockScTotalUpdated() { return onRockScTotalUpdated; }

  void OnRequestExitGameplay() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerRocksCollected>& type);

 private:
  std::map<int, int> collectedRockCounters;  // By level.
  engine::Event<double> onRockScTotalUpdated;
};

class CCGameplayHandlerHcCollected : public CCGameplayHandler {
 public:
  void AddCollectedHc();
  int CollectedHc() const { return collectedHc; }

  void OnRequestExitGameplay() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerHcCollected>& type);

 private:
  int collectedHc = 0;
};

class CCGameplayHandlerSatsCollected : public CCGameplayHandler {
 public:
  // Whether the week has any left.
  static bool MayFindMore();
  void AddCollectedSat();
  int CollectedSats() const { return collectedSats; }

  void OnRequestExitGameplay() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerSatsCollected>& type);

 private:
  int collectedSats = 0;
};

class CCGameplayHandlerGeodeCollected : public CCGameplayHandler {
 public:
  // Only during play.
  void AddGeode();
  int GeodesCollected() const { return geodesCollected; }

  void OnRequestExitGameplay() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerGeodeCollected>& type);

 private:
  int geodesCollected = 0;
};

}  // namespace Events::CrystalCavern
