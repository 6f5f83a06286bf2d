// Small shops that open in place, beside whatever made the player want something.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/data/remote_config/remote_value.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace Gameplay::Offers {

enum class QuickBuyCategory { HardCurrency, SoftCurrency, Cosmetics, Subscription, ProfitBoost, CosmeticSet, CashOut };

// Written by name.
class RemoteQuickBuyCategory : public Zorv::RemoteConfig::RemoteValue<QuickBuyCategory> {
 public:
  RemoteQuickBuyCategory() = default;
  RemoteQuickBuyCategory(std::string key, QuickBuyCategory defaultValue)
      : RemoteValue(std::move(key), defaultValue, "") {
    Initialize();
  }

 private:
  std::optional<QuickBuyCategory> TryGetValueFromString(const std::string& text) const override;
};

// The products of one category. The remote configuration picks those that show, by their places.
class QuickBuyPanelCategory : public engine::Component {
 public:
  void SetCategory(QuickBuyCategory category);

  static void Describe(engine::TypeOf<QuickBuyPanelCategory>& type);

 private:
  QuickBuyCategory quickBuyCategory = QuickBuyCategory::HardCurrency;
  std::vector<engine::Ref<engine::Object>> products;
  Zorv::RemoteConfig::RemoteString categoryConfig{"quick_buy_config_default", "0,1,2"};
};

class QuickBuyPanel : public engine::Component {
 public:
  void OpenPanel(QuickBuyCategory category, bool openedBefore);
  void ClosePanel(bool instant) { onClose.Raise(instant); }

  static void Describe(engine::TypeOf<QuickBuyPanel>& type);

 private:
  engine::SceneEvent<bool> onOpen;   // With whether it was open before.
  engine::SceneEvent<bool> onClose;  // With whether at once.
  std::vector<engine::Ref<QuickBuyPanelCategory>> categoryPanels;
};

// Opens a panel of its own, or the one that the screens share. With a condition it closes and opens by that.
class QuickBuyRequestOpenPanel : public engine::Component {
 public:
  static bool SystemEnabled();
  virtual QuickBuyCategory Category() const;
  virtual bool IsOpen() const { return isOpen; }

  void RequestOpen();
  void RequestClose(bool instant);
  void RefreshState();

  // The category, and whether it was open before.
  static inline engine::StaticEvent<QuickBuyCategory, bool> OnRequestOpenGenericCategory;
  static inline engine::StaticEvent<bool> OnRequestCloseGenericCategory;

  static void Describe(engine::TypeOf<QuickBuyRequestOpenPanel>& type);

 protected:
  // An override calls the base's first.
  void WhenStarted() override;

 private:
  bool MayOpen() const;
  void Open();

  QuickBuyCategory quickBuyCategory = QuickBuyCategory::HardCurrency;
  bool useRemoteCategory = false;
  RemoteQuickBuyCategory remoteQuickBuyCategory{"quick_buy_default_target", QuickBuyCategory::HardCurrency};
  bool useSpecificPanel = false;
  engine::Ref<QuickBuyPanel> targetPanel;
  bool requireCondition = false;
  Zorv::Conditions::DropdownConditionId conditionRequired;
  bool hasOpened = false;
  bool isOpen = false;
};

}  // namespace Gameplay::Offers
