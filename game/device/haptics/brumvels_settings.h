// The table of the haptics that have a name.
#pragma once

#include "engine/assets/resources.h"
#include "game/data/store/data_asset.h"

namespace Zorv::Haptic {

enum class HapticDataType { Transient, Continuous, Clip };

struct DataBrumvelsHaptic {
  std::string presetId;
  HapticDataType dataType = HapticDataType::Transient;
  std::shared_ptr<engine::TextAsset> clip;
  // A transient one has the first two, a continuous one all three.
  float amplitude = 0;
  float frequency = 0;
  float duration = 0;

  static void Describe(engine::TypeOf<DataBrumvelsHaptic>& type);
};

class BrumvelsSettings : public Zorv::Data::DataAsset<DataBrumvelsHaptic> {
 public:
  // After remote rows have arrived.
  static inline engine::StaticEvent<Rows> OnDataUpdated;

 private:
  void OnPostDataDownloadedAndProcessed() override;
  void CheckRow(const DataBrumvelsHaptic& haptic) const override;
};

}  // namespace Zorv::Haptic
