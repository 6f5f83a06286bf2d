// Shows interstitial adverts on a timer, to a player who has watched no rewarded one for some sessions.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/adverts/ad_instance_info.h"
#include "game/data/remote_config/remote_values.h"
#include "game/save/saved.h"

namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Zorv::UI {
class BaseTransition;
class UiScreen;
}  // namespace Zorv::UI

// A session is one start of this component, so every change of stage is one.
class InterstitialAdManager : public engine::Component {
 public:
  // Whether the timer runs. It also does behind an open screen, and the advert then waits for that to close.
  bool ShouldDisplayInterstitials() const;
  void ResetCountdown() { countdown = 0; }
  void PauseInterstitials(bool paused) { interstitialsPaused = paused; }

  // A screen that no advert may interrupt answers false. The timer rests until it closes.
  static inline engine::StaticEvent<bool&> MayInterrupt;

  static void Describe(engine::TypeOf<InterstitialAdManager>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;
  bool IsDue() const;
  void DisplayInterstitial();
  void ShowCountdown(int seconds);
  void HideCountdown();
  void OnAdDisplayEnd(const Zorv::Adverts::AdInstanceInfo& advert);
  void AskToOfferRemoval();
  void OfferRemoval();

  Zorv::RemoteConfig::RemoteBool remoteInterstitialsEnabled;
  Zorv::RemoteConfig::RemoteFloat remoteInterstitialDelay;
  Zorv::RemoteConfig::RemoteBool remotePlayOnlyWhenInactiveFlag;
  Zorv::RemoteConfig::RemoteInt remoteInterstitialsBeforeAdRemoveOffer;
  int nonMonetisedSessionsRequired = 2;  // The count, which starts at 0, must exceed it.
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> interstitialsViewed;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> hasOfferedRemoval;
  float inactiveTimeBeforeAd = 3;
  float countdownShowTime = 5;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> countdownText;
  engine::Ref<Zorv::UI::BaseTransition> countdownFader;
  engine::Ref<Zorv::UI::UiScreen> interstitialAdRemoveOfferPopup;

  std::optional<int> shownSeconds;  // None while the countdown isn't shown.
  bool interstitialsPaused = false;
  bool isOfferWaiting = false;
  float countdown = 0;  // Counts up.
  float lastInteractionTime = 0;
};
