// Random 128-bit identifiers.
#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <string>

namespace engine {

// Empty (all zero) unless it comes from New(), which leaves the game's seeded generator alone.
class Guid {
 public:
  static Guid New();

  bool IsEmpty() const { return *this == Guid(); }
  // 36 characters: lower-case hexadecimal digits in groups of 8, 4, 4, 4 and 12.
  std::string ToString() const;

  auto operator<=>(const Guid&) const = default;

 private:
  friend std::hash<Guid>;

  std::uint64_t high = 0;
  std::uint64_t low = 0;
};

}  // namespace engine

template <>
struct std::hash<engine::Guid> {
  std::size_t operator()(const engine::Guid& guid) const noexcept { return guid.high ^ guid.low; }
};
