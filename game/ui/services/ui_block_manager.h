// Whether an open screen keeps adverts, offers and the tutorial waiting.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Canvas;
class Scene;
}  // namespace engine

namespace Game::UI {

// Counts as one open screen, from the start of its screen's way in to the start of its way out, or its own end.
class UIBlockHandler : public engine::Component {
 public:
  void Setup(engine::Action<> openCallback, engine::Action<> closeCallback);
  void Open();
  void Close();

  static void Describe(engine::TypeOf<UIBlockHandler>& type);

 private:
  void WhenDestroyed() override { Close(); }

  engine::Action<> onOpen;
  engine::Action<> onClose;
  bool isOpen = false;
};

// The counting is static and needs no object; one in a scene repeats each change as a scene event.
class UIBlockManager : public engine::Component {
 public:
  static bool ScreenBlocked();
  // With ScreenBlocked, whenever a screen opens or closes.
  static inline engine::StaticEvent<bool> onSetUiBlocked;

  void SetScreenBlocked(bool blocked) { onUiBlocked.Raise(blocked); }
  // For a blocker that covers the game: a tap clears it when it was left over with no screen open.
  void PressOnUIBlocker();

  static void Initialise();
  static void ConfigureUi(const engine::Scene& scene);
  static void Describe(engine::TypeOf<UIBlockManager>& type);

 private:
  void WhenStarted() override;

  engine::SceneEvent<bool> onUiBlocked;
};

}  // namespace Game::UI
