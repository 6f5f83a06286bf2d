/*
 * Switches the store's chest section by the player's current stage, and registers a second
 * component that has no behaviour of its own.
 */
#include "game/store/parts/store_sections.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/ui/parts/triggers/general_ab_handler.h"

namespace Game::UI {

// The first stage that shows them: at stage 2 the section stays off, at 3 it comes on.
constexpr int kFirstStageWithChests = 3;

void StoreSpellSectionHelper::RunLogicToCheckForChestSectionShouldBeEnabled() {
  // Off is the starting point of each run, so the early return below also hides a section that was
  // on before.
  chestsSection->SetActive(false);
  if (Gameplay::Stages::StageManager::CurrentStage() < kFirstStageWithChests) return;
  chestsSection->SetActive(true);
  // Runs only for a section that is shown; on earlier stages abHandler isn't called at all.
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

}  // namespace Game::UI
