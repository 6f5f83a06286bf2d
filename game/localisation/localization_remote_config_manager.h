// Texts that are corrected from outside while the game is live.
#pragma once

#include <string_view>

#include "engine/assets/asset.h"

namespace Zorv::Localization {

struct DataLocalization;

struct LocalizationSettings : engine::Asset {
  // None when "Zorv/" has no such file.
  static const LocalizationSettings* Settings();
  static void Describe(engine::TypeOf<LocalizationSettings>& type);

  bool enableRemoteOverrides = false;
};

// Follows the rows of the DataAssetLocalizationRemoteOverride. A label on screen shows a change at its next redraw.
class LocalizationRemoteConfigManager {
 public:
  static void Initialize();
  static bool IsInitialized();
  static const DataLocalization* TryGetOverrideData(std::string_view locId);
};

}  // namespace Zorv::Localization
