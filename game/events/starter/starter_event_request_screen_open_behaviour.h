// Asks for the starter event's screen, from a scene or from code.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::UI {

class StarterEventRequestScreenOpenBehaviour : public engine::Component {
 public:
  void RequestOpen() { RequestOpenScreen(openSource); }
  static void RequestOpenScreen(const std::string& source) { OnRequestScreenOpen().Raise(source); }

  static inline engine::StaticEvent<std::string> OnRequestScreenOpen;

  static void Describe(engine::TypeOf<StarterEventRequestScreenOpenBehaviour>& type);

 private:
  std::string openSource = "main";
};

}  // namespace Game::UI
