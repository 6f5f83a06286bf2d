// The asset "Zorv/SaveSettings".
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "game/save/cloud_save_settings.h"

namespace Zorv::Save {

struct MultiSaveGroupInfo {
  // Calls such as SetMultiSaveGroupVariant name the group by this text.
  std::string groupName;
  // Each name is also the end of a save key: "Challenge" makes "GoldChallenge". Renaming one would
  // leave the values stored under the old name unread.
  std::vector<std::string> variants;  // Every value starts on the first.

  static void Describe(engine::TypeOf<MultiSaveGroupInfo>& type);
};

struct MultiSaveSettings {
  std::vector<MultiSaveGroupInfo> groupInfos;

  static void Describe(engine::TypeOf<MultiSaveSettings>& type);
};

class SaveSettings : public engine::Asset {
 public:
  // None when the asset is missing.
  static std::shared_ptr<SaveSettings> Instance();

  const CloudSave::CloudSaveSettings& CloudSaveSettings() const { return cloudSaveSettings; }
  // The type needs its namespace here, because inside the class the bare name means this method.
  const Save::MultiSaveSettings& MultiSaveSettings() const { return multiSaveSettings; }

  static void Describe(engine::TypeOf<SaveSettings>& type);

 private:
  CloudSave::CloudSaveSettings cloudSaveSettings;
  Save::MultiSaveSettings multiSaveSettings;
};

}  // namespace Zorv::Save
