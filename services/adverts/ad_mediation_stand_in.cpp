/*
 * Imitates an advert mediation service, with behaviour read from settings. A load goes from
 * StartLoad to FinishLoad, which puts an advert into ready or reports a failure. Show takes the
 * advert out of ready, Cover lays it over the game and End reports how it closed. Banners run in a
 * circle instead: RefreshBanner puts the ready advert on view, plans the next load and reports the
 * revenue.
 */
#include "services/adverts/ad_mediation_stand_in.h"

#include <cmath>

#include "engine/platform/system_overlay.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

using engine::AdFormat;
using engine::MaxAdInfo;
using engine::MaxBannerPosition;
using engine::MaxErrorInfo;

static constexpr double kOfflineRetrySeconds = 2;
static constexpr double kAdvertiserPageSeconds = 3;

// The most particular name wins: for a banner unit b1 and the key price, b1.price is tried first,
// then banner.price, then price. A key found under none of them is an error.
std::string AdMediationStandIn::Setting(const Unit& unit, const std::string& key) {
  const auto settings = kSettings.Read();
  const std::string format = engine::ToLower(engine::EnumName(unit.format));
  for (const std::string& name : {unit.id + "." + key, format + "." + key, key}) {
    if (settings.contains(name)) return settings.at(name);
  }
  throw engine::Error("ad_mediation.txt has no " + key + ".");
}

double AdMediationStandIn::Number(const Unit& unit, const std::string& key) {
  if (const std::optional<double> number = engine::ParseDouble(Setting(unit, key))) return *number;
  throw engine::Error("The " + key + " in ad_mediation.txt is no number.");
}

void AdMediationStandIn::DeliverEventsOnMainThread(bool onMainThread) {
  Note("DeliverEventsOnMainThread " + engine::ToText(onMainThread));
}

void AdMediationStandIn::SetUserConsent(bool hasConsent) { Note("SetUserConsent " + engine::ToText(hasConsent)); }

void AdMediationStandIn::Initialize() {
  Note("Initialize");
  kSettings.MakeFile();
  Answer([this] { initialized.RaiseGuarded(); });
}

std::string AdMediationStandIn::CountryCode() const {
  ThrowIfFailing("Looking up the country");
  return Setting({}, "country");
}

void AdMediationStandIn::Load(AdFormat format, const std::string& unit) {
  Note("Load " + unit);
  StartLoad({format, unit});
}

void AdMediationStandIn::StartLoad(const Unit& unit) {
  // Being offline is not reported as a failure; the load waits and tries again every two seconds
  // until there is a connection.
  if (!Outside::IsOnline()) return Later(kOfflineRetrySeconds, [this, unit] { StartLoad(unit); });
  const double seconds = Number(unit, "load_seconds");
  // Failure and lateness are settled when the load starts and carried along, so a change during
  // the wait doesn't touch this load.
  Answer([=, this, failure = Failure(), late = Lateness()] { FinishLoad(unit, failure, seconds + late); }, seconds);
}

void AdMediationStandIn::FinishLoad(const Unit& unit, std::optional<int> failure, double seconds) {
  // The banner was destroyed while this load was under way, so the result is dropped without an
  // event.
  if (unit.format == AdFormat::Banner && !banners.contains(unit.id)) return;
  const std::int64_t latency = std::llround(seconds * 1000);
  // Fills changes its tally with each call, so it is asked only when the load hasn't failed and no
  // advert is waiting already.
  if (failure || (!ready.contains(unit) && !Fills(unit))) {
    const char* message = failure ? "The advert could not be loaded." : "No network has an advert.";
    return Events(unit.format)
        .OnAdLoadFailedEvent.RaiseGuarded(
            unit.id, {.code = failure.value_or(MaxErrorInfo::kNoFill), .message = message, .latencyMillis = latency});
  }
  const MaxAdInfo found{.adUnitIdentifier = unit.id,
                        .adFormat = engine::EnumName(unit.format),
                        .networkName = Setting(unit, "network"),
                        .creativeIdentifier = "creative_" + std::to_string(++advertsMade),
                        .revenue = Number(unit, "price"),
                        .revenuePrecision = "exact",
                        .latencyMillis = latency};
  // An advert that is still waiting is kept and reported again; the new one is used only if there
  // was none.
  const MaxAdInfo advert = ready.try_emplace(unit, found).first->second;
  Events(unit.format).OnAdLoadedEvent.RaiseGuarded(unit.id, advert);
  if (unit.format == AdFormat::Banner) RefreshBanner(unit.id);
}

