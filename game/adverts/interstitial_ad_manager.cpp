/*
 * Counts towards the next interstitial frame by frame, and offers to remove adverts after enough
 * of them. EachFrame runs the timer while ShouldDisplayInterstitials holds, and when IsDue agrees,
 * DisplayInterstitial pauses it until the advert reports back. Two saved counts carry over between
 * sessions: nonMonetisedSessionCount, which a rewarded advert resets, and interstitialsViewed,
 * which leads to the offer.
 */
#include "game/adverts/interstitial_ad_manager.h"

#include <algorithm>
#include <utility>

#include "engine/input/input.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/framework/web/connectivity_manager.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/services/ui_block_manager.h"
#include "game/ui/services/undisturbed_show.h"

using engine::Input;
using engine::Time;
using Zorv::Adverts::AdInstanceInfo;
using Zorv::Adverts::AdType;
using Zorv::Adverts::AdvertManager;
using Zorv::Web::ConnectivityManager;

// The sessions since the last rewarded advert. None before the first one that may have interstitials.
static Zorv::Save::StaticSaved<InterstitialAdManager, Zorv::Save::SaveValueInt> nonMonetisedSessionCount(
    "NonMonetisedSessionCount");

// Also in the cavern and on the map, where no interstitials are.
static const engine::StartupHook hook([] {
  AdvertManager::AdDisplayEndAction() += [](const AdInstanceInfo& advert) {
    // An unpopulated count is left alone: a 0 set here would make the first WhenStarted count to 1
    // instead of 0.
    if (advert.AdType == AdType::VideoReward && nonMonetisedSessionCount->IsPopulated()) {
      nonMonetisedSessionCount->SetValue(0);
    }
  };
});

static bool MayInterruptNow() {
  bool may = !Game::UI::UndisturbedShow::IsShowOn();
  InterstitialAdManager::MayInterrupt().Raise(may);
  return may;
}

void InterstitialAdManager::WhenStarted() {
  // The first session saves 0 and later ones add 1. With nonMonetisedSessionsRequired at 2,
  // interstitials begin in the fourth session, at 3, or in the third after one with a rewarded
  // advert.
  nonMonetisedSessionCount->SetValue(nonMonetisedSessionCount->IsPopulated() ? nonMonetisedSessionCount->Value() + 1
                                                                             : 0);
  AdvertManager::AdDisplayEndAction() += {this, &InterstitialAdManager::OnAdDisplayEnd};
  ConnectivityManager::OnConnectivityChanged() += {this, &InterstitialAdManager::AskToOfferRemoval};
  AskToOfferRemoval();
}

bool InterstitialAdManager::ShouldDisplayInterstitials() const {
  // MayInterruptNow stands last, so its event is raised only when the other conditions hold.
  return remoteInterstitialsEnabled.Value() && !interstitialsPaused &&
         nonMonetisedSessionCount->Value() > nonMonetisedSessionsRequired &&
         !Zorv::Adverts::RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::Interstitial) && MayInterruptNow();
}

void InterstitialAdManager::EachFrame() {
  if (!ShouldDisplayInterstitials()) return HideCountdown();
  countdown += Time::Delta();
  // Noted before the returns below, so that touches on a blocking screen also count as activity.
  if (Input::TouchCount() > 0 || Input::PointerWentDown()) lastInteractionTime = Time::Now();
  if (Game::UI::UIBlockManager::ScreenBlocked()) return;
  if (!AdvertManager::IsAdLoaded(AdType::Interstitial)) return HideCountdown();

  if (IsDue()) DisplayInterstitial();
  const float delay = remoteInterstitialDelay.Value();
  // With a delay of 60 and countdownShowTime at 5, the countdown appears after 55, and at 56.2 it
  // reads 4. If the advert is overdue because the player is active, it stays at 0.
  if (countdown <= delay - countdownShowTime) return HideCountdown();
  ShowCountdown(std::max(engine::RoundToInt(delay - countdown), 0));
}

bool InterstitialAdManager::IsDue() const {
  return countdown > remoteInterstitialDelay.Value() &&
         (!remotePlayOnlyWhenInactiveFlag.Value() || Time::Now() > lastInteractionTime + inactiveTimeBeforeAd);
}

