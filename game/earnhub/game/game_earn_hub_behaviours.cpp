// What the hub does in this game's scene: no advert interrupts it, the player is called back, and an app start
// reported.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/adverts/interstitial_ad_manager.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/i_earn_hub_app_open_handler.h"
#include "game/earnhub/identity/date_time_stamp_helper.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace Game::EarningsHub {

using Zorv::EarningHub::EarningHubManager;
using Zorv::EarningHub::V3::EarnHubV3Manager;
using Zorv::LocalNotifications::LocalNotificationManager;
namespace DateTimeStampHelper = Zorv::EarningHub::DateTimeStampHelper;

// Pauses interstitial adverts from the moment the hub's display starts to open until it has closed
// completely.
class GameEarnHubInterstitialsBlocker : public engine::Component {
  using Self = GameEarnHubInterstitialsBlocker;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }

 private:
  // Calls at once if the hub is ready, otherwise when it becomes so. The handler relies on this,
  // as it uses the active display without a null check.
  void WhenStarted() override { EarningHubManager::WhenReady({this, &Self::OnHubInitialized}); }

  void OnHubInitialized() {
    // Searched for in this object's own scene. If there is none, Pause does nothing.
    interstitialAdManager =
        Zorv::Lifecycle::SceneHelper::GetComponentInScene<InterstitialAdManager>(Owner().GetScene());
    // The start of opening and the end of closing are the outermost moments, so the display's way
    // in and out is covered as well.
    EarningHubManager::ActiveDisplay()->OpenStarted += {this, [this] { Pause(true); }};
    EarningHubManager::ActiveDisplay()->CloseComplete += {this, [this] { Pause(false); }};
  }

  void Pause(bool paused) {
    if (interstitialAdManager) interstitialAdManager->PauseInterstitials(paused);
  }

  engine::Ref<InterstitialAdManager> interstitialAdManager;
};
static const engine::Registered<GameEarnHubInterstitialsBlocker> interstitialsBlocker;

// For the first offer that is ready in five minutes or later: whoever is away for less needs no call.
class LocalNotificationOfferClaimable : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LocalNotificationOfferClaimable>& type) { type.Base<engine::Component>(); }

 private:
  // Scheduling and cancelling must use the same ID, or the notification couldn't be taken back.
  static constexpr const char* kId = "EarnHubV3OfferRewardReady";
  // In seconds, since it is added to a Unix time.
  static constexpr std::int64_t kShortestWait = 300;

  void WhenCreated() override {
    // Both handlers are static and use nothing of this component, so they don't depend on its
    // lifetime.
    LocalNotificationManager::SuggestedNotificationScheduleTimeAction().Resubscribe(&ScheduleNotifications);
    LocalNotificationManager::SuggestedNotificationCancelTimeAction().Resubscribe(&ClearNotifications);
  }

  static void ScheduleNotifications() { CompileNotifications(); }

  static void CompileNotifications() {
    if (!EarningHubManager::IsInitialized() || !EarningHubManager::Settings().V3Settings()->enabled ||
        !EarnHubV3Manager::HasAnyOfferBeingClaimed()) {
      return;
    }
    // Read once, so that the threshold and the final delay are measured from the same moment.
    const engine::DateTime now = EarningHubManager::Settings().BaseTime().GetProvider()->UtcNow();
    const std::int64_t earliest = DateTimeStampHelper::ToUnixEpoch(now) + kShortestWait;
    std::optional<std::int64_t> next;
    for (const auto& status : EarnHubV3Manager::StatusInfo()) {
      const auto due = static_cast<std::int64_t>(status.timestamp);
      // With now at 1000 the earliest is 1300. Of offers due at 1200, 1500 and 1400 the first is
      // too soon, 1500 is taken as there is no other yet, and 1400 then replaces it.
      if (status.HasTimestamp() && due >= earliest) next = std::min(next.value_or(due), due);
    }
    // Offers may be under way and yet all be due too soon or have no timestamp; then nothing is
    // scheduled.
    if (!next) return;
    // Takes a delay, not a time of day: in the example above, 1400 less 1000 gives 400 seconds.
    LocalNotificationManager::ScheduleNotification(kId, kId, /*cancelOnAppFocus=*/true,
                                                   DateTimeStampHelper::ParseUnixTimestampUtc(*next) - now);
  }

  static void ClearNotifications() { LocalNotificationManager::CancelNotification(kId); }
};
static const engine::Registered<LocalNotificationOfferClaimable> offerClaimable;

// Once a run.
class EarnHubGameAppOpenHandler : public engine::Component, public Zorv::EarningHub::IEarnHubAppOpenHandler {
 public:
  static void Describe(engine::TypeOf<EarnHubGameAppOpenHandler>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    // Shared by all instances, so a component made again in a later scene finds it set.
    static engine::Static<bool> hasRun;
    // The exchange sets the flag before OnAppOpen runs, so the report isn't repeated even if that
    // call throws.
    if (!std::exchange(*hasRun, true)) OnAppOpen();
  }
};
static const engine::Registered<EarnHubGameAppOpenHandler> appOpen;

}  // namespace Game::EarningsHub
