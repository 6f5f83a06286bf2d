// The machine's upgrades in the event's menu: what each does, what it costs, and that one can be had.
#include <algorithm>
#include <cctype>

#include "engine/animation/tween.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cavern/upgrades/cc_upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "ids/data_ids_digger_upgrade_id.h"
#include "loc_ids/event_crystal_cavern.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using LocIds = LocIdsEventCrystalCavern;
using Zorv::Localization::LocalizationManager;

namespace {

// TextOf puts an upgrade's id after one of these two prefixes, so every upgrade shown needs both a
// header text and a body text under its own id.
constexpr std::string_view UpgradeHeaderPrefix = "cavernevent_upgrades_header_";
constexpr std::string_view UpgradeBodyPrefix = "cavernevent_upgrades_body_";
// One way only: a full glow goes to the active colour and back, so it takes twice this.
constexpr float kGlowSeconds = 1;

// The id comes by value, so lowering its letters leaves the caller's string as it was. An id
// written "AbC" gives a key that ends in "abc". The letters pass as unsigned char because
// std::tolower is undefined for negative values, which a plain char may hold.
std::string TextOf(std::string_view prefix, std::string id) {
  std::ranges::transform(id, id.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return LocalizationManager::GetText(std::string(prefix) + id);
}

}  // namespace

// Its object is shown only while the upgrade is active.
class CCUpgradeDisplay : public Component {
 public:
  static void Describe(TypeOf<CCUpgradeDisplay>& type) {
    type.Base<Component>()
        .Field("upgradeId", &CCUpgradeDisplay::upgradeId)
        .Field("button", &CCUpgradeDisplay::button)
        .Field("nameLabel", &CCUpgradeDisplay::nameLabel)
        .Field("descriptionLabel", &CCUpgradeDisplay::descriptionLabel)
        .Field("levelLabel", &CCUpgradeDisplay::levelLabel)
        .Field("maxLevelLabel", &CCUpgradeDisplay::maxLevelLabel)
        .Field("percentMaxFillBar", &CCUpgradeDisplay::percentMaxFillBar)
        .Field("onUpgradeSuccess", &CCUpgradeDisplay::onUpgradeSuccess);
  }

 private:
  // Fills the entry once and then listens for level-ups. Name and description depend on the id
  // alone and are set only here; whatever changes with the level is left to Refresh. An inactive
  // upgrade gets its texts too, though its object is hidden.
  void WhenCreated() override {
    Owner().SetActive(CCUpgradeManager::IsUpgradeActive(upgradeId));
    nameLabel->SetText(TextOf(UpgradeHeaderPrefix, upgradeId));
    descriptionLabel->SetText(TextOf(UpgradeBodyPrefix, upgradeId));
    Refresh();
    // The event is shared by all upgrades and carries the id of the one that rose, so an entry has
    // to pass over the others.
    CCUpgradeManager::OnUpgradeLevelUp() += {this, [this](const std::string& id) {
                                               if (upgradeId == id) Refresh();
                                             }};
  }
  // Redraws whatever depends on the level, reading it anew from the manager and keeping no copy
  // here. It can be called at any time and any number of times.
  void Refresh() {
    const int level = CCUpgradeManager::GetCurrentUpgradeLevel(upgradeId);
    const bool isMax = CCUpgradeManager::IsMaxLevel(upgradeId);
    // Stored levels begin at 0 while the player counts from 1: a stored 0 is shown as 1, a stored
    // 3 as 4.
    levelLabel->SetText(LocalizationManager::GetText(LocIds::CaverneventUpgradesLabelLevel,
                                                     LocalizationManager::GetNumberValueFormatter(level + 1)));
    maxLevelLabel->SetText(LocalizationManager::GetText(LocIds::CaverneventUpgradesLabelMaxlevel));
    // The label for the highest level and the button take turns: one of them is on whenever the
    // other is off.
    maxLevelLabel->Owner().SetActive(isMax);
    button->Owner().SetActive(!isMax);
    // The button is set up again at each refresh because both its price and its last category
    // belong to one level. At stored level 2 it asks the price of the step to 3 and carries
    // "level_3", the level which that purchase will store.
    button->Setup(CCUpgradeManager::GetUpgradeCost(upgradeId), {this, &CCUpgradeDisplay::LevelUp},
                  {"event_cc_upgrade", upgradeId, "level_" + std::to_string(level + 1)});
    // Both numbers are cast first, since dividing the ints would give 0 until the last level.
    // Level 2 of 5 fills 0.4 of the bar. The maximum is never 0: the data check demands at least
    // 1, and an unknown id gives 1.
    percentMaxFillBar->SetFillAmount(static_cast<float>(level) /
                                     static_cast<float>(CCUpgradeManager::GetMaxUpgradeLevel(upgradeId)));
  }
  // Runs as the button's callback, after the price is taken. The new look doesn't come from here:
  // TryLevelUp raises the level event, and the listener from WhenCreated refreshes. The scene's
  // event follows only if the level really rose.
  void LevelUp() {
    if (CCUpgradeManager::TryLevelUp(upgradeId)) onUpgradeSuccess.Raise();
  }

