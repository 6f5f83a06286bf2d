/*
 * Hangs an element from an anchor chosen by the half of the screen it lies in, copies positions,
 * and lets a scene ask for a new layout. An anchor check runs through the conditions in order and
 * reparents the target at those that are met. It runs once at the start and then, with
 * `autoUpdate`, again when the interval has passed.
 */
#include "game/ui/parts/placing/element_placing.h"

#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::UI {

bool AnchorCondition::GetConditionMet(const engine::UiRect& rect, engine::UiRect*& newAnchor) const {
  // Set whether or not the condition is met, so callers must test the result as well.
  newAnchor = anchorParent.Get();
  // On a screen of 1000 by 2000, a position of (700, 400) gives (200, -600): right and bottom.
  const engine::Vec2 fromMiddle = ToVec2(rect.Owner().Position()) - engine::Screen::Size() / 2;
  switch (conditionType) {
    case AnchorConditionType::ScreenTop:
      return fromMiddle.y >= 0;
    case AnchorConditionType::ScreenRight:
      return fromMiddle.x >= 0;
    case AnchorConditionType::ScreenBottom:
      return fromMiddle.y < 0;
    case AnchorConditionType::ScreenLeft:
      return fromMiddle.x < 0;
  }
  return false;
}

void AnchorCondition::Describe(engine::TypeOf<AnchorCondition>& type) {
  type.Field("conditionType", &AnchorCondition::conditionType).Field("anchorParent", &AnchorCondition::anchorParent);
}

void AutoSwitchAnchor::UpdateAnchorage() {
  for (const AnchorCondition& condition : conditionalAnchors) {
    engine::UiRect* anchor = nullptr;
    if (!condition.GetConditionMet(*targetTransform, anchor) || !anchor) continue;
    // There is no break, so the last condition met decides the parent.
    targetTransform->Owner().SetParent(&anchor->Owner());
    // Zero is measured from the new parent, so this must follow SetParent.
    targetTransform->Owner().SetLocalPosition({});
  }
}

void AutoSwitchAnchor::EachFrame() {
  if (autoUpdate && engine::Time::Now() >= nextCheck) Check();
}

void AutoSwitchAnchor::Check() {
  UpdateAnchorage();
  // Counted from now: with an interval of 0.2, a check at 10 allows the next at 10.2, and a late
  // frame causes no burst of checks.
  nextCheck = engine::Time::Now() + checkInterval;
}

void AutoSwitchAnchor::Describe(engine::TypeOf<AutoSwitchAnchor>& type) {
  type.Base<engine::Component>()
      .Field("conditionalAnchors", &AutoSwitchAnchor::conditionalAnchors)
      .Field("targetTransform", &AutoSwitchAnchor::targetTransform)
      .Field("autoUpdate", &AutoSwitchAnchor::autoUpdate)
      .Field("checkInterval", &AutoSwitchAnchor::checkInterval)
      .Operation("UpdateAnchorage", &AutoSwitchAnchor::UpdateAnchorage);
}
static const engine::Registered<AutoSwitchAnchor> autoSwitchAnchor;

void MoveToTargetPos::SetTargetPosition(const engine::Ref<engine::Object>& target) {
  // Copied once; the object does not follow the target afterwards.
  Owner().SetPosition(target->Position());
}

void MoveToTargetPos::Describe(engine::TypeOf<MoveToTargetPos>& type) {
  type.Base<engine::Component>().Operation("SetTargetPosition", &MoveToTargetPos::SetTargetPosition);
}
static const engine::Registered<MoveToTargetPos> moveToTargetPos;

void LayoutRebuildUtility::Describe(engine::TypeOf<LayoutRebuildUtility>& type) {
  type.Base<engine::Component>()
      .Field("rect", &LayoutRebuildUtility::rect)
      .Operation("RebuildLayout", &LayoutRebuildUtility::RebuildLayout);
}
static const engine::Registered<LayoutRebuildUtility> layoutRebuildUtility;

}  // namespace Game::UI
