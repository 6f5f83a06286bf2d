// What shows how things stand with the friend: parts that are there in some states only, times, buffs, and the search
// before there is anybody to choose from.

#include "engine/animation/tween.h"
#include "engine/random/random.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/helpers/social_helper_requests.h"
#include "game/social/screens/state_parts.h"

namespace Game::Social {

using namespace engine;
using Gameplay::Cosmetics::CosmeticManager;
using Helpers = SocialHelperManager;
using Zorv::Localization::LocalizationManager;
using Zorv::UI::LoadingScreenController;

namespace {

// Connects the general StateHandler to the helper: CurrentState answers what holds now, and
// FollowState evaluates again at each change of status.
class SocialHelperStateHandler : public StateHandler<SocialHelperState> {
 public:
  SocialHelperStateHandler() : StateHandler("SocialHelperEnabled") {}

  static void Describe(TypeOf<SocialHelperStateHandler>& type) { type.Base<StateHandler>(); }

 private:
  SocialHelperState CurrentState() const override { return Helpers::HelperState(); }
  void FollowState() override {
    // The event also carries a time, which the parts don't depend on.
    Helpers::OnUpdateHelperStatus() += {this, [this](SocialHelperState state, DateTime) { Evaluate(state); }};
  }
};
const Registered<SocialHelperStateHandler> stateHandler;

// How long he stays, or is away.
class SocialHelperTimerDisplay : public Zorv::Timing::TimerDisplay {
 public:
  // ShowNow calls this both for the regular looks and after a change of status. Being virtual, it
  // lets a derived display react to the same remaining time.
  virtual void UpateRemainingTime(TimeSpan remaining) { UpdateDisplay(remaining); }

  static void Describe(TypeOf<SocialHelperTimerDisplay>& type) { type.Base<TimerDisplay>(); }

 private:
  static constexpr float kSecondsBetweenLooks = 0.25f;

  void WhenStarted() override {
    Helpers::OnUpdateHelperStatus() += {this, [this](SocialHelperState, DateTime) { ShowNow(); }};
    ShowNow();
  }

  void EachFrame() override {
    // The remaining time is looked up about four times a second instead of in every frame: at 60
    // frames a second that is one frame in 15. A look each full second could skip a number now and
    // then.
    if (Time::Now() - lastUpdate >= kSecondsBetweenLooks) ShowNow();
  }

  void ShowNow() {
    // Set here rather than in EachFrame, so that a look caused by a change of status also starts
    // the quarter of a second anew.
    lastUpdate = Time::Now();
    UpateRemainingTime(Helpers::HelperStateExpiry() - Time::TrustedLocalNow());
  }

  float lastUpdate = 0;
};
const Registered<SocialHelperTimerDisplay> timerDisplay;

// It blinks with each of the last seconds.
class SocialHelperWarnTimerDisplay : public SocialHelperTimerDisplay {
 public:
  // With a trigger time of 30, 30.4 seconds left count as 30 and are not yet the end; 29.9 count
  // as 29 and raise onTriggerCountdown with true. The later looks within that second find 29 again
  // and don't blink; the next blink comes at 28. At 0 the event is raised with false.
  void UpateRemainingTime(TimeSpan remaining) override {
    SocialHelperTimerDisplay::UpateRemainingTime(remaining);
    // Rounds down, also below zero: half a second past the expiry gives -1, which isn't the end
    // phase either.
    const int seconds = FloorToInt(remaining.TotalSeconds());
    const bool isEnding = seconds > 0 && seconds < countdownTriggerTime.Value();
    // The last count starts at 0, so a display that opens during the final seconds, say at 12,
    // doesn't blink at once but first at 11.
    if (isEnding && seconds < lastRemainingSecondsCount) Blink();
    // Raised only when the phase begins or stops. A new and longer expiry stops it too, so
    // listeners can undo their warning.
    if (isEnding != hasTriggeredCountdown) onTriggerCountdown.Raise(isEnding);
    hasTriggeredCountdown = isEnding;
    // Stored last, because the test for a blink needs the count of the previous look.
    lastRemainingSecondsCount = seconds;
  }

