// The keen player answers the phone's dialogs and a new player's questions, and sits out adverts and loading.
#include "app/keen/habit.h"
#include "app/newcomer.h"
#include "engine/platform/system_overlay.h"
#include "game/startup/loading_screen_helper.h"

namespace app::Keen {
namespace {

using engine::SystemOverlay;
using Zorv::Lifecycle::LoadingScreenHelper;

bool AnswerThePhone() {
  const engine::Overlay* overlay = SystemOverlay::Current();
  if (overlay && !overlay->secondsLeft && !overlay->buttons.empty()) SystemOverlay::Press(0);
  return overlay != nullptr;
}

bool Arrive() {
  if (AnswerThePhone() || !LoadingScreenHelper::HasShownLoadingScreen()) return true;
  if (Every<LoadingScreenHelper>().empty()) return false;
  AnswerNewPlayersQuestion();
  return true;
}

const Habit arrive(Rank::Arrival, &Arrive);

}  // namespace
}  // namespace app::Keen
