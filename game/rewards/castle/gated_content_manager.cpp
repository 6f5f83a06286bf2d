#include "game/rewards/castle/gated_content_manager.h"

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {

struct GatedContentManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueOf<GatedContentType>> saveUnlockedContent;
  engine::Ref<GatedContentManager> instance;
  engine::Event<> onInitialize;
};
constinit engine::Static<GatedContentManager::State> GatedContentManager::state;

engine::Event<>& GatedContentManager::onInitialize() { return state->onInitialize; }

bool GatedContentManager::IsInitialised() { return static_cast<bool>(state->instance); }

GatedContentManager& GatedContentManager::Instance() {
  if (!IsInitialised()) {
    engine::Object& object = engine::Object::Create("GatedContentManager");
    object.Persist();
    state->instance = object.Add<GatedContentManager>();
    onInitialize().Raise();
  }
  return *state->instance;
}
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &GatedContentManager::Instance;
});

GatedContentType GatedContentManager::UnlockedContent() const { return state->saveUnlockedContent->Value(); }

void GatedContentManager::UnlockContent(GatedContentType content) {
  if (GetContentUnlocked(content)) return;
  state->saveUnlockedContent->SetValue(UnlockedContent() | content);
  onUnlockContent.Raise(UnlockedContent());
}

void GatedContentManager::Describe(engine::TypeOf<GatedContentManager>& type) {
  type.Base<engine::Component>().StaticField("saveUnlockedContent", state, &State::saveUnlockedContent,
                                             Zorv::Save::ManagedSaveValueAttribute("UnlockedContent"));
}
static const engine::Registered<GatedContentManager> registered;

}  // namespace Gameplay::Castle
