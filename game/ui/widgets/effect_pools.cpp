/*
 * Lets effects report that they are done, by raising LifespanEndAction with themselves. One kind
 * does so when its sequence stops, the other when its lifetime is over or ReturnToPool is called.
 * The two pools add only the original to what their shared base does.
 */
#include "game/ui/widgets/effect_pools.h"

#include "engine/animation/sequence_player.h"
#include "engine/types/describe.h"
#include "game/framework/time/time_callback_handler.h"

namespace Game::UI {

using Zorv::Timing::TimeCallbackHandler;

void SequencePoolObject::WhenCreated() {
  // Subscribed once at creation, so reuse adds no second listener. The player must be on the same
  // object.
  Owner().Require<engine::SequencePlayer>().Stopped() += {this, &SequencePoolObject::OnSequenceStopped};
}

// Switching it off stops the sequence too, but then it is back already, or goes down with its scene.
void SequencePoolObject::OnSequenceStopped() {
  if (Owner().IsActiveInHierarchy()) LifespanEndAction().Raise(this);
}

void SequencePoolObject::Describe(engine::TypeOf<SequencePoolObject>& type) { type.Base<engine::Component>(); }
static const engine::Registered<SequencePoolObject> sequencePoolObject;

void SequenceObjectPool::Describe(engine::TypeOf<SequenceObjectPool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("original", &SequenceObjectPool::original);
}
static const engine::Registered<SequenceObjectPool> sequenceObjectPool;

void TimedPoolObject::WhenEnabled() {
  // Each switch-on starts a new timer, so a reused object gets its full lifetime again.
  currentCallbackGuid = TimeCallbackHandler::CallbackAfterTime(lifetime, {this, &TimedPoolObject::ReturnToPool});
}

// The callback refers to this object, so a pending one must not outlive it.
void TimedPoolObject::WhenDestroyed() { TimeCallbackHandler::CancelCallback(currentCallbackGuid); }

void TimedPoolObject::ReturnToPool() {
  LifespanEndAction().Raise(this);
  currentCallbackGuid = {};
}

void TimedPoolObject::Describe(engine::TypeOf<TimedPoolObject>& type) {
  type.Base<engine::Component>()
      .Field("lifetime", &TimedPoolObject::lifetime)
      .Operation("ReturnToPool", &TimedPoolObject::ReturnToPool);
}
static const engine::Registered<TimedPoolObject> timedPoolObject;

void TimedObjectPool::Describe(engine::TypeOf<TimedObjectPool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("original", &TimedObjectPool::original);
}
static const engine::Registered<TimedObjectPool> timedObjectPool;

}  // namespace Game::UI
