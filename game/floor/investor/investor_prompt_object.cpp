/*
 * Shows and hides the investor's figure and turns a touch on it into an event. A request from the
 * InvestorOfferHandler shows it; a touch that hits it and is not a drag raises
 * OnInvestorPromptClicked with this object, so that listeners know which figure was tapped.
 */
#include "game/floor/investor/investor_prompt_object.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Economy {

void InvestorPromptObject::WhenStarted() {
  InvestorOfferHandler::RequestDisplayInvestorPrompt() += {this, &InvestorPromptObject::SpawnInvestor};
  RaycastOnTouch::OnRaycastHit() += {this, &InvestorPromptObject::OnRaycastHit};
  // Without the table the figure still works, but does not react to remote data.
  if (auto* table = Zorv::Data::DataAccessor::GetData<::Data::DataAssetInvestor>()) {
    table->DetectedRemoteDataChangeAction += {this, [this] {
                                                // A change that enables the investor shows nothing
                                                // by itself; he comes with the next request.
                                                if (!InvestorOfferHandler::InvestorEnabled()) TimeoutInvestor();
                                              }};
  }
  // Begins hidden whatever the template shows. This raises onDespawn without a visit before it, so
  // its listeners must bear that.
  TimeoutInvestor();
}

void InvestorPromptObject::SpawnInvestor() {
  visualHolder->SetActive(true);
  onSpawn.Raise();
}

void InvestorPromptObject::TimeoutInvestor() {
  visualHolder->SetActive(false);
  onDespawn.Raise();
}

void InvestorPromptObject::OnRaycastHit(const std::vector<engine::Object*>& hits) {
  if (RaycastOnTouch::HasHit(hits, *visualHolder))
    RaycastOnTouch::UnlessDragged({this, &InvestorPromptObject::OnRegisterTapped});
}

void InvestorPromptObject::OnRegisterTapped() {
  Game::Audio::AudioManager::Instance()->Play("StationPopupOpen");
  // The tap does not hide the figure here; it stays until TimeoutInvestor is called.
  OnInvestorPromptClicked().Raise(*this);
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Light);
}

void InvestorPromptObject::Describe(engine::TypeOf<InvestorPromptObject>& type) {
  using Self = InvestorPromptObject;
  type.Base<engine::Component>()
      .Field("visualHolder", &Self::visualHolder)
      .Field("onSpawn", &Self::onSpawn)
      .Field("onDespawn", &Self::onDespawn)
      .Operation("SpawnInvestor", &Self::SpawnInvestor)
      .Operation("TimeoutInvestor", &Self::TimeoutInvestor)
      .Operation("OnRegisterTapped", &Self::OnRegisterTapped);
}
static const engine::Registered<InvestorPromptObject> registered;

}  // namespace Gameplay::Economy
