// Scrolls a list until one of its rows is in place.
#pragma once

#include "engine/base/action.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {
class ScrollView;
class UiRect;
}  // namespace engine

namespace Zorv::General {

class ScrollToChildController : public engine::Component {
 public:
  // It takes the place of a scroll under way, whose callback is then never called.
  void ScrollToChild(const engine::UiRect& child, bool instant, engine::Action<> onComplete = {});
  // The content's local position.
  void SetScrollPosition(engine::Vec3 position);
  void ResetPosition() { SetScrollPosition({}); }
  engine::ScrollView& ScrollRect() const { return *scrollRect; }

  bool IsActive = false;

  static void Describe(engine::TypeOf<ScrollToChildController>& type);

 private:
  void EachFrame() override;
  engine::Object& Content() const;
  void ReachTarget();

  engine::Ref<engine::ScrollView> scrollRect;
  float speed = 1;  // Times the distance that is left, in a second.
  bool useUnscaledTime = true;

  engine::Vec3 contentTargetLocalPosition;
  engine::Action<> reachedTargetAction;
};

}  // namespace Zorv::General
