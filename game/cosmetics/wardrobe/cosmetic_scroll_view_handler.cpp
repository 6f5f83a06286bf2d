/*
 * Shows a list of records in a grid that asks for its cells by index. Fill turns an index into a
 * tile, and the tile reports back to Select when it is chosen or dropped. The selection is kept as
 * records and not in the tiles, so it outlasts a cell that goes on to show another item. Padding
 * cells are null records at the end of the list.
 */
#include "game/cosmetics/wardrobe/cosmetic_scroll_view_handler.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/recycling_grid.h"
#include "engine/ui/scroll_view.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"

namespace Gameplay::Cosmetics {

void CosmeticScrollViewHandler::WhenStarted() {
  grid->SetSource({.fill = {this, &CosmeticScrollViewHandler::Fill}});
  grid->SetCount(static_cast<int>(displayedItems.size()));
}

void CosmeticScrollViewHandler::SetDisplayedItems(Records items) {
  displayedItems = std::move(items);
  // The larger size wins, because the padded count can be below the number of items, and resizing
  // to it would cut some off.
  if (usePadding) displayedItems.resize(std::max(displayedItems.size(), PaddedCount()));
  grid->SetCount(static_cast<int>(displayedItems.size()));
}

std::size_t CosmeticScrollViewHandler::PaddedCount() const {
  const int columns = grid->ConstraintCount();
  // The division rounds down. With 4 columns, 10 items and one padding row, 14 / 4 gives 3 rows,
  // so 12 cells with two empty. Without padding rows it gives 2 rows, fewer than the items need.
  const int rows = (static_cast<int>(displayedItems.size()) + columns * minPaddingRows) / columns;
  return static_cast<std::size_t>(columns) * std::max(rows, minTotalRows);
}

void CosmeticScrollViewHandler::Fill(engine::Object& cell, int index) {
  auto& tile = cell.Require<CosmeticItemTile>();
  const CosmeticRecord& item = displayedItems.at(index);
  // The callback holds its own copy of the record, so it stays valid when the list is replaced.
  tile.Setup(item, {this, [this, item](bool isSelected) { Select(item, isSelected); }});
  if (item && std::ranges::count(selectedInstanceData, item) > 0) tile.SetSelected();
}

void CosmeticScrollViewHandler::JumpToStart() const {
  if (!displayedItems.empty()) loopScroll->SetPosition({0, 1});
}

void CosmeticScrollViewHandler::RefreshTiles() const { grid->Refresh(); }

CosmeticItemTile* CosmeticScrollViewHandler::TileAt(std::size_t index) const {
  engine::Object* cell = grid->CellOf(static_cast<int>(index));
  return cell ? cell->Get<CosmeticItemTile>() : nullptr;
}

CosmeticItemTile* CosmeticScrollViewHandler::GetTileForInstance(const CosmeticRecord& item) const {
  const auto found = std::ranges::find(displayedItems, item);
  return found == displayedItems.end() ? nullptr : TileAt(found - displayedItems.begin());
}

CosmeticItemTile* CosmeticScrollViewHandler::GetFirstActiveTile() const {
  for (std::size_t i = 0; i < displayedItems.size(); ++i) {
    if (!displayedItems[i] || !displayedItems[i]->unlocked) continue;
    if (CosmeticItemTile* tile = TileAt(i)) return tile;
  }
  return nullptr;
}

void CosmeticScrollViewHandler::Select(const CosmeticRecord& item, bool isSelected) {
  if (isSelected) {
    selectedInstanceData.push_back(item);
  } else {
    std::erase(selectedInstanceData, item);
  }
  OnSelectedChanged.Raise();
}

void CosmeticScrollViewHandler::ClearSelected() {
  // This comes before the refresh, since Fill marks the tiles by this list.
  selectedInstanceData.clear();
  OnSelectedChanged.Raise();
  RefreshTiles();
}

void CosmeticScrollViewHandler::Describe(engine::TypeOf<CosmeticScrollViewHandler>& type) {
  type.Base<engine::Component>()
      .Field("grid", &CosmeticScrollViewHandler::grid)
      .Field("loopScroll", &CosmeticScrollViewHandler::loopScroll)
      .Field("usePadding", &CosmeticScrollViewHandler::usePadding)
      .Field("minTotalRows", &CosmeticScrollViewHandler::minTotalRows)
      .Field("minPaddingRows", &CosmeticScrollViewHandler::minPaddingRows);
}
static const engine::Registered<CosmeticScrollViewHandler> registered;

}  // namespace Gameplay::Cosmetics
