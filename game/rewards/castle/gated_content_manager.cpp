/*
 * Keeps the opened features as a set of flags in the save and tells listeners when it grows. The
 * manager is a persistent object that Instance() creates on demand, and it holds no copy of the
 * set: reads and writes go through the saved value.
 */
#include "game/rewards/castle/gated_content_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {
namespace {

using namespace Zorv::Save;

StaticSaved<GatedContentManager, SaveValueOf<GatedContentType>> saveUnlockedContent("UnlockedContent");

struct State {
  engine::Ref<GatedContentManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

bool GatedContentManager::IsInitialised() { return static_cast<bool>(state->instance); }

GatedContentManager& GatedContentManager::Instance() {
  if (!IsInitialised()) {
    engine::Object& object = engine::Object::Create("GatedContentManager");
    object.Persist();
    state->instance = object.Add<GatedContentManager>();
    // Raised only after the instance is stored, so a listener that calls Instance() gets this
    // manager and doesn't start making another.
    onInitialize().Raise();
  }
  return *state->instance;
}
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &GatedContentManager::Instance;
});

GatedContentType GatedContentManager::UnlockedContent() const { return saveUnlockedContent->Value(); }

void GatedContentManager::UnlockContent(GatedContentType content) {
  // A repeat neither writes the save nor raises the event. With bits 1 and 2 set, asking for 2
  // ends here.
  if (GetContentUnlocked(content)) return;
  saveUnlockedContent->SetValue(UnlockedContent() | content);
  onUnlockContent.Raise(UnlockedContent());
}

void GatedContentManager::Describe(engine::TypeOf<GatedContentManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<GatedContentManager> registered;

}  // namespace Gameplay::Castle
