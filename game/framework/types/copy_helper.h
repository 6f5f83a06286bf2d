// Independent copies of values, and the clipboard.
#pragma once

#include <string>
#include <string_view>

#include "game/save/serialization/serializer.h"

namespace Zorv::Helper::CopyHelper {

// Holds exactly what saving the value and loading it as a T would: floats keep seven digits, and what a derived class
// adds to the outermost value is lost. An absent value is an error.
template <class T>
T DeepCopy(const T& obj) {
  return Serialization::Serializer::Deserialize<T>(Serialization::Serializer::Serialize(obj));
}

void CopyTextToClipboard(std::string_view text);
std::string GetClipboardContents();

}  // namespace Zorv::Helper::CopyHelper
