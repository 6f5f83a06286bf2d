// The base of the vocabularies that the build makes from assets/data/ids.txt.
#pragma once

#include <array>
#include <span>
#include <string_view>
#include <typeinfo>

#include "game/framework/ids/dropdown_variable.h"

namespace engine {
class Json;
}

namespace Zorv::Data {

namespace detail {
int IndexOfId(std::span<const std::string_view> ids, std::string_view id);
void ReadId(Helper::DropdownVariable& field, const engine::Json& json, std::span<const std::string_view> ids,
            const std::type_info& vocabulary);
}  // namespace detail

// `Ids` has a constant for each id and lists them in AllValues. A field of that class holds one of them, or none: any
// other text in a table or a scene is an error.
template <class Ids>
struct IdVocabulary : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  // Its place in AllValues, or -1.
  static int IndexOf(std::string_view id) { return detail::IndexOfId(Ids::AllValues, id); }

  static void Describe(engine::TypeOf<Ids>& type) {
    type.template Base<DropdownVariable>().ShortForm(
        [](Ids& field, const engine::Json& json) { detail::ReadId(field, json, Ids::AllValues, typeid(Ids)); });
  }
};

}  // namespace Zorv::Data
