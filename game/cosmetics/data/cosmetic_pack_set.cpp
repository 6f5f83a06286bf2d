/*
 * Converts between CosmeticPackSet values and their enumerator names, so renaming an enumerator
 * unlinks the rows that name it.
 */
#include "game/cosmetics/data/cosmetic_pack_set.h"

#include "engine/types/enums.h"

namespace Gameplay::Cosmetics {

CosmeticPackSet CosmeticPackSetNamed(std::string_view name) {
  return engine::ParseEnum<CosmeticPackSet>(name).value_or(CosmeticPackSet::standard);
}

std::string NameOf(CosmeticPackSet set) { return engine::EnumName(set); }

}  // namespace Gameplay::Cosmetics
