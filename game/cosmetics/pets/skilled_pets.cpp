// Pets that use a skill now and then: one charges the workers, one collects the tips.
#include "engine/animation/particles.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/staff/boost_aura.h"
#include "ids/data_ids_cosmetic_buff_id.h"

namespace Gameplay::Pets {

namespace {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using engine::Ref;
using engine::Routine;

constexpr engine::AnimatorId kSpeed("Speed");
constexpr engine::AnimatorId kBoost("Boost");
constexpr std::string_view kJump = "Jump";

// The frame timer runs between boosts and stands still while abilityActive is set. With the
// defaults a boost therefore begins about every 30 + 5 = 35 seconds, not every 30.
class BoostAuraPetBehaviour : public PetBehaviour {
 public:
  static void Describe(engine::TypeOf<BoostAuraPetBehaviour>& type) {
    using Self = BoostAuraPetBehaviour;
    type.Base<PetBehaviour>()
        .Field("boostAuraTemplate", &Self::boostAuraTemplate)
        .Field("boostDuration", &Self::boostDuration)
        .Field("auraAnchor", &Self::auraAnchor)
        .Field("additionalAnimators", &Self::additionalAnimators)
        .Field("boostParticles", &Self::boostParticles)
        .Field("cooldown", &Self::cooldown);
  }

 private:
  void EachFrame() override {
    PetBehaviour::EachFrame();
    for (const auto& other : additionalAnimators) other->SetFloat(kSpeed, Movement().CurrentSpeed());
    // During a boost the left side ends the test, so LeaveIfReplaced is not even asked: a replaced
    // pet finishes its boost first.
    if (abilityActive || LeaveIfReplaced()) return;
    cooldownTimer += engine::Time::Delta();
    if (cooldown >= cooldownTimer) return;
    cooldownTimer = 0;
    StartRoutine(DoTheBoost());
  }
  void WhenDestroyed() override {
    if (auraObject) auraObject->Owner().Destroy();
  }

  Routine DoTheBoost() {
    abilityActive = true;
    Movement().StopMovement();
    if (animator) animator->SetTrigger(kBoost);
    for (const auto& other : additionalAnimators) other->SetTrigger(kBoost);
    for (const auto& particles : boostParticles) particles->Play();
    DropAura();
    co_await engine::Seconds{boostDuration};
    Movement().RestartIdle();
    abilityActive = false;
  }

  // The first boost makes the copy and later ones use it again. Lifetime, strength and place are
  // set before SetActive, because an aura switched on first would start with unset values or those
  // of the boost before.
  void DropAura() {
    if (!auraObject) auraObject = boostAuraTemplate->Copy().Require<Economy::BoostAura>();
    auraObject->SetLifetime(boostDuration);
    auraObject->SetMultiplier(static_cast<float>(OwnersBuff(Buffs::BuffPetOrderSporeBonus)));
    auraObject->Owner().SetPosition(auraAnchor->Position());
    auraObject->Owner().SetActive(true);
  }

  Ref<engine::Object> boostAuraTemplate;  // Its root is off.
  float boostDuration = 5;
  Ref<engine::Object> auraAnchor;
  std::vector<Ref<engine::Animator>> additionalAnimators;
  std::vector<Ref<engine::Particles>> boostParticles;
  double cooldown = 30;

  Ref<Economy::BoostAura> auraObject;
  float cooldownTimer = 0;
  bool abilityActive = false;
};
const engine::Registered<BoostAuraPetBehaviour> boostAuraPetBehaviour;

class TipCollectorPetBehaviour : public PetBehaviour {
 public:
  static void Describe(engine::TypeOf<TipCollectorPetBehaviour>& type) { type.Base<PetBehaviour>(); }

 private:
  void EachFrame() override {
    PetBehaviour::EachFrame();
    if (abilityActive || LeaveIfReplaced()) return;
    cooldownTimer += engine::Time::Delta();
    if (Rest() >= cooldownTimer) return;
    cooldownTimer = 0;
    // Set before the routine starts, so that no later frame begins a second round while this one
    // is still jumping.
    abilityActive = true;
    StartRoutine(CollectTips());
  }

  double ReadRest() const override { return OwnBuff(Buffs::BuffPetTipCollector); }

  Routine CollectTips() {
    constexpr float kSecondsToTurn = 0.1f;
    Movement().PauseIdle();
    // At speed 0 the animator does not run on by itself; during a jump AnimateJump sets the pose
    // from the progress of the move instead. The speed has to go back to 1 at the end of the
    // round.
    if (animator) animator->SetSpeed(0);
    // Refs and not bare pointers, because the routine sleeps during each jump and a counter may be
    // gone when its turn comes. The list is fixed here: a counter that appears later waits for the
    // next round.
    std::vector<Ref<Customers::CustomerServeNode>> counters;
    for (auto* counter : engine::Scenes::All<Customers::CustomerServeNode>()) counters.emplace_back(counter);
    for (const auto& counter : counters) {
      // Asked when the counter's turn comes, so a tip that was taken meanwhile is passed over, and
      // one left meanwhile further down the list is still fetched.
      if (!counter || !counter->TipWaiting()) continue;
      const engine::Object& tip = counter->TipObjectHolder().Owner();
      Movement().RotateToFaceTarget(tip, kSecondsToTurn);
      // Waits for the end of this jump before it looks at the next counter. The first callback
      // takes the tip, the second drives the pose.
      co_await Movement().MoveToTarget(tip, {counter.Get(), &Customers::CustomerServeNode::CollectTip},
                                       {this, &TipCollectorPetBehaviour::AnimateJump});
    }
    Movement().RestartIdle();
    if (animator) animator->SetSpeed(1);
    abilityActive = false;
  }

  void AnimateJump(float progress) const {
    if (animator) animator->Play(kJump, progress);
  }

  float cooldownTimer = 0;
  bool abilityActive = false;
};
const engine::Registered<TipCollectorPetBehaviour> tipCollectorPetBehaviour;

}  // namespace

}  // namespace Gameplay::Pets
