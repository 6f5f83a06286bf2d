// Tells who comes into a new stage what is mined there first, and what came along: a move is a promotion, not a loss.
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/worn_buffs.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "loc_ids/level_complete.h"

namespace Gameplay::Stages {

// Fills its texts anew each time it is enabled, from the stage and wallet as they are at that
// moment. Nothing is followed afterwards, so later changes show only at the next enabling.
class StageArrivalNotes : public engine::Component {
  using Stage = Economy::CurrentLevelPropertiesAccessor;
  using Text = Zorv::Localization::LocalizationHandlerText;

 public:
  static void Describe(engine::TypeOf<StageArrivalNotes>& type) {
    type.Base<engine::Component>()
        .Field("ore", &StageArrivalNotes::ore)
        .Field("whatIsNew", &StageArrivalNotes::whatIsNew)
        .Field("luggage", &StageArrivalNotes::luggage);
  }

 private:
  void WhenEnabled() override {
    ore->SetSprite(Stage::GetProductSprite(0));
    // The first mine has introduced every ore.
    const bool isNew = StageManager::CurrentMine() == 0;
    whatIsNew->AssignText(isNew ? LocIdsLevelComplete::StageNewProduct : LocIdsLevelComplete::StageFirstProduct,
                          {Stage::GetProductName(0)});
    const double gems = Economy::CurrencyWallet::Gems().CurrentAmount();
    const double profit = LastingProfit();
    // A factor of 1 means no gain, so the label then keeps its own text and only the gems are
    // filled in. Otherwise the factor is shown with at most one decimal, 2.5 as "2.5" and 3 as
    // "3".
    if (profit > 1) {
      luggage->AssignText(LocIdsLevelComplete::StageNewLuggageProfit, {gems, engine::Format("{0:0.#}", profit)});
    } else {
      luggage->AssignTextWithParametersOnly({gems});
    }
  }

  // A boost that still runs will soon be over.
  static double LastingProfit() {
    using Economy::GlobalBuffManager;
    constexpr std::string_view kProfit = Economy::BuffID::BuffAllProfit;
    // Buffs are factors, so they multiply, and a running boost can be taken out again by dividing.
    // With a global buff of 6 that includes a boost of 2, and worn items worth 1.5, what lasts is
    // 6 * 1.5 / 2 = 4.5.
    double profit = GlobalBuffManager::GetBuff(kProfit, false) *
                    Cosmetics::WornBuffs::Value(kProfit, Cosmetics::CosmeticSourceType::Global);
    for (const auto* boost : engine::Scenes::All<Economy::TimedBoostHandler>()) {
      const double passing = GlobalBuffManager::GetBuffFromSource(kProfit, boost->BoostID());
      // A source that reports 0 is skipped, as dividing by it would ruin the result.
      if (passing > 0) profit /= passing;
    }
    return profit;
  }

  engine::Ref<engine::Image> ore;
  engine::Ref<Text> whatIsNew;
  engine::Ref<Text> luggage;
};
static const engine::Registered<StageArrivalNotes> registered;

}  // namespace Gameplay::Stages