  ::Data::DataIdsDiggerUpgradeId upgradeId;
  Ref<Gameplay::Economy::CurrencyDependentButton> button;
  Ref<Label> nameLabel;
  Ref<Label> descriptionLabel;
  Ref<Label> levelLabel;
  Ref<Label> maxLevelLabel;
  Ref<Image> percentMaxFillBar;
  SceneEvent<> onUpgradeSuccess;
};
static const Registered<CCUpgradeDisplay> registeredDisplay;

// Whether any upgrade can be had, at first and with every change of the event's coins.
class CCUpgradeAvailableNotification : public Component {
 public:
  static void Describe(TypeOf<CCUpgradeAvailableNotification>& type) {
    type.Base<Component>().Field("onSetAnyReady", &CCUpgradeAvailableNotification::onSetAnyReady);
  }

 private:
  // The listener hears only later changes of the wallet, so the state at the start has to be told
  // once by hand.
  void WhenCreated() override {
    // Asks the manager afresh each time and passes on the answer even if it is the same as before,
    // so receivers must bear repeated values.
    const auto tell = [this] { onSetAnyReady.Raise(CCUpgradeManager::AnyUpgradesReady()); };
    CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency)->OnTotalUpdated() += {this, tell};
    tell();
  }

  SceneEvent<bool> onSetAnyReady;
};
static const Registered<CCUpgradeAvailableNotification> registeredNotification;

// Lets the machine glow while it could be better.
class CCDiggerUpgradeReadyFX : public Component {
 public:
  // May be called again and again with the same value. While a glow is running only the flag
  // changes, and the glow reads it at its end; starting another here would have two of them
  // tinting one outline. Turning it off doesn't cut the glow short: it still fades to the inactive
  // colour.
  void SetUpgradeReadyState(bool isReady) {
    isUpgradeReady = isReady;
    if (isReady && !activeSequence.IsPlaying()) PlayCycle();
  }

  static void Describe(TypeOf<CCDiggerUpgradeReadyFX>& type) {
    type.Base<Component>()
        .Field("outline", &CCDiggerUpgradeReadyFX::outline)
        .Field("activeColor", &CCDiggerUpgradeReadyFX::activeColor)
        .Field("inactiveColor", &CCDiggerUpgradeReadyFX::inactiveColor)
        .Operation("SetUpgradeReadyState", &CCDiggerUpgradeReadyFX::SetUpgradeReadyState);
  }

 private:
  // Each glow ends before anybody asks whether there is to be another.
  void PlayCycle() {
    // This is where the loop stops. The sequence calls PlayCycle as its last step, so once the
    // flag is off the outline rests at the inactive colour.
    if (!isUpgradeReady) return;
    const auto glowTo = [this](Color color) {
      return Tweens::Tint(
          *outline, "outline", [this] { return outline->Color(); }, [this](Color next) { outline->SetColor(next); },
          color, kGlowSeconds);
    };
    // Up, down, then back into PlayCycle: a cycle lasts two seconds and repeats for as long as the
    // flag stays on.
    activeSequence = Tween(*this)
                         .Then(glowTo(activeColor))
                         .Then(glowTo(inactiveColor))
                         .Call({this, &CCDiggerUpgradeReadyFX::PlayCycle});
    activeSequence.Play();
  }

  Ref<SpriteRenderer> outline;
  Color activeColor;
  Color inactiveColor;
  // Kept as a member so that SetUpgradeReadyState can ask whether a glow is still running.
  Tween activeSequence;
  bool isUpgradeReady = false;
};
static const Registered<CCDiggerUpgradeReadyFX> registeredGlow;

}  // namespace Events::CrystalCavern
