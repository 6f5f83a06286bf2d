/*
 * Gives an advertising id hashed from the device's id, so a phone has the same one in each run
 * unless another is set.
 */
#include "services/device/advertising_id_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/digest.h"
#include "services/stand_ins.h"

namespace services {

// Written as a GUID is.
static std::string IdOfThisPhone() {
  std::string id = engine::Sha256Hex("advertising " + engine::Platform::Get<engine::AppFacts>().deviceId).substr(0, 32);
  // From the back to the front, so that a dash doesn't shift the places still to come: 32 digits
  // become 8-4-4-4-12.
  for (const int place : {20, 16, 12, 8}) id.insert(place, "-");
  return id;
}

AdvertisingIdStandIn::Info AdvertisingIdStandIn::GetAdvertisingIdInfo() {
  Note("GetAdvertisingIdInfo");
  ThrowIfFailing("Reading the advertising id");
  return {.id = id.value_or(IdOfThisPhone()), .isLimitAdTrackingEnabled = id == ""};
}

static const Installed<AdvertisingIdStandIn> installed;

}  // namespace services
