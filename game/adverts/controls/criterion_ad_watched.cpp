// The criterion on a rewarded advert that has just ended.
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::Conditions {

namespace {

// Each rewarded advert starts a countdown of its own, and the first to end switches it off.
class CriterionAdWatched : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionAdWatched>& type) {
    type.Base<Criterion>().Field("timeOutDelay", &CriterionAdWatched::timeOutDelay);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Adverts::AdvertManager::AdDisplayEndAction() += {this, &CriterionAdWatched::OnAdDisplayEnd};
  }

  void OnAdDisplayEnd(const Adverts::AdInstanceInfo& advert) {
    if (advert.AdType != Adverts::AdType::VideoReward) return;
    isEnabled = true;
    Timing::SetTimer::StartTimer(timeOutDelay, {this, &CriterionAdWatched::OnTimeOut}, /*repeating=*/false,
                                 "AdWatchCondiitonTimeout", /*keepAcrossScenes=*/true);
    OnRefreshState();
  }

  void OnTimeOut() {
    isEnabled = false;
    OnRefreshState();
  }

  float timeOutDelay = 3;
  bool isEnabled = false;
};
const engine::Registered<CriterionAdWatched> adWatched;

}  // namespace

}  // namespace Zorv::Conditions
