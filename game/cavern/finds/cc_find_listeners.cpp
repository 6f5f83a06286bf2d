// Count what the digger finds, and let it fly to its counter.
#include <vector>

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/digger/cc_digger_item_collected_fx_handler.h"
#include "game/cavern/finds/cc_collected_object.h"
#include "game/cavern/finds/cc_destroyed_listener.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/ui/widgets/effect_pools.h"

namespace Events::CrystalCavern {

using namespace engine;

// Fuel gives its time in small parts, starting when it breaks and not when the pickup lands. Only
// the collect particles wait for the landing, as they are handed to Setup as its callback.
class CCFuelDestroyedListener : public CCDestroyedListener<CCDestructableFuel> {
 public:
  static void Describe(TypeOf<CCFuelDestroyedListener>& type) {
    type.Base<Component>()
        .Field("timerHandler", &CCFuelDestroyedListener::timerHandler)
        .Field("collectedPool", &CCFuelDestroyedListener::collectedPool)
        .Field("fuelPickupParticlePool", &CCFuelDestroyedListener::fuelPickupParticlePool)
        .Field("fuelCollectParticles", &CCFuelDestroyedListener::fuelCollectParticles)
        .Field("collectedTarget", &CCFuelDestroyedListener::collectedTarget)
        .Field("fxHandler", &CCFuelDestroyedListener::fxHandler)
        .Field("totalTicks", &CCFuelDestroyedListener::totalTicks)
        .Field("tickRate", &CCFuelDestroyedListener::tickRate);
  }

 private:
  void ProcessDestroyedObject(CCDestructableFuel& fuel) override {
    const Vec3 place = fuel.Owner().Position();
    collectedPool->GetFirstAvailableObject().Setup(place, collectedTarget, {fuelCollectParticles, &Particles::Play});
    fuelPickupParticlePool->GetFirstAvailableObject().Owner().SetPosition(place);
    // The value is read once, as the fuel breaks. Each fuel starts a routine of its own, so two
    // broken in quick succession add their ticks side by side.
    StartRoutine(AddTime(static_cast<float>(CCDestructableFuel::TimeValue())));
    fxHandler->PlayCollectedFX();
  }
  // The gauge climbs in ticks.
  Routine AddTime(float seconds) {
    // With totalTicks at zero or below, the loop never runs: no time is added, and nothing is
    // divided by zero.
    for (int tick = 0; tick < totalTicks; ++tick) {
      // The first tick comes without a wait, so 8 ticks at 0.05 seconds have 7 waits between them
      // and take about 0.35 seconds.
      if (tick > 0) co_await Seconds{tickRate};
      // Equal parts that add up to the whole: 4 seconds in 8 ticks give 0.5 each.
      timerHandler->IncrementTimeRemaining(seconds / static_cast<float>(totalTicks));
    }
  }

  Ref<CCGameplayHandlerTimer> timerHandler;
  Ref<CCCollectedObjectPool> collectedPool;
  Ref<Game::UI::TimedObjectPool> fuelPickupParticlePool;
  Ref<Particles> fuelCollectParticles;
  Ref<Object> collectedTarget;
  Ref<CCDiggerItemCollectedFXHandler> fxHandler;
  int totalTicks = 8;
  float tickRate = 0.05f;
};
static const Registered<CCFuelDestroyedListener> registeredFuel;

// For finds that are counted, and fly to their counter.
template <class Find, class Counter, void (Counter::*Count)()>
class CCCountedFindListener : public CCDestroyedListener<Find> {
 public:
  static void Describe(TypeOf<CCCountedFindListener>& type) {
    // The word template is needed because the type depends on the template's parameters; without
    // it, the compiler would read the angle bracket as less-than.
    type.template Base<Component>()
        .Field("collectedHandler", &CCCountedFindListener::collectedHandler)
        .Field("collectedTarget", &CCCountedFindListener::collectedTarget)
        .Field("collectedPool", &CCCountedFindListener::collectedPool)
        .Field("fxHandler", &CCCountedFindListener::fxHandler);
  }

 private:
  // Count is a pointer to a member function fixed at compile time, and is called on the counter
  // that collectedHandler refers to. The count rises at once, before the pickup lands, and Setup
  // gets no callback, so the landing changes nothing in the score.
  void ProcessDestroyedObject(Find& find) override {
    ((*collectedHandler).*Count)();
    collectedPool->GetFirstAvailableObject().Setup(find.Owner().Position(), collectedTarget);
    fxHandler->PlayCollectedFX();
  }

