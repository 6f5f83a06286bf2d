// Components that show the state of the account, and let the player link it or copy its id.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/framework/types/copy_helper.h"

namespace Zorv::Authentication {

using Controller = AuthenticationController;

// Tells the scene by one of two events whether the player is logged in: once at the start and, if
// the login was still to come, again when it completes.
class AuthenticatedBehaviour : public engine::Component {
 public:
  void Refresh() { (Controller::IsAuthenticated() ? authenticatedEvent : notAuthenticatedEvent).Raise(); }

  // Scenes refer to fields and operations by these strings, so changing one breaks the scenes that
  // use it.
  static void Describe(engine::TypeOf<AuthenticatedBehaviour>& type) {
    type.Base<engine::Component>()
        .Field("authenticatedEvent", &AuthenticatedBehaviour::authenticatedEvent)
        .Field("notAuthenticatedEvent", &AuthenticatedBehaviour::notAuthenticatedEvent)
        .Operation("Refresh", &AuthenticatedBehaviour::Refresh);
  }

 private:
  void WhenStarted() override {
    Refresh();
    // Once logged in there is no completion left to wait for, so it subscribes only when the first
    // Refresh found no login.
    if (Controller::IsAuthenticated()) return;
    Controller::PrimaryAuthenticationCompleteAction() += {this, &AuthenticatedBehaviour::Refresh};
  }

  engine::SceneEvent<> authenticatedEvent;
  engine::SceneEvent<> notAuthenticatedEvent;
};
static const engine::Registered<AuthenticatedBehaviour> behaviour;

// Before the login it shows the id of an earlier run.
class AuthenticationPlayerIdDisplay : public engine::Component {
 public:
  void Refresh() {
    const std::string playerId = Controller::PlayerId();
    // Raised for an empty id too, so that a text bound to it is cleared. It comes before the event
    // that tells whether there is an id, so whatever that one reveals already has its text.
    setPlayerIdEvent.Raise(playerId);
    (playerId.empty() ? doesNotHavePlayerIdEvent : hasPlayerIdEvent).Raise();
  }

  static void Describe(engine::TypeOf<AuthenticationPlayerIdDisplay>& type) {
    using Self = AuthenticationPlayerIdDisplay;
    type.Base<engine::Component>()
        .Field("hasPlayerIdEvent", &Self::hasPlayerIdEvent)
        .Field("doesNotHavePlayerIdEvent", &Self::doesNotHavePlayerIdEvent)
        .Field("setPlayerIdEvent", &Self::setPlayerIdEvent)
        .Operation("Refresh", &Self::Refresh);
  }

 private:
  void WhenStarted() override {
    // Subscribed before the first Refresh, so that an id assigned while the scene answers that
    // Refresh is not missed.
    Controller::AssignedPlayerIdAction() += {this, &AuthenticationPlayerIdDisplay::Refresh};
    Refresh();
  }

  engine::SceneEvent<> hasPlayerIdEvent;
  engine::SceneEvent<> doesNotHavePlayerIdEvent;
  engine::SceneEvent<std::string> setPlayerIdEvent;
};
static const engine::Registered<AuthenticationPlayerIdDisplay> playerIdDisplay;

// Switches a panel between its two views. It reports as soon as it is created and subscribes even
// when already logged in, so each later completion raises the events again with the id of that
// moment.
class AuthenticationInfoPanel : public engine::Component {
 public:
  void DisplayAuthenticated() {
    displayAuthenticatedEvent.Raise();
    // Sent only in the logged-in view, after the event that switches to it;
    // DisplayNotAuthenticated leaves the id as it was.
    setPlayerIdEvent.Raise(Controller::PlayerId());
  }
  void DisplayNotAuthenticated() { displayNotAuthenticatedEvent.Raise(); }

