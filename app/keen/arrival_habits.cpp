// The keen player answers the phone's dialogs and a new player's questions, and sits out adverts and loading.
#include "app/keen/habit.h"
#include "app/newcomer.h"
#include "engine/platform/system_overlay.h"
#include "game/adverts/advert_manager.h"
#include "game/startup/loading_screen_helper.h"

namespace app::Keen {
namespace {

using engine::SystemOverlay;
using Zorv::Adverts::AdType;
using Zorv::Adverts::AdvertManager;
using Zorv::Lifecycle::LoadingScreenHelper;

bool AnswerThePhone() {
  const engine::Overlay* overlay = SystemOverlay::Current();
  if (overlay && !overlay->secondsLeft && !overlay->buttons.empty()) SystemOverlay::Press(0);
  return overlay != nullptr;
}

// What the phone shows, an advert or a question over it, is answered as any other.
bool AwaitAdvert() {
  if (SystemOverlay::Current()) return false;
  return AdvertManager::IsDisplayingAd(AdType::VideoReward) || AdvertManager::IsDisplayingAd(AdType::Interstitial);
}

void CountAdverts() {
  AdvertManager::AdDisplayEndAction() += [] { Log("has watched an advert"); };
}

bool Arrive() {
  if (AnswerThePhone() || !LoadingScreenHelper::HasShownLoadingScreen()) return true;
  if (Every<LoadingScreenHelper>().empty()) return false;
  AnswerNewPlayersQuestion();
  return true;
}

const Habit arrive(Rank::Arrival, &Arrive);
const Habit awaitAdvert(Rank::Arrival, &AwaitAdvert, &CountAdverts);

}  // namespace
}  // namespace app::Keen
