/*
 * Moves a list row between its shown and hidden poses with one clip player, which starts the show
 * clip when the row is switched on and the hide clip when HideSmooth is called.
 */
#include "game/earnhub/offers/earn_hub_display_row.h"

#include "engine/animation/clip_player.h"
#include "engine/types/describe.h"

namespace Zorv::EarningHub::UI {

void EarnHubDisplayRow::WhenEnabled() {
  isLeaving = false;
  if (!animator) return;
  PlayFromStart(showClip);
  // Jumps to the end of the show clip, so the row appears in its final pose.
  if (!shouldAnimateIn) animator->SetNormalizedTime(1);
  animator->PoseNow();
}

float EarnHubDisplayRow::HideSmooth() {
  if (!animator) return 0;
  // exchange hands back the old flag, so a repeated call doesn't restart the clip.
  if (!std::exchange(isLeaving, true)) PlayFromStart(hideClip);
  return animator->Length();
}

void EarnHubDisplayRow::PlayFromStart(const std::shared_ptr<engine::Clip>& clip) const {
  animator->SetDefaultClip(clip);
  animator->Play();
}

void EarnHubDisplayRow::Describe(engine::TypeOf<EarnHubDisplayRow>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("animator", &EarnHubDisplayRow::animator)
      .Field("showClip", &EarnHubDisplayRow::showClip)
      .Field("hideClip", &EarnHubDisplayRow::hideClip);
}
static const engine::Registered<EarnHubDisplayRow> registered;

}  // namespace Zorv::EarningHub::UI
