// What shows a timed boost: its length, its last seconds, and the screen that sells it for an advert.
#include <utility>

#include "engine/math/curve.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/controls/ad_button.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/ads.h"

namespace Gameplay::Economy {

// The length of one activation: "+7.5 min".
class BoostDurationDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BoostDurationDisplay>& type) {
    type.Base<engine::Component>()
        .Field("boostHandler", &BoostDurationDisplay::boostHandler)
        .Field("durationLabel", &BoostDurationDisplay::durationLabel);
  }

 private:
  void WhenStarted() override {
    // The event tells only of later changes, so the label is filled once by hand below.
    boostHandler->DurationMultiplierChanged += {this, &BoostDurationDisplay::Refresh};
    Refresh();
  }
  // The duration is in seconds: 450 shows as "+7.5 min", and 600 as "+10 min", since the format
  // drops a zero after the point.
  void Refresh() { durationLabel->SetText(engine::Format("+{0:0.#} min", boostHandler->GetDuration() / 60)); }

  engine::Ref<TimedBoostHandler> boostHandler;
  engine::Ref<engine::Label> durationLabel;
};
static const engine::Registered<BoostDurationDisplay> registeredDuration;

// Is on while a boost runs, and tells how long it still does.
class RunningBoostDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RunningBoostDisplay>& type) {
    type.Base<engine::Component>()
        .Field("boost", &RunningBoostDisplay::boost)
        .Field("timeLeft", &RunningBoostDisplay::timeLeft);
  }

 private:
  void WhenStarted() override {
    boost->OnSecondsRemainingUpdated += {this, &RunningBoostDisplay::Show};
    // Sets the right state at once, without waiting for the next update; with no boost running
    // this switches the owner off.
    Show(boost->CachedSecondsRemaining());
  }
  void Show(int seconds) {
    // Switching the owner off does not end the subscription made in WhenStarted, so the next
    // update above zero brings the display back.
    Owner().SetActive(seconds > 0);
    timeLeft->UpdateDisplay(seconds);
  }

  engine::Ref<TimedBoostHandler> boost;
  engine::Ref<Zorv::Timing::TimerDisplay> timeLeft;
};
static const engine::Registered<RunningBoostDisplay> registeredRunning;

// Events for the last seconds of a boost. Feed it the seconds left.
class BoostCountdownEvents : public engine::Component {
 public:
  void ProcessTimeRemaining(int timeRemaining) {
    const auto seconds = static_cast<float>(timeRemaining);
    // The start itself is still outside the countdown: with countdownStart at 10, ten seconds left
    // do nothing and nine begin it. If countdownStart stays 0, a time of zero or more always
    // returns here, before the division below.
    if (countdownStart <= seconds) {
      // Reached when a boost is topped up during its last seconds. The exchange clears the flag,
      // so the cancelling is told once and not at each further update.
      if (std::exchange(started, false)) countdownCancelledEvent.Raise();
      return;
    }
    // Told once for each countdown, and ahead of its first progress, so listeners can get ready
    // before values arrive.
    if (!std::exchange(started, true)) countdownStartEvent.Raise();
    // The curve is read from just under 1 down to 0 as time runs out: nine of ten seconds left
    // reads it at 0.9.
    progressEvent.Raise(countdownProgressCurve.Evaluate(seconds / countdownStart));
  }

  static void Describe(engine::TypeOf<BoostCountdownEvents>& type) {
    type.Base<engine::Component>()
        .Field("countdownStart", &BoostCountdownEvents::countdownStart)
        .Field("countdownProgressCurve", &BoostCountdownEvents::countdownProgressCurve)
        .Field("countdownStartEvent", &BoostCountdownEvents::countdownStartEvent)
        .Field("progressEvent", &BoostCountdownEvents::progressEvent)
        .Field("countdownCancelledEvent", &BoostCountdownEvents::countdownCancelledEvent)
        .Operation("ProcessTimeRemaining", &BoostCountdownEvents::ProcessTimeRemaining);
  }

 private:
  float countdownStart = 0;
  engine::Curve countdownProgressCurve;
  engine::SceneEvent<> countdownStartEvent;
  engine::SceneEvent<float> progressEvent;
  engine::SceneEvent<> countdownCancelledEvent;
  // True from the start event until a time outside the countdown comes in; it keeps both events
  // from repeating.
  bool started = false;
};
static const engine::Registered<BoostCountdownEvents> registeredCountdown;

// Shows how much boost is in store, and takes no advert that the cap would cut short.
class AdBoostScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<AdBoostScreen>& type) {
    type.Base<UiScreen>()
        .Field("boost", &AdBoostScreen::boost)
        .Field("stored", &AdBoostScreen::stored)
        .Field("timeLeft", &AdBoostScreen::timeLeft)
        .Field("watchButton", &AdBoostScreen::watchButton)
        .Field("freeButton", &AdBoostScreen::freeButton)
        .Field("note", &AdBoostScreen::note);
  }

 private:
  void OnDisplay() override {
    UiScreen::OnDisplay();
    // OnDisplay runs at each showing, so these resubscribe instead of adding one more subscription
    // every time.
    boost->OnSecondsRemainingUpdated.Resubscribe({this, &AdBoostScreen::Refresh});
    // Adverts becoming ready and adverts being removed change only the note; the seconds and the
    // buttons depend on the boost alone.
    Zorv::Adverts::AdvertManager::AdvertCacheStateChangedAction().Resubscribe({this, &AdBoostScreen::Refresh});
    Zorv::Adverts::RemoveAdvertsManager::RemoveAdvertsUpdateStateAction().Resubscribe({this, &AdBoostScreen::Refresh});
    Refresh();
  }

  void Refresh() {
    // The subscriptions outlast the showing, so updates also arrive while the screen is hidden.
    // Skipping them loses nothing, as OnDisplay refreshes.
    if (!Owner().IsActiveInHierarchy()) return;
    const auto seconds = static_cast<float>(boost->CachedSecondsRemaining());
    // Full means that one more activation would go over the cap. With a cap of 3600 and a duration
    // of 450, 3150 seconds left still allow one, and 3151 do not. An empty store is never full,
    // even if a single activation is longer than the cap.
    const bool isFull = seconds > 0 && seconds + boost->GetDuration() > boost->BoostCap();
    stored->SetFillAmount(seconds / boost->BoostCap());
    timeLeft->UpdateDisplay(seconds);
    watchButton->SetInteractable(!isFull);
    freeButton->SetInteractable(!isFull);
    note->AssignText(NoteFor(isFull));
  }

  static std::string_view NoteFor(bool isFull) {
    using namespace Zorv::Adverts;
    // The order matters: a full store blocks both buttons whatever the adverts do, so it is told
    // first. Whether an advert is loaded only counts for players who still have to watch one.
    if (isFull) return LocIdsAds::AdBoostFull;
    if (RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward)) return LocIdsAds::AdBoostWithoutAdvert;
    return AdvertManager::IsAdLoaded(AdType::VideoReward) ? LocIdsAds::AdBoostAddsUp : LocIdsAds::AdNoneReady;
  }

  engine::Ref<TimedBoostHandler> boost;
  engine::Ref<engine::Image> stored;
  engine::Ref<Zorv::Timing::TimerDisplay> timeLeft;
  engine::Ref<Ads::AdButton> watchButton;
  engine::Ref<engine::Button> freeButton;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> note;
};
static const engine::Registered<AdBoostScreen> registeredScreen;

}  // namespace Gameplay::Economy
