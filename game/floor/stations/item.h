// One made product, on its way from a generator to a customer.
#pragma once

#include <memory>
#include <string>

#include "engine/math/color.h"
#include "game/floor/stations/item_holder.h"
#include "game/framework/objects/object_pool.h"

namespace engine {
class Label;
class Material;
}  // namespace engine

namespace Gameplay {

// It carries the value that its delivery will pay.
class Item : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  void Setup(std::string id, const engine::Ref<engine::Object>& modelTemplate, double sellValue, bool isPerfect);
  // The product's id, not its place in the stage.
  const std::string& ItemId() const { return itemId; }
  double ItemValue() const { return itemValue; }
  void UpdateValue(double value);
  void HideValue();
  // Lets its price stand out, until the item is made anew.
  void MarkAsBonus();

  // Back to its pool.
  void ResetItem() { LifespanEndAction().Raise(this); }
  void OnReturnToPool() override;

  static void Describe(engine::TypeOf<Item>& type);

 private:
  engine::Ref<engine::Object> modelHolder;
  engine::Ref<engine::Label> itemValueLabel;
  engine::Color perfectTextColor;
  engine::Color bonusTextColor;
  std::shared_ptr<engine::Material> perfectMaterial;

  std::string itemId;
  double itemValue = 0;
  engine::Ref<engine::Object> itemModel;
};

// Puts a thing into a hand: below it, right at it and turned with it.
void PutInto(engine::Object& hand, engine::Object& thing);

}  // namespace Gameplay