  Ref<Counter> collectedHandler;
  Ref<Object> collectedTarget;
  Ref<CCCollectedObjectPool> collectedPool;
  Ref<CCDiggerItemCollectedFXHandler> fxHandler;
};

// The three arguments make the whole behaviour: the find to listen for, the counter to call and
// its method. A broken geode thus ends in AddGeode.
class CCGeodeDestroyedListener : public CCCountedFindListener<CCDestructableGeode, CCGameplayHandlerGeodeCollected,
                                                              &CCGameplayHandlerGeodeCollected::AddGeode> {
 public:
  // Naming the template as base, and not Component, links this type to the four fields described
  // there.
  static void Describe(TypeOf<CCGeodeDestroyedListener>& type) { type.Base<CCCountedFindListener>(); }
};
static const Registered<CCGeodeDestroyedListener> registeredGeode;

// Works like the geode listener, with AddCollectedHc as the method that counts.
class CCHardCurrencyDestroyedListener
    : public CCCountedFindListener<CCDestructableHardCurrency, CCGameplayHandlerHcCollected,
                                   &CCGameplayHandlerHcCollected::AddCollectedHc> {
 public:
  static void Describe(TypeOf<CCHardCurrencyDestroyedListener>& type) { type.Base<CCCountedFindListener>(); }
};
static const Registered<CCHardCurrencyDestroyedListener> registeredHardCurrency;

// To add another kind of counted find, follow this pattern: a class with its three arguments, a
// Describe that names the template as base, and a Registered object.
class CCSatDestroyedListener : public CCCountedFindListener<CCDestructableSat, CCGameplayHandlerSatsCollected,
                                                            &CCGameplayHandlerSatsCollected::AddCollectedSat> {
 public:
  static void Describe(TypeOf<CCSatDestroyedListener>& type) { type.Base<CCCountedFindListener>(); }
};
static const Registered<CCSatDestroyedListener> registeredSat;

// Rocks differ by level, which decides the gems and the pop-offs that appear.
class CCRockDestroyedListener : public CCDestroyedListener<CCDestructableRock> {
 public:
  static void Describe(TypeOf<CCRockDestroyedListener>& type) {
    type.Base<Component>()
        .Field("rocksCollectedHandler", &CCRockDestroyedListener::rocksCollectedHandler)
        .Field("gemParticlePools", &CCRockDestroyedListener::gemParticlePools)
        .Field("collectedRockTarget", &CCRockDestroyedListener::collectedRockTarget)
        .Field("escPopOffPool", &CCRockDestroyedListener::escPopOffPool)
        .Field("expPopOffPool", &CCRockDestroyedListener::expPopOffPool);
  }

 private:
  void ProcessDestroyedObject(CCDestructableRock& rock) override {
    const int level = rock.Level();
    const Vec3 place = rock.Owner().Position();
    // Comes before the checks below, so a rock is counted whatever its level, even if it shows no
    // gems or pop-offs.
    rocksCollectedHandler->AddCollectedRock(level);
    // Level 0 has no gems, and a level beyond the list is passed over. With three pools, levels 1
    // to 3 use indexes 0 to 2, and level 4 shows none. std::ssize is signed, so the comparison
    // with an int stays signed.
    if (level > 0 && level <= std::ssize(gemParticlePools)) {
      gemParticlePools[level - 1]->GetFirstAvailableObject().Owner().SetPosition(place);
    }
    // Only whether the value is above zero matters here; the amount isn't passed on to the
    // pop-off.
    if (CCMinigameDataAccessor::GetRockScForLevel(level) > 0) {
      escPopOffPool->GetFirstAvailableObject().Setup(place, collectedRockTarget);
    }
    // Tested apart from the one above, so a rock may send both pop-offs, one or none. Both fly to
    // the same target.
    if (CCMinigameDataAccessor::GetRockXpForLevel(level) > 0) {
      expPopOffPool->GetFirstAvailableObject().Setup(place, collectedRockTarget);
    }
  }

  Ref<CCGameplayHandlerRocksCollected> rocksCollectedHandler;
  std::vector<Ref<Game::UI::TimedObjectPool>> gemParticlePools;  // From level 1 up.
  Ref<Object> collectedRockTarget;
  Ref<CCCollectedObjectPool> escPopOffPool;
  Ref<CCCollectedObjectPool> expPopOffPool;
};
static const Registered<CCRockDestroyedListener> registeredRock;

}  // namespace Events::CrystalCavern
