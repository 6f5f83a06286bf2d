// How the records of adverts make one hash of their fields.
#pragma once

#include <initializer_list>
#include <string>

namespace Zorv::Adverts {

inline std::size_t HashOfId(const std::string& id) { return id.empty() ? 0 : std::hash<std::string>()(id); }

inline std::size_t CombinedHash(std::initializer_list<std::size_t> fields) {
  std::size_t hash = 17;
  for (const std::size_t field : fields) hash = hash * 23 + field;
  return hash;
}

}  // namespace Zorv::Adverts