  static void Describe(TypeOf<SocialHelperWarnTimerDisplay>& type) {
    type.Base<SocialHelperTimerDisplay>()
        .Field("countdownTriggerTime", &SocialHelperWarnTimerDisplay::countdownTriggerTime)
        .Field("targetGraphic", &SocialHelperWarnTimerDisplay::targetGraphic)
        .Field("baseColour", &SocialHelperWarnTimerDisplay::baseColour)
        .Field("blinkColour", &SocialHelperWarnTimerDisplay::blinkColour)
        .Field("flashTime", &SocialHelperWarnTimerDisplay::flashTime)
        .Field("onTriggerCountdown", &SocialHelperWarnTimerDisplay::onTriggerCountdown)
        .Field("onPulse", &SocialHelperWarnTimerDisplay::onPulse);
  }

 private:
  // Jumps to blinkColour and fades back to baseColour. The default flashTime of a third of a
  // second ends the fade before the next second's blink. Unscaled time keeps it in step with the
  // countdown when the game's time runs slower or faster.
  void Blink() {
    targetGraphic->SetColor(blinkColour);
    Tween(*this).Then(Tweens::Tint(*targetGraphic, baseColour, flashTime)).InUnscaledTime().Play();
    onPulse.Raise();
  }

  // Value() is asked at each look, so the limit isn't fixed when the display is created.
  Zorv::RemoteConfig::RemoteInt countdownTriggerTime{"social_helper_countdown_warn", 30};
  Ref<Graphic> targetGraphic;
  Color baseColour{1, 1, 1, 1};
  Color blinkColour{1, 0, 0, 1};
  float flashTime = 0.333f;
  SceneEvent<bool> onTriggerCountdown;
  SceneEvent<> onPulse;
  bool hasTriggeredCountdown = false;
  int lastRemainingSecondsCount = 0;
};
const Registered<SocialHelperWarnTimerDisplay> warnTimerDisplay;

class SocialHelperCurrentBuffDisplay : public Component {
 public:
  static void Describe(TypeOf<SocialHelperCurrentBuffDisplay>& type) {
    type.Base<Component>()
        .Field("allProfitLabel", &SocialHelperCurrentBuffDisplay::allProfitLabel)
        .Field("buffsLabel", &SocialHelperCurrentBuffDisplay::buffsLabel);
  }

 private:
  // Subscribes once on creation, and the Refresh shows the buffs of a helper who was hired before
  // that.
  void WhenCreated() override {
    Helpers::OnHelperUpdated() += {this, &SocialHelperCurrentBuffDisplay::Refresh};
    Refresh();
  }

  void Refresh() const {
    allProfitLabel->SetText(CosmeticManager::GetAllHelperProfitBuff());
    std::string lines;
    for (const std::string& buff : CosmeticManager::GetCurrentHelperBuffStrings()) lines += buff + "\n";
    // Each buff adds a line with a break at its end, so an empty text means that there were no
    // buffs at all, and a message takes its place.
    buffsLabel->SetText(lines.empty() ? LocalizationManager::GetText("label_cosmetic_nobuffs") : lines);
  }

  Ref<Label> allProfitLabel;
  Ref<Label> buffsLabel;
};
const Registered<SocialHelperCurrentBuffDisplay> currentBuffs;

// Makes the player wait a little for those who are on offer, once for each list of them.
class SocialHelperFakeLoadingDisplay : public Component {
 public:
  void FakeLoad() {
    // While he is resting there is nobody to look for.
    if (hasLoaded || Helpers::HelperState() == SocialHelperState::Cooldown) return onCompleteLoad.Raise();
    onBeginLoad.Raise();
    LoadingScreenController::Display(true, kRequester, LocalizationManager::GetText(displayTextLocId));
    // Draws a length between minTime and maxTime, by default 1 to 4 seconds. End then finishes
    // what onBeginLoad and the loading screen began.
    Zorv::Timing::SetTimer::StartTimer(Random::Range(minTime, maxTime), {this, &SocialHelperFakeLoadingDisplay::End});
  }

