// The back key for what is no screen and no menu.
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_hits.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::UI {

// It answers only while a finger could reach its middle, so the foremost of several does, and none under a fade.
class BackKeyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BackKeyListener>& type) {
    type.Base<engine::Component>().Field("onBack", &BackKeyListener::onBack);
  }

 private:
  void EachFrame() override {
    if (!engine::Input::KeyWentDown(engine::Key::Escape) || !IsInReach()) return;
    engine::Input::UseUpKey(engine::Key::Escape);
    onBack.Raise();
  }

  bool IsInReach() const {
    const auto toPixels = engine::Canvas::ToPixels(Owner());
    if (!toPixels) return false;
    const engine::Rect area = engine::Canvas::PixelBounds(Owner().Require<engine::UiRect>().LocalRect(), *toPixels);
    const engine::Object* hit = engine::TopUiHitAt(area.Center());
    return hit && hit->IsBelow(Owner());
  }

  engine::SceneEvent<> onBack;
};
static const engine::Registered<BackKeyListener> registered;

}  // namespace Zorv::UI
