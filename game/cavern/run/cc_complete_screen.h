// The end of a run: an offer to go on with a full tank, and then what was dug up.
#pragma once

#include <memory>

#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
class Particles;
class Sequence;
class SequencePlayer;
}  // namespace engine
namespace Zorv::Localization {
class LocalizationHandlerText;
}
namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Events::CrystalCavern {

class CCGameplayHandlerGeodeCollected;
class CCGameplayHandlerHcCollected;
class CCGameplayHandlerRocksCollected;
class CCGameplayHandlerSatsCollected;

class CCCompleteScreen : public Zorv::UI::UiScreen {
 public:
  engine::Event<> onPressedContinue;
  engine::Event<> onPressedQuit;
  engine::Event<> onPressedEndRun;

  // The screen's buttons and its sequences call these.
  void ContinuePressed() { onPressedContinue.Raise(); }
  void PressedQuit() { onPressedQuit.Raise(); }
  void EndRunPressed();
  void ShowRackup();

  static void Describe(engine::TypeOf<CCCompleteScreen>& type);

 private:
  void WhenCreated() override;
  void OnDisplay() override;
  void PlayContinueTransition();
  // One line after the other; what there is none of is left out.
  engine::Routine CountUp();
  engine::Routine CountLine(engine::Ref<engine::Label> line, double total, float pitch);
  void TellWayToPrize() const;

  engine::Ref<engine::Object> refuelOfferScreen;
  engine::Ref<engine::Object> rackupScreen;
  engine::Ref<engine::SequencePlayer> director;
  std::shared_ptr<engine::Sequence> refuelIn;
  std::shared_ptr<engine::Sequence> refuelRackupTransition;
  std::shared_ptr<engine::Sequence> refuelContinue;
  engine::Ref<CCGameplayHandlerRocksCollected> rocksCollectedHandler;
  engine::Ref<CCGameplayHandlerHcCollected> hcCollectedHandler;
  engine::Ref<CCGameplayHandlerSatsCollected> satsCollectedHandler;
  engine::Ref<CCGameplayHandlerGeodeCollected> geodesCollectedHandler;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> continueButton;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> title;
  engine::Ref<engine::Object> nothingFound;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> ladderWords;
  engine::Ref<engine::Particles> cheer;
  engine::Ref<engine::Label> escCollectedLabel;
  engine::Ref<engine::Label> expCollectedLabel;
  engine::Ref<engine::Label> hcCollectedLabel;
  engine::Ref<engine::Label> satsCollectedLabel;
  engine::Ref<engine::Label> geodesCollectedLabel;
};

}  // namespace Events::CrystalCavern
