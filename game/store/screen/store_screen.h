// The store: its sections, one below the other.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace engine {
class ScrollView;
class UiRect;
}  // namespace engine

namespace Gameplay::Offers {

// Its sections are templates of their own, listed in the screen's. docs/adding.md tells how to add one.
class StoreScreen : public Zorv::UI::UiScreen {
 public:
  // Opens it where that section begins; at the top for an unknown one.
  void ShowSection(const std::string& sectionId);

  static inline engine::StaticEvent<engine::Ref<StoreScreen>> OnOpened;

  static void Describe(engine::TypeOf<StoreScreen>& type);

 private:
  void OnDisplay() override;
  void OnHide() override;
  engine::Routine ScrollWhenLaidOut(std::string sectionId);
  void ScrollTo(const engine::Ref<engine::UiRect>& section);
  engine::Routine GlideTo(engine::Ref<engine::UiRect> section);

  engine::Ref<engine::ScrollView> list;
  bool isOpen = false;
};

}  // namespace Gameplay::Offers
