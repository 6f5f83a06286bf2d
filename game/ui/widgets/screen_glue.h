// One-purpose components that join a screen's buttons and sections to the rest of the game.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

class GeneralABHandler;

class QualitySetter : public engine::Component {
 public:
  void SetQuality(int index);

  static void Describe(engine::TypeOf<QualitySetter>& type);
};

class OpenTermsOfService : public engine::Component {
 public:
  void Open();

  static void Describe(engine::TypeOf<OpenTermsOfService>& type);

 private:
  std::string address;
};

class StarterEventRequestScreenOpenBehaviour : public engine::Component {
 public:
  void RequestOpen() { RequestOpenScreen(openSource); }
  static void RequestOpenScreen(const std::string& source) { OnRequestScreenOpen().Raise(source); }

  static inline engine::StaticEvent<std::string> OnRequestScreenOpen;

  static void Describe(engine::TypeOf<StarterEventRequestScreenOpenBehaviour>& type);

 private:
  std::string openSource = "main";
};

// Keeps the store's spell chests out of sight on the first three stages.
class StoreSpellSectionHelper : public engine::Component {
 public:
  void RunLogicToCheckForChestSectionShouldBeEnabled();

  static void Describe(engine::TypeOf<StoreSpellSectionHelper>& type);

 private:
  engine::Ref<engine::Object> chestsSection;
  engine::Ref<GeneralABHandler> abHandler;
};

// These two only give their object a class to be found by.
class StoreSectionOrderHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreSectionOrderHandler>& type);
};

class WithdrawScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<WithdrawScreen>& type);
};

}  // namespace Game::UI
