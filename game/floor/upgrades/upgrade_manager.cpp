#include "game/floor/upgrades/upgrade_manager.h"

#include "game/save/saved.h"

namespace Gameplay::Economy {

struct UpgradeManager::State {
  Zorv::Save::Saved<Zorv::Save::MultiSaveValueOf<Zorv::Save::SaveValueListInt>> savedProductLevels;
  engine::Event<> upgradesInitialised;
  engine::Event<> productUpgraded;
};
constinit engine::Static<UpgradeManager::State> UpgradeManager::state;

engine::Event<>& UpgradeManager::UpgradesInitialised() { return state->upgradesInitialised; }
engine::Event<>& UpgradeManager::ProductUpgraded() { return state->productUpgraded; }

int UpgradeManager::GetProductUpgradeLevel(int productIndex) {
  const std::vector<int>& levels = state->savedProductLevels->Value();
  return productIndex >= 0 && productIndex < std::ssize(levels) ? levels[productIndex] : 0;
}

void UpgradeManager::AddProductLevels(int itemId, int amount) {
  std::vector<int> levels = state->savedProductLevels->Value();
  if (itemId >= std::ssize(levels)) levels.resize(itemId + 1);
  levels.at(itemId) += amount;
  state->savedProductLevels->SetValue(std::move(levels));
  ProductUpgraded().Raise();
}

void UpgradeManager::Describe(engine::TypeOf<UpgradeManager>& type) {
  type.StaticField(
      "savedProductLevels", state, &State::savedProductLevels,
      Zorv::Save::ManagedMultiSaveValueAttribute("Product Levels", Zorv::Save::MultiSaveGroup::GameplayType));
}
static const engine::Registered<UpgradeManager> registered;

}  // namespace Gameplay::Economy
