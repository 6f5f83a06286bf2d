// Small shops that open in place, beside whatever made the player want something.
#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/canvas.h"
#include "game/data/remote_config/remote_value.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/framework/logging/category_log.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/services/initialise_on_scene_load.h"

namespace Gameplay::Offers {

using Zorv::Conditions::ConditionManager;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::PurchasingLogs> kLog("QuickBuyGenericPanelHandler");

enum class QuickBuyCategory { HardCurrency, SoftCurrency, Cosmetics, Subscription, ProfitBoost, CosmeticSet, CashOut };

// Written by name.
class RemoteQuickBuyCategory : public Zorv::RemoteConfig::RemoteValue<QuickBuyCategory> {
 public:
  RemoteQuickBuyCategory() = default;
  RemoteQuickBuyCategory(std::string key, QuickBuyCategory defaultValue)
      : RemoteValue(std::move(key), defaultValue, "") {
    // Called here and not left to the base's constructor, during which a virtual call wouldn't yet
    // reach this class's TryGetValueFromString.
    Initialize();
  }

 private:
  // Looks the text up among the enum's registered values, so "SoftCurrency" gives that category.
  // An unknown name gives nullopt, not some default of its own.
  std::optional<QuickBuyCategory> TryGetValueFromString(const std::string& text) const override {
    const engine::EnumValue* value = engine::TypeFor<QuickBuyCategory>().FindValue(text);
    return value ? std::optional(static_cast<QuickBuyCategory>(value->value)) : std::nullopt;
  }
};

// The products of one category. The remote configuration picks those that show, by their places.
class QuickBuyPanelCategory : public engine::Component {
 public:
  void SetCategory(QuickBuyCategory category) {
    // QuickBuyPanel passes the same category to all its panels, so those of other categories
    // switch themselves off here and leave their products as they were.
    Owner().SetActive(category == quickBuyCategory);
    if (category != quickBuyCategory) return;
    std::set<int> shown;
    // "0,2" shows the first and third product and hides the second. Parts that aren't numbers are
    // skipped, repeated ones count once, and a place past the end matches nothing.
    for (const std::string& part : engine::Split(categoryConfig.Value(), ",")) {
      if (const auto place = engine::ParseInt(part)) shown.insert(*place);
    }
    for (int place = 0; place < std::ssize(products); ++place) {
      // When no part could be read, all products show instead of an empty shop. A readable place
      // that doesn't exist is different: "7" with three products hides them all.
      products[place]->SetActive(shown.empty() || shown.contains(place));
    }
  }

  static void Describe(engine::TypeOf<QuickBuyPanelCategory>& type) {
    type.Base<engine::Component>()
        .Field("quickBuyCategory", &QuickBuyPanelCategory::quickBuyCategory)
        .Field("products", &QuickBuyPanelCategory::products)
        .Field("categoryConfig", &QuickBuyPanelCategory::categoryConfig);
  }

 private:
  QuickBuyCategory quickBuyCategory = QuickBuyCategory::HardCurrency;
  std::vector<engine::Ref<engine::Object>> products;
  Zorv::RemoteConfig::RemoteString categoryConfig{"quick_buy_config_default", "0,1,2"};
};
static const engine::Registered<QuickBuyPanelCategory> panelCategory;

// Keeps no record of being open. The requester remembers that and passes it in, and the scene's
// listeners do the actual opening and closing.
class QuickBuyPanel : public engine::Component {
 public:
  void OpenPanel(QuickBuyCategory category, bool openedBefore) {
    // The products are chosen before onOpen is raised, so its listeners find the right ones
    // already active.
    for (const auto& panel : categoryPanels) panel->SetCategory(category);
    onOpen.Raise(openedBefore);
  }
  void ClosePanel(bool instant) { onClose.Raise(instant); }

