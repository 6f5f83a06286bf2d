// Records as plain JSON, and single values as their bare text in the player's culture.
#pragma once

#include <string>
#include <string_view>

#include "engine/json/plain_record.h"

namespace Save {

class LightweightJsonSerializerWrapper {
 public:
  // An absent value is an error.
  static std::string ToJson(const engine::Any& holder);

  // A truth value, an int, a float or a double that can't be read is false or 0. Other kinds of number are an error.
  template <class T>
  static T FromJson(std::string_view text) {
    return std::move(*FromJson(engine::TypeFor<T>(), text).template As<T>());
  }

 private:
  static engine::Any FromJson(const engine::Type& type, std::string_view text);
};

}  // namespace Save