  static void Describe(engine::TypeOf<AuthenticationInfoPanel>& type) {
    using Self = AuthenticationInfoPanel;
    type.Base<engine::Component>()
        .Field("displayNotAuthenticatedEvent", &Self::displayNotAuthenticatedEvent)
        .Field("displayAuthenticatedEvent", &Self::displayAuthenticatedEvent)
        .Field("setPlayerIdEvent", &Self::setPlayerIdEvent);
  }

 private:
  void WhenCreated() override {
    Controller::IsAuthenticated() ? DisplayAuthenticated() : DisplayNotAuthenticated();
    Controller::PrimaryAuthenticationCompleteAction() += {this, &AuthenticationInfoPanel::DisplayAuthenticated};
  }

  engine::SceneEvent<> displayNotAuthenticatedEvent;
  engine::SceneEvent<> displayAuthenticatedEvent;
  engine::SceneEvent<std::string> setPlayerIdEvent;
};
static const engine::Registered<AuthenticationInfoPanel> infoPanel;

// The button that links one identity.
class UiElementAuthButton : public engine::Component {
 public:
  void Setup(int id, const std::shared_ptr<engine::Sprite>& sprite, const std::string& title, bool isLoggedIn) {
    // Stored before OnSetup, so that an override can already ask for AuthId.
    authId = id;
    OnSetup(sprite, title, isLoggedIn);
  }
  int AuthId() const { return authId; }
  // Switches the whole object on or off, not just its image.
  virtual void Display(bool show) { Owner().SetActive(show); }
  // The scene calls this on a click. The button passes itself along, so one handler can serve
  // several buttons and tell them apart by AuthId.
  void OnButtonPressed() { ButtonPressedAction.Raise(*this); }

  engine::Event<UiElementAuthButton> ButtonPressedAction;

  static void Describe(engine::TypeOf<UiElementAuthButton>& type) {
    type.Base<engine::Component>()
        .Field("authIcon", &UiElementAuthButton::authIcon)
        .Operation("OnButtonPressed", &UiElementAuthButton::OnButtonPressed);
  }

 protected:
  // The step that derived buttons replace. This one uses only the icon; the title and the login
  // state are there for overrides that show them.
  virtual void OnSetup(const std::shared_ptr<engine::Sprite>& sprite, const std::string& /*title*/,
                       bool /*isLoggedIn*/) {
    authIcon->SetSprite(sprite);
  }

 private:
  // Filled by the scene, and needed before Setup runs, because OnSetup writes to it.
  engine::Ref<engine::Image> authIcon;
  int authId = 0;
};
static const engine::Registered<UiElementAuthButton> authButton;

// Shows those of its objects that belong to how the account is linked.
class AuthenticationStateDisplay : public engine::Component {
 public:
  // PrimaryNoAuth: not logged in, or the platform's own login can't be called now.
  // PrimaryAuthRecoveryNoAuth: logged in, but not with the platform's login.
  // PrimaryAndRecoveryAuth: both. NoRecoverablePlatform: the platform offers no such login.
  enum class DisplayState { PrimaryNoAuth, PrimaryAuthRecoveryNoAuth, PrimaryAndRecoveryAuth, NoRecoverablePlatform };

  struct DisplayStateObject {
    DisplayState displayState = DisplayState::PrimaryNoAuth;
    engine::Ref<engine::Object> displayObject;

    static void Describe(engine::TypeOf<DisplayStateObject>& type) {
      type.Field("displayState", &DisplayStateObject::displayState)
          .Field("displayObject", &DisplayStateObject::displayObject);
    }
  };

  void RefreshState() {
    const DisplayState current = CurrentState();
    // Every entry is set in turn, so several objects may share a state, but an object should be
    // listed only once. Listed under two states, it follows the later entry: if the first matches
    // and the second does not, it ends up off.
    for (const auto& [state, object] : displayStateObjects) object->SetActive(state == current);
  }

