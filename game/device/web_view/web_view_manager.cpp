/*
 * Keeps the web view instances by id and passes calls on to them. A startup hook runs Initialize,
 * which subscribes to two events: the first valid scene brings the anchor into being, and each
 * update looks at the back key. The anchor is handed to an instance at its creation, so instances
 * have to be created after that scene event. No method here removes an instance, so a hidden page
 * keeps its entry and its state.
 */
#include "game/device/web_view/web_view_manager.h"

#include <map>

#include "engine/assets/resources.h"
#include "engine/input/input.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_file.h"
#include "game/device/log_categories.h"
#include "game/device/web_view/web_view_anchor.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::WebView {
namespace {

struct State {
  // The instances are held by pointer, so the references and pointers handed out stay good when
  // other ids are added.
  std::map<std::string, std::unique_ptr<WebViewInstance>> WebViewInstances;
  engine::Ref<WebViewAnchor> WebViewAnchorInstance;
};
// Initialised before any code runs, so the startup hook, itself a static object, does not depend
// on the order of initialisation.
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<WebViewLogs> kLog;

void OnEarlyLoadedFirstValidScene() {
  engine::Object& anchor = engine::Resources::Load<engine::Template>("WebViewAnchor")->Root().Copy();
  // Instances keep referring to this one anchor, so it must not go away with the scene in which it
  // was made.
  anchor.Persist();
  anchor.SetActive(true);
  state->WebViewAnchorInstance = anchor.Require<WebViewAnchor>();
}

// While a page is shown the key is its own, whether it closes the page or not: nothing behind it may close.
void AnswerBackKey() {
  if (engine::Input::IsQuiet()) return;
  for (const auto& [id, instance] : state->WebViewInstances) {
    // The order of the two checks matters: the key is used up only if a page is displayed, and
    // otherwise remains for the screens.
    if (!instance->IsDisplaying() || !engine::Input::UseUpKey(engine::Key::Escape)) continue;
    if (instance->IsOnFirstPage()) instance->Hide();
  }
}

// For calls that need an instance to act on. HideInstance looks its instance up without the log,
// since it returns whether there was one.
WebViewInstance* FindOrLog(const std::string& instanceId) {
  WebViewInstance* instance = WebViewManager::TryGetInstance(instanceId);
  if (!instance) kLog.Info("No WebView instances have that instanceId. Exiting");
  return instance;
}

}  // namespace

WebViewInstance& WebViewManager::CreateInstance(const std::string& instanceId, const WebViewOptions& options) {
  // A new id gets an empty entry here, which is filled below, so one lookup serves both the check
  // and the insertion.
  auto& instance = state->WebViewInstances[instanceId];
  if (instance) {
    kLog.Info("Already have a WebViewInstance with instanceId: " + instanceId + ". Will not create");
    return *instance;
  }
  instance = std::make_unique<WebViewInstance>(instanceId, options, state->WebViewAnchorInstance);
  kLog.Info("Created WebView instance: " + instanceId);
  return *instance;
}

WebViewInstance* WebViewManager::TryGetInstance(const std::string& instanceId) {
  // Uses find because operator[] would add an empty entry for an unknown id, and the loops over
  // the map follow each pointer without a check.
  const auto found = state->WebViewInstances.find(instanceId);
  return found == state->WebViewInstances.end() ? nullptr : found->second.get();
}

const WebViewOptions* WebViewManager::TryGetInstanceOptions(const std::string& instanceId) {
  const WebViewInstance* instance = TryGetInstance(instanceId);
  // Points into the instance, so later updates of the options show through it.
  return instance ? &instance->Options() : nullptr;
}

void WebViewManager::UpdateWebViewInstanceOptions(const std::string& instanceId, const WebViewOptions& options) {
  if (WebViewInstance* instance = FindOrLog(instanceId)) instance->UpdateWebViewOptions(options);
}

void WebViewManager::LoadUrlInInstance(const std::string& instanceId, const std::string& url, bool reload) {
  if (WebViewInstance* instance = FindOrLog(instanceId)) instance->Load(url, reload);
}

void WebViewManager::ShowInstance(const std::string& instanceId, const std::string& url, bool reload) {
  if (WebViewInstance* instance = FindOrLog(instanceId)) instance->Show(url, reload);
  // Raised after the change, and also for an unknown id, so listeners should ask
  // IsInstanceDisplaying rather than take it as proof of a change.
  DisplayStateChangeAction().Raise();
}

bool WebViewManager::HideInstance(const std::string& instanceId) {
  WebViewInstance* instance = TryGetInstance(instanceId);
  if (instance) instance->Hide();
  DisplayStateChangeAction().Raise();
  // True also for an instance that was already hidden.
  return instance != nullptr;
}

bool WebViewManager::IsInstanceDisplaying(const std::string& instanceId) {
  if (!instanceId.empty()) {
    const WebViewInstance* instance = TryGetInstance(instanceId);
    return instance && instance->IsDisplaying();
  }
  // Gives false when no instance has been created yet.
  return std::ranges::any_of(state->WebViewInstances, [](const auto& entry) { return entry.second->IsDisplaying(); });
}

void WebViewManager::Initialize() {
  Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() += &OnEarlyLoadedFirstValidScene;
  Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &AnswerBackKey;
}
// Before the screens' own answer to the back key.
static const engine::StartupHook hook(&WebViewManager::Initialize, engine::HookPhase::CodeLoaded);

}  // namespace Zorv::WebView
