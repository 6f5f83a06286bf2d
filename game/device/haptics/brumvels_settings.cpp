/*
 * Describes the columns of the haptics table, checks its clip rows and passes the rows on after a
 * download.
 */
#include "game/device/haptics/brumvels_settings.h"

#include "game/device/brumvel/brumvel.h"

namespace Zorv::Haptic {

void DataBrumvelsHaptic::Describe(engine::TypeOf<DataBrumvelsHaptic>& type) {
  using Self = DataBrumvelsHaptic;
  type.Field("presetId", &Self::presetId)
      .Field("dataType", &Self::dataType)
      .Field("clip", &Self::clip)
      .Field("amplitude", &Self::amplitude)
      .Field("frequency", &Self::frequency)
      .Field("duration", &Self::duration);
}

void BrumvelsSettings::OnPostDataDownloadedAndProcessed() {
  // The base goes first, so listeners get the rows as it leaves them.
  DataAsset::OnPostDataDownloadedAndProcessed();
  OnDataUpdated().Raise(Data());
}

void BrumvelsSettings::CheckRow(const DataBrumvelsHaptic& haptic) const {
  if (haptic.dataType != HapticDataType::Clip) return;
  // A missing clip fails before its text is read. A malformed text leaves as FromJson's own error.
  Zorv::Data::Require(haptic.clip && !Brumvels::Brumvel::FromJson(haptic.clip->text).data.curve.empty(),
                      "a clip has a curve");
}

static const engine::Registered<BrumvelsSettings> registered;

}  // namespace Zorv::Haptic
