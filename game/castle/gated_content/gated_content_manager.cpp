/*
 * Keeps the opened features as combined flags in one saved value and announces the whole set when
 * it grows. The manager is made on demand, registers itself as the only instance when created, and
 * fills its table of texts when started.
 */
#include "game/castle/gated_content/gated_content_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/data/store/rows_of.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/rewards/castle_tables.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {
namespace {

using namespace Zorv::Save;

using SaveValueGatedContentType = SaveValueOf<GatedContentType>;
StaticSaved<GatedContentManager, SaveValueGatedContentType> saveUnlockedContent("UnlockedContent");

struct State {
  engine::Ref<GatedContentManager> instance;
};
constinit engine::Static<State> state;

void InitialiseInstance() {
  // Adding the component has to run WhenCreated at once, because Instance() dereferences
  // state->instance straight after this.
  if (!state->instance) engine::Object::Create("GatedContentManager").Add<GatedContentManager>();
}

}  // namespace

bool GatedContentManager::IsInitialised() { return static_cast<bool>(state->instance); }

GatedContentManager& GatedContentManager::Instance() {
  InitialiseInstance();
  return *state->instance;
}
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitialiseInstance;
});

void GatedContentManager::WhenCreated() {
  // A second manager removes its own object and leaves the registered instance as it was.
  if (IsInitialised()) return Owner().Destroy();
  Owner().Persist();
  // This must come before the event. Listeners call Instance(), which would make another manager
  // while the reference is still empty.
  state->instance = this;
  onInitialize().Raise();
}

void GatedContentManager::WhenStarted() {
  onUnlockContent.Raise(UnlockedContent());
  for (const auto& row : Zorv::Data::RowsOf<DataAssetGatedContentDisplayIds>()) {
    // The map points at the rows, so they must outlive the manager. Of two rows with the same
    // type, emplace keeps the first.
    localisationLookup.emplace(row.contentType, &row);
  }
}

GatedContentType GatedContentManager::UnlockedContent() const { return saveUnlockedContent->Value(); }

void GatedContentManager::UnlockContent(GatedContentType content) {
  // All the flags must be open to stop here. With A open, a request for A and B goes on and adds
  // B, while a request for A alone neither saves nor raises.
  if (GetContentUnlocked(content)) return;
  saveUnlockedContent->SetValue(UnlockedContent() | content);
  onUnlockContent.Raise(UnlockedContent());
}

std::optional<std::string> GatedContentManager::TryGetUnlockText(GatedContentType content) const {
  if (!localisationLookup.contains(content)) return std::nullopt;
  return localisationLookup.at(content)->UnlockText();
}

std::optional<std::string> GatedContentManager::TryGetUnlockedText(GatedContentType content) const {
  if (!localisationLookup.contains(content)) return std::nullopt;
  return localisationLookup.at(content)->UnlockedText();
}

void GatedContentManager::Describe(engine::TypeOf<GatedContentManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<GatedContentManager> registered;

}  // namespace Gameplay::Castle
