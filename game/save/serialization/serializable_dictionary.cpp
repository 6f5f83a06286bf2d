/*
 * Refuses a key that a typed dictionary already holds, in one place for all key and value types.
 */
#include "game/save/serialization/serializable_dictionary.h"

#include "engine/base/log.h"
#include "engine/loop/loop.h"

namespace Zorv::Serialization {

void SerializableDictionaryBase::RefuseRepeatedKey(const std::string& keyText) {
  if (engine::Loop::IsGameRunning())
    throw engine::Error("An element with the same key already exists in the dictionary.");
  // This path returns normally, so Add ends without the new pair and the first value stays.
  engine::Log::Error("Could not add key to serializable dictionary because the key already exists: " + keyText);
}

}  // namespace Zorv::Serialization