  static void Describe(engine::TypeOf<QuickBuyPanel>& type) {
    type.Base<engine::Component>()
        .Field("onOpen", &QuickBuyPanel::onOpen)
        .Field("onClose", &QuickBuyPanel::onClose)
        .Field("categoryPanels", &QuickBuyPanel::categoryPanels);
  }

 private:
  engine::SceneEvent<bool> onOpen;   // With whether it was open before.
  engine::SceneEvent<bool> onClose;  // With whether at once.
  std::vector<engine::Ref<QuickBuyPanelCategory>> categoryPanels;
};
static const engine::Registered<QuickBuyPanel> quickBuyPanel;

class QuickBuyRequestOpenPanel;
// Whose products lie on the shared panel. Only it may close that: another of the same screen may just have taken over.
static constinit engine::Static<engine::Ref<QuickBuyRequestOpenPanel>> panelHolder;

// Opens a panel of its own, or the one that the screens share. With a condition it closes and opens by that.
class QuickBuyRequestOpenPanel : public engine::Component {
 public:
  // The switch for quick buying as a whole, which MayOpen asks besides a request's own condition.
  static bool SystemEnabled() { return ConditionManager::IsConditionEnabled("QuickBuyEnabled"); }
  virtual QuickBuyCategory Category() const {
    return useRemoteCategory ? remoteQuickBuyCategory.Value() : quickBuyCategory;
  }
  virtual bool IsOpen() const { return isOpen; }

  // A request that isn't allowed is dropped without a sign, and isOpen stays as it was.
  void RequestOpen() {
    if (MayOpen()) Open();
  }
  void RequestClose(bool instant) {
    if (useSpecificPanel) {
      targetPanel->ClosePanel(instant);
    } else if (panelHolder->Get() == this) {
      OnRequestCloseGenericCategory().Raise(instant);
    }
    // Reset even if another requester holds the shared panel by now, so that the next Open counts
    // as a first one.
    hasOpened = false;
    isOpen = false;
  }
  // Runs after purchases and when the required condition changes. IsOpen is virtual, and that
  // decides what can come back: a screen's request answers by its screen, so a panel closed by its
  // condition reopens while the screen still displays. The base answers by isOpen, so once closed
  // it waits for RequestOpen.
  void RefreshState() {
    if (!IsOpen()) return;
    // Taken and cleared in one step; Open sets it again. If opening is no longer allowed, only a
    // panel that really was open gets closed.
    const bool wasOpen = std::exchange(isOpen, false);
    if (MayOpen()) return Open();
    if (wasOpen) RequestClose(false);
  }

  // The category, and whether it was open before.
  static inline engine::StaticEvent<QuickBuyCategory, bool> OnRequestOpenGenericCategory;
  static inline engine::StaticEvent<bool> OnRequestCloseGenericCategory;

