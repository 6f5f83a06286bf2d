// Tells a focus change that the game caused (an advert, a purchase, a dialog) from one that the player caused.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::Lifecycle {

struct AppFocusMethodInfo {
  std::string triggerMethod;

  bool operator==(const AppFocusMethodInfo&) const = default;
};

class AppFocusMethodBroadcaster {
 public:
  using Method = std::optional<AppFocusMethodInfo>;

  static constexpr float MethodSetExpireTime = 1;

  // Call it just before doing what takes the focus away. It holds for a second of game time.
  static void SetAppFocusTriggerInfo(std::string triggerDescription);

  // Every loss, the player's own without a method, and the returns from what the game caused.
  static engine::Event<bool, Method>& OnAppFocusAction() { return state->onAppFocusAction; }
  // The losses that the player caused, and the returns from them.
  static engine::Event<bool>& OnUserRequestedAppFocusAction() { return state->onUserRequestedAppFocusAction; }

  static const Method& LastMethodSet() { return state->lastMethodSet; }
  static void SetLastMethodSet(Method method) { state->lastMethodSet = std::move(method); }
  // Whether the game caused the latest loss.
  static bool SystemTriggeredAppFocus() { return state->systemTriggeredAppFocus; }
  static void SetSystemTriggeredAppFocus(bool value) { state->systemTriggeredAppFocus = value; }

  static void Initialize();

 private:
  static void OnFocusLost();
  static void OnFocusGained();

  struct State {
    engine::Event<bool, Method> onAppFocusAction;
    engine::Event<bool> onUserRequestedAppFocusAction;
    Method lastMethodSet;
    float lastMethodSetTime = 0;
    bool systemTriggeredAppFocus = false;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Lifecycle