  static void Describe(engine::TypeOf<AuthenticationStateDisplay>& type) {
    type.Base<engine::Component>()
        .Field("displayStateObjects", &AuthenticationStateDisplay::displayStateObjects)
        .Field("onLinkFailed", &AuthenticationStateDisplay::onLinkFailed)
        .Field("authButton", &AuthenticationStateDisplay::authButton);
  }

 private:
  void WhenStarted() override {
    // Later updates only switch the objects. The button is set up once, with the login state of
    // that moment.
    Controller::AccountStateUpdatedAction() += {this, &AuthenticationStateDisplay::RefreshState};
    SetupButton();
    RefreshState();
  }

  void SetupButton() {
    AuthComponent* firstParty = Controller::GetPlatformFirstPartyAuthComponent();
    // Without a login of the platform's own there is nothing to link, so the button is hidden and
    // gets no handler.
    if (!firstParty) return authButton->Display(false);
    const AuthComponentMeta& meta = firstParty->Meta();
    authButton->Setup(meta.Id, meta.Sprite, meta.DisplayName, firstParty->IsAuthenticated());
    authButton->ButtonPressedAction += {this, &AuthenticationStateDisplay::OnAuthButtonPressed};
    // Shown last, when its icon and handler are in place.
    authButton->Display(true);
  }

  void OnAuthButtonPressed(const UiElementAuthButton& button) {
    // The attempt is not forced, so an identity that conflicts with another account can come back
    // as an error to OnFail. The objects on display follow AccountStateUpdatedAction, not this
    // call.
    Controller::LinkAccount(button.AuthId(), /*forceLink=*/false, {}, {this, &AuthenticationStateDisplay::OnFail});
  }

  // Decides whether a failed link is worth a message. A cancelled one stays silent, and so does an
  // account conflict once the cloud save is synced. The same conflict before the sync raises
  // onLinkFailed, as does any other error.
  void OnFail(const AuthenticateError& error) {
    using enum AuthenticateErrorType;
    // Who has found two accounts is asked to choose one, as soon as this phone's own mine could be read.
    const bool isAskedToChoose = error.MainErrorType == AccountResolveIssue && CloudSave::CloudSaveManager::IsSynced();
    if (!isAskedToChoose && error.MainErrorType != UserCancelled) onLinkFailed.Raise();
  }

  static DisplayState CurrentState() {
    const AuthComponent* firstParty = Controller::GetPlatformFirstPartyAuthComponent();
    // Has to be checked first, since the lines below use the component.
    if (!firstParty) return DisplayState::NoRecoverablePlatform;
    // Comes before the question of linking: a platform login that is authenticated but can't be
    // called now still counts as PrimaryNoAuth.
    if (!Controller::IsAuthenticated() || !firstParty->CanCurrentlyCallAuth()) return DisplayState::PrimaryNoAuth;
    return firstParty->IsAuthenticated() ? DisplayState::PrimaryAndRecoveryAuth
                                         : DisplayState::PrimaryAuthRecoveryNoAuth;
  }

  std::vector<DisplayStateObject> displayStateObjects;
  engine::Ref<UiElementAuthButton> authButton;
  engine::SceneEvent<> onLinkFailed;
};
static const engine::Registered<AuthenticationStateDisplay> stateDisplay;

class UiElementCopyAuthId : public engine::Component {
 public:
  void OnCopyButtonPressed() {
    // PlayerId may hold the id of an earlier run before the login, so without this check a press
    // could copy an id that is not the current one. Until then a press leaves the clipboard alone.
    if (Controller::IsAuthenticated()) Helper::CopyHelper::CopyTextToClipboard(Controller::PlayerId());
  }

  static void Describe(engine::TypeOf<UiElementCopyAuthId>& type) {
    type.Base<engine::Component>().Operation("OnCopyButtonPressed", &UiElementCopyAuthId::OnCopyButtonPressed);
  }
};
static const engine::Registered<UiElementCopyAuthId> copyButton;

}  // namespace Zorv::Authentication
