// Small components that put an element in its place.
#pragma once

#include <vector>

#include "engine/ui/ui_rect.h"

namespace Game::UI {

enum class AnchorConditionType { ScreenTop = 0, ScreenRight = 1, ScreenBottom = 2, ScreenLeft = 3 };

struct AnchorCondition {
  // Whether the rectangle lies in that half of the screen. The middle counts as top and as right.
  bool GetConditionMet(const engine::UiRect& rect, engine::UiRect*& newAnchor) const;

  AnchorConditionType conditionType = AnchorConditionType::ScreenTop;
  engine::Ref<engine::UiRect> anchorParent;

  static void Describe(engine::TypeOf<AnchorCondition>& type);
};

// Hangs its target from another anchor, by the side of the screen that the target is on.
class AutoSwitchAnchor : public engine::Component {
 public:
  // Each condition sees the target where those before it have put it.
  void UpdateAnchorage();

  static void Describe(engine::TypeOf<AutoSwitchAnchor>& type);

 private:
  void WhenStarted() override { Check(); }
  void EachFrame() override;
  void Check();

  std::vector<AnchorCondition> conditionalAnchors;
  engine::Ref<engine::UiRect> targetTransform;
  bool autoUpdate = false;
  float checkInterval = 0.2f;
  float nextCheck = 0;
};

class MoveToTargetPos : public engine::Component {
 public:
  void SetTargetPosition(const engine::Ref<engine::Object>& target);

  static void Describe(engine::TypeOf<MoveToTargetPos>& type);
};

class LayoutRebuildUtility : public engine::Component {
 public:
  void RebuildLayout() { rect->MarkLayoutDirty(); }

  static void Describe(engine::TypeOf<LayoutRebuildUtility>& type);

 private:
  engine::Ref<engine::UiRect> rect;
};

}  // namespace Game::UI
