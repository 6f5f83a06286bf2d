#include "game/cavern/run/cc_complete_screen.h"

#include "engine/animation/sequence.h"
#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/cc_event_data_accessor.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/economy/wallet/currency_dependent_button.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCCompleteScreen::WhenCreated() {
  UiScreen::WhenCreated();
  continueButton->Setup(CCEventDataAccessor::FuelHCCost(), {this, &CCCompleteScreen::PlayContinueTransition},
                        {"crystal_caverns_continue"});
}

void CCCompleteScreen::OnDisplay() {
  ShowTotals();
  refuelOfferScreen->SetActive(true);
  rackupScreen->SetActive(false);
  director->Play(refuelIn);
}

void CCCompleteScreen::ShowTotals() const {
  escCollectedLabel->SetText(ToText(rocksCollectedHandler->GetTotalRockScValue()));
  expCollectedLabel->SetText(ToText(rocksCollectedHandler->GetTotalRockXpValue()));
  hcCollectedLabel->SetText(ToText(hcCollectedHandler->CollectedHc()));
  satsCollectedLabel->SetText(ToText(satsCollectedHandler->CollectedSats()));
  geodesCollectedLabel->SetText(ToText(geodesCollectedHandler->GeodesCollected()));
}

void CCCompleteScreen::PlayContinueTransition() { director->Play(refuelContinue); }

void CCCompleteScreen::EndRunPressed() {
  director->Play(refuelRackupTransition);
  onPressedEndRun.Raise();
}

void CCCompleteScreen::ShowRackup() {
  rackupScreen->SetActive(true);
  refuelOfferScreen->SetActive(false);
}

void CCCompleteScreen::Describe(TypeOf<CCCompleteScreen>& type) {
  type.Base<UiScreen>()
      .Field("refuelOfferScreen", &CCCompleteScreen::refuelOfferScreen)
      .Field("rackupScreen", &CCCompleteScreen::rackupScreen)
      .Field("director", &CCCompleteScreen::director)
      .Field("refuelIn", &CCCompleteScreen::refuelIn)
      .Field("refuelRackupTransition", &CCCompleteScreen::refuelRackupTransition)
      .Field("refuelContinue", &CCCompleteScreen::refuelContinue)
      .Field("rocksCollectedHandler", &CCCompleteScreen::rocksCollectedHandler)
      .Field("hcCollectedHandler", &CCCompleteScreen::hcCollectedHandler)
      .Field("satsCollectedHandler", &CCCompleteScreen::satsCollectedHandler)
      .Field("geodesCollectedHandler", &CCCompleteScreen::geodesCollectedHandler)
      .Field("continueButton", &CCCompleteScreen::continueButton)
      .Field("escCollectedLabel", &CCCompleteScreen::escCollectedLabel)
      .Field("expCollectedLabel", &CCCompleteScreen::expCollectedLabel)
      .Field("hcCollectedLabel", &CCCompleteScreen::hcCollectedLabel)
      .Field("satsCollectedLabel", &CCCompleteScreen::satsCollectedLabel)
      .Field("geodesCollectedLabel", &CCCompleteScreen::geodesCollectedLabel)
      .Operation("ContinuePressed", &CCCompleteScreen::ContinuePressed)
      .Operation("PressedQuit", &CCCompleteScreen::PressedQuit)
      .Operation("EndRunPressed", &CCCompleteScreen::EndRunPressed)
      .Operation("ShowRackup", &CCCompleteScreen::ShowRackup);
}
static const Registered<CCCompleteScreen> registered;

}  // namespace Events::CrystalCavern
