// Reads a record from the text that the cloud holds.
#pragma once

#include <optional>
#include <string>

#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

// A family: each registered class that implements this may repair a stored text before it is read.
class IPreDeserializeCloudSaveStateFixer {
 public:
  virtual ~IPreDeserializeCloudSaveStateFixer() = default;

  virtual bool ShouldFix() const = 0;
  virtual std::string FixSerializedState(std::string serializedState) = 0;
  virtual void OnSuccessfulDeserialize() = 0;
};

namespace CloudSaveStateDeserializer {

// None, and two errors in the log, for a text that is no record.
std::optional<CloudSaveState> TryDeserializeCloudSaveState(std::string serializedState);

}  // namespace CloudSaveStateDeserializer
}  // namespace Zorv::CloudSave
