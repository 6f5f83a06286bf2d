// What the people and things of the floor ask of each other.
#pragma once

namespace engine {
class Object;
}

namespace Gameplay {

class Item;

// Customers, workers and pets.
class IItemHolder {
 public:
  virtual ~IItemHolder() = default;

  // None with empty hands.
  virtual Item* HeldItem() const = 0;
  virtual void AddItem(Item& item) = 0;
  // Lets go of it; to destroy it is to give it back to its pool.
  virtual void RemoveItem(bool destroyItem) = 0;
};

// What a worker walks up to.
class IInteractable {
 public:
  virtual ~IInteractable() = default;

  // What the worker faces, and where the worker stands.
  virtual engine::Object& transform() const = 0;
  virtual engine::Object& InteractPoint() const = 0;
};

}  // namespace Gameplay
