// The panel beside a tapped station: what its product is worth, how far it is from the next star, and one more level.
#include <algorithm>

#include "engine/animation/particles.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/input/input.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "engine/ui/ui_pointer.h"
#include "engine/ui/ui_rect.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/floor/panels/sat_marks.h"
#include "game/floor/stations/hider_object.h"
#include "game/floor/stations/item_station.h"
#include "game/floor/stations/level_up_reward_popup.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/objects/object_pool.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/services/ui_focus_handler.h"
#include "loc_ids/product_upgrades_menu.h"

using namespace Gameplay;
using namespace Gameplay::Economy;
using engine::Ref;
using Game::Audio::AudioManager;
using Game::Vuz::MarrowfenSatHelper;
using Stage = CurrentLevelPropertiesAccessor;
using Stages::StageStar;
using Stages::StageStarHandling;
using Zorv::Haptic::HapticManager;
using Zorv::Lifecycle::LifecycleEventBroadcaster;

namespace UIHelper {

// Compares a screen point with the world corners of the rectangle, so the rectangle must belong to
// a canvas whose world units are screen pixels. Corners 0 and 2 are opposite ones and serve as
// minimum and maximum. In a rectangle from 0 to 1080, a point at x = 1200 comes back at 1080, and
// one at 500 is unchanged.
static engine::Vec2 ClampWorldToRectScreen(engine::Vec3 place, const engine::UiRect& boundary,
                                           const engine::Camera& camera) {
  const engine::Vec3 point = camera.WorldToScreenPoint(place);
  const auto corners = boundary.WorldCorners();
  return {engine::Clamp(point.x, corners[0].x, corners[2].x), engine::Clamp(point.y, corners[0].y, corners[2].y)};
}

}  // namespace UIHelper

class LevelUpRewardPopupPool : public Zorv::Helper::ExpandingObjectPoolGeneric<LevelUpRewardPopup> {
 public:
  static void Describe(engine::TypeOf<LevelUpRewardPopupPool>& type) {
    type.Base<ExpandingObjectPoolGeneric>().Field("popupTemplate", &LevelUpRewardPopupPool::popupTemplate);
  }

 private:
  // Dereferenced without a check, so the scene has to supply the template.
  LevelUpRewardPopup& ObjectOriginal() const override { return *popupTemplate; }

  Ref<LevelUpRewardPopup> popupTemplate;
};
static const engine::Registered<LevelUpRewardPopupPool> pool;

constexpr engine::Vec3 kFeetOfMiners{0, 0, -1.2F};  // From the station, with what is written there.

// In units of the canvas.
constexpr float kRoomForTail = 14;
// How far outside the bubble's edge the tail is anchored.
constexpr float kTailsMiddle = 2;
// The tail keeps this far from either end of its edge, where the outline is no longer straight.
constexpr float kRoundCorner = 44;
// The gap between the bubble and the news, where there is room for one.
constexpr float kRoomForNews = 4;
constexpr float kNewsBeyondRoom = 20;  // Up to the star bar, which the panel itself keeps a distance from.

// The panel is open exactly as long as it has a station. A press on a station is first only
// remembered; lifting the finger without a drag opens the panel, which then follows its station
// each frame. Whatever may change the product's numbers leads to RefreshDetails, which reads them
// all anew, so nothing shown here needs to be kept in step by hand.
class ItemUpgradePanel : public engine::Component {
 public:
  // None, or the station that it shows, closes it.
  void ShowItemUpgradePanel(ItemStation* station);
  // Switching the object off runs WhenDisabled, which forgets the station. So each way of closing,
  // also one from the scene, ends in the same state.
  void HideItemUpgradePanel() { Owner().SetActive(false); }
  void RefreshDetails();
  void RefreshSpellDisplays() const;

