// The two screens that sell the friend's time: the one that hires him, and the one about him while he works.
#pragma once

#include <optional>
#include <string_view>

#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/social/helpers/data_social_helper_player.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Economy {
class CurrencyDependentButton;
}
namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Game::Social {

// Offers more time for an advert, and for gems, while he works and has less left than the tables allow. An advert's
// component calls ExtendByAdTime when it was watched.
class HelperStayScreen : public Zorv::UI::UiScreen {
 public:
  void ExtendByAdTime();
  void AddTime(float seconds);
  void ExtendToMaxAdTime();

  static void Describe(engine::TypeOf<HelperStayScreen>& type);

 protected:
  void WhenStarted() override;
  void Refresh();
  virtual void OnTimeBought();

  engine::Ref<Zorv::Localization::LocalizationHandlerText> premiumExtendTimeText;

 private:
  void EachFrame() override;
  void SetUp();
  virtual void ShowPremiumTime() const;

  engine::Ref<Gameplay::Economy::CurrencyDependentButton> purchaseExtendButton;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> adExtendTimeText;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> purchaseExtendTimeText;
  engine::SceneEvent<bool> onSetAdAvailable;
  engine::SceneEvent<bool> onSetPurchaseAvailable;
  float lastUpdate = 0;
};

class SocialHelperCharacterScreen : public HelperStayScreen {
 public:
  static void Describe(engine::TypeOf<SocialHelperCharacterScreen>& type);
};

class SocialHelperHireHelperScreen : public HelperStayScreen {
 public:
  void RequestHireHelper(const DataSocialHelperPlayer& candidate);
  void ConfirmHire();

  static void Describe(engine::TypeOf<SocialHelperHireHelperScreen>& type);

 private:
  void WhenStarted() override;
  void OnTimeBought() override;
  void ShowPremiumTime() const override;

  Zorv::Conditions::DropdownConditionId premiumCondition;  // Who meets it gets the longest time that adverts give.
  engine::SceneEvent<DataSocialHelperPlayer> onSetCandidate;
  std::optional<DataSocialHelperPlayer> cachedData;
};

}  // namespace Game::Social
