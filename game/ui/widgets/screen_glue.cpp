#include "game/ui/widgets/screen_glue.h"

#include "engine/platform/device_settings.h"
#include "engine/platform/system_links.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/ui/scene/general_ab_handler.h"

namespace Game::UI {

constexpr int kFirstStageWithChests = 3;

void QualitySetter::SetQuality(int index) { engine::DeviceSettings::SetQualityLevel(index); }

void QualitySetter::Describe(engine::TypeOf<QualitySetter>& type) {
  type.Base<engine::Component>().Operation("SetQuality", &QualitySetter::SetQuality);
}
static const engine::Registered<QualitySetter> qualitySetter;

void OpenTermsOfService::Open() { engine::Platform::Get<engine::SystemLinks>().OpenAddress(address); }

void OpenTermsOfService::Describe(engine::TypeOf<OpenTermsOfService>& type) {
  type.Base<engine::Component>()
      .Field("address", &OpenTermsOfService::address)
      .Operation("Open", &OpenTermsOfService::Open);
}
static const engine::Registered<OpenTermsOfService> openTermsOfService;

void StarterEventRequestScreenOpenBehaviour::Describe(engine::TypeOf<StarterEventRequestScreenOpenBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("openSource", &StarterEventRequestScreenOpenBehaviour::openSource)
      .Operation("RequestOpen", &StarterEventRequestScreenOpenBehaviour::RequestOpen);
}
static const engine::Registered<StarterEventRequestScreenOpenBehaviour> starterEventRequestScreenOpenBehaviour;

void StoreSpellSectionHelper::RunLogicToCheckForChestSectionShouldBeEnabled() {
  chestsSection->SetActive(false);
  if (Gameplay::Stages::StageManager::CurrentStage() < kFirstStageWithChests) return;
  chestsSection->SetActive(true);
  abHandler->ProcessABEvents();
}

void StoreSpellSectionHelper::Describe(engine::TypeOf<StoreSpellSectionHelper>& type) {
  type.Base<engine::Component>()
      .Field("chestsSection", &StoreSpellSectionHelper::chestsSection)
      .Field("abHandler", &StoreSpellSectionHelper::abHandler)
      .Operation("RunLogicToCheckForChestSectionShouldBeEnabled",
                 &StoreSpellSectionHelper::RunLogicToCheckForChestSectionShouldBeEnabled);
}
static const engine::Registered<StoreSpellSectionHelper> storeSpellSectionHelper;

void StoreSectionOrderHandler::Describe(engine::TypeOf<StoreSectionOrderHandler>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<StoreSectionOrderHandler> storeSectionOrderHandler;

void WithdrawScreen::Describe(engine::TypeOf<WithdrawScreen>& type) { type.Base<UiScreen>(); }
static const engine::Registered<WithdrawScreen> withdrawScreen;

}  // namespace Game::UI
