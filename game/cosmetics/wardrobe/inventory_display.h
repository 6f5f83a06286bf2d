// The player's cosmetics, one category at a time.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/cosmetics/wardrobe/cosmetic_scroll_view_handler.h"
#include "ids/data_ids_cosmetic_category.h"

namespace Gameplay::Cosmetics {

// What a player has looked through is no longer new when the display closes or turns to another category.
class InventoryDisplay : public engine::Component {
 public:
  using Records = CosmeticScrollViewHandler::Records;

  const std::string& CurrentDisplayedCategory() const { return currentDisplayedCategory; }
  void SetCosmeticType(const std::string& category, const Records& excluded = {});
  Records GetSelectedItems() const;
  // The first tile that shows an owned item; none when there is none in view.
  engine::Ref<engine::Object> GetFirstTile() const;
  engine::Ref<engine::Object> GetTileForInstance(const CosmeticRecord& item) const;

  static void Describe(engine::TypeOf<InventoryDisplay>& type);

  engine::Event<> OnSelectedItemsChanged;
  engine::Event<> OnDisplayedItemsChanged;
  engine::Event<std::string> OnCategoryChanged;

 private:
  void WhenStarted() override { Initialise(); }
  void WhenEnabled() override;
  void WhenDisabled() override;

  void Initialise();
  void RefreshTiles(const Records& excluded);
  void SetShouldRefresh();
  void MarkSeen() const;

  ::Data::DataIdsCosmeticCategory defaultCategory;
  engine::Ref<CosmeticScrollViewHandler> scrollHandler;

  std::string currentDisplayedCategory;
  Records previousExcluded;
  bool initialised = false;
  bool shouldRefresh = false;
};

}  // namespace Gameplay::Cosmetics
