#include "game/store/quickbuy/quick_buy_panel.h"

#include <algorithm>
#include <set>

#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/logging/debug_logger.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/services/initialise_on_scene_load.h"

namespace Gameplay::Offers {

using Zorv::Conditions::ConditionManager;

std::optional<QuickBuyCategory> RemoteQuickBuyCategory::TryGetValueFromString(const std::string& text) const {
  const engine::EnumValue* value = engine::TypeFor<QuickBuyCategory>().FindValue(text);
  return value ? std::optional(static_cast<QuickBuyCategory>(value->value)) : std::nullopt;
}

void QuickBuyPanelCategory::SetCategory(QuickBuyCategory category) {
  Owner().SetActive(category == quickBuyCategory);
  if (category != quickBuyCategory) return;
  std::set<int> shown;
  for (const std::string& part : engine::Split(categoryConfig.Value(), ",")) {
    if (const auto place = engine::ParseInt(part)) shown.insert(*place);
  }
  for (int place = 0; place < std::ssize(products); ++place) {
    products[place]->SetActive(shown.empty() || shown.contains(place));
  }
}

void QuickBuyPanelCategory::Describe(engine::TypeOf<QuickBuyPanelCategory>& type) {
  type.Base<engine::Component>()
      .Field("quickBuyCategory", &QuickBuyPanelCategory::quickBuyCategory)
      .Field("products", &QuickBuyPanelCategory::products)
      .Field("categoryConfig", &QuickBuyPanelCategory::categoryConfig);
}
static const engine::Registered<QuickBuyPanelCategory> panelCategory;

void QuickBuyPanel::OpenPanel(QuickBuyCategory category, bool openedBefore) {
  for (const auto& panel : categoryPanels) panel->SetCategory(category);
  onOpen.Raise(openedBefore);
}

void QuickBuyPanel::Describe(engine::TypeOf<QuickBuyPanel>& type) {
  type.Base<engine::Component>()
      .Field("onOpen", &QuickBuyPanel::onOpen)
      .Field("onClose", &QuickBuyPanel::onClose)
      .Field("categoryPanels", &QuickBuyPanel::categoryPanels);
}
static const engine::Registered<QuickBuyPanel> quickBuyPanel;

// Whose products lie on the shared panel. Only it may close that: another of the same screen may just have taken over.
static constinit engine::Static<engine::Ref<QuickBuyRequestOpenPanel>> panelHolder;

bool QuickBuyRequestOpenPanel::SystemEnabled() { return ConditionManager::IsConditionEnabled("QuickBuyEnabled"); }

QuickBuyCategory QuickBuyRequestOpenPanel::Category() const {
  return useRemoteCategory ? remoteQuickBuyCategory.Value() : quickBuyCategory;
}

void QuickBuyRequestOpenPanel::WhenStarted() {
  Zorv::Purchasing::PurchasingManager::PurchaseSucceededAction() += {this, &QuickBuyRequestOpenPanel::RefreshState};
  if (!requireCondition) return;
  ConditionManager::SubscribeToConditionEnableStateChange(conditionRequired,
                                                          {this, &QuickBuyRequestOpenPanel::RefreshState});
}

bool QuickBuyRequestOpenPanel::MayOpen() const {
  return SystemEnabled() && (!requireCondition || ConditionManager::IsConditionEnabled(conditionRequired));
}

void QuickBuyRequestOpenPanel::Open() {
  if (useSpecificPanel) {
    targetPanel->OpenPanel(Category(), hasOpened);
  } else {
    *panelHolder = this;
    OnRequestOpenGenericCategory().Raise(Category(), hasOpened);
  }
  hasOpened = true;
  isOpen = true;
}

void QuickBuyRequestOpenPanel::RequestOpen() {
  if (MayOpen()) Open();
}

void QuickBuyRequestOpenPanel::RequestClose(bool instant) {
  if (useSpecificPanel) {
    targetPanel->ClosePanel(instant);
  } else if (panelHolder->Get() == this) {
    OnRequestCloseGenericCategory().Raise(instant);
  }
  hasOpened = false;
  isOpen = false;
}

void QuickBuyRequestOpenPanel::RefreshState() {
  if (!IsOpen()) return;
  const bool wasOpen = std::exchange(isOpen, false);
  if (MayOpen()) return Open();
  if (wasOpen) RequestClose(false);
}

void QuickBuyRequestOpenPanel::Describe(engine::TypeOf<QuickBuyRequestOpenPanel>& type) {
  using Self = QuickBuyRequestOpenPanel;
  type.Base<engine::Component>()
      .Field("quickBuyCategory", &Self::quickBuyCategory)
      .Field("useRemoteCategory", &Self::useRemoteCategory)
      .Field("remoteQuickBuyCategory", &Self::remoteQuickBuyCategory)
      .Field("useSpecificPanel", &Self::useSpecificPanel)
      .Field("targetPanel", &Self::targetPanel)
      .Field("requireCondition", &Self::requireCondition)
      .Field("conditionRequired", &Self::conditionRequired)
      .Operation("RequestOpen", &Self::RequestOpen)
      .Operation("RequestClose", &Self::RequestClose);
}
static const engine::Registered<QuickBuyRequestOpenPanel> request;

// Opens with the screen that it stands on, and closes with it.
class QuickBuyUiScreenPanelRequest : public QuickBuyRequestOpenPanel, public Game::UI::IInitialiseOnSceneLoad {
 public:
  bool IsOpen() const override { return hasScreen && screen->IsDisplaying(); }
  void InitialiseOnSceneLoad() override { Initialise(); }
  void OnSceneUnload() override {}

  static void Describe(engine::TypeOf<QuickBuyUiScreenPanelRequest>& type) { type.Base<QuickBuyRequestOpenPanel>(); }

 private:
  void WhenCreated() override { Initialise(); }

  void Initialise() {
    if (std::exchange(initialised, true)) return;
    screen = Owner().GetAbove<Zorv::UI::UiScreen>();
    hasScreen = static_cast<bool>(screen);
    if (!hasScreen) return;
    screen->screenTransitionInStartAction += {this, [this](bool) { RequestOpen(); }};
    screen->screenTransitionOutStartAction += {this, &QuickBuyUiScreenPanelRequest::RequestClose};
  }

  bool initialised = false;
  engine::Ref<Zorv::UI::UiScreen> screen;
  bool hasScreen = false;
};
static const engine::Registered<QuickBuyUiScreenPanelRequest> screenRequest;

// Holds the panel that the screens share.
class QuickBuyGenericPanelHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<QuickBuyGenericPanelHandler>& type) {
    type.Base<engine::Component>().Field("genericPanel", &QuickBuyGenericPanelHandler::genericPanel);
  }

 private:
  void WhenCreated() override {
    QuickBuyRequestOpenPanel::OnRequestOpenGenericCategory() +=
        {this, [this](QuickBuyCategory category, bool openedBefore) {
           Zorv::Debugging::DebugLogger::Log<Zorv::Debugging::PurchasingLogs>(
               "Request open " + engine::EnumName(category), typeid(QuickBuyGenericPanelHandler));
           genericPanel->OpenPanel(category, openedBefore);
         }};
    QuickBuyRequestOpenPanel::OnRequestCloseGenericCategory() +=
        {this, [this](bool instant) { genericPanel->ClosePanel(instant); }};
  }

  engine::Ref<QuickBuyPanel> genericPanel;
};
static const engine::Registered<QuickBuyGenericPanelHandler> genericHandler;

}  // namespace Gameplay::Offers
