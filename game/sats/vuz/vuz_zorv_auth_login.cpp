/*
 * Keeps the player's identity at VUZ in saved values and runs login and logout around it.
 * GetUserInfoHandler fetches the user; on success Welcome stores the answer and raises the events,
 * and on failure the code goes to the player, if it is one to display, and to the caller. Being
 * logged in means having a saved gamer tag, so a failed login leaves an earlier one standing. The
 * instance exists only after the first valid scene has loaded, while the static getters read the
 * saved values directly.
 */
#include "game/sats/vuz/vuz_zorv_auth_login.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_file.h"
#include "game/accounts/support/support_email_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/vuz/get_user_info_handler.h"
#include "game/sats/vuz/user_feedback_manager.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace VUZZorv {
namespace {

using namespace Zorv::Save;
using Zorv::UI::LoadingScreenController;

// A login belongs to its phone, as its token does.
StaticSaved<VUZZorvAuthLogin, SaveValueString> SavedGamerTag("SavedVUZGamerTag", SaveOnChange(),
                                                             Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());
StaticSaved<VUZZorvAuthLogin, SaveValueString> SavedGamerTagId("SavedVUZGamerTagId",
                                                               Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());
// Unlike the two values above, this list carries no exclusion from the cloud.
StaticSaved<VUZZorvAuthLogin, SaveValueListString> SavedVUZGamertags("VUZGamertags");

struct State {
  engine::Ref<VUZZorvAuthLogin> instance;
  std::optional<UserInfo> cachedUserInfo;
};
constinit engine::Static<State> state;

// The list gets a value before anything reads it, because Welcome and HasAnyGamerTags use it
// without a check.
void CreateBehaviours() {
  if (!SavedVUZGamertags->IsPopulated()) SavedVUZGamertags->SetValue({});
  const auto behaviours = engine::Resources::Load<engine::Template>("VUZAuthBehaviours");
  if (!behaviours) throw engine::Error("The template VUZAuthBehaviours is missing.");
  behaviours->Root().Copy().Persist();
}

// Subscribes as soon as the code is loaded, ahead of the scene whose loading it waits for.
const engine::StartupHook hook([] { Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &CreateBehaviours; },
                               engine::HookPhase::CodeLoaded);

const engine::StartupHook supportHook([] {
  Game::Support::SupportEmailManager::OnCollectPlayerInfo() += [](std::vector<std::string>& lines) {
    const std::string tag = VUZZorvAuthLogin::GamerTag();
    lines.push_back("Gamer Tag: " + (tag.empty() ? "Not Logged In" : tag));
  };
});

// Listeners read the stored values, so info, tag and id are set before AuthCompleteAction. The
// list is filled before NewLoginAction, whose listeners may ask HasAnyGamerTags.
void Welcome(const UserInfo& info, bool isNewLogin) {
  VUZZorvAuthLogin::SetCachedUserInfo(info);
  VUZZorvAuthLogin::SetGamerTag(info.GamerTag());
  SavedGamerTagId->SetValue(info.Id());
  VUZZorvAuthLogin::AuthCompleteAction().RaiseGuarded();

  std::vector<std::string>& known = SavedVUZGamertags->Value();
  // A tag is listed once: logins of A, B and A again leave A, B.
  if (std::ranges::find(known, info.GamerTag()) == known.end()) known.push_back(info.GamerTag());
  if (isNewLogin) VUZZorvAuthLogin::NewLoginAction().RaiseGuarded();
}

}  // namespace

engine::Ref<VUZZorvAuthLogin> VUZZorvAuthLogin::Instance() { return state->instance; }
void VUZZorvAuthLogin::WhenCreated() { state->instance = this; }

void VUZZorvAuthLogin::Login(bool displayLoadingScreen, engine::Action<UserInfo> onSuccess,
                             engine::Action<std::int64_t> onFail, bool allowExternalLogin) {
  // Cleared at the start, so a login that fails leaves no user info from an earlier one.
  SetCachedUserInfo(std::nullopt);
  // Must be read now: by the time succeed runs its last steps, Welcome has set the tag and the
  // answer would be false each time.
  const bool isNewLogin = !IsLoggedIn();
  const auto showLoadingScreen = [displayLoadingScreen](bool show) {
    if (displayLoadingScreen) LoadingScreenController::Display(show, typeid(VUZZorvAuthLogin));
  };
  showLoadingScreen(true);

  const auto succeed = [=, onSuccess = std::move(onSuccess)](const UserInfo& info) {
    Welcome(info, isNewLogin);
    showLoadingScreen(false);
    onSuccess(info);
  };
  // IsDisplaying has to be asked before the loading screen is taken away, or no error would ever
  // be shown. The caller hears the code in either case.
  const auto fail = [=, onFail = std::move(onFail)](std::int64_t code) {
    // A cash-out that no longer waits has said so by then, and its player is back in the mine.
    if (ShouldDisplayError(code) && LoadingScreenController::IsDisplaying())
      UserFeedbackManager::DisplayNetworkError(code);
    showLoadingScreen(false);
    onFail(code);
  };
  // A cancel has its own callback and becomes -1, one of the codes that are not displayed.
  getUserInfoHandler->GetUserInfo(succeed, fail, [fail] { fail(ErrorCodeUserCancel); }, allowExternalLogin);
}

void VUZZorvAuthLogin::Logout(engine::Action<> onComplete, engine::Action<> onCancel) {
  // Runs only if the player confirms. Tag and token are gone before onComplete, and the event
  // comes last, so both find the player logged out.
  const auto logOut = [onComplete = std::move(onComplete)] {
    SetGamerTag(std::nullopt);
    GetUserInfoHandler::Logout();
    onComplete();
    LogoutCompleteAction().RaiseGuarded();
  };
  UserFeedbackManager::DisplayUserFeedback(UserFeedbackType::ConfirmLogout, logOut, std::move(onCancel));
}

bool VUZZorvAuthLogin::ShouldDisplayError(std::int64_t code) {
  return std::ranges::find(ExcludeErrorsFromDisplaying, code) == ExcludeErrorsFromDisplaying.end();
}

bool VUZZorvAuthLogin::HasAnyGamerTags() { return !SavedVUZGamertags->Value().empty(); }
std::string VUZZorvAuthLogin::GamerTag() { return SavedGamerTag->Value().value_or(""); }
void VUZZorvAuthLogin::SetGamerTag(std::optional<std::string> gamerTag) {
  SavedGamerTag->SetValue(std::move(gamerTag));
}
// A logout clears only the tag. The saved id stays behind, and this check keeps it from being
// handed out.
std::string VUZZorvAuthLogin::GamerTagId() { return IsLoggedIn() ? SavedGamerTagId->Value().value_or("") : ""; }
const std::optional<UserInfo>& VUZZorvAuthLogin::CachedUserInfo() { return state->cachedUserInfo; }
void VUZZorvAuthLogin::SetCachedUserInfo(std::optional<UserInfo> info) { state->cachedUserInfo = std::move(info); }

void VUZZorvAuthLogin::Describe(engine::TypeOf<VUZZorvAuthLogin>& type) {
  type.Base<engine::Component>().Field("getUserInfoHandler", &VUZZorvAuthLogin::getUserInfoHandler);
}
static const engine::Registered<VUZZorvAuthLogin> registered;

}  // namespace VUZZorv
