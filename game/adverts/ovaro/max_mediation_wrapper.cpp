/*
 * Passes calls on to the engine's mediation service with the advert format filled in, and raises
 * the service's events again through two relays. The constructor ties one relay to the
 * interstitial events and the other to the rewarded ones, so listeners attach to the wrapper and
 * not to the service. No readiness is remembered here: the service is asked at each call.
 */
#include "game/adverts/ovaro/max_mediation_wrapper.h"

namespace Zorv::Adverts {

using engine::AdFormat;

// Looked up at each use. Only the subscriptions made in the constructor stay with the service that
// was found then.
static engine::AdMediation& Service() { return engine::Platform::Get<engine::AdMediation>(); }

void AdEventRelay::Follow(engine::AdEvents& source) {
  // A pointer to member picks the same event on the source and on this relay, so the two can't be
  // mismatched, and the argument types follow from it.
  const auto relay = [&]<class... Args>(engine::Event<Args...> AdEvents::* event) {
    // The relay goes along as the subscription's owner because the handler holds a bare pointer to
    // it.
    source.*event += {this, [this, event](const Args&... args) { (this->*event).RaiseGuarded(args...); }};
  };
  relay(&AdEvents::OnAdLoadedEvent);
  relay(&AdEvents::OnAdLoadFailedEvent);
  relay(&AdEvents::OnAdDisplayedEvent);
  relay(&AdEvents::OnAdClickedEvent);
  relay(&AdEvents::OnAdDisplayFailedEvent);
  relay(&AdEvents::OnAdHiddenEvent);
  relay(&AdEvents::OnAdRevenuePaidEvent);
  relay(&AdEvents::OnAdReceivedRewardEvent);
}

MaxMediationWrapper::MaxMediationWrapper() {
  interstitial.Follow(Service().interstitial);
  rewarded.Follow(Service().rewarded);
}

void MaxMediationWrapper::LoadInterstitial(const std::string& adUnitId) {
  Service().Load(AdFormat::Interstitial, adUnitId);
}

void MaxMediationWrapper::ShowInterstitial(const std::string& adUnitId) {
  Service().Show(AdFormat::Interstitial, adUnitId);
}

bool MaxMediationWrapper::IsInterstitialReady(const std::string& adUnitId) {
  return Service().IsReady(AdFormat::Interstitial, adUnitId);
}

void MaxMediationWrapper::LoadRewardedAd(const std::string& adUnitId) { Service().Load(AdFormat::Rewarded, adUnitId); }
void MaxMediationWrapper::ShowRewardedAd(const std::string& adUnitId) { Service().Show(AdFormat::Rewarded, adUnitId); }

bool MaxMediationWrapper::IsRewardedAdReady(const std::string& adUnitId) {
  return Service().IsReady(AdFormat::Rewarded, adUnitId);
}

void MaxMediationWrapper::SetInterstitialExtraParameter(const std::string& adUnitId, const std::string& key,
                                                        const std::string& value) {
  Service().SetExtraParameter(AdFormat::Interstitial, adUnitId, key, value);
}

void MaxMediationWrapper::SetRewardedAdExtraParameter(const std::string& adUnitId, const std::string& key,
                                                      const std::string& value) {
  Service().SetExtraParameter(AdFormat::Rewarded, adUnitId, key, value);
}

}  // namespace Zorv::Adverts
