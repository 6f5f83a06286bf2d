/*
 * Asks the verification service where the player is and hands on the country and region, or
 * reports a failure.
 */
#include "game/sats/gates/region_info.h"

#include "engine/types/describe.h"
#include "game/sats/vuz/get_verification_required_handler.h"

namespace Game::Vuz {

void RegionInfo::Describe(engine::TypeOf<RegionInfo>& type) {
  type.Field("countryCode", &RegionInfo::countryCode).Field("region", &RegionInfo::region);
}

void AsyncCallPlayerLocationRegion::ProcessCall(engine::Action<RegionInfo> onComplete, engine::Action<> onFail) {
  // The callback holds the handler too, which keeps it alive until its answer has been read.
  const auto question = std::make_shared<VUZZorv::GetVerificationRequiredHandler>();
  question->Call([question, onComplete, onFail] {
    if (!question->WasSuccess()) return onFail();
    onComplete(RegionInfo(question->Result().CountryCode(), question->Result().Region()));
  });
}

}  // namespace Game::Vuz
