// A screen's part in the focus stack.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::UI {
class UiScreen;
}

namespace Game::UI {

// The UIFocusHandler adds one to each screen; a scene writes its own only to set a field.
class UIFocusBehaviour : public engine::Component {
 public:
  void Initialise(Zorv::UI::UiScreen& screen);
  engine::Object* ScreenObject() const { return screenObject.Get(); }
  // Its object's name, unless the screen has an id of its own.
  const std::string& ScreenId() const;

  void OnOpen();
  void OnClose();
  void RegisterFocus() { onFocus.Raise(); }
  void RegisterLoseFocus() { onLoseFocus.Raise(); }

  engine::SceneEvent<> onFocus;
  engine::SceneEvent<> onLoseFocus;

  static inline engine::StaticEvent<UIFocusBehaviour&> OnHandleOpen;
  static inline engine::StaticEvent<UIFocusBehaviour&> OnHandleClose;

  static void Describe(engine::TypeOf<UIFocusBehaviour>& type);

 private:
  void WhenDestroyed() override;

  bool doNotNotifyFocusOverride = false;
  bool useOverrideScreenId = false;
  std::string screenIdOverride;

  engine::Ref<engine::Object> screenObject;
  bool isOpen = false;
};

}  // namespace Game::UI
