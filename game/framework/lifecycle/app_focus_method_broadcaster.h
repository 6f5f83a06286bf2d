// Tells a focus change that the game caused (an advert, a purchase, a dialog) from one that the player caused.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"

namespace Zorv::Lifecycle {

struct AppFocusMethodInfo {
  std::string triggerMethod;

  bool operator==(const AppFocusMethodInfo&) const = default;
};

class AppFocusMethodBroadcaster {
 public:
  using Method = std::optional<AppFocusMethodInfo>;

  static constexpr float MethodSetExpireTime = 1;

  // Call it just before doing what takes the focus away. It holds for a second of game time, and as long as `isAwaited`
  // says that the thing is still to come: an advert may take its time to appear.
  static void SetAppFocusTriggerInfo(std::string triggerDescription, bool (*isAwaited)() = nullptr);

  // Every loss, the player's own without a method, and the returns from what the game caused.
  static inline engine::StaticEvent<bool, Method> OnAppFocusAction;
  // The losses that the player caused, and the returns from them.
  static inline engine::StaticEvent<bool> OnUserRequestedAppFocusAction;

  static const Method& LastMethodSet();
  static void SetLastMethodSet(Method method);
  // Whether the game caused the latest loss.
  static bool SystemTriggeredAppFocus();
  static void SetSystemTriggeredAppFocus(bool value);

  static void Initialize();

 private:
  static void OnFocusLost();
  static void OnFocusGained();
};

}  // namespace Zorv::Lifecycle
