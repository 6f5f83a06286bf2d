/*
 * Picks the permission handler for the running platform and arranges the first request for
 * permission to notify. A startup hook subscribes Initialize to the loading of the first valid
 * scene. The first request then goes out directly, or waits for a condition named in the settings.
 * The handler is kept in a shared state that the queries read, and it is null until Initialize has
 * run. Other code follows the permission through the refreshed action, which is raised after
 * initialization, after a request and after a refresh on focus.
 */
#include "game/device/notifications/notification_permission_manager.h"

#include "engine/loop/hooks.h"
#include "engine/text/values.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/permission_handler.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Notifications::Permissions {

struct DataNotificationPermission {
  static void Describe(engine::TypeOf<DataNotificationPermission>& type) {
    type.Field("permissionCondition", &DataNotificationPermission::permissionCondition)
        .Field("conditionId", &DataNotificationPermission::conditionId)
        .Field("preHandlePermission", &DataNotificationPermission::preHandlePermission);
  }

  bool permissionCondition = false;  // The first request waits for that condition.
  Conditions::DropdownConditionId conditionId;
  bool preHandlePermission = false;  // An IPrePermissionHandler goes before it.
};

struct DataAssetNotificationPermission : Zorv::Data::DataAssetSingleData<DataNotificationPermission> {};
static const engine::Registered<DataAssetNotificationPermission> registered;

namespace {

namespace AssemblyHelper = Helper::AssemblyHelper;
using Manager = NotificationPermissionManager;

// Tells whether a request was ever completed, not whether it was granted. It stays out of the
// cloud save because the permission belongs to one phone, and another has still to be asked.
Save::StaticSaved<Manager, Save::SaveValueBool> savedHasRequestedPermission(
    "NotificationHasRequestedPermission", Save::SaveOnChange(), CloudSave::ExcludeSaveValueFromCloudAttribute());

struct State {
  std::shared_ptr<IPrePermissionHandler> prePermissionHandler;
  std::shared_ptr<IPermissionHandler> permissionHandler;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::NotificationsLogs> kLog(typeid(Manager));

const DataNotificationPermission& Settings() {
  return Zorv::Data::DataAccessor::GetData<DataAssetNotificationPermission>("").Data();
}

void RaiseRefreshed() { Manager::RefreshedPermissionStateAction().RaiseGuarded(); }

void RequestPermission() {
  kLog.Info("Requesting notifications permission");
  Manager::ForceRequestPermission();
}

// Also called at the moment of subscribing, so a condition that is already on leads to a request
// at once. The check is repeated here because the permission may have changed between subscribing
// and the condition turning on.
void OnRequestConditionChanged(bool isEnabled) {
  if (!isEnabled) return;
  if (!Manager::CanRequestPermission()) {
    return kLog.Info("The Request Permission Condition is enabled, but cannot request permission");
  }
  // The request is handed over as a continuation, so it goes out only when the pre-permission
  // handler calls it.
  if (state->prePermissionHandler) return state->prePermissionHandler->PreHandlePermissionRequest(&RequestPermission);
  RequestPermission();
}

void SubscribeToRequestCondition() {
  if (!Manager::CanRequestPermission())
    return kLog.Info("Cannot request permission, so exit subscribe to request condition");
  const std::string& conditionId = Settings().conditionId;
  // Settings that wait for a condition must name one. Otherwise the first request could never
  // come, so initialization fails loudly instead.
  if (conditionId.empty()) throw engine::Error("Request Permission ConditionId not set");
  Conditions::ConditionManager::SubscribeToConditionEnableStateChange(conditionId, &OnRequestConditionChanged,
                                                                      /*triggerActionOnSubscribe=*/true);
}

// The order decides the outcome. A granted permission ends the matter, then a configured condition
// takes over, and only without one does the saved flag limit the game to a single automatic
// request.
void ArrangeFirstRequest() {
  if (Manager::HasPermissionForNotifications()) return kLog.Info("Notification permission is granted already");
  if (Settings().permissionCondition) return SubscribeToRequestCondition();
  if (Manager::HasRequestedPermission()) {
    return kLog.Info("Has already request permission so won't request again at this point");
  }
  RequestPermission();
}

// The first handler that accepts the platform wins, so no two should accept the same one. Having
// none is an error.
std::shared_ptr<IPermissionHandler> HandlerOfThisPlatform() {
  for (const auto& handler : AssemblyHelper::CreateInstancesOf<IPermissionHandler>()) {
    if (handler->RunsOnCurrentPlatform()) return handler;
  }
  throw engine::Error("Could not find class that implements NotificationPermissionHandler");
}

// The player may have changed the permission in the phone's settings while away, so the handler
// reads it again before listeners are told. The handler is not checked for null, which holds
// because Initialize subscribes this only after setting it.
void OnFocus(bool hasFocus) {
  if (hasFocus) state->permissionHandler->RefreshState(&RaiseRefreshed);
}

void Initialize() {
  state->permissionHandler = HandlerOfThisPlatform();
  state->permissionHandler->Initialize();
  // Has to be settled before ArrangeFirstRequest, since subscribing to a condition that is already
  // on runs OnRequestConditionChanged immediately, and that looks for this handler.
  if (Settings().preHandlePermission) {
    state->prePermissionHandler = AssemblyHelper::TryCreateFirstInstanceOf<IPrePermissionHandler>();
    if (!state->prePermissionHandler) throw engine::Error("No class implementation of IPrePermissiohHandlerFound");
  }
  ArrangeFirstRequest();

  // Set before the actions are raised, because listeners such as the permission toggle call
  // CanQueryNotificationPermissionState, which answers false until this is true.
  state->isInitialized = true;
  Manager::InitializedAction().RaiseGuarded();
  RaiseRefreshed();
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += &OnFocus;
}

void RuntimeInitialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &Initialize; }
const engine::StartupHook hook(&RuntimeInitialize);

}  // namespace

bool Manager::IsInitialized() { return state->isInitialized; }

// Gives false, not an error, while no handler has been chosen. A caller that must tell missing
// from not yet known asks CanQueryNotificationPermissionState first.
bool Manager::HasPermissionForNotifications() {
  return state->permissionHandler && state->permissionHandler->PermissionState() == PermissionState::Granted;
}

bool Manager::CanQueryNotificationPermissionState() {
  return IsInitialized() && state->permissionHandler->CanQueryPermissionState();
}

bool Manager::HasRequestedPermission() { return savedHasRequestedPermission->Value(); }

// Throws if called before Initialize has chosen a handler. The action is captured by copy, since
// the handler may answer after this call has returned. The handler also receives the saved flag as
// it was before this request, so false on the first one.
void Manager::ForceRequestPermission(const engine::Action<>& onComplete) {
  if (!state->permissionHandler) throw engine::Error("There is no handler to request the notification permission.");
  state->permissionHandler->RequestPermission(HasRequestedPermission(), [onComplete] {
    onComplete();
    kLog.Info("Notification permission request complete. Has permission: " +
              engine::ToText(HasPermissionForNotifications()));
    // Set whatever the answer was, so a refusal also stops the automatic request at the next
    // start. It comes after onComplete, which on a first request still sees HasRequestedPermission
    // as false.
    savedHasRequestedPermission->SetValue(true);
    RaiseRefreshed();
  });
}

}  // namespace Zorv::Notifications::Permissions
