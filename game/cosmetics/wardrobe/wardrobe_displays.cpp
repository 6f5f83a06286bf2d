// The parts of the wardrobe's screen beside the grid: slots, the sums of buffs, and the preview of an item.
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_item_popup.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/cosmetics/wardrobe/wardrobe_calls.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/hud/doors.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::TypeOf;

// Shows one slot of the outfit. The first drawing and later slot events share OnSlotUpdated, so
// both give the same picture.
class CosmeticSlotDisplay : public Component {
 public:
  static void Describe(TypeOf<CosmeticSlotDisplay>& type) {
    type.Base<Component>()
        .Field("slotId", &CosmeticSlotDisplay::slotId)
        .Field("itemDisplay", &CosmeticSlotDisplay::itemDisplay)
        .Field("lockedIconHolder", &CosmeticSlotDisplay::lockedIconHolder)
        .Field("roomIcon", &CosmeticSlotDisplay::roomIcon);
  }

 private:
  void WhenStarted() override {
    // Events tell of changes only, so the present state is drawn here; its own id gets the call
    // past the filter.
    OnSlotUpdated(slotId);
    CosmeticManager::OnSlotUpdated() += {this, &CosmeticSlotDisplay::OnSlotUpdated};
    // Not filtered by slot: an item is in one slot at a time, so putting it on elsewhere can
    // change what is left for this one.
    CosmeticManager::OnEquippedItemsChanged() += {this, &CosmeticSlotDisplay::RefreshRoom};
    // A pack may have brought what the worn item needs for its next level.
    CosmeticManager::OnInventoryUpdated() += {this, [this] { OnSlotUpdated(slotId); }};
  }

  void OnSlotUpdated(const std::string& updatedSlot) {
    if (updatedSlot != slotId) return;
    const CosmeticRecord item = CosmeticManager::GetSlotItem(slotId);
    // An empty slot gives null. The tile is then switched off, and Setup is only called with a
    // real record.
    itemDisplay->Owner().SetActive(item != nullptr);
    if (item) itemDisplay->Setup(item);
    lockedIconHolder->SetActive(!CosmeticManager::GetSlotUnlockedState(slotId));
    RefreshRoom();
  }

  void RefreshRoom() { roomIcon->SetActive(CosmeticManager::CanFillSlot(slotId)); }

  CosmeticSlotId slotId;
  Ref<CosmeticItemTile> itemDisplay;
  Ref<engine::Object> lockedIconHolder;
  Ref<engine::Object> roomIcon;  // While the slot can be filled.
};
const Registered<CosmeticSlotDisplay> slotDisplay;

class CosmeticCurrentBuffDisplay : public Component {
 public:
  static void Describe(TypeOf<CosmeticCurrentBuffDisplay>& type) {
    type.Base<Component>()
        .Field("allProfitLabel", &CosmeticCurrentBuffDisplay::allProfitLabel)
        .Field("buffsLabel", &CosmeticCurrentBuffDisplay::buffsLabel);
  }

 private:
  void WhenStarted() override {
    WornBuffs::OnChanged() += {this, &CosmeticCurrentBuffDisplay::Refresh};
    Refresh();
  }

  // Rebuilds both labels from scratch, so a friend's line vanishes again once the manager returns
  // "-", its text for no profit.
  void Refresh() {
    allProfitLabel->SetText(CosmeticManager::GetCurrentAllProfitBuff());
    using Texts = Zorv::Localization::LocalizationManager;
    std::vector<std::string> buffs = CosmeticManager::GetCurrentPlayerBuffStrings();
    // The sum above falls again when the friend leaves.
    if (const std::string ofFriend = CosmeticManager::GetAllHelperProfitBuff(); ofFriend != "-") {
      // Goes into a local list, ahead of the player's buffs: a friend's profit and one buff of the
      // player give two lines.
      buffs.insert(buffs.begin(), Texts::GetText("cosmetic_friend_effect") + " " + ofFriend);
    }
    // Tested after the insertion, so a friend's profit alone keeps the text for no buffs away.
    buffsLabel->SetText(buffs.empty() ? Texts::GetText("label_cosmetic_nobuffs") : engine::Join(buffs, "\n"));
  }

  Ref<engine::Label> allProfitLabel;
  Ref<engine::Label> buffsLabel;
};
const Registered<CosmeticCurrentBuffDisplay> currentBuffDisplay;

class CosmeticOwnedEffectTotalDisplay : public Component {
 public:
  static void Describe(TypeOf<CosmeticOwnedEffectTotalDisplay>& type) {
    type.Base<Component>().Field("label", &CosmeticOwnedEffectTotalDisplay::label);
  }

 private:
  // Draws at each enabling, since events raised while it was disabled went unheard.
  void WhenEnabled() override {
    CosmeticManager::OnInventoryUpdated() += {this, &CosmeticOwnedEffectTotalDisplay::Refresh};
    CosmeticManager::OnItemLevelUp() += {this, &CosmeticOwnedEffectTotalDisplay::Refresh};
    Refresh();
  }
  // Must take off the same handlers that WhenEnabled puts on, or they would pile up with each
  // enabling.
  void WhenDisabled() override {
    CosmeticManager::OnInventoryUpdated() -= {this, &CosmeticOwnedEffectTotalDisplay::Refresh};
    CosmeticManager::OnItemLevelUp() -= {this, &CosmeticOwnedEffectTotalDisplay::Refresh};
  }

  void Refresh() {
    label->SetText(Zorv::Localization::LocalizationManager::GetText("cosmetic_owned_effect_total") + " " +
                   CosmeticManager::GetCurrentOwnedAllProfitBuff());
  }

  Ref<engine::Label> label;
};
const Registered<CosmeticOwnedEffectTotalDisplay> ownedEffectTotalDisplay;

