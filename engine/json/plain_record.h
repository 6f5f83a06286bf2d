// Described records as the plain JSON that servers and files speak: fields by name, bases first, and no tags.
//
// An enumeration is its number and bytes are a list of numbers. An absent text is written "" and an absent list [].
#pragma once

#include <string>
#include <string_view>

#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace engine {

Json WritePlainRecord(const Type& type, const void* value);
// A new value of that type. Members that are missing or null keep what the constructor gave them, and unknown ones are
// ignored; any other flaw is an error.
Any ReadPlainRecord(const Type& type, const Json& json);

template <class T>
std::string ToPlainJson(const T& record) {
  return WritePlainRecord(TypeFor<T>(), &record).Print(Json::Style::Standard);
}

template <class T>
T FromPlainJson(std::string_view text) {
  return std::move(*static_cast<T*>(ReadPlainRecord(TypeFor<T>(), Json::Parse(text)).Address()));
}

}  // namespace engine