bool AdMediationStandIn::Fills(const Unit& unit) {
  // Spreads the fills evenly instead of drawing lots: at a rate of 0.4 the tally goes 0.4, 0.8,
  // 1.2, which fills and leaves 0.2, then 0.6 and 1.0, which fills again. The small margin below
  // allows for rounding in sums such as ten times 0.1.
  double& owed = fillOwed[unit];
  owed += Number(unit, "fill_rate");
  if (owed < 1 - 1e-9) return false;
  owed -= 1;
  return true;
}

bool AdMediationStandIn::IsReady(AdFormat format, const std::string& unit) const {
  return ready.contains({format, unit});
}

void AdMediationStandIn::SetExtraParameter(AdFormat /*format*/, const std::string& unit, const std::string& key,
                                           const std::string& value) {
  Note("SetExtraParameter " + unit + " " + key + "=" + value);
}

void AdMediationStandIn::Show(AdFormat format, const std::string& id) {
  Note("Show " + id);
  const Unit unit{format, id};
  const std::optional<MaxErrorInfo> error = ShowError(unit);
  // Taken out only after ShowError has looked for it, and even when there is an error: a failed
  // show uses up the advert as well.
  const auto taken = ready.extract(unit);
  const MaxAdInfo advert = taken ? taken.mapped() : MaxAdInfo{.adUnitIdentifier = id};
  if (error) return Answer([=, this] { Events(format).OnAdDisplayFailedEvent.RaiseGuarded(id, *error, advert); });

  const bool isClosedEarly = Setting(unit, "closes_early") == "true";
  // An advert of 30 seconds that closes early runs for 15, and its end then counts as not watched.
  const double seconds = Number(unit, "advert_seconds") / (isClosedEarly ? 2 : 1);
  // Raised before the answer is given, so that a second Show in between is refused. End lowers it.
  showing = !IsSilent();
  Answer([=, this] {
    Cover(unit, advert, seconds, isClosedEarly);
    Events(format).OnAdDisplayedEvent.RaiseGuarded(id, advert);
    Events(format).OnAdRevenuePaidEvent.RaiseGuarded(id, advert);
  });
}

std::optional<MaxErrorInfo> AdMediationStandIn::ShowError(const Unit& unit) const {
  if (Failure()) return MaxErrorInfo{*Failure(), "The advert could not be shown."};
  if (showing) return MaxErrorInfo{MaxErrorInfo::kAlreadyShowing, "Another advert is showing."};
  if (!ready.contains(unit)) return MaxErrorInfo{MaxErrorInfo::kNotReady, "No advert is loaded."};
  return std::nullopt;
}

void AdMediationStandIn::Cover(const Unit& unit, const MaxAdInfo& advert, double seconds, bool isClosedEarly) {
  // The advert goes on where it was when the player is back from the advertiser's page.
  const auto visit = [=, this, endsAt = engine::Clock::RealSeconds() + seconds] {
    // With 20 of 30 seconds left, the advert returns for 20; the least is one second, so that it
    // doesn't come back already over.
    Cover(unit, advert, std::max(endsAt - engine::Clock::RealSeconds(), 1.0), isClosedEarly);
    Click(unit, advert);
  };
  engine::SystemOverlay::Show({
      .kind = engine::OverlayKind::Advert,
      .title = "Ad",
      .message = unit.format == AdFormat::Rewarded ? "Watch to the end for your reward." : "The game will be right back.",
      .buttons = {{"Close", [=, this] { End(unit, advert, false); }}, {"Visit", visit}},
      .secondsLeft = seconds,
      .timeUp = [=, this] { End(unit, advert, !isClosedEarly); },
  });
}

