/*
 * Joins the task types named in the settings with the listener classes found in the program, and
 * answers lookups of listeners and icons from the result. A startup hook runs Initialize, which
 * only subscribes to the first valid scene. When that scene comes, RegisterListeners loads the
 * settings, creates the listeners and initialises those that are named. Both are kept in one
 * shared state, so lookups find nothing before then.
 */
#include "game/rewards/tasks/task_manager.h"

#include <map>

#include "engine/draw/sprite.h"
#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/rewards/log_categories.h"

namespace Zorv::TaskSystem {

struct TaskTypeDefinition {
  std::string taskId;
  std::shared_ptr<engine::Sprite> icon;
  // While this is false, TryGetOverlayIcon gives nothing even if overlayIcon is set.
  bool useOverlayIcon = false;
  std::shared_ptr<engine::Sprite> overlayIcon;

  static void Describe(engine::TypeOf<TaskTypeDefinition>& type) {
    type.Field("taskId", &TaskTypeDefinition::taskId)
        .Field("icon", &TaskTypeDefinition::icon)
        .Field("useOverlayIcon", &TaskTypeDefinition::useOverlayIcon)
        .Field("overlayIcon", &TaskTypeDefinition::overlayIcon);
  }
};

struct TaskSystemSettings : engine::Asset {
  const std::vector<TaskTypeDefinition>& TaskTypeDefinitions() const { return taskDefinitions; }

  std::vector<TaskTypeDefinition> taskDefinitions;

  static void Describe(engine::TypeOf<TaskSystemSettings>& type) {
    type.Base<engine::Asset>().Field("taskDefinitions", &TaskSystemSettings::taskDefinitions);
  }
};
static const engine::Registered<TaskSystemSettings> registered;

namespace {

constexpr Debugging::CategoryLog<TaskSystemLogs> kLog;

struct State {
  std::shared_ptr<TaskSystemSettings> cachedSettings;
  // Owns the listeners in use. std::less<> allows a search by string_view without building a
  // string.
  std::map<std::string, std::shared_ptr<TaskProgressListener>, std::less<>> progressListenerLookup;
};
constinit engine::Static<State> state;

void RegisterListeners() {
  state->cachedSettings = Lifecycle::ZorvResourcesHelper::LoadObject<TaskSystemSettings>();
  const auto listeners = Helper::AssemblyHelper::CreateInstancesOf<TaskProgressListener>();
  // Without settings the lookup stays empty, so StartTracking finds no listener and does nothing.
  if (!state->cachedSettings) return;
  for (const TaskTypeDefinition& definition : state->cachedSettings->TaskTypeDefinitions()) {
    const auto listener = std::ranges::find(listeners, definition.taskId, &TaskProgressListener::TaskId);
    // An id without a listener is logged and passed over, and the rest still register. An id
    // listed twice is set up once, since a second Initialise would subscribe again and make each
    // event count double.
    if (listener == listeners.end()) {
      kLog.Error("No listener found for task id : " + definition.taskId);
    } else if (!state->progressListenerLookup.contains(definition.taskId)) {
      (*listener)->Initialise();
      state->progressListenerLookup.emplace(definition.taskId, *listener);
    }
  }
}

const TaskTypeDefinition* FindDefinition(std::string_view taskTypeId) {
  if (!state->cachedSettings) return nullptr;
  const auto& definitions = state->cachedSettings->TaskTypeDefinitions();
  const auto found = std::ranges::find(definitions, taskTypeId, &TaskTypeDefinition::taskId);
  // Points into the cached settings, so it is valid only while they are kept unchanged.
  return found == definitions.end() ? nullptr : &*found;
}

const engine::StartupHook hook(&TaskManager::Initialize);

}  // namespace

void TaskManager::Initialize() { Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() += &RegisterListeners; }

TaskProgressListener* TaskManager::GetProgressListener(std::string_view taskTypeId) {
  const auto found = state->progressListenerLookup.find(taskTypeId);
  // Ownership stays with the lookup; callers borrow the pointer and must not delete it.
  return found == state->progressListenerLookup.end() ? nullptr : found->second.get();
}

std::unique_ptr<TaskHandler> TaskManager::CreateTaskHandler(const std::string& taskTypeId, double requiredAmount,
                                                            bool startImmediately) {
  kLog.Error(engine::Format("Creating handler of {0} for {1}", taskTypeId, requiredAmount));
  auto handler = std::make_unique<TaskHandler>(taskTypeId, requiredAmount);
  // The caller gets the handler only afterwards and so can't hear the OnTaskStateUpdated of this
  // start. IsTracking tells whether a listener was found.
  if (startImmediately) handler->StartTracking();
  return handler;
}

std::shared_ptr<engine::Sprite> TaskManager::GetIcon(std::string_view taskTypeId, const std::string& additionalId) {
  // The icon of a variant comes from the listener alone. If it has none the result is null, with
  // no return to the icon of the type.
  if (!additionalId.empty()) {
    const TaskProgressListener* listener = GetProgressListener(taskTypeId);
    return listener ? listener->GetVariantIcon(additionalId) : nullptr;
  }
  const TaskTypeDefinition* definition = FindDefinition(taskTypeId);
  return definition ? definition->icon : nullptr;
}

std::shared_ptr<engine::Sprite> TaskManager::TryGetOverlayIcon(std::string_view taskTypeId) {
  const TaskTypeDefinition* definition = FindDefinition(taskTypeId);
  return definition && definition->useOverlayIcon ? definition->overlayIcon : nullptr;
}

}  // namespace Zorv::TaskSystem
