#include "game/cavern/finds/cc_find_listeners.h"

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/digger/cc_digger_item_collected_fx_handler.h"
#include "game/cavern/finds/cc_collected_object.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/ui/widgets/effect_pools.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCFuelDestroyedListener::ProcessDestroyedObject(CCDestructableFuel& fuel) {
  const Vec3 place = fuel.Owner().Position();
  collectedPool->GetFirstAvailableObject().Setup(place, collectedTarget, {fuelCollectParticles, &Particles::Play});
  fuelPickupParticlePool->GetFirstAvailableObject().Owner().SetPosition(place);
  StartRoutine(AddTime(static_cast<float>(CCDestructableFuel::TimeValue())));
  fxHandler->PlayCollectedFX();
}

Routine CCFuelDestroyedListener::AddTime(float seconds) {
  for (int tick = 0; tick < totalTicks; ++tick) {
    if (tick > 0) co_await Seconds{tickRate};
    timerHandler->IncrementTimeRemaining(seconds / static_cast<float>(totalTicks));
  }
}

void CCFuelDestroyedListener::Describe(TypeOf<CCFuelDestroyedListener>& type) {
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
static const Registered<CCFuelDestroyedListener> registeredFuel;

template <class Find, class Counter, void (Counter::*Count)()>
void CCCountedFindListener<Find, Counter, Count>::ProcessDestroyedObject(Find& find) {
  ((*collectedHandler).*Count)();
  collectedPool->GetFirstAvailableObject().Setup(find.Owner().Position(), collectedTarget);
  fxHandler->PlayCollectedFX();
}

template <class Find, class Counter, void (Counter::*Count)()>
void CCCountedFindListener<Find, Counter, Count>::Describe(TypeOf<CCCountedFindListener>& type) {
  type.template Base<Component>()
      .Field("collectedHandler", &CCCountedFindListener::collectedHandler)
      .Field("collectedTarget", &CCCountedFindListener::collectedTarget)
      .Field("collectedPool", &CCCountedFindListener::collectedPool)
      .Field("fxHandler", &CCCountedFindListener::fxHandler);
}

void CCGeodeDestroyedListener::Describe(TypeOf<CCGeodeDestroyedListener>& type) { type.Base<CCCountedFindListener>(); }
static const Registered<CCGeodeDestroyedListener> registeredGeode;

void CCHardCurrencyDestroyedListener::Describe(TypeOf<CCHardCurrencyDestroyedListener>& type) {
  type.Base<CCCountedFindListener>();
}
static const Registered<CCHardCurrencyDestroyedListener> registeredHardCurrency;

void CCSatDestroyedListener::Describe(TypeOf<CCSatDestroyedListener>& type) { type.Base<CCCountedFindListener>(); }
static const Registered<CCSatDestroyedListener> registeredSat;

void CCRockDestroyedListener::ProcessDestroyedObject(CCDestructableRock& rock) {
  const int level = rock.Level();
  const Vec3 place = rock.Owner().Position();
  rocksCollectedHandler->AddCollectedRock(level);
  if (level > 0 && level <= std::ssize(gemParticlePools)) {
    gemParticlePools[level - 1]->GetFirstAvailableObject().Owner().SetPosition(place);
  }
  if (CCMinigameDataAccessor::GetRockScForLevel(level) > 0) {
    escPopOffPool->GetFirstAvailableObject().Setup(place, collectedRockTarget);
  }
  if (CCMinigameDataAccessor::GetRockXpForLevel(level) > 0) {
    expPopOffPool->GetFirstAvailableObject().Setup(place, collectedRockTarget);
  }
}

void CCRockDestroyedListener::Describe(TypeOf<CCRockDestroyedListener>& type) {
  type.Base<Component>()
      .Field("rocksCollectedHandler", &CCRockDestroyedListener::rocksCollectedHandler)
      .Field("gemParticlePools", &CCRockDestroyedListener::gemParticlePools)
      .Field("collectedRockTarget", &CCRockDestroyedListener::collectedRockTarget)
      .Field("escPopOffPool", &CCRockDestroyedListener::escPopOffPool)
      .Field("expPopOffPool", &CCRockDestroyedListener::expPopOffPool);
}
static const Registered<CCRockDestroyedListener> registeredRock;

}  // namespace Events::CrystalCavern