void AdMediationStandIn::Click(const Unit& unit, const MaxAdInfo& advert) {
  const auto tell = [=, this] { Events(unit.format).OnAdClickedEvent.RaiseGuarded(unit.id, advert); };
  const auto openPage = [] {
    engine::SystemOverlay::Show({.kind = engine::OverlayKind::WebPage,
                                 .title = "Browser",
                                 .message = "https://advertiser.example",
                                 .buttons = {{"Back"}},
                                 .secondsLeft = kAdvertiserPageSeconds});
  };
  Answer(tell);
  // Under a banner frames still run, so the game hears of the click before it loses the focus.
  unit.format == AdFormat::Banner ? Answer(openPage) : openPage();
}

void AdMediationStandIn::End(const Unit& unit, const MaxAdInfo& advert, bool watched) {
  showing = false;
  // The reward is handed on before the hidden event, so the game can know of it by the time the
  // advert closes.
  if (watched && unit.format == AdFormat::Rewarded) {
    Answer([=, this] { rewarded.OnAdReceivedRewardEvent.RaiseGuarded(unit.id, {"reward", 1}, advert); });
  }
  Answer([=, this] { Events(unit.format).OnAdHiddenEvent.RaiseGuarded(unit.id, advert); });
}

void AdMediationStandIn::CreateBanner(const std::string& unit, MaxBannerPosition position) {
  Note("CreateBanner " + unit + " " + engine::EnumName(position));
  // The entry must exist before the load starts, because FinishLoad drops the result for a banner
  // it can't find.
  banners[unit].position = position;
  StartLoad({AdFormat::Banner, unit});
}

void AdMediationStandIn::ShowBanner(const std::string& unit) {
  Note("ShowBanner " + unit);
  // Without this check the brackets below would create a banner that was never asked for.
  if (!banners.contains(unit)) return;
  banners[unit].isShown = true;
  Answer([this, unit] { RefreshBanner(unit); });
}

void AdMediationStandIn::HideBanner(const std::string& unit) {
  Note("HideBanner " + unit);
  if (!banners.contains(unit)) return;
  banners[unit].isShown = false;
  // A refresh that is still on its way finds isShown false and leaves the view hidden.
  banners[unit].view.Hide();
}

void AdMediationStandIn::MoveBanner(const std::string& unit, MaxBannerPosition position) {
  Note("MoveBanner " + unit + " " + engine::EnumName(position));
  if (!banners.contains(unit)) return;
  banners[unit].position = position;
  Answer([this, unit] { RefreshBanner(unit); });
}

void AdMediationStandIn::DestroyBanner(const std::string& unit) {
  Note("DestroyBanner " + unit);
  ready.erase({AdFormat::Banner, unit});
  if (const auto destroyed = banners.extract(unit)) destroyed.mapped().view.Destroy();
}

// An advert is paid for when it is first seen, and the next is loaded when it has had its time.
void AdMediationStandIn::RefreshBanner(const std::string& id) {
  // An advert that arrives while the banner is hidden stays in ready, unpaid, until the banner is
  // shown.
  if (!banners.contains(id) || !banners[id].isShown) return;
  Banner& shown = banners[id];
  const Unit unit{AdFormat::Banner, id};
  const auto fresh = ready.extract(unit);
  if (fresh) shown.advert = fresh.mapped();
  if (!shown.advert) return;
  shown.view.Show(shown.position, [this, unit] { Click(unit, banners.at(unit.id).advert.value()); });
  // Moving or showing again an advert seen before ends here; otherwise it would be paid for twice
  // and start a second chain of loads.
  if (!fresh) return;
  Later(Number(unit, "advert_seconds"), [this, unit] { StartLoad(unit); });
  banner.OnAdRevenuePaidEvent.RaiseGuarded(id, fresh.mapped());
}

static const Installed<AdMediationStandIn> installed;

}  // namespace services
