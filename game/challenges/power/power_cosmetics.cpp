// Advice on cosmetics: what to wear, and what to level up.
#include "engine/loop/hooks.h"
#include "engine/text/number_format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/challenges/power/power_feedback_manager.h"
#include "game/challenges/power/power_recommendations.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/data/pack_rows.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/item_upgrade.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/widgets/rows.h"

namespace Gameplay::PowerFeedback {
namespace {

using Cosmetics::CosmeticManager;
using Cosmetics::CosmeticsDataAccessor;
using ::Data::DataPowerFeedbackCosmetic;
using Zorv::Localization::LocalizationManager;

// Shows one cosmetic. CosmeticAdvice uses it for the rows of its list, and the slot below builds
// on it.
class PowerFeedbackCosmeticDisplay : public engine::Component {
 public:
  void SetupForCosmetic(const DataPowerFeedbackCosmetic& data) {
    // A copy is kept because RequestInfo comes later, when the caller's data may be gone.
    cachedData = data;
    cosmeticImage->SetSprite(CosmeticsDataAccessor::GetCosmeticIcon(data.cosmeticId));
    const auto* rarity =
        Cosmetics::PackDataAccessor::TryGetRarityDefinition(CosmeticsDataAccessor::GetCosmeticRarity(data.cosmeticId));
    // The rarity may not be found. The colour and the text material are then left as they were,
    // and the rest is still shown.
    if (rarity) onSetRarityColour.Raise(rarity->rarityColor);
    // Levels are stored from 0 and shown from 1, so a stored level of 4 reads as 5.
    if (levelText) levelText->SetText(std::to_string(data.cosmeticLevel + 1));
    if (levelText && rarity && rarity->rarityTextMaterial) levelText->SetMaterial(rarity->rarityTextMaterial);
    onSetUpgradeable.Raise(data.upgradeable);
    onSetCurrentProgress.Raise(data.progress);
  }
  void RequestInfo() const {
    // Does nothing before the first setup, or after a slot has been emptied.
    if (cachedData) OnRequestDisplayCosmeticInfo().Raise(*cachedData);
  }

  // Being static, it lets one listener serve all displays, including rows that are created later.
  static inline engine::StaticEvent<DataPowerFeedbackCosmetic> OnRequestDisplayCosmeticInfo;

  static void Describe(engine::TypeOf<PowerFeedbackCosmeticDisplay>& type) {
    using Self = PowerFeedbackCosmeticDisplay;
    type.Base<engine::Component>()
        .Field("cosmeticImage", &Self::cosmeticImage)
        .Field("levelText", &Self::levelText)
        .Field("onSetRarityColour", &Self::onSetRarityColour)
        .Field("onSetUpgradeable", &Self::onSetUpgradeable)
        .Field("onSetCurrentProgress", &Self::onSetCurrentProgress)
        .Operation("RequestInfo", &Self::RequestInfo);
  }

 protected:
  // Open to derived classes so that a slot can forget its item.
  std::optional<DataPowerFeedbackCosmetic> cachedData;

 private:
  engine::Ref<engine::Image> cosmeticImage;
  engine::Ref<engine::Label> levelText;  // May be none.
  engine::SceneEvent<engine::Color> onSetRarityColour;
  engine::SceneEvent<bool> onSetUpgradeable;
  engine::SceneEvent<float> onSetCurrentProgress;
};
const engine::Registered<PowerFeedbackCosmeticDisplay> cosmeticDisplay;

// The wardrobe shows the card of an item.
const engine::StartupHook cosmeticInfoHook([] {
  PowerFeedbackCosmeticDisplay::OnRequestDisplayCosmeticInfo() +=
      [](const DataPowerFeedbackCosmetic& item) { CosmeticManager::RequestPreviewCosmetic(item.cosmeticId); };
});

class PowerFeedbackCosmeticSlot : public PowerFeedbackCosmeticDisplay {
 public:
  // Shows the first, if there is any.
  void SetCosmeticData(const std::vector<DataPowerFeedbackCosmetic>& data) {
    onSetCosmeticActive.Raise(!data.empty());
    // Forgetting the old item first matters when the list is empty: otherwise RequestInfo would
    // still open the card of what was shown before.
    cachedData.reset();
    if (!data.empty()) SetupForCosmetic(data.front());
  }

