// One cell of the editor's grid.
#pragma once

#include <compare>
#include <cstdint>
#include <functional>

#include "engine/math/vector.h"
#include "engine/types/type_of.h"

namespace LevelEditor {

struct LevelEditorCoordinate {
  std::int32_t x = 0;  // The column: it grows with the world's x.
  std::int32_t y = 0;  // The row: it grows with the world's z.

  engine::Vec2 AsVector() const { return {static_cast<float>(x), static_cast<float>(y)}; }

  bool operator==(const LevelEditorCoordinate&) const = default;
  // Row by row.
  std::strong_ordering operator<=>(const LevelEditorCoordinate& other) const {
    return y == other.y ? x <=> other.x : y <=> other.y;
  }

  static void Describe(engine::TypeOf<LevelEditorCoordinate>& type);
};

// From one cell to another.
inline LevelEditorCoordinate operator-(LevelEditorCoordinate to, LevelEditorCoordinate from) {
  return {to.x - from.x, to.y - from.y};
}
inline LevelEditorCoordinate operator+(LevelEditorCoordinate cell, LevelEditorCoordinate offset) {
  return {cell.x + offset.x, cell.y + offset.y};
}

}  // namespace LevelEditor

template <>
struct std::hash<LevelEditor::LevelEditorCoordinate> {
  std::size_t operator()(LevelEditor::LevelEditorCoordinate cell) const {
    return std::hash<std::uint64_t>()(static_cast<std::uint64_t>(static_cast<std::uint32_t>(cell.x)) << 32 |
                                      static_cast<std::uint32_t>(cell.y));
  }
};