void InterstitialAdManager::DisplayInterstitial() {
  // Paused before DisplayAd, so that a callback which comes at once still has the last word. The
  // other way round, the timer would stay paused.
  PauseInterstitials(true);
  const engine::Action<> resume(this, [this] { PauseInterstitials(false); });
  // Watched, cancelled or failed, each outcome must resume the timer.
  AdvertManager::DisplayAd(AdType::Interstitial, "", resume, resume, resume);
  ResetCountdown();
}

void InterstitialAdManager::ShowCountdown(int seconds) {
  if (!shownSeconds) countdownFader->TransitionIn(/*instant=*/false);
  // The text is set only when the number changes, not at each frame. An empty shownSeconds differs
  // from any number, so the first call sets it too.
  if (std::exchange(shownSeconds, seconds) != seconds) countdownText->AssignTextWithParametersOnly({seconds});
}

void InterstitialAdManager::HideCountdown() {
  if (std::exchange(shownSeconds, std::nullopt)) countdownFader->TransitionOut(/*instant=*/false);
}

void InterstitialAdManager::OnAdDisplayEnd(const AdInstanceInfo& advert) {
  if (advert.AdType != AdType::Interstitial) return;
  interstitialsViewed->SetValue(interstitialsViewed->Value() + 1);
  AskToOfferRemoval();
}

// Once in a player's life. Its turn may not come today: most often the day's dialog opened before the first advert. So
// it asks again in the next session.
void InterstitialAdManager::AskToOfferRemoval() {
  const int adverts = remoteInterstitialsBeforeAdRemoveOffer.Value();
  // A remote value of 0 or less turns the offer off.
  const bool isDue = adverts > 0 && interstitialsViewed->Value() >= adverts && !hasOfferedRemoval->Value();
  // The exchange runs only when the offer is due, and lets one request at a time wait for its
  // turn.
  if (!isDue || std::exchange(isOfferWaiting, true)) return;
  Game::UI::DialogTurns::Ask({this, &InterstitialAdManager::OfferRemoval}, Game::UI::Weight::Offer);
}

void InterstitialAdManager::OfferRemoval() {
  // Cleared before the checks, so that an offer they turn down can be asked for again.
  isOfferWaiting = false;
  using Zorv::Adverts::RemoveAdvertsManager;
  // Checked here and not on asking, since both may change while the request waits.
  if (!remoteInterstitialsEnabled.Value() || RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::Interstitial)) return;
  if (!ConnectivityManager::IsConnected()) return;  // Nobody can buy it now. It asks again when the line is back.
  interstitialAdRemoveOfferPopup->Display(/*instant=*/false);
  // Saved only after the popup is displayed, so the returns above don't use up the one offer.
  hasOfferedRemoval->SetValue(true);
}

void InterstitialAdManager::Describe(engine::TypeOf<InterstitialAdManager>& type) {
  using Zorv::Save::ManagedSaveValueAttribute;
  type.Base<engine::Component>()
      .Field("remoteInterstitialsEnabled", &InterstitialAdManager::remoteInterstitialsEnabled)
      .Field("remoteInterstitialDelay", &InterstitialAdManager::remoteInterstitialDelay)
      .Field("remotePlayOnlyWhenInactiveFlag", &InterstitialAdManager::remotePlayOnlyWhenInactiveFlag)
      .Field("remoteInterstitialsBeforeAdRemoveOffer", &InterstitialAdManager::remoteInterstitialsBeforeAdRemoveOffer)
      .Field("nonMonetisedSessionsRequired", &InterstitialAdManager::nonMonetisedSessionsRequired)
      .Field("interstitialsViewed", &InterstitialAdManager::interstitialsViewed,
             ManagedSaveValueAttribute("InterstitialsViewed"))
      .Field("hasOfferedRemoval", &InterstitialAdManager::hasOfferedRemoval,
             ManagedSaveValueAttribute("AdvertRemovalOffered"))
      .Field("inactiveTimeBeforeAd", &InterstitialAdManager::inactiveTimeBeforeAd)
      .Field("countdownShowTime", &InterstitialAdManager::countdownShowTime)
      .Field("countdownText", &InterstitialAdManager::countdownText)
      .Field("countdownFader", &InterstitialAdManager::countdownFader)
      .Field("interstitialAdRemoveOfferPopup", &InterstitialAdManager::interstitialAdRemoveOfferPopup)
      .Operation("ResetCountdown", &InterstitialAdManager::ResetCountdown)
      .Operation("PauseInterstitials", &InterstitialAdManager::PauseInterstitials);
}
static const engine::Registered<InterstitialAdManager> registered;
