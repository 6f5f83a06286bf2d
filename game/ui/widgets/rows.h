// Lists that show one thing in each row.
#pragma once

#include <vector>

#include "engine/scene/object.h"

namespace Game::UI {

// Hands `show` each row with its item. Rows that are left over go out of sight.
template <class Row, class Items>
void FillRows(const std::vector<engine::Ref<Row>>& rows, const Items& items, auto show) {
  for (std::size_t i = 0; i < rows.size(); ++i) {
    const bool isFilled = i < items.size();
    rows[i]->Owner().SetActive(isFilled);
    if (isFilled) show(*rows[i], items[i]);
  }
}

// Copies the template for rows that it lacks, and keeps them for a longer list to come.
template <class Row, class Items>
void FillRows(std::vector<engine::Ref<Row>>& rows, const engine::Ref<Row>& rowTemplate, engine::Object& holder,
              const Items& items, auto show) {
  while (rows.size() < items.size()) {
    rows.emplace_back(rowTemplate->Owner().Copy(&holder).template Require<Row>());
  }
  FillRows(rows, items, show);
}

}  // namespace Game::UI