  static void Describe(engine::TypeOf<QuickBuyRequestOpenPanel>& type) {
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

 protected:
  // An override calls the base's first.
  void WhenStarted() override {
    // A purchase sends an open panel through Open again, which reads the category afresh and
    // reapplies the choice of products.
    Zorv::Purchasing::PurchasingManager::PurchaseSucceededAction() += {this, &QuickBuyRequestOpenPanel::RefreshState};
    // conditionRequired counts only together with requireCondition. The general switch isn't
    // subscribed to, so a change of it shows at the next request or refresh.
    if (!requireCondition) return;
    ConditionManager::SubscribeToConditionEnableStateChange(conditionRequired,
                                                            {this, &QuickBuyRequestOpenPanel::RefreshState});
  }

 private:
  bool MayOpen() const {
    return SystemEnabled() && (!requireCondition || ConditionManager::IsConditionEnabled(conditionRequired));
  }
  void Open() {
    if (useSpecificPanel) {
      targetPanel->OpenPanel(Category(), hasOpened);
    } else {
      *panelHolder = this;
      // panelHolder has to be set before this, as QuickBuyGenericPanelHandler reads it while
      // handling the event to find the requester's canvas.
      OnRequestOpenGenericCategory().Raise(Category(), hasOpened);
    }
    hasOpened = true;
    isOpen = true;
  }

  QuickBuyCategory quickBuyCategory = QuickBuyCategory::HardCurrency;
  bool useRemoteCategory = false;
  RemoteQuickBuyCategory remoteQuickBuyCategory{"quick_buy_default_target", QuickBuyCategory::HardCurrency};
  bool useSpecificPanel = false;
  engine::Ref<QuickBuyPanel> targetPanel;
  bool requireCondition = false;
  Zorv::Conditions::DropdownConditionId conditionRequired;
  // Unlike isOpen it isn't cleared by RefreshState, so a reopening there still tells the panel
  // that it was open before. Only RequestClose resets it.
  bool hasOpened = false;
  bool isOpen = false;
};
static const engine::Registered<QuickBuyRequestOpenPanel> request;

// Opens with the screen that it stands on, and closes with it.
class QuickBuyUiScreenPanelRequest : public QuickBuyRequestOpenPanel, public Game::UI::IInitialiseOnSceneLoad {
 public:
  // Goes by the screen and not by isOpen, so it is true even while a condition keeps the panel
  // shut.
  bool IsOpen() const override { return hasScreen && screen->IsDisplaying(); }
  void InitialiseOnSceneLoad() override { Initialise(); }
  void OnSceneUnload() override {}

  static void Describe(engine::TypeOf<QuickBuyUiScreenPanelRequest>& type) { type.Base<QuickBuyRequestOpenPanel>(); }

 private:
  void WhenCreated() override { Initialise(); }

  void Initialise() {
    // Both WhenCreated and InitialiseOnSceneLoad lead here in whichever order. The flag lets only
    // the first through, or the screen's transitions would be subscribed to twice.
    if (std::exchange(initialised, true)) return;
    screen = Owner().GetAbove<Zorv::UI::UiScreen>();
    hasScreen = static_cast<bool>(screen);
    // With no UiScreen above it, nothing opens this by itself and IsOpen stays false.
    if (!hasScreen) return;
    // The flag of the opening transition is dropped, while that of the closing one goes on to
    // RequestClose as instant.
    screen->screenTransitionInStartAction += {this, [this](bool) { RequestOpen(); }};
    screen->screenTransitionOutStartAction += {this, &QuickBuyUiScreenPanelRequest::RequestClose};
  }

  bool initialised = false;
  engine::Ref<Zorv::UI::UiScreen> screen;
  bool hasScreen = false;
};
static const engine::Registered<QuickBuyUiScreenPanelRequest> screenRequest;

// Holds the panel that the screens share, and lays it over whichever asks for it. A later screen covers both.
class QuickBuyGenericPanelHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<QuickBuyGenericPanelHandler>& type) {
    type.Base<engine::Component>().Field("genericPanel", &QuickBuyGenericPanelHandler::genericPanel);
  }

 private:
  void WhenCreated() override {
    QuickBuyRequestOpenPanel::OnRequestOpenGenericCategory() +=
        {this, [this](QuickBuyCategory category, bool openedBefore) {
           kLog.Info("Request open " + engine::EnumName(category));
           // The requester must stand under a Canvas, whose order places the panel: a screen at 10
           // puts it at 11.
           const auto* screen = panelHolder->Get()->Owner().GetAbove<engine::Canvas>();
           genericPanel->Owner().Require<engine::Canvas>().SetSortingOrder(screen->SortingOrder() + 1);
           genericPanel->OpenPanel(category, openedBefore);
         }};
    // There is no check of the holder here because RequestClose raises this only for the requester
    // in panelHolder.
    QuickBuyRequestOpenPanel::OnRequestCloseGenericCategory() +=
        {this, [this](bool instant) { genericPanel->ClosePanel(instant); }};
  }

  engine::Ref<QuickBuyPanel> genericPanel;
};
static const engine::Registered<QuickBuyGenericPanelHandler> genericHandler;

}  // namespace Gameplay::Offers
