// Count what the digger finds, and let it fly to its counter.
#pragma once

#include <vector>

#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/finds/cc_destroyed_listener.h"
#include "game/cavern/run/cc_collected_handlers.h"

namespace engine {
// Here and below, a bare declaration is enough for types that this header names only inside Ref.
class Particles;
}
namespace Game::UI {
class TimedObjectPool;
}

namespace Events::CrystalCavern {

class CCCollectedObjectPool;
class CCDiggerItemCollectedFXHandler;
class CCGameplayHandlerTimer;

// The base subscribes to the end of all destructables and filters them with a dynamic_cast, so
// only CCDestructableFuel, or a class derived from it, reaches ProcessDestroyedObject.
class CCFuelDestroyedListener : public CCDestroyedListener<CCDestructableFuel> {
 public:
  static void Describe(engine::TypeOf<CCFuelDestroyedListener>& type);

 private:
  void ProcessDestroyedObject(CCDestructableFuel& fuel) override;
  // The gauge climbs in ticks.
  engine::Routine AddTime(float seconds);

  engine::Ref<CCGameplayHandlerTimer> timerHandler;
  engine::Ref<CCCollectedObjectPool> collectedPool;
  engine::Ref<Game::UI::TimedObjectPool> fuelPickupParticlePool;
  engine::Ref<engine::Particles> fuelCollectParticles;
  engine::Ref<engine::Object> collectedTarget;
  engine::Ref<CCDiggerItemCollectedFXHandler> fxHandler;
  // The time of one fuel is divided by this. It must be above zero for any time to be added.
  int totalTicks = 8;
  // Seconds between two ticks. Together with totalTicks it sets how long the climb takes: 5 ticks
  // at 0.1 take about 0.4 seconds.
  float tickRate = 0.05f;
};

// What is only counted.
template <class Find, class Counter, void (Counter::*Count)()>
class CCCountedFindListener : public CCDestroyedListener<Find> {
 public:
  static void Describe(engine::TypeOf<CCCountedFindListener>& type);

 private:
  // Fills in the base's pure virtual method, so a class made from this template needs no code of
  // its own to handle a find.
  void ProcessDestroyedObject(Find& find) override;

  // Its type must have the method given as Count, which takes nothing and returns nothing.
  engine::Ref<Counter> collectedHandler;
  engine::Ref<engine::Object> collectedTarget;
  engine::Ref<CCCollectedObjectPool> collectedPool;
  engine::Ref<CCDiggerItemCollectedFXHandler> fxHandler;
};
class CCGeodeDestroyedListener : public CCCountedFindListener<CCDestructableGeode, CCGameplayHandlerGeodeCollected,
                                                              &CCGameplayHandlerGeodeCollected::AddGeode> {
 public:
  static void Describe(engine::TypeOf<CCGeodeDestroyedListener>& type);
};

class CCHardCurrencyDestroyedListener
    : public CCCountedFindListener<CCDestructableHardCurrency, CCGameplayHandlerHcCollected,
                                   &CCGameplayHandlerHcCollected::AddCollectedHc> {
 public:
  static void Describe(engine::TypeOf<CCHardCurrencyDestroyedListener>& type);
};

class CCSatDestroyedListener : public CCCountedFindListener<CCDestructableSat, CCGameplayHandlerSatsCollected,
                                                            &CCGameplayHandlerSatsCollected::AddCollectedSat> {
 public:
  static void Describe(engine::TypeOf<CCSatDestroyedListener>& type);
};

// Derives from the base directly, because AddCollectedRock takes the level and so doesn't fit the
// Count parameter of the template above.
class CCRockDestroyedListener : public CCDestroyedListener<CCDestructableRock> {
 public:
  static void Describe(engine::TypeOf<CCRockDestroyedListener>& type);

 private:
  void ProcessDestroyedObject(CCDestructableRock& rock) override;

  engine::Ref<CCGameplayHandlerRocksCollected> rocksCollectedHandler;
  // The pool for a level is at index level - 1, so the order of the list matters.
  std::vector<engine::Ref<Game::UI::TimedObjectPool>> gemParticlePools;  // From level 1 up.
  engine::Ref<engine::Object> collectedRockTarget;
  // This pool and the next are drawn on separately, as one rock may need an object from each.
  engine::Ref<CCCollectedObjectPool> escPopOffPool;
  engine::Ref<CCCollectedObjectPool> expPopOffPool;
};

}  // namespace Events::CrystalCavern
