// Pools of short-lived effects that go back by themselves: when their sequence ends, or after a lifetime.
#pragma once

#include "engine/storage/guid.h"
#include "game/framework/objects/object_pool.h"

namespace Game::UI {

// Stands beside a SequencePlayer.
class SequencePoolObject : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<SequencePoolObject>& type);

 private:
  void WhenCreated() override;
  void OnSequenceStopped();
};

class SequenceObjectPool : public Zorv::Helper::ExpandingObjectPoolGeneric<SequencePoolObject> {
 public:
  static void Describe(engine::TypeOf<SequenceObjectPool>& type);

 private:
  SequencePoolObject& ObjectOriginal() const override { return *original; }

  engine::Ref<SequencePoolObject> original;
};

// Its lifetime is game time, and counts from each time that it is switched on.
class TimedPoolObject : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  void ReturnToPool();
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<TimedPoolObject>& type);

 private:
  void WhenEnabled() override;
  void WhenDestroyed() override;

  float lifetime = 1;
  engine::Guid currentCallbackGuid;
};

class TimedObjectPool : public Zorv::Helper::ExpandingObjectPoolGeneric<TimedPoolObject> {
 public:
  static void Describe(engine::TypeOf<TimedObjectPool>& type);

 private:
  TimedPoolObject& ObjectOriginal() const override { return *original; }

  engine::Ref<TimedPoolObject> original;
};

}  // namespace Game::UI
