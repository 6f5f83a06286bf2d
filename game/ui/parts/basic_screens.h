// A lighter family of screens, which scenes wire by hand and which the UiScreenManager doesn't know.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

class IScreenComponent {
 public:
  virtual ~IScreenComponent() = default;
  virtual void DismissScreen(bool cameFromScreenManager) = 0;
  virtual engine::Object& ScreenObject() const = 0;
};

// What wants to show a popup when the player returns, before or after the others. Each gives what opens it, if any.
class IAwaitReturnPopup {
 public:
  virtual ~IAwaitReturnPopup() = default;
  virtual std::optional<engine::Action<>> TryDisplayPrePopup() = 0;
  virtual std::optional<engine::Action<>> TryDisplayPostPopup() = 0;
  virtual engine::Action<> OpenAction() const = 0;
};

// It is destroyed when it is dismissed, as it is by the back key.
class UIScreen : public engine::Component, public IScreenComponent {
 public:
  engine::Object& ScreenObject() const override { return Owner(); }
  void DismissScreen(bool /*cameFromScreenManager*/) override { DismissInstant(); }
  void DismissInstant();
  // After a second of game time.
  engine::Routine DestroySelf();

  static void Describe(engine::TypeOf<UIScreen>& type);

 private:
  void EachFrame() override;
};

class BasicUIScreen : public engine::Component, public IScreenComponent {
 public:
  bool IsOpen() const { return isOpen; }
  void Open();
  void Close();
  void SetAllowBackButtonInput(bool allow) { allowBackButton = allow; }

  engine::Object& ScreenObject() const override { return Owner(); }
  void DismissScreen(bool cameFromScreenManager) override;

  engine::SceneEvent<> onOpen;
  engine::SceneEvent<> onClose;

  static void Describe(engine::TypeOf<BasicUIScreen>& type);

 private:
  void EachFrame() override;
  void SwitchOffIfClosed() const;

  bool disableOnClose = false;
  float disableCloseDelay = 0;       // Real seconds, for its way out to play.
  bool openIfScreenNotClear = true;  // Without it, it never opens.
  bool useCustomDismissAction = false;
  engine::SceneEvent<> customDismissAction;
  bool allowBackButton = true;
  bool isOpen = false;
};

}  // namespace Game::UI
