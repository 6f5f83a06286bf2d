// Numbers that some stages have of their own.
#pragma once

#include <string>

#include "game/save/serialization/serializable_dictionary.h"

namespace Data {

// By stage id, such as "stage01".
struct StageValues : Zorv::Serialization::SerializableDictionary<std::string, double> {
  using SerializableDictionary::SerializableDictionary;

  double For(const std::string& stageId, double otherwise) const;
};

}  // namespace Data
