// The screen on which geodes are cracked: the first for nothing, the others for gems, and the rest is left behind.
#include <vector>

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/geodes/cc_geode_controls.h"
#include "game/cavern/geodes/cc_geode_reward_controller.h"
#include "game/cavern/rewards/cc_reward_processor.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/rows_of.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/reward_slot.h"

namespace Events::CrystalCavern {

using namespace engine;
using Geodes = CCGeodeRewardController;

constexpr int kPlaceInPayout = 10;

// A slot that is used again for later geodes. SetReward fills it and raises onReset, where the
// scene can undo an earlier reveal; onReveal follows when the slot's turn comes.
class CCGeodeRewardDisplayIcon : public Gameplay::Castle::RewardSlot {
 public:
  void SetReward(const Gameplay::Castle::CastleReward& reward) {
    SetActive(true);
    // The qualifier is needed: this class's SetReward hides the base's, and without it the method
    // would call itself without end.
    RewardSlot::SetReward(reward);
    onReset.Raise();
  }
  void Reveal() { onReveal.Raise(); }

  static void Describe(TypeOf<CCGeodeRewardDisplayIcon>& type) {
    type.Base<RewardSlot>()
        .Field("onReset", &CCGeodeRewardDisplayIcon::onReset)
        .Field("onReveal", &CCGeodeRewardDisplayIcon::onReveal);
  }

 private:
  SceneEvent<> onReset;
  SceneEvent<> onReveal;
};
static const Registered<CCGeodeRewardDisplayIcon> registeredIcon;

// How the contents come to light, one after the other. In seconds.
class CCRewardDisplayConfig : public Component {
 public:
  float InitialDelay() const { return initialDelay; }
  float RevealDelay() const { return revealDelay; }

  static void Describe(TypeOf<CCRewardDisplayConfig>& type) {
    type.Base<Component>()
        .Field("initialDelay", &CCRewardDisplayConfig::initialDelay)
        .Field("revealDelay", &CCRewardDisplayConfig::revealDelay);
  }

 private:
  // Waited once, between Begin and the first icon.
  float initialDelay = 0;
  // Waited after each icon, the last one included.
  float revealDelay = 0;
};
static const Registered<CCRewardDisplayConfig> registeredConfig;

// Adds a signal at either end of the reveal: onBegin comes before the initial delay, onComplete
// after the delay that follows the last icon.
class CCGeodeRevealSequenceConfig : public CCRewardDisplayConfig {
 public:
  void Begin() { onBegin.Raise(); }
  void Complete() { onComplete.Raise(); }

  static void Describe(TypeOf<CCGeodeRevealSequenceConfig>& type) {
    type.Base<CCRewardDisplayConfig>()
        .Field("onBegin", &CCGeodeRevealSequenceConfig::onBegin)
        .Field("onComplete", &CCGeodeRevealSequenceConfig::onComplete);
  }

 private:
  SceneEvent<> onBegin;
  SceneEvent<> onComplete;
};
static const Registered<CCGeodeRevealSequenceConfig> registeredSequence;

// It is a step of the payout, and skips itself when there is no geode.
class CCGeodeRewardDisplay : public Component {
 public:
  // Serves both the free geode, as an operation, and the paid ones, as the callback of
  // claimNextButton. The rest is offered after the opening, so that the price is that of the
  // geodes still left.
  void OpenNext() {
    ShowRewards(Geodes::OpenNextPack());
    if (Geodes::AnyGeodesToOpen()) OfferTheRest();
  }
  // Offers nothing afterwards, as the queue is empty by then. It isn't among the operations in
  // Describe and is reached through claimAllButton.
  void OpenAll() { ShowRewards(Geodes::OpenAllGeodes()); }
  // Back to those that are still closed, or else on.
  void Collect() {
    if (!Geodes::AnyGeodesToOpen()) return Close();
    onDisplay.Raise();
    HideIcons();
    // Brings up the claim button that OfferTheRest has already given its price.
    SetAnyMoreToUnlock(true);
  }
  void Close() {
    // Whatever is still closed is given up here, before the payout goes on.
    Geodes::ClearRemainingGeodes();
    onClose.Raise();
    // The continuation is taken out of the member before it is called, so the member is already
    // empty if the call leads to another Open, which stores a new one.
    std::exchange(onComplete, {})();
  }

