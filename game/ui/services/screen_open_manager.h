// Whether the player's view of the game is clear of screens.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::UI {
class UiScreen;
}

namespace Game::UI {

// Tells the ScreenOpenManager of one screen's opening and closing. The manager adds it to each screen.
class UIScreenEventWrapper : public engine::Component {
 public:
  void Initialise(Zorv::UI::UiScreen& screen);
  engine::Object* ScreenObject() const { return screenObject.Get(); }

  void OnOpen();
  void OnClose();
  // For an object that is no UiScreen: they also switch it on and off.
  void SimpleOpen();
  void SimpleClose();
  void DismissScreen() { closeAction(); }

  static void Describe(engine::TypeOf<UIScreenEventWrapper>& type);

 private:
  void WhenDestroyed() override { LeaveStack(); }
  void LeaveStack();

  bool hasCustomCloseAction = false;
  engine::SceneEvent<> customCloseAction;

  engine::Ref<engine::Object> screenObject;
  engine::Action<> closeAction;
  bool isOpen = false;
};

// It stands in the interface scene, and watches the screens of every scene that is loaded with it or after it.
class ScreenOpenManager : public engine::Component {
 public:
  // May be none.
  static engine::Ref<ScreenOpenManager> Instance();
  // True without a manager.
  static bool ScreenClear();
  bool IsScreenClear() const { return screenComponents.empty(); }

  void OpenScreen(UIScreenEventWrapper& wrapper);
  // Takes the top entry, whichever that is.
  void RemoveScreen();

  // With IsScreenClear: when a manager is created, and after every opening and closing.
  static inline engine::StaticEvent<bool> OnSetScreenClear;

  static void Describe(engine::TypeOf<ScreenOpenManager>& type);

 private:
  void WhenCreated() override;
  void Announce();

  engine::SceneEvent<bool> onScreenClear;
  std::vector<engine::Ref<UIScreenEventWrapper>> screenComponents;
};

}  // namespace Game::UI