  static void Describe(engine::TypeOf<PowerFeedbackCosmeticSlot>& type) {
    type.Base<PowerFeedbackCosmeticDisplay>()
        .Field("slot", &PowerFeedbackCosmeticSlot::slot)
        .Field("onSetCosmeticActive", &PowerFeedbackCosmeticSlot::onSetCosmeticActive);
  }

 private:
  std::string slot;
  engine::SceneEvent<bool> onSetCosmeticActive;
};
const engine::Registered<PowerFeedbackCosmeticSlot> cosmeticSlot;

// Shows the items that it is about, and the power that following it would bring.
class CosmeticAdvice : public PowerFeedbackRecommendationModule {
 public:
  // Whatever can change the advice leads back to UpdateCosmetics, which works everything out
  // afresh. The language is among these because the text is written out as a finished string.
  void Initialise() override {
    PowerFeedbackRecommendationModule::Initialise();
    CosmeticManager::OnEquippedItemsChanged().Resubscribe({this, &CosmeticAdvice::UpdateCosmetics});
    CosmeticManager::OnItemLevelUp().Resubscribe({this, &CosmeticAdvice::HandleCosmeticLevelUp});
    CosmeticManager::OnInventoryUpdated().Resubscribe({this, &CosmeticAdvice::UpdateCosmetics});
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction().Resubscribe(
        {this, &CosmeticAdvice::UpdateCosmetics});
    // The events tell only of changes, so the first contents have to be filled in here.
    UpdateCosmetics();
  }
  // Only fits the event's parameters to UpdateCosmetics. Which item rose doesn't matter, since the
  // whole advice is rebuilt.
  void HandleCosmeticLevelUp(const std::string& /*itemId*/, int /*level*/) { UpdateCosmetics(); }
  void UpdateCosmetics() {
    const CosmeticManager::Recommendations advice = Advice();
    ShowItems(advice.items);
    constexpr PowerFeedbackSource kIgnored[] = {PowerFeedbackSource::Cosmetics};
    // Cosmetics are left out because their share is what the advice changes; counting them here
    // would count them twice. The power is a percentage on top of the base, so 50 becomes a factor
    // of 1.5.
    const double others = PowerFeedbackManager::CalculatePower(kIgnored) / 100 + 1;
    // The other sources multiply what the cosmetics add. With a current factor of 1.2, a total of
    // 1.4 and others at 1.5, the gain is 0.2 * 1.5 * 100 = 30.
    const double gain = (advice.total - advice.current) * others * 100;
    // A single item that isn't worn brings a few tenths, which would read as nothing.
    const std::string amount =
        gain < 1 ? engine::FormatNumber(gain, "0.#") : Zorv::Helper::CurrencyHelper::CurrencyToString(gain);
    const std::string text = "<color=#2BFF00>" + amount + "</color>";
    // The coloured amount takes the place of {} in the translated text, so each translation needs
    // that mark to show the number.
    optimisationText->SetText(LocalizationManager::GetText(
        OptimalLoc(), Zorv::Helper::TextFormatter(Zorv::Helper::TextFormatter::Entries{{"{}", text}})));
  }

  static void Describe(engine::TypeOf<CosmeticAdvice>& type) {
    type.Base<PowerFeedbackRecommendationModule>()
        .Field("cosmeticDisplayTemplate", &CosmeticAdvice::cosmeticDisplayTemplate)
        .Field("cosmeticDisplayHolder", &CosmeticAdvice::cosmeticDisplayHolder)
        .Field("optimisationText", &CosmeticAdvice::optimisationText);
  }

 protected:
  // Gives the items to show with the cosmetic factor now (current) and after following the advice
  // (total). It is asked again at each update, so nothing is kept between them.
  virtual CosmeticManager::Recommendations Advice() const = 0;
  virtual std::string_view OptimalLoc() const = 0;

 private:
  // More than these would run off the screen.
  static constexpr std::size_t kMostItems = 5;

  // Takes the list by value, so trimming touches only this copy. The gain comes from the advice's
  // own totals and isn't reduced by the items cut off.
  void ShowItems(std::vector<DataPowerFeedbackCosmetic> items) {
    // Keeps the front of the list: of 7 items the last 2 go, so the order given by Advice decides
    // which are seen. The size check is needed because the start of the erased range would
    // otherwise lie past the end.
    if (items.size() > kMostItems) items.erase(items.begin() + kMostItems, items.end());
    Game::UI::FillRows(activeDisplays, cosmeticDisplayTemplate, *cosmeticDisplayHolder, items,
                       [](auto& display, const auto& item) { display.SetupForCosmetic(item); });
  }

