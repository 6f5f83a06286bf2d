// Tells of the crystal cavern, in the mine, once.
#pragma once

#include "game/save/saved.h"

// A new week clears what the cavern's own namespace has saved, and nobody is told twice.
namespace Gameplay::Events {

// It speaks in a quiet moment, or when the player finds the cavern before that.
class CCEventShowIntroListener : public engine::Component {
 public:
  // False for who knows the cavern already.
  bool TryIntroduce();

  static void Describe(engine::TypeOf<CCEventShowIntroListener>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override { CheckShouldDisplay(); }
  void CheckShouldDisplay();

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasShownIntro;
  bool hasDisplayRequested = false;
};

}  // namespace Gameplay::Events
