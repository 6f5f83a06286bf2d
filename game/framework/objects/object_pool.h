// Pools: copies of one template that are handed out and taken back by switching them on and off.
//
//   class SparkPool : public ExpandingObjectPoolGeneric<Spark> {
//     Spark& ObjectOriginal() const override { return *spark; }
//   };
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Helper {

class IPoolObject {
 public:
  virtual ~IPoolObject() = default;

  // The object raises it with itself to go back to its pool.
  engine::Event<IPoolObject*>& LifespanEndAction() { return lifespanEndAction; }
  virtual void OnReturnToPool() = 0;

 private:
  engine::Event<IPoolObject*> lifespanEndAction;
};

class ObjectPool : public engine::Component {
 public:
  virtual void InitializePool() = 0;
  virtual void Reset() = 0;

  static void Describe(engine::TypeOf<ObjectPool>& type);

 protected:
  void WhenCreated() override { InitializePool(); }

  // Below the pool's parent, where and as large as the original is in the world, and named with its number.
  engine::Object& CopyOf(const engine::Object& original, int number, bool renameInstance) const;

  std::string instanceName;
  engine::Ref<engine::Object> poolParent;
};

// What the two kinds below share. T is a component that implements IPoolObject. A copy counts as available while it
// is inactive in the hierarchy; one that was destroyed is passed over.
template <class T>
class ObjectPoolOf : public ObjectPool {
 public:
  void InitializePool() override {
    if (hasInitialized) return;
    activeObjects.clear();
    pooledObjects.clear();
    for (int made = 0; made < poolSize; ++made) CreateNewObject(!instanceName.empty());
    poolInitialisedAction.Raise();
    OnInitialize();
    Reset();
    hasInitialized = true;
  }

  void Reset() override {
    OnReset();
    ReturnAllObjectsToPool();
  }

  void ReturnObjectToPool(T& copy) {
    copy.Owner().SetParent(poolParent.Get());
    copy.OnReturnToPool();
    std::erase(ActiveObjects(), &copy);
    objectReturnedToPoolAction.Raise(copy);
    copy.Owner().SetActive(false);
  }

  void ReturnAllObjectsToPool() {
    for (const engine::Ref<T>& copy : std::vector(pooledObjects)) {
      if (copy && !IsAvailable(copy)) ReturnObjectToPool(*copy);
    }
  }

  int GetAvailableObjectsRemaining() const {
    return static_cast<int>(std::ranges::count_if(pooledObjects, IsAvailable));
  }
  // The size that it was set up with.
  int TotalPooledObjects() const { return poolSize; }
  const std::vector<engine::Ref<T>>& AllPooledObjects() const { return pooledObjects; }
  std::vector<engine::Ref<T>>& ActiveObjects() {
    std::erase_if(activeObjects, [](const engine::Ref<T>& copy) { return !copy; });
    return activeObjects;
  }

  engine::Event<engine::Ref<T>>& ObjectReturnedToPoolAction() { return objectReturnedToPoolAction; }
  engine::Event<engine::Ref<T>>& ObjectActivatedAction() { return objectActivatedAction; }
  engine::Event<>& PoolInitialisedAction() { return poolInitialisedAction; }

  engine::SceneEvent<engine::Ref<T>> objectEndLifespanEvent;

  static void Describe(engine::TypeOf<ObjectPoolOf>& type) {
    type.template Base<ObjectPool>()
        .Field("objectEndLifespanEvent", &ObjectPoolOf::objectEndLifespanEvent)
        .Operation("ReturnAllObjectsToPool", &ObjectPoolOf::ReturnAllObjectsToPool);
  }

 protected:
  virtual T& ObjectOriginal() const = 0;
  virtual void OnInitialize() {}
  virtual void OnReset() {}

  T& CreateNewObject(bool renameInstance) {
    engine::Object& object = CopyOf(ObjectOriginal().Owner(), static_cast<int>(pooledObjects.size()), renameInstance);
    T& copy = object.Require<T>();
    copy.LifespanEndAction() += {this, &ObjectPoolOf::OnLifespanEnd};
    object.SetActive(false);
    pooledObjects.emplace_back(copy);
    return copy;
  }

  T* FirstAvailable() const {
    const auto found = std::ranges::find_if(pooledObjects, IsAvailable);
    return found == pooledObjects.end() ? nullptr : found->Get();
  }

  T& HandOut(T& copy) {
    copy.Owner().SetActive(true);
    activeObjects.emplace_back(copy);
    objectActivatedAction.Raise(copy);
    return copy;
  }

  int poolSize = 0;

 private:
  static bool IsAvailable(const engine::Ref<T>& copy) { return copy && !copy->Owner().IsActiveInHierarchy(); }

  void OnLifespanEnd(IPoolObject* ended) {
    T* copy = static_cast<T*>(ended);
    objectEndLifespanEvent.Raise(copy);
    if (std::count(pooledObjects.begin(), pooledObjects.end(), copy) > 0) ReturnObjectToPool(*copy);
  }

  std::vector<engine::Ref<T>> pooledObjects;
  std::vector<engine::Ref<T>> activeObjects;
  engine::Event<engine::Ref<T>> objectReturnedToPoolAction;
  engine::Event<engine::Ref<T>> objectActivatedAction;
  engine::Event<> poolInitialisedAction;
  bool hasInitialized = false;
};

// Makes another copy when all are in use, and keeps it.
template <class T>
class ExpandingObjectPoolGeneric : public ObjectPoolOf<T> {
 public:
  using ObjectPoolOf<T>::CreateNewObject;

  T& GetFirstAvailableObject() {
    T* available = this->FirstAvailable();
    return this->HandOut(available ? *available : CreateNewObject(!this->instanceName.empty()));
  }

  static void Describe(engine::TypeOf<ExpandingObjectPoolGeneric>& type) {
    type.template Base<ObjectPoolOf<T>>().Field("initialPoolSize", &ExpandingObjectPoolGeneric::poolSize);
  }
};

// Has none to give when all are in use.
template <class T>
class ObjectPoolGeneric : public ObjectPoolOf<T> {
 public:
  T* GetFirstAvailableObject() {
    T* available = this->FirstAvailable();
    return available ? &this->HandOut(*available) : nullptr;
  }

  static void Describe(engine::TypeOf<ObjectPoolGeneric>& type) {
    type.template Base<ObjectPoolOf<T>>().Field("totalObjectsToPool", &ObjectPoolGeneric::poolSize);
  }
};

}  // namespace Zorv::Helper
