// A scrolling grid of items' tiles, of which only those in view exist.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"

namespace engine {
class RecyclingGrid;
class ScrollView;
}  // namespace engine

namespace Gameplay::Cosmetics {

class CosmeticItemTile;

class CosmeticScrollViewHandler : public engine::Component {
 public:
  using Records = std::vector<CosmeticRecord>;

  void SetDisplayedItems(Records items);
  const Records& DisplayedItems() const { return displayedItems; }
  void JumpToStart() const;
  void RefreshTiles() const;

  // None while the item is out of view.
  CosmeticItemTile* GetTileForInstance(const CosmeticRecord& item) const;
  // The first in view that shows an owned item.
  CosmeticItemTile* GetFirstActiveTile() const;

  // For lists whose tiles allow it.
  const Records& GetSelectedInstances() const { return selectedInstanceData; }
  void ClearSelected();
  engine::Event<> OnSelectedChanged;

  static void Describe(engine::TypeOf<CosmeticScrollViewHandler>& type);

 private:
  void WhenStarted() override;
  std::size_t PaddedCount() const;
  void Fill(engine::Object& cell, int index);
  void Select(const CosmeticRecord& item, bool isSelected);
  CosmeticItemTile* TileAt(std::size_t index) const;

  engine::Ref<engine::RecyclingGrid> grid;
  engine::Ref<engine::ScrollView> loopScroll;
  // Empty cells behind the items, in a grid with a fixed number of columns. One padding row fills up the last one.
  bool usePadding = false;
  int minTotalRows = 0;
  int minPaddingRows = 0;

  Records displayedItems;
  Records selectedInstanceData;
};

}  // namespace Gameplay::Cosmetics
