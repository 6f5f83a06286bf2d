// The one door through which values become JSON text and come back.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/types/describe.h"

namespace Zorv::Serialization {

// Takes any described type (engine/types/describe.h). What may be absent, of a derived class or shared is a
// std::shared_ptr; a value of any type is an engine::Any. A value or a text with a flaw anywhere is an engine::Error.
class Serializer {
 public:
  using Lookup = engine::OrderedMap<std::string, engine::Any>;
  // Asked with an entry's name. Of a secret entry nothing but that name is ever logged.
  using IsSecret = std::function<bool(std::string_view name)>;

  // Under the value's run-time type and without a tag of its own. An absent value gives empty text.
  template <class T>
  static std::string Serialize(const T& value) {
    const engine::Any view = engine::Any::Viewing(value);
    return Serialize(*view.GetType(), view.Address());
  }
  static std::string Serialize(const engine::Type& type, const void* value);

  template <class T>
  static T Deserialize(std::string_view text) {
    return std::move(*static_cast<T*>(Deserialize(engine::TypeFor<T>(), text).Address()));
  }
  // A new value of exactly that type.
  static engine::Any Deserialize(const engine::Type& type, std::string_view text);

  // The members of the object that the hierarchy leads to, each read under its own tag; those that can't be are left
  // out.
  static Lookup Parse(std::string_view text, bool tryRemovingMissingTypes, const std::vector<std::string>& hierarchy,
                      const IsSecret& isSecret = {});

  // A value that was read by its tag, as a new value of the type that its receiver declares: the tag may have found
  // another container with the same stored form, or the record where a pointer to it is wanted. Other types are an
  // error.
  template <class T>
  static T Convert(const engine::Any& value) {
    return std::move(*static_cast<T*>(Convert(engine::TypeFor<T>(), value).Address()));
  }
  static engine::Any Convert(const engine::Type& declared, const engine::Any& value);
};

}  // namespace Zorv::Serialization
