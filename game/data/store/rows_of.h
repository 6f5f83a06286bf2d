// Reads a table that the game can do without.
#pragma once

#include <span>

#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset.h"

namespace Zorv::Data {

// None when the table has no file.
template <class Table>
std::span<const typename Table::Rows::value_type> RowsOf() {
  if (const Table* table = DataAccessor::GetData<Table>()) return table->Data();
  return {};
}

}  // namespace Zorv::Data
