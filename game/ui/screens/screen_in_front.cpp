// Draws a screen in front of those that were opened before it, wherever they stand in the scene.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::UI {

// So the screen that the back key closes is the one that the player sees.
class ScreenInFront : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ScreenInFront>& type) {
    type.Base<engine::Component>().Field("lowestOrder", &ScreenInFront::lowestOrder);
  }

 private:
  void WhenCreated() override {
    Owner().Require<engine::Canvas>().SetOverrideSorting(true);
    Owner().Require<UiScreen>().beginDisplayAction += {this, &ScreenInFront::ComeToFront};
    ComeToFront();
  }

  void ComeToFront() {
    order = lowestOrder;
    for (const auto& screen : UiScreenManager::ActiveUiScreens()) {
      const auto* other = screen->Owner().Get<ScreenInFront>();
      if (other && other != this) order = std::max(order, other->order + kOrdersOfAScreen);
    }
    Owner().Require<engine::Canvas>().SetSortingOrder(order);
  }

  // The second is for what opens beside a screen and below the next, such as the shelf of the store.
  static constexpr int kOrdersOfAScreen = 2;

  int lowestOrder = 100;
  int order = 0;
};
static const engine::Registered<ScreenInFront> registered;

}  // namespace Zorv::UI