  static void Describe(engine::TypeOf<ItemUpgradePanel>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDisabled() override { currentStation = nullptr; }
  // The view can move beneath an open panel, so the place is worked out again each frame.
  void AfterUpdate() override { Place(); }

  void OnStationPressed(ItemStation* station);
  void OnCoverOpened();
  void AwaitLift();

  // Needs a station. Callers check for one first, or run from the button of an open panel.
  int Product() const { return currentStation->ItemId(); }
  void Place() const;
  void PlaceBubble(const engine::Camera& camera) const;
  void TurnToStation(bool isAbove, float signsPlace, float roomBeyond) const;
  void ShowFacts(int level) const;
  void ShowMilestones(int level) const;
  void OfferNextLevel(int level);
  void BuyLevel();
  void CelebrateStar(const StageStar& star) const;

  Ref<engine::Object> upgradePanelHolder;  // For a product that is built,
  Ref<engine::Object> unlockPanelHolder;   // and for one that isn't.
  Ref<engine::UiRect> safeArea;
  Ref<engine::UiRect> bubble;
  Ref<engine::UiRect> tail;
  Ref<engine::UiRect> news;  // What a purchase brought, on the side away from the station.
  Ref<engine::Image> itemIcon;
  Ref<engine::Label> nameLabel;
  Ref<engine::Label> levelLabel;
  Ref<engine::Label> valueLabel;
  Ref<engine::Label> processTimeLabel;
  Ref<engine::Image> progressBar;
  Ref<LevelUpRewardPopupPool> popupPool;
  std::vector<Ref<engine::Toggle>> starCompleteToggles;
  std::vector<Ref<engine::Image>> satoshiIcons;
  Ref<engine::Image> nextSatPlaceholder;
  Ref<engine::Object> nextStarPlaceholder;
  Ref<CurrencyDependentButton> upgradeButton;
  Ref<engine::Particles> upgradedParticles;
  Ref<engine::Particles> starEarnedParticles;
  Ref<engine::Object> maxedDisplay;
  engine::Color boostedTextColor;
  std::shared_ptr<engine::Sprite> boostedBuyButtonSprite;
  std::shared_ptr<engine::Sprite> defaultBuyButtonSprite;
  Ref<engine::Object> spellActiveIconHolder;
  Ref<engine::Object> discountSpellIcon;
  Ref<engine::Object> speedBoostSpellIcon;
  engine::SceneEvent<> onOpenPopup;

  // Empty while the panel is closed.
  Ref<ItemStation> currentStation;
  Ref<ItemStation> pressedStation;  // Under a finger that may yet drag the view.
  // In unscaled time, so that a double tap is as quick in a slowed game.
  float openedAt = 0;
};

void ItemUpgradePanel::WhenCreated() {
  // Has to be read before a discount first swaps the sprite, or the boosted one would be taken for
  // the default.
  defaultBuyButtonSprite = upgradeButton->Owner().Require<engine::Image>().Sprite();
  // Connected for the component's whole life and not just while it is enabled, because a hidden
  // panel must hear the tap that opens it.
  ItemStation::ItemStationClickedEvent() += {this, &ItemUpgradePanel::OnStationPressed};
  HiderObject::OnHiderRevealed() += {this, &ItemUpgradePanel::OnCoverOpened};
  TemporaryItemSpeedBoostHandler::OnSpeedBoostsChanged() += {this, &ItemUpgradePanel::RefreshSpellDisplays};
  TemporaryItemUpgradeDiscountHandler::OnDiscountsChanged() += {this, &ItemUpgradePanel::RefreshSpellDisplays};
  // A spell that was learnt in front of it.
  Game::UI::UIFocusHandler::OnSetHasFocus() += {this, [this](bool hasFocus) {
                                                  if (!hasFocus && currentStation) RefreshDetails();
                                                }};
  // An unlock or a buff may change the product's value or time while the panel is open.
  UnlockManager::PostUnlockAdded() += {this, [this](int) { RefreshDetails(); }};
  GlobalBuffManager::OnBuffsModified() += {this, [this] {
                                             if (currentStation) RefreshDetails();
                                           }};
}

void ItemUpgradePanel::WhenStarted() {
  // A panel may be active in the scene from the start. One that has already been given a station
  // stays open.
  if (!currentStation) HideItemUpgradePanel();
}

void ItemUpgradePanel::OnStationPressed(ItemStation* station) {
  // A wait from an earlier press may still be running. Removing it first keeps the handler from
  // being connected twice.
  LifecycleEventBroadcaster::UpdateAction() -= {this, &ItemUpgradePanel::AwaitLift};
  // With no station there is nothing to wait for, and with the finger already up the tap is
  // complete.
  if (!station || !engine::Input::PointerIsHeld()) return ShowItemUpgradePanel(station);
  pressedStation = station;
  LifecycleEventBroadcaster::UpdateAction() += {this, &ItemUpgradePanel::AwaitLift};
}

// That was what the press was for, and the panel would lie over the next one to open.
void ItemUpgradePanel::OnCoverOpened() {
  // Emptying the field also calls off the waiting press: when the finger lifts, AwaitLift finds no
  // station and opens nothing.
  const Ref<ItemStation> pressed = std::exchange(pressedStation, {});
  // A panel that shows the pressed station itself may stay.
  if (pressed && pressed != currentStation) HideItemUpgradePanel();
}

void ItemUpgradePanel::AwaitLift() {
  // Runs at each update after a press. A finger that rests keeps it waiting, one that lifts opens
  // the panel, and one that drags drops the press, even if it lifts later over the same station.
  const bool isDrag = RaycastOnTouch::HasDragged();
  if (!isDrag && engine::Input::PointerIsHeld()) return;
  LifecycleEventBroadcaster::UpdateAction() -= {this, &ItemUpgradePanel::AwaitLift};
  // Taken out of the field before it is used, so the next press starts from an empty one.
  const Ref<ItemStation> station = std::exchange(pressedStation, {});
  if (!isDrag && station) ShowItemUpgradePanel(station.Get());
}

void ItemUpgradePanel::ShowItemUpgradePanel(ItemStation* station) {
  if (!station || currentStation == station) {
    // A double tap opens it too.
    const bool isSecondTap = engine::Time::UnscaledNow() - openedAt < engine::UiPointer::kSecondsOfDoubleTap;
    // If the limit were 0.3 seconds, a panel opened at 10.0 would survive a tap on its station at
    // 10.2 and close on one at 11.0. The same grace holds for a call without a station, as it is
    // the time since opening that counts.
    if (!currentStation || !isSecondTap) HideItemUpgradePanel();
    return;
  }
  openedAt = engine::Time::UnscaledNow();
  Owner().SetActive(true);
  AudioManager::Instance()->Play("StationPopupOpen");
  // The popups are shared by all stations, so the pool starts afresh for this one.
  popupPool->Reset();
  currentStation = station;
  // Needs the station that was just set. Done here so that the panel doesn't first appear where
  // the last station was.
  Place();
  onOpenPopup.Raise();
  RefreshDetails();
  RefreshSpellDisplays();
}

void ItemUpgradePanel::Place() const {
  const engine::Camera* camera = engine::Camera::Main();
  // Also runs in frames without a station or a main camera, and then leaves everything where it
  // is.
  if (!currentStation || !camera) return;
  const engine::Vec2 point =
      UIHelper::ClampWorldToRectScreen(currentStation->UiAnchor().Position(), *safeArea, *camera);
  // The panel itself sits at the station's anchor, held within the safe area. The bubble gets a
  // place of its own afterwards, since moving the panel would carry it along.
  Owner().SetPosition({point.x, point.y, 0});
  PlaceBubble(*camera);
}

// Over the station's sign, or under its miners if there is no room above: one sees whom a level pays.
void ItemUpgradePanel::PlaceBubble(const engine::Camera& camera) const {
  // Not clamped, unlike the panel's own place: the choice of side and the tail need to know where
  // the station really is.
  const engine::Vec3 sign = camera.WorldToScreenPoint(currentStation->UiAnchor().Position());
  const engine::Vec3 miners = camera.WorldToScreenPoint(currentStation->Owner().Position() + kFeetOfMiners);
  const auto corners = safeArea->WorldCorners();
  const engine::Rect room = engine::Rect::FromMinMax(ToVec2(corners[0]), ToVec2(corners[2]));
  // Pixels for each unit of the canvas. Corners and camera points are in pixels, so sizes and
  // distances are multiplied by it before they are compared.
  const float unit = engine::Canvas::RootAbove(Owner())->ScaleFactor();
  const engine::Vec2 size = bubble->Size() * unit;

  // Both candidates are heights of the bubble's lower edge. With a unit of 2, a bubble 600 pixels
  // high, a sign at 1500 and a room from 0 to 2000, above is 1528. The top would be at 2128, which
  // doesn't fit. With the miners at 1300, below is 1272 - 600 = 672, and that is taken.
  const float above = engine::Max(sign.y + kRoomForTail * unit, room.y);
  const float below = engine::Min(miners.y - kRoomForTail * unit, room.YMax()) - size.y;
  const bool fitsAbove = above + size.y <= room.YMax();
  const float foot = fitsAbove ? above : below;
  // The bubble stays inside the room, even if its middle then leaves the station. A sign at 100,
  // with a bubble 800 wide in a room from 0 to 1080, gives 400. The bubble must be narrower than
  // the room, or the two limits would cross.
  const float middle = engine::Clamp(sign.x, room.x + size.x / 2, room.XMax() - size.x / 2);
  // The position means the middle of the lower edge, so the bubble's pivot has to lie there.
  bubble->Owner().SetPosition({middle, foot, 0});

  // What is left between the bubble's far edge and the end of the room. Only above does it reach a
  // little further. For the bubble at 672 over a room that begins at 0 it is 672 pixels, or 336
  // units.
  const float roomBeyond = fitsAbove ? room.YMax() + kNewsBeyondRoom * unit - foot - size.y : foot - room.y;
  TurnToStation(fitsAbove, (sign.x - middle) / unit, roomBeyond / unit);
}

// In units of the canvas.
void ItemUpgradePanel::TurnToStation(bool isAbove, float signsPlace, float roomBeyond) const {
  // The height of the anchor on the edge that faces the station: 0 is the bubble's bottom, 1 its
  // top.
  const float edge = isAbove ? 0 : 1;
  const float inwards = isAbove ? 1 : -1;
  // A bubble 400 units wide gives 200 - 44 = 156. A sign 150 units to the left is met exactly,
  // while one at 190 is only pointed towards, from 156.
  const float reach = bubble->Size().x / 2 - kRoundCorner;
  tail->SetAnchors({0.5F, edge}, {0.5F, edge});
  tail->SetAnchoredPosition({engine::Clamp(signsPlace, -reach, reach), -inwards * kTailsMiddle});
  // The tail is drawn for a bubble above its station, and a negative height turns it over for one
  // below.
  tail->Owner().SetLocalScale({1, inwards, 1});

  // News that find no room before the HUD lie over the panel.
  const float distance = engine::Min(kRoomForNews, roomBeyond - news->Size().y);
  // Fixed to the far edge, with the pivot on the side that touches the bubble, so a positive
  // distance moves the news outwards on either side. News 50 high with 60 units of room get the
  // full gap of 4; with only 30 the distance is -20, and they overlap the bubble by that much.
  news->SetAnchors({0.5F, 1 - edge}, {0.5F, 1 - edge});
  news->SetPivot({0.5F, edge});
  news->SetAnchoredPosition({0, inwards * distance});
}

void ItemUpgradePanel::RefreshDetails() {
  if (!currentStation) return HideItemUpgradePanel();
  // Read once and handed on, so that all parts show the same level. Level 0 is a product that
  // isn't built yet.
  const int level = UpgradeManager::GetProductUpgradeLevel(Product());
  unlockPanelHolder->SetActive(level < 1);
  upgradePanelHolder->SetActive(level > 0);
  ShowFacts(level);
  ShowMilestones(level);
  OfferNextLevel(level);
}

void ItemUpgradePanel::ShowFacts(int level) const {
  using Texts = Zorv::Localization::LocalizationManager;
  itemIcon->SetSprite(Stage::GetProductSprite(Product()));
  nameLabel->SetText(Stage::GetProductName(Product()));
  levelLabel->SetText(
      Texts::GetText(LocIdsProductUpgradesMenu::HeaderUpgradeLevel, Texts::GetNumberValueFormatter(level)));
  valueLabel->SetText(Zorv::Helper::CurrencyHelper::CurrencyToString(Stage::GetProductValue(Product(), level)));

  const bool isBoosted = TemporaryItemSpeedBoostHandler::SpeedBoostActive(Product());
  // The tag is left open, so the colour lasts to the end of the label. The format drops needless
  // zeros: 1.5 becomes "1.5s" and 2 becomes "2s".
  processTimeLabel->SetText((isBoosted ? "<color=#" + boostedTextColor.ToHex() + ">" : "") +
                            engine::Format("{0:0.##}s", Stage::GetProductProcessTime(Product(), level)));
}

void ItemUpgradePanel::ShowMilestones(int level) const {
  const int product = Product();
  const int milestones = Stage::GetLevelRewardCount(product);
  const int reached = Stage::GetUnlockedLevelRewardCount(product, level);
  // Runs over the toggles that the scene provides, and hides those beyond the product's own
  // milestones. The list of sat icons must be at least as long, because at() throws past its end.
  for (int tier = 0; tier < std::ssize(starCompleteToggles); ++tier) {
    starCompleteToggles[tier]->Owner().SetActive(tier < milestones);
    starCompleteToggles[tier]->SetIsOn(tier < reached);
    ShowSatMark(*satoshiIcons.at(tier), MarrowfenSatHelper::HasSat(StageStar::OfLevelReward(product, tier)));
  }

  // The threshold reached last, as tiers count from 0. Before the first milestone this asks for
  // tier -1.
  const int from = Stage::GetLevelRewardThreshold(product, reached - 1);
  const int to = Stage::GetProductNextRewardThreshold(product, level);
  // The share of the way between two milestones: level 30 between 25 and 50 gives 5 / 25 = 0.2.
  // The casts keep this from becoming a whole number. After the last milestone the bar is full and
  // nothing is divided.
  progressBar->SetFillAmount(reached < milestones ? static_cast<float>(level - from) / static_cast<float>(to - from)
                                                  : 1);

  // The number of milestones reached is also the tier of the next one. After the last there is no
  // such tier, which hasNext rules out before the star is looked up.
  const auto next = StageStar::OfLevelReward(product, reached);
  const bool hasNext = reached < milestones && !StageStarHandling::GetHasCollectedStar(next.Id());
  // Where no sats can be earned, the next milestone is announced by an ordinary star. The two
  // placeholders never show together.
  const bool nextIsSat = MarrowfenSatHelper::HasSat(next) && Game::Vuz::VuzManager::CanEarnSats();
  ShowSatMark(*nextSatPlaceholder, hasNext && nextIsSat);
  nextStarPlaceholder->SetActive(hasNext && !nextIsSat);
}

void ItemUpgradePanel::OfferNextLevel(int level) {
  const int product = Product();
  // There is no separate highest level: the product is complete with its last milestone.
  const bool isMaxed = Stage::GetUnlockedLevelRewardCount(product, level) >= Stage::GetLevelRewardCount(product);
  maxedDisplay->SetActive(isMaxed);
  upgradeButton->Owner().SetActive(!isMaxed);
  const bool isDiscounted = TemporaryItemUpgradeDiscountHandler::DiscountActive(product);
  upgradeButton->Owner().Require<engine::Image>().SetSprite(isDiscounted ? boostedBuyButtonSprite
                                                                         : defaultBuyButtonSprite);
  // Set up again at each refresh, since price and action details depend on the level. An unbuilt
  // product is at level 0, so the price is that of level 1, its building. Stage 4 is reported as
  // "stage05", because the index counts from 0.
  upgradeButton->Setup(
      Stage::GetProductUpgradeCost(product, level + 1), {this, &ItemUpgradePanel::BuyLevel},
      {"station_upgrade", engine::FormatInvariant("stage{0:00}", Stages::StageManager::CurrentStage() + 1),
       Stage::GetProductForId(product)});
}

// The price button takes the price.
void ItemUpgradePanel::BuyLevel() {
  const int product = Product();
  // The level that is being bought, so it must be worked out before the level is added. The
  // milestone is looked up by this same number.
  const int level = UpgradeManager::GetProductUpgradeLevel(product) + 1;
  const ::Data::DataStageLevelReward* milestone = Stage::GetLevelReward(product, level);
  UpgradeManager::AddProductLevels(product, 1);

  AudioManager::Instance()->Play("StationUpgrade", AudioManager::DefaultPosition(), 0.85F);
  upgradedParticles->Play();
  // The first level builds the station, which has a star of its own besides those of the
  // milestones.
  if (level == 1) CelebrateStar(StageStar::OfProduct(product));
  HapticManager::Haptic(Zorv::Haptic::HapticType::Light);
  HapticManager::Haptic("StationUpgrade");

  if (milestone) {
    // Each further reward gets half a second more than the one before: three of them are given 3,
    // 3.5 and 4.
    float seconds = 3;
    for (const auto& reward : milestone->LevelRewardInfos()) {
      popupPool->GetFirstAvailableObject().ShowLevelReward(reward, seconds);
      seconds += 0.5F;
    }
    HapticManager::Haptic("StationMilestone");
    // One star, however many rewards the milestone has. Its number counts from 1 and tiers from 0,
    // so star 1 is tier 0.
    CelebrateStar(StageStar::OfLevelReward(product, milestone->starNumber - 1));
  }
  // Comes last, to show the new level with its progress and to put the next price on the button.
  RefreshDetails();
}

// The star itself is sent flying by the bar that counts it.
void ItemUpgradePanel::CelebrateStar(const StageStar& star) const {
  AudioManager::Instance()->Play("StationLevelUp");
  starEarnedParticles->Play();
  // The request decides whether there is a sat to get. If it says no, only the sound and the
  // particles remain.
  if (MarrowfenSatHelper::RequestAddSat(star)) SendSatFlying(starEarnedParticles->Owner().Position());
}

void ItemUpgradePanel::RefreshSpellDisplays() const {
  // Spells also change while the panel is closed, and then there is no product to ask about.
  if (!currentStation) return;
  const bool isDiscounted = TemporaryItemUpgradeDiscountHandler::DiscountActive(Product());
  const bool isBoosted = TemporaryItemSpeedBoostHandler::SpeedBoostActive(Product());
  discountSpellIcon->SetActive(isDiscounted);
  speedBoostSpellIcon->SetActive(isBoosted);
  // The holder shows with either spell, so it must not depend on one alone. Price, button sprite
  // and the colour of the time belong to RefreshDetails.
  spellActiveIconHolder->SetActive(isDiscounted || isBoosted);
}

// The default button sprite isn't listed, as WhenCreated takes it from the button. The stations
// are set only while the game runs.
void ItemUpgradePanel::Describe(engine::TypeOf<ItemUpgradePanel>& type) {
  using Self = ItemUpgradePanel;
  type.Base<engine::Component>()
      .Field("upgradePanelHolder", &Self::upgradePanelHolder)
      .Field("unlockPanelHolder", &Self::unlockPanelHolder)
      .Field("safeArea", &Self::safeArea)
      .Field("bubble", &Self::bubble)
      .Field("tail", &Self::tail)
      .Field("news", &Self::news)
      .Field("itemIcon", &Self::itemIcon)
      .Field("nameLabel", &Self::nameLabel)
      .Field("levelLabel", &Self::levelLabel)
      .Field("valueLabel", &Self::valueLabel)
      .Field("processTimeLabel", &Self::processTimeLabel)
      .Field("progressBar", &Self::progressBar)
      .Field("popupPool", &Self::popupPool)
      .Field("starCompleteToggles", &Self::starCompleteToggles)
      .Field("satoshiIcons", &Self::satoshiIcons)
      .Field("nextSatPlaceholder", &Self::nextSatPlaceholder)
      .Field("nextStarPlaceholder", &Self::nextStarPlaceholder)
      .Field("upgradeButton", &Self::upgradeButton)
      .Field("upgradedParticles", &Self::upgradedParticles)
      .Field("starEarnedParticles", &Self::starEarnedParticles)
      .Field("maxedDisplay", &Self::maxedDisplay)
      .Field("boostedTextColor", &Self::boostedTextColor)
      .Field("boostedBuyButtonSprite", &Self::boostedBuyButtonSprite)
      .Field("spellActiveIconHolder", &Self::spellActiveIconHolder)
      .Field("discountSpellIcon", &Self::discountSpellIcon)
      .Field("speedBoostSpellIcon", &Self::speedBoostSpellIcon)
      .Field("onOpenPopup", &Self::onOpenPopup)
      .Operation("HideItemUpgradePanel", &Self::HideItemUpgradePanel);
}
static const engine::Registered<ItemUpgradePanel> registered;
