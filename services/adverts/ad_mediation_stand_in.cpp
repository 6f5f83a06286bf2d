#include "services/adverts/ad_mediation_stand_in.h"

#include "engine/platform/system_overlay.h"
#include "services/stand_ins.h"

namespace services {

using engine::AdError;
using engine::AdFormat;
using engine::AdInfo;

void AdMediationStandIn::Load(std::string_view unit, AdFormat format) {
  Note("Load " + std::string(unit));
  const AdInfo advert{.unit = std::string(unit), .format = format, .network = "Stand-in", .revenue = price};
  Answer(
      [this, advert, error = NextLoadError()] {
        if (error) return loadFailed.Raise(advert.unit, *error);
        ready[advert.unit] = advert;
        loaded.Raise(advert);
      },
      loadSeconds);
}

void AdMediationStandIn::Show(std::string_view unit) {
  Note("Show " + std::string(unit));
  if (const auto error = ShowError(unit)) {
    return Answer([this, unit = std::string(unit), error] { showFailed.Raise(unit, *error); });
  }
  const AdInfo advert = ready.extract(ready.find(unit)).mapped();
  showing = !IsSilent();
  Answer([this, advert] { Cover(advert); });
}

std::optional<AdError> AdMediationStandIn::NextLoadError() {
  if (Failure()) return AdError{*Failure(), "The advert could not be loaded."};
  fillOwed += fillRate;
  if (fillOwed < 1 - 1e-9) return AdError{AdError::kNoFill, "No network has an advert."};
  fillOwed -= 1;
  return std::nullopt;
}

std::optional<AdError> AdMediationStandIn::ShowError(std::string_view unit) const {
  if (Failure()) return AdError{*Failure(), "The advert could not be shown."};
  if (showing) return AdError{AdError::kAlreadyShowing, "Another advert is showing."};
  if (!IsReady(unit)) return AdError{AdError::kNotReady, "No advert is loaded."};
  return std::nullopt;
}

void AdMediationStandIn::Cover(const AdInfo& advert) {
  engine::SystemOverlay::Show({
      .kind = engine::OverlayKind::Advert,
      .title = "Advert",
      .message = advert.format == AdFormat::Rewarded ? "Watch to the end for your reward." : "The game is right back.",
      .buttons = {{"Close", [this, advert] { End(advert, false); }}},
      .secondsLeft = closedEarly ? advertSeconds / 2 : advertSeconds,
      .timeUp = [this, advert, watched = !closedEarly] { End(advert, watched); },
  });
  shown.RaiseGuarded(advert);
  revenuePaid.RaiseGuarded(advert);
}

void AdMediationStandIn::End(const AdInfo& advert, bool watched) {
  showing = false;
  if (watched && advert.format == AdFormat::Rewarded) Answer([this, advert] { rewarded.Raise(advert); });
  Answer([this, advert] { hidden.Raise(advert); });
}

static const Installed<AdMediationStandIn> installed;

}  // namespace services