  static void Describe(TypeOf<CCGeodeRewardDisplay>& type) {
    type.Base<Component>()
        .Field("onDisplay", &CCGeodeRewardDisplay::onDisplay)
        .Field("onClose", &CCGeodeRewardDisplay::onClose)
        .Field("onSetAnyMoreToOpen", &CCGeodeRewardDisplay::onSetAnyMoreToOpen)
        .Field("claimFreeButton", &CCGeodeRewardDisplay::claimFreeButton)
        .Field("closeButton", &CCGeodeRewardDisplay::closeButton)
        .Field("tapClosePrompt", &CCGeodeRewardDisplay::tapClosePrompt)
        .Field("claimNextButton", &CCGeodeRewardDisplay::claimNextButton)
        .Field("claimAllButton", &CCGeodeRewardDisplay::claimAllButton)
        .Field("iconTemplate", &CCGeodeRewardDisplay::iconTemplate)
        .Field("iconsHolder", &CCGeodeRewardDisplay::iconsHolder)
        .Field("revealSequenceConfig", &CCGeodeRewardDisplay::revealSequenceConfig)
        .Operation("OpenNext", &CCGeodeRewardDisplay::OpenNext)
        .Operation("Collect", &CCGeodeRewardDisplay::Collect)
        .Operation("Close", &CCGeodeRewardDisplay::Close);
  }

 private:
  void WhenEnabled() override {
    // A component can be enabled more than once, hence Resubscribe: a second subscription would
    // add the step twice.
    CCRewardProcessor::OnRequestPostCompleteActions().Resubscribe({this, &CCGeodeRewardDisplay::AddStep});
  }
  void AddStep(CCRewardProcessor::PostCompleteActions& actions) {
    // The display may be gone by the time its step comes up. The step then goes straight on, as
    // the payout would otherwise wait for a Close that can't come.
    actions.emplace_back(kPlaceInPayout, [self = Ref<CCGeodeRewardDisplay>(this)](const Action<>& goOn) {
      self ? self->Open(goOn) : goOn();
    });
  }
  void Open(const Action<>& complete) {
    // The payout continues at once, with nothing shown and no continuation stored.
    if (!Geodes::AnyGeodesToOpen()) return complete();
    onComplete = complete;
    HideIcons();
    // Must come before the next two lines: it hides the free button and shows the close button,
    // and they reverse both. Of the controls it handles, only the free claim is left on.
    SetAnyMoreToUnlock(false);
    closeButton->SetActive(false);
    claimFreeButton->SetActive(true);
    onDisplay.Raise();
  }
  void ShowRewards(const CCRewardProcessor::Rewards& rewards) {
    // Icons from a larger earlier haul must not linger: after 5 rewards and then 3, the last two
    // icons stay hidden.
    HideIcons();
    // Copies are added only when there are too few. With 3 icons at hand and 5 rewards, two more
    // are made.
    while (icons.size() < rewards.size()) {
      icons.emplace_back(iconTemplate->Owner().Copy(iconsHolder.Get()).Require<CCGeodeRewardDisplayIcon>());
    }
    for (std::size_t i = 0; i < rewards.size(); ++i) icons[i]->SetReward(rewards[i]);
    // False even if geodes remain, so that no claim button shows during the reveal. Collect turns
    // them on.
    SetAnyMoreToUnlock(false);
    // An earlier reveal that is still running would go over the same icons, so it is stopped
    // before the new one starts.
    revealSequence.Stop();
    revealSequence = StartRoutine(Reveal(static_cast<int>(rewards.size())));
  }
  void HideIcons() {
    for (const auto& icon : icons) icon->SetActive(false);
  }
  // The callers decide what anyMore says; it isn't read from the queue. When it is true, the
  // remote switch picks one of the two paid buttons. The prompt and the close button are always
  // opposites, and the free button goes off either way.
  void SetAnyMoreToUnlock(bool anyMore) {
    claimFreeButton->SetActive(false);
    claimAllButton->Owner().SetActive(anyMore && showClaimAllButton.Value());
    claimNextButton->Owner().SetActive(anyMore && !showClaimAllButton.Value());
    tapClosePrompt->SetActive(anyMore);
    closeButton->SetActive(!anyMore);
    onSetAnyMoreToOpen.Raise(anyMore);
  }
  // The buttons show once the player has collected what was revealed.
  void OfferTheRest() {
    // This has to pick the same button as SetAnyMoreToUnlock, or the one shown would lack its
    // price and callback. With three geodes left at 50 gems each, the button for all asks 150 and
    // the one for the next asks 50.
    if (showClaimAllButton.Value()) {
      claimAllButton->Setup(Geodes::GetCostToOpenAll(), {this, &CCGeodeRewardDisplay::OpenAll},
                            {"crystal_caverns", "claim_all_geodes"});
    } else {
      claimNextButton->Setup(Geodes::GetNextGeodeOpenCost(), {this, &CCGeodeRewardDisplay::OpenNext},
                             {"crystal_caverns", "claim_next_geode"});
    }
  }
  // The count is passed in because icons may hold more slots than this haul fills. With an initial
  // delay of 0.5, a reveal delay of 0.2 and three rewards, icons come up at about 0.5, 0.7 and 0.9
  // seconds, and Complete follows at 1.1. With no rewards, Complete follows the initial delay.
  Routine Reveal(int count) {
    revealSequenceConfig->Begin();
    co_await Seconds(revealSequenceConfig->InitialDelay());
    for (int i = 0; i < count; ++i) {
      icons[i]->Reveal();
      co_await Seconds(revealSequenceConfig->RevealDelay());
    }
    revealSequenceConfig->Complete();
  }