class CosmeticRequestItemPreviewHandler : public Component {
 public:
  static void Describe(TypeOf<CosmeticRequestItemPreviewHandler>& type) {
    type.Base<Component>().Field("previewPopup", &CosmeticRequestItemPreviewHandler::previewPopup);
  }

 private:
  void WhenCreated() override {
    CosmeticManager::OnRequestCosmeticPreview() += {this, &CosmeticRequestItemPreviewHandler::Preview};
  }

  // What the player owns is shown as it is, and can be worn there.
  void Preview(const std::string& itemId) {
    // Null means that there is no record to show, so the popup gets a new instance made from the
    // id alone. Nothing here hands it to the manager, so a preview adds nothing to the wardrobe.
    const CosmeticRecord record = CosmeticManager::GetCosmeticFromItemId(itemId);
    previewPopup->Get<CosmeticItemPopup>().DisplayItem(record ? record
                                                              : std::make_shared<CosmeticInstanceData>(itemId));
  }

  Ref<Zorv::UI::OnDemand> previewPopup;
};
const Registered<CosmeticRequestItemPreviewHandler> requestItemPreviewHandler;

class CosmeticMainScreenHelper : public Component {
 public:
  void OnClose() { CosmeticManager::ClearUpgradedIds(); }

  static void Describe(TypeOf<CosmeticMainScreenHelper>& type) {
    type.Base<Component>().Operation("OnClose", &CosmeticMainScreenHelper::OnClose);
  }
};
const Registered<CosmeticMainScreenHelper> mainScreenHelper;

// "Wear the best", which looks off while nothing would change.
class EquipBestButton : public Component {
 public:
  // Refresh asks about the same two things, items to wear and pet slots to fill. A further step
  // here needs its own test there, or the button could stay off while there is work for it.
  void EquipBest() {
    CosmeticManager::RequestEquipOptimalCosmetics();
    CosmeticManager::FillPetSlots();
  }

  static void Describe(TypeOf<EquipBestButton>& type) {
    type.Base<Component>()
        .Field("button", &EquipBestButton::button)
        .Operation("EquipBest", &EquipBestButton::EquipBest);
  }

 private:
  // Advice can change with an item gained, a level, a slot opened or a change of outfit, hence
  // four events. Refresh takes no arguments and leaves out those that the events carry.
  void WhenStarted() override {
    CosmeticManager::OnEquippedItemsChanged() += {this, &EquipBestButton::Refresh};
    CosmeticManager::OnSlotUpdated() += {this, &EquipBestButton::Refresh};
    CosmeticManager::OnInventoryUpdated() += {this, &EquipBestButton::Refresh};
    CosmeticManager::OnItemLevelUp() += {this, &EquipBestButton::Refresh};
    Refresh();
  }

  void Refresh() {
    const bool hasAdvice = !CosmeticManager::GenerateRecommendations().items.empty();
    // Either is enough: with an empty list of advice and one pet slot to fill, the button stays
    // on.
    button->SetInteractable(hasAdvice || CosmeticManager::AnyPetSlotToFill());
  }

  Ref<engine::Button> button;
};
const Registered<EquipBestButton> equipBestButton;

// Lights up on the tab whose items are shown, which may also change what else is there.
class CategoryTab : public Component {
 public:
  static void Describe(TypeOf<CategoryTab>& type) {
    type.Base<Component>()
        .Field("category", &CategoryTab::category)
        .Field("inventory", &CategoryTab::inventory)
        .Field("highlight", &CategoryTab::highlight)
        .Field("shown", &CategoryTab::shown)
        .Field("hidden", &CategoryTab::hidden);
  }

 private:
  void WhenStarted() override {
    inventory->OnDisplayedItemsChanged += {this, &CategoryTab::Refresh};
    Refresh();
  }

  // Each tab works out its own state from the inventory, so no tab has to switch another off. When
  // the grid goes from hats to hands, one tab finds itself no longer current and the other finds
  // that it is.
  void Refresh() {
    const bool isCurrent = inventory->CurrentDisplayedCategory() == category.Value();
    highlight->SetActive(isCurrent);
    if (shown) shown->SetActive(isCurrent);
    if (hidden) hidden->SetActive(!isCurrent);
  }

  ::Data::DataIdsCosmeticCategory category;
  Ref<InventoryDisplay> inventory;
  Ref<engine::Object> highlight;
  Ref<engine::Object> shown;  // These two may be none.
  Ref<engine::Object> hidden;
};
const Registered<CategoryTab> categoryTab;

// Puts a dot on the portrait while there is something new in the wardrobe.
class WardrobeNews : public Component {
 public:
  static void Describe(TypeOf<WardrobeNews>& type) { type.Base<Component>(); }

 private:
  void WhenStarted() override {
    WardrobeCalls::Follow(this, &WardrobeNews::Refresh);
    Refresh();  // An egg that was ready at the start is known by now.
  }
  // While disabled it reports nothing new, so the dot is worked out again here.
  void WhenEnabled() override { Refresh(); }
  // Also when a poorer state is loaded, which has no wardrobe yet.
  void WhenDisabled() override { Tell(false); }

  // The subscriptions stay on while it is disabled. Without the first test, an event in that time
  // would bring back the dot that WhenDisabled took away.
  void Refresh() { Tell(IsActiveAndEnabled() && !WardrobeCalls::FirstCategory().empty()); }
  // Filed under the owner's name, as 0 or 1 whatever the number of new items.
  void Tell(bool isNew) { Game::UI::Doors::SetWaiting(Game::UI::Door::Profile, Owner().Name(), isNew ? 1 : 0); }
};
const Registered<WardrobeNews> wardrobeNews;

}  // namespace

}  // namespace Gameplay::Cosmetics
