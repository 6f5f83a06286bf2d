// Components of the sections that the store's screen lists.
#pragma once

#include "engine/scene/component.h"

namespace Game::UI {

class GeneralABHandler;

// Keeps the store's spell chests out of sight on the first three stages.
class StoreSpellSectionHelper : public engine::Component {
 public:
  void RunLogicToCheckForChestSectionShouldBeEnabled();

  static void Describe(engine::TypeOf<StoreSpellSectionHelper>& type);

 private:
  engine::Ref<engine::Object> chestsSection;
  engine::Ref<GeneralABHandler> abHandler;
};

// Only gives its object a class to be found by.
class StoreSectionOrderHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreSectionOrderHandler>& type);
};

}  // namespace Game::UI
