/*
 * Acts as an offerwall that starts after a delay and shows one overlay as its catalogue. Init
 * notes the call and keeps the options at once, but the outcome is settled only when the answer is
 * due. GetUserId stays empty until a start has succeeded, while ShowCatalog doesn't ask for one.
 */
#include "services/offerwall/playtime_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/digest.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

void PlaytimeStandIn::Init(const std::string& sdkKey, Options options, engine::Action<> onSuccess,
                           engine::Action<std::string> onError) {
  Note("Init " + sdkKey);
  latestOptions = std::move(options);
  Answer(
      [this, sdkKey, onSuccess, onError] {
        // Looked at when the answer is due, so a change during the delay still counts. A failure
        // code goes before being offline, and that before an empty key.
        if (Failure()) return onError("The offerwall failed with code " + std::to_string(*Failure()) + ".");
        if (!Outside::IsOnline()) return onError("The offerwall can't be reached.");
        if (sdkKey.empty()) return onError("The SDK has no key.");
        // Set before the callback, which may already ask for the user id.
        isInitialized = true;
        onSuccess();
      },
      startSeconds);
}

std::string PlaytimeStandIn::GetUserId() const {
  if (!isInitialized) return {};
  // Made from the device id, so the same phone gets the same id at each start. It is the first 24
  // of 64 hex digits.
  return engine::Sha256Hex("playtime " + engine::Platform::Get<engine::AppFacts>().deviceId).substr(0, 24);
}

void PlaytimeStandIn::ShowCatalog(const Params& params) {
  Note("ShowCatalog " + params.placement);
  engine::SystemOverlay::Show({.kind = engine::OverlayKind::OtherApp,
                               .title = "Playtime",
                               .message = Outside::IsOnline() ? "Games that pay for the time that you play them.\n\n"
                                                                "This is a stand-in: there is nothing to earn here."
                                                              : "The catalogue can't be reached.",
                               .buttons = {{"Back to the game"}}});
}

static const Installed<PlaytimeStandIn> installed;

}  // namespace services
