/*
 * Checks ids against a fixed list: ReadId stores a text only after IndexOfId has found it there,
 * and otherwise throws and leaves the field unchanged.
 */
#include "game/data/ids/id_vocabulary.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/json/json.h"

namespace Zorv::Data::detail {

int IndexOfId(std::span<const std::string_view> ids, std::string_view id) {
  const auto found = std::ranges::find(ids, id);
  return found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
}

void ReadId(Helper::DropdownVariable& field, const engine::Json& json, std::span<const std::string_view> ids,
            const std::type_info& vocabulary) {
  if (json.IsNull()) {
    field = {};
    return;
  }
  const std::string& id = json.AsText();
  // Empty text skips the search and is stored as it is, since a field may hold no id.
  if (!id.empty() && IndexOfId(ids, id) < 0) {
    throw engine::Error(engine::SimpleName(vocabulary) + " has no id \"" + id + "\" (see data/ids.txt)");
  }
  field.SetValue(id);
}

}  // namespace Zorv::Data::detail
