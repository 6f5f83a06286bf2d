// The one overlay that asks the player to wait.
#pragma once

#include <set>
#include <string>
#include <typeinfo>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::UI {

// It is up while at least one requester holds it. It draws nothing itself: a screen follows DisplayChangedAction.
class LoadingScreenController {
 public:
  // Holds or releases the overlay. Every hold replaces the message.
  static void Display(bool display, const std::string& requesterId, std::string loadingMessage = {});
  // The type's full name is the id:  Display(true, typeid(ResetGameHandler))
  static void Display(bool display, const std::type_info& requesterType, std::string loadingMessage = {});

  static bool IsDisplaying() { return !state->activeDisplayRequesterIds.empty(); }
  static const std::string& LoadingMessage() { return state->loadingMessage; }
  // After every hold, and after a release that leaves no holder.
  static engine::Event<>& DisplayChangedAction() { return state->displayChangedAction; }

 private:
  struct State {
    std::set<std::string> activeDisplayRequesterIds;
    std::string loadingMessage;
    engine::Event<> displayChangedAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::UI