  static void Describe(TypeOf<SocialHelperFakeLoadingDisplay>& type) {
    type.Base<Component>()
        .Field("onBeginLoad", &SocialHelperFakeLoadingDisplay::onBeginLoad)
        .Field("onCompleteLoad", &SocialHelperFakeLoadingDisplay::onCompleteLoad)
        .Field("displayTextLocId", &SocialHelperFakeLoadingDisplay::displayTextLocId)
        .Field("minTime", &SocialHelperFakeLoadingDisplay::minTime)
        .Field("maxTime", &SocialHelperFakeLoadingDisplay::maxTime)
        .Operation("FakeLoad", &SocialHelperFakeLoadingDisplay::FakeLoad);
  }

 private:
  // Display is called with the same requester to show and to hide, so both calls are about one
  // request.
  static constexpr const char* kRequester = "social_helper";

  void WhenStarted() override {
    // A new list of candidates makes the next FakeLoad wait again; until then repeated calls
    // complete at once.
    Helpers::OnUpdateAvailablePlayers() += {this, [this] { hasLoaded = false; }};
  }
  // A stage that ends takes the search with it.
  void WhenDestroyed() override { LoadingScreenController::Display(false, kRequester); }

  void End() {
    onCompleteLoad.Raise();
    hasLoaded = true;
    // They fade in behind the wait: the bright mine would flash up in between.
    Zorv::Timing::SetTimer::StartTimer(0.12f, {this, [] { LoadingScreenController::Display(false, kRequester); }});
  }

  SceneEvent<> onBeginLoad;
  SceneEvent<> onCompleteLoad;
  std::string displayTextLocId = "sochelper_searching";
  float minTime = 1;
  float maxTime = 4;
  bool hasLoaded = false;
};
const Registered<SocialHelperFakeLoadingDisplay> fakeLoading;

// Turns the static request to open a screen into a scene event. Each listener answers to its own
// screenType and ignores the others, so several can share the one request.
class SocialHelperScreenRequestListener : public Component {
 public:
  static void Describe(TypeOf<SocialHelperScreenRequestListener>& type) {
    type.Base<Component>()
        .Field("screenType", &SocialHelperScreenRequestListener::screenType)
        .Field("onRequestOpen", &SocialHelperScreenRequestListener::onRequestOpen);
  }

 private:
  void WhenStarted() override {
    SocialHelperScreenRequestBehaviour::OnRequestOpenScreen() += {this, [this](SocialHelperScreenType type) {
                                                                    if (type == screenType) onRequestOpen.Raise();
                                                                  }};
  }

  SocialHelperScreenType screenType{};
  SceneEvent<> onRequestOpen;
};
const Registered<SocialHelperScreenRequestListener> requestListener;

// It is only there while he rests, so nobody pays for a rest that is over.
class SocialHelperCooldownSkipButton : public Component {
 public:
  static void Describe(TypeOf<SocialHelperCooldownSkipButton>& type) {
    type.Base<Component>()
        .Field("skipButton", &SocialHelperCooldownSkipButton::skipButton)
        .Field("onPurchaseComplete", &SocialHelperCooldownSkipButton::onPurchaseComplete);
  }

 private:
  void WhenStarted() override {
    // The price comes from the configuration, so the button is set up again whenever that changes,
    // and once at the start for the values already there.
    Helpers::OnConfigUpdate() += {this, &SocialHelperCooldownSkipButton::SetUp};
    SetUp();
  }
  void SetUp() {
    // Skip is handed to the button as its action; the cost goes with it, so this class doesn't
    // handle the payment itself.
    skipButton->Setup(Helpers::HelperCooldownSkipCost(), {this, &SocialHelperCooldownSkipButton::Skip},
                      {"social_helper", "skip_cooldown"});
  }
  // The rest is skipped before the screen is requested, because what opens may ask for the state:
  // FakeLoad, for one, leaves out the search during Cooldown. onPurchaseComplete comes last, when
  // both are done.
  void Skip() {
    Helpers::SkipCooldown();
    SocialHelperScreenRequestBehaviour::RequestOpenScreen(SocialHelperScreenType::AvailableHelpers);
    onPurchaseComplete.Raise();
  }

  Ref<Gameplay::Economy::CurrencyDependentButton> skipButton;
  SceneEvent<> onPurchaseComplete;
};
const Registered<SocialHelperCooldownSkipButton> skipButton;

}  // namespace
}  // namespace Game::Social
