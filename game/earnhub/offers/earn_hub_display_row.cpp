#include "game/earnhub/offers/earn_hub_display_row.h"

#include "engine/animation/clip_player.h"
#include "engine/types/describe.h"

namespace Zorv::EarningHub::UI {

void EarnHubDisplayRow::WhenEnabled() {
  if (!animator) return;
  animator->Stop();
  if (!shouldAnimateIn) return;
  animator->SetDefaultClip(showClip);
  animator->Play();
  animator->PoseNow();
}

void EarnHubDisplayRow::Describe(engine::TypeOf<EarnHubDisplayRow>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("animator", &EarnHubDisplayRow::animator)
      .Field("showClip", &EarnHubDisplayRow::showClip);
}
static const engine::Registered<EarnHubDisplayRow> registered;

}  // namespace Zorv::EarningHub::UI
