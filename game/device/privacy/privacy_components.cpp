// What scenes and conditions use of the privacy flow.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/device/privacy/privacy_link_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Privacy {

// The manual start of the flow, for the first scene that can show the terms.
class PrivacyFlowStarter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PrivacyFlowStarter>& type) { type.Base<engine::Component>(); }

 private:
  // Not WhenStarted: a start that goes straight on to the map may never get that far.
  void WhenCreated() override {
    Timing::TimeCallbackHandler::CallbackNextFrame([] {
      if (PrivacyManager::IsRunningPrivacyFlow() || PrivacyManager::HasCompletedAllPrivacyRequests()) return;
      PrivacyManager::StartPrivacyFlow();
    });
  }
};
static const engine::Registered<PrivacyFlowStarter> starter;

// Makes a button open one of the pages with the small print.
class PrivacyLinkHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PrivacyLinkHandler>& type) {
    type.Base<engine::Component>()
        .Field("linkType", &PrivacyLinkHandler::linkType)
        .Field("linkToButton", &PrivacyLinkHandler::linkToButton)
        .Field("linkedButton", &PrivacyLinkHandler::linkedButton);
  }

 private:
  void WhenStarted() override {
    if (linkToButton) linkedButton->OnClick() += {this, [this] { PrivacyLinkManager::OpenPrivacyLink(linkType); }};
  }

  PrivacyLinkType linkType = PrivacyLinkType::ZorvPrivacy;
  bool linkToButton = false;
  engine::Ref<engine::Button> linkedButton;
};
static const engine::Registered<PrivacyLinkHandler> linkHandler;

namespace PrivacyConsent {

// Lets a player who has answered the consent platform's form answer it again.
class PrivacyConsentRepeatComponent : public engine::Component {
 public:
  void Refresh(bool canRepeat) { (canRepeat ? canRepeatConsentEvent : cannotRepeatConsentEvent).Raise(); }
  void OnRepeatConsentRequested() { PrivacyConsentManager::RepeatRequestConsent(); }

  static void Describe(engine::TypeOf<PrivacyConsentRepeatComponent>& type) {
    using Self = PrivacyConsentRepeatComponent;
    type.Base<engine::Component>()
        .Field("canRepeatConsentEvent", &Self::canRepeatConsentEvent)
        .Field("cannotRepeatConsentEvent", &Self::cannotRepeatConsentEvent)
        .Operation("Refresh", &Self::Refresh)
        .Operation("OnRepeatConsentRequested", &Self::OnRepeatConsentRequested);
  }

 private:
  void WhenStarted() override {
    const auto refresh = [this] { Refresh(PrivacyConsentManager::CanRepeatConsentRequest()); };
    // It may start behind the loading screen, before the platform has answered.
    PrivacyConsentManager::AllConsentCompleteAction() += {this, refresh};
    refresh();
  }

  engine::SceneEvent<> canRepeatConsentEvent;
  engine::SceneEvent<> cannotRepeatConsentEvent;
};
static const engine::Registered<PrivacyConsentRepeatComponent> repeatComponent;

}  // namespace PrivacyConsent
}  // namespace Zorv::Privacy

namespace Zorv::Conditions {

class CriterionPrivacyChecksComplete : public Criterion {
 public:
  bool IsEnabled() const override { return Privacy::PrivacyManager::HasCompletedAllPrivacyRequests(); }
  std::string CriterionSearchGroupCategory() const override { return "Privacy"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Privacy::PrivacyManager::PrivacyRequestsCompleteAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionPrivacyChecksComplete> checksComplete;

}  // namespace Zorv::Conditions
