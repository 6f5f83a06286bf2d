// Keeps the map's view on the tier that matters.
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/ui/scene/scroll_view_focus_extensions.h"

namespace Gameplay::Stages {

namespace Focus = Castle::Extensions::ScrollViewFocusExtensions;

// During a move the scene's sequence leads it, through `animating` and `currentLerpProgress`.
class MineProgressionMapScrollTracker : public engine::Component {
  using Self = MineProgressionMapScrollTracker;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("mapScroll", &Self::mapScroll)
        .Field("smoothScrollRate", &Self::smoothScrollRate)
        .Field("currentLerpProgress", &Self::currentLerpProgress)
        .Field("animating", &Self::animating)
        .Operation("TargetLevel", &Self::TargetLevel);
  }

 private:
  // Scroll positions run from 0 at the bottom to 1 at the top, so a move down the mine lowers the
  // value.
  static constexpr float kBottom = 0;
  static constexpr float kTop = 1;

  void WhenStarted() override {
    MineProgressionMapManager::OnSetUnlockedIndex() += {this, &Self::OpenAt};
    MineProgressionMapManager::OnTransition() += {this, &Self::SetTrackingPositions};
    MineProgressionMapManager::OnSetMapState() += {this, &Self::HandleMapStateChange};
    MineProgressionMapManager::OnRevealRewards() += {this, &Self::HandleRewardSequence};
    MineProgressAnimationHandler::OnAnimationSkipped() += {this, &Self::HandleSkipped};
  }

  // After the sequence has set this frame's progress.
  void AfterUpdate() override {
    // With a start of 0.8, a target of 0.4 and a progress of 0.25 the view stands at 0.7. Progress
    // outside 0 to 1 is clamped, so the view can't overshoot either end.
    if (animating) JumpTo(engine::Lerp(cachedStartPos, cachedTargetPos, engine::Clamp01(currentLerpProgress)));
  }

  void OpenAt(int tier) { JumpTo(FocusPosition(tier).y); }

  void TargetLevel(int tier) {
    // Only one glide may run, or two routines would pull the view towards different tiers.
    scrollRoutine.Stop();
    scrollRoutine = StartRoutine(Focus::LerpToScrollPositionRoutine(mapScroll, FocusPosition(tier), smoothScrollRate));
  }

  void HandleRewardSequence(int tier, const MineProgressionMapManager::Rewards&) { TargetLevel(tier); }

  void SetTrackingPositions(int from, int to) {
    // A transition to tier 0 belongs to a new mine, so there is no tier to glide from.
    if (to == 0) return PrepareAscent();
    // The glide brings the view to the tier that is being left. The two positions cached below
    // take effect once `animating` is set, when AfterUpdate moves the view between them.
    TargetLevel(from);
    cachedStartPos = FocusPosition(from).y;
    cachedTargetPos = FocusPosition(to).y;
  }

  void HandleMapStateChange(MineMapState state) {
    if (state == MineMapState::OpenMine) PrepareAscent();
  }

  // A new mine is shown from its bottom up.
  void PrepareAscent() {
    cachedStartPos = kBottom;
    cachedTargetPos = kTop;
    JumpTo(kBottom);
  }

  void HandleSkipped() {
    scrollRoutine.Stop();
    // The target is that of the last move prepared: the tier that a transition leads to, or the
    // top after PrepareAscent.
    JumpTo(cachedTargetPos);
  }

  engine::Vec2 FocusPosition(int tier) const {
    // Tier 0 and anything below it show the very top, without a look at the layout.
    if (tier < 1) return {0, kTop};
    // The tier's rectangle is measured right after this, so pending layout changes have to be
    // applied first, or the position would come from an old layout.
    engine::UiRect::LayOutNow();
    const engine::UiRect& rect = MineProgressionMapManager::Instance()->GetTier(tier).TransformComponent();
    return Focus::CalculateFocusedScrollPosition(*mapScroll, rect);
  }

  // This also ends a glide.
  void JumpTo(float position) { mapScroll->SetPosition({0, position}); }

  engine::Ref<engine::ScrollView> mapScroll;
  float smoothScrollRate = 4;
  float currentLerpProgress = 0;
  bool animating = false;

  // Vertical scroll positions, set together by SetTrackingPositions or PrepareAscent.
  float cachedStartPos = 0;
  float cachedTargetPos = 0;
  engine::RoutineHandle scrollRoutine;
};
static const engine::Registered<MineProgressionMapScrollTracker> registered;

}  // namespace Gameplay::Stages
