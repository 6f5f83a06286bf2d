// What the player has found in this run. It is handed over on the way out, unless the run was broken off.
#pragma once

#include <map>
#include <vector>

#include "game/cavern/run/cc_gameplay_handler.h"
#include "game/economy/data/castle_reward.h"

namespace Events::CrystalCavern {

class CCCollectedHandler : public CCGameplayHandler {
 public:
  using Finds = std::vector<Gameplay::Castle::CastleReward>;

  // None of what there is nothing of.
  virtual Finds Found() const = 0;
  // Of all that count in the running scene.
  static Finds AllFound();
  static void TakeHome(const Finds& finds);

  void OnRequestExitGameplay() override;

  static void Describe(engine::TypeOf<CCCollectedHandler>& type);

 private:
  virtual void Forget() = 0;
};

class CCGameplayHandlerRocksCollected : public CCCollectedHandler {
 public:
  void AddCollectedRock(int level);
  double GetTotalRockScValue() const;
  double GetTotalRockXpValue() const;
  // With the event currency that all rocks so far are worth.
  engine::Event<double>& OnRockScTotalUpdated() { return onRockScTotalUpdated; }

  Finds Found() const override;

  static void Describe(engine::TypeOf<CCGameplayHandlerRocksCollected>& type);

 private:
  void Forget() override { collectedRockCounters.clear(); }

  std::map<int, int> collectedRockCounters;  // By level.
  engine::Event<double> onRockScTotalUpdated;
};

class CCGameplayHandlerHcCollected : public CCCollectedHandler {
 public:
  void AddCollectedHc();
  int CollectedHc() const { return collectedHc; }

  Finds Found() const override;

  static void Describe(engine::TypeOf<CCGameplayHandlerHcCollected>& type);

 private:
  void Forget() override { collectedHc = 0; }

  int collectedHc = 0;
};

class CCGameplayHandlerSatsCollected : public CCCollectedHandler {
 public:
  // Whether the week has any left.
  static bool MayFindMore();
  void AddCollectedSat();
  int CollectedSats() const { return collectedSats; }

  Finds Found() const override;

  static void Describe(engine::TypeOf<CCGameplayHandlerSatsCollected>& type);

 private:
  void Forget() override { collectedSats = 0; }

  int collectedSats = 0;
};

class CCGameplayHandlerGeodeCollected : public CCCollectedHandler {
 public:
  // Only during play.
  void AddGeode();
  int GeodesCollected() const { return geodesCollected; }

  Finds Found() const override;

  static void Describe(engine::TypeOf<CCGameplayHandlerGeodeCollected>& type);

 private:
  void Forget() override { geodesCollected = 0; }

  int geodesCollected = 0;
};

}  // namespace Events::CrystalCavern