  engine::Ref<PowerFeedbackCosmeticDisplay> cosmeticDisplayTemplate;
  engine::Ref<engine::Object> cosmeticDisplayHolder;
  // Kept between updates and handed to FillRows each time, together with the template and the
  // holder.
  std::vector<engine::Ref<PowerFeedbackCosmeticDisplay>> activeDisplays;
  engine::Ref<engine::Label> optimisationText;
};

// Supplies only the source of the advice and its text. The overrides are private, yet
// CosmeticAdvice reaches them through its virtual calls.
class PowerFeedbackCosmeticEquipRecommendationModule : public CosmeticAdvice {
  CosmeticManager::Recommendations Advice() const override { return CosmeticManager::GenerateRecommendations(); }
  std::string_view OptimalLoc() const override { return "powerfeedback_mainpanel_description_rec02"; }

 public:
  static void Describe(engine::TypeOf<PowerFeedbackCosmeticEquipRecommendationModule>& type) {
    type.Base<CosmeticAdvice>();
  }
};
const engine::Registered<PowerFeedbackCosmeticEquipRecommendationModule> equipAdvice;

// Differs from the advice on wearing only in its source, the items that are not upgraded, and in
// its text key.
class PowerFeedbackCosmeticUpgradeRecommendationModule : public CosmeticAdvice {
  CosmeticManager::Recommendations Advice() const override { return CosmeticManager::GetAllNotUpgraded(); }
  std::string_view OptimalLoc() const override { return "powerfeedback_mainpanel_description_rec01"; }

 public:
  static void Describe(engine::TypeOf<PowerFeedbackCosmeticUpgradeRecommendationModule>& type) {
    type.Base<CosmeticAdvice>();
  }
};
const engine::Registered<PowerFeedbackCosmeticUpgradeRecommendationModule> upgradeAdvice;

// One event name serves both buttons below; the interaction value tells them apart.
class AnalyticsEventPowerFeedbackInteract : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit AnalyticsEventPowerFeedbackInteract(std::string interaction) : interaction(std::move(interaction)) {}
  std::string EventName() const override { return "power_feedback_interact"; }

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override { return {{"interaction", interaction}}; }

  std::string interaction;
};

// Takes the event by value and as any type, so a temporary can be passed straight in and is moved
// on, not copied.
void Report(auto event) { Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(std::move(event)); }

class PowerFeedbackUpgradeAllButton : public engine::Component {
 public:
  void RequestUpgradeAll() {
    // One report spans the whole press: each item is entered in it, and it is sent once after the
    // loop.
    Cosmetics::ItemUpgradeReport report;
    // The order of worth decides which item is requested first. For each item, report.LevelUp runs
    // before SendItemLevelUp, because its result is an argument of that call.
    for (const auto& item : CosmeticManager::InOrderOfWorth(CosmeticManager::GetUpgradeableItems()))
      CosmeticManager::SendItemLevelUp(item->instanceId, report.LevelUp(*item));
    report.Send();
    // Records the press itself, so it is sent even if there was no item to upgrade.
    Report(AnalyticsEventPowerFeedbackInteract("upgrade_cosmetics"));
  }

  static void Describe(engine::TypeOf<PowerFeedbackUpgradeAllButton>& type) {
    type.Base<engine::Component>().Operation("RequestUpgradeAll", &PowerFeedbackUpgradeAllButton::RequestUpgradeAll);
  }
};
const engine::Registered<PowerFeedbackUpgradeAllButton> upgradeAll;

class PowerFeedbackEquipAllButton : public engine::Component {
 public:
  void RequestEquipAllCosmetics() {
    // The choice of what to wear is left to the manager. The report follows whatever comes of the
    // request, so it counts presses and not changes of outfit.
    CosmeticManager::RequestEquipOptimalCosmetics();
    Report(AnalyticsEventPowerFeedbackInteract("equip_cosmetics"));
  }

  static void Describe(engine::TypeOf<PowerFeedbackEquipAllButton>& type) {
    type.Base<engine::Component>().Operation("RequestEquipAllCosmetics",
                                             &PowerFeedbackEquipAllButton::RequestEquipAllCosmetics);
  }
};
const engine::Registered<PowerFeedbackEquipAllButton> equipAll;

}  // namespace
}  // namespace Gameplay::PowerFeedback
