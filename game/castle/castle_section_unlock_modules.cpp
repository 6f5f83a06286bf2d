/*
 * Opens gated content for a section that is built. The scene reaches HandleUnlock and
 * SetupUnlocked by their registered names, and both end in GatedContentManager::UnlockContent.
 * That call ignores content that is already open, so repeating it changes nothing.
 */
#include "game/castle/castle_section_unlock_modules.h"

#include "engine/types/describe.h"
#include "game/castle/gated_content/gated_content_manager.h"

namespace Gameplay::Castle {

void CastleSectionUnlockModule::Describe(engine::TypeOf<CastleSectionUnlockModule>& type) {
  type.Base<engine::Component>()
      .Operation("HandleUnlock", &CastleSectionUnlockModule::HandleUnlock)
      .Operation("SetupUnlocked", &CastleSectionUnlockModule::SetupUnlocked);
}
static const engine::Registered<CastleSectionUnlockModule> unlockModule;

void CastleSectionGatedContentUnlock::HandleUnlock() { GatedContentManager::Instance().UnlockContent(contentType); }

void CastleSectionGatedContentUnlock::SetupUnlocked(bool unlocked) {
  // False doesn't take content away. True adds it again, so a save that lacks the flag gains it.
  if (unlocked) HandleUnlock();
}

void CastleSectionGatedContentUnlock::Describe(engine::TypeOf<CastleSectionGatedContentUnlock>& type) {
  type.Base<CastleSectionUnlockModule>().Field("contentType", &CastleSectionGatedContentUnlock::contentType);
}
static const engine::Registered<CastleSectionGatedContentUnlock> gatedContentUnlock;

}  // namespace Gameplay::Castle