  SceneEvent<> onDisplay;
  SceneEvent<> onClose;
  SceneEvent<bool> onSetAnyMoreToOpen;
  Ref<Object> claimFreeButton;
  Ref<Object> closeButton;
  Ref<Object> tapClosePrompt;
  Ref<Gameplay::Economy::CurrencyDependentButton> claimNextButton;
  Ref<Gameplay::Economy::CurrencyDependentButton> claimAllButton;
  // Only copied here, never filled itself.
  Ref<CCGeodeRewardDisplayIcon> iconTemplate;
  Ref<Object> iconsHolder;
  Ref<CCGeodeRevealSequenceConfig> revealSequenceConfig;

  // Grows to the largest haul so far and doesn't shrink. Slot i shows reward i of the current
  // haul.
  std::vector<Ref<CCGeodeRewardDisplayIcon>> icons;
  RoutineHandle revealSequence;
  // True offers all remaining geodes at one price, false one at a time.
  Zorv::RemoteConfig::RemoteBool showClaimAllButton{"event_geode_claim_all", true};
  // What carries the payout on; held from Open until Close.
  Action<> onComplete;
};
static const Registered<CCGeodeRewardDisplay> registeredDisplay;

// How many there are.
class CCGeodeCountDisplay : public Component {
 public:
  static void Describe(TypeOf<CCGeodeCountDisplay>& type) {
    type.Base<Component>()
        .Field("format", &CCGeodeCountDisplay::format)
        .Field("onSetCountText", &CCGeodeCountDisplay::onSetCountText);
  }

 private:
  void WhenStarted() override {
    // The event reports only later changes, so the present count is shown first.
    Show(Geodes::GeodeCount());
    Geodes::OnSetGeodeCount() += {this, &CCGeodeCountDisplay::Show};
  }
  void Show(int count) { onSetCountText.Raise(Format(format, count)); }

  // {0} stands for the count.
  std::string format = "{0}";
  SceneEvent<std::string> onSetCountText;
};
static const Registered<CCGeodeCountDisplay> registeredCount;

// What may be in a geode, for whoever is asked to pay for one. Stands on its label.
class CCGeodeOddsDisplay : public Component {
 public:
  static void Describe(TypeOf<CCGeodeOddsDisplay>& type) { type.Base<Component>(); }

 private:
  using Chances = std::vector<std::pair<std::string, float>>;

  void WhenEnabled() override {
    using namespace ::Data::Events::CrystalCavern;
    const auto text = [](const char* locId) { return Zorv::Localization::LocalizationManager::GetText(locId); };
    const auto rows = Zorv::Data::RowsOf<DataAssetCCGeodeControls>();
    // Without rows the label keeps the text it has.
    if (rows.empty()) return;
    // The same row that DefaultGeodeId names, so the odds are those of the geodes that runs bring.
    const DataCCGeodeControl& geode = rows.front();
    Owner().Require<Label>().SetText(
        Line(geode.cosmeticContents, {{text("rarity_common"), geode.weightCommon},
                                      {text("rarity_rare"), geode.weightRare},
                                      {text("rarity_epic"), geode.weightEpic},
                                      {text("rarity_legendary"), geode.weightLegendary},
                                      {text("rarity_ultimate"), geode.weightUltimate}}) +
        "\n" +
        Line(geode.currencyContents,
             {{std::to_string(geode.dropESCValue) + " " + text("cavernevent_store_coins"), geode.weightESC},
              {std::to_string(geode.dropEXPValue) + " " + text("cavernevent_store_xp"), geode.weightEXP}}));
  }

  // "2×: 40 Cavern coins 75% · 10 Experience 25%"
  static std::string Line(int count, const Chances& chances) {
    // Weights need not add up to 100, as each is taken as a share of their sum: weights of 30 and
    // 10 give 75% and 25%.
    float sum = 0;
    for (const auto& [name, weight] : chances) sum += weight;
    std::vector<std::string> parts;
    for (const auto& [name, weight] : chances) {
      // Leaves out what can't be drawn. It also guards the division: if all weights are zero, no
      // part gets this far and only the count is shown.
      if (weight > 0) parts.push_back(Format("{0} {1:0.##}%", name, 100 * weight / sum));
    }
    return Format("{0}×: ", count) + Join(parts, " · ");
  }
};
static const Registered<CCGeodeOddsDisplay> registeredOdds;

}  // namespace Events::CrystalCavern
