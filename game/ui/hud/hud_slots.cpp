/*
 * Shares a few places at the HUD's right edge among buttons by weight, and leaves a mark on the
 * doors of those left out. A HudSlot joins the first HudSlots it finds when it starts. After that,
 * going on or off, a tap on an offer or a change of urgency leads to ShareOut, which calls
 * TakePlace on each member that asks. A button without a place stays on but transparent, since
 * switching it off would withdraw its request.
 */
#include "game/ui/hud/hud_slots.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/ui_rect.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/hud/told.h"

namespace Game::UI {

void HudSlot::Ask(engine::Object& button, Game::UI::Weight weight, Door door) {
  HudSlot* slot = button.Get<HudSlot>();
  if (!slot) slot = &button.Add<HudSlot>();
  slot->weight = weight;
  slot->door = door;
  button.SetActive(true);
  // SetActive does nothing for a button that asks already, so a new weight needs this.
  if (slot->slots) slot->slots->ShareOut();
}

void HudSlot::WhenStarted() {
  const std::vector<HudSlots*> found = engine::Scenes::All<HudSlots>(engine::Include::Inactive);
  if (found.empty()) return;
  slots = found.front();
  slots->Join(*this);
  // An earlier WhenEnabled found no slots and left isAsking false, so the request is made here.
  SetAsking(true);
  if (auto* button = Owner().Get<engine::Button>()) button->OnClick() += {this, &HudSlot::NoteLookedAt};
}

void HudSlot::SetWanted(bool isWanted) {
  if (!isWanted) Told::Forget(Owner().Name());
  Owner().SetActive(isWanted);
}

void HudSlot::NoteLookedAt() {
  if (weight > Game::UI::Weight::Offer || !Owner().IsActiveSelf()) return;
  Told::Note(Owner().Name());
  if (slots) slots->ShareOut();
}

bool HudSlot::WasLookedAt() const { return Told::Has(Owner().Name()); }

void HudSlot::WhenEnabled() { SetAsking(true); }

void HudSlot::WhenDisabled() {
  SetAsking(false);
  // ShareOut passes over whoever doesn't ask, so the mark on the door has to be taken off here.
  Doors::SetWaiting(door, Owner().Name(), 0);
}

void HudSlot::SetAsking(bool asks) {
  if (!slots || std::exchange(isAsking, asks) == asks) return;
  slots->ShareOut();
}

void HudSlot::TakePlace(std::optional<int> place, float spacing) {
  auto& rect = engine::UiRect::Of(Owner());
  rect.SetAnchors({1, 1}, {1, 1});
  rect.SetPivot({1, 1});
  // With a spacing of 80, place 1 lies 80 to the left of place 0.
  rect.SetAnchoredPosition({-spacing * static_cast<float>(place.value_or(0)), 0});
  hasPlace = place.has_value();
  ShowUnlessCovered();
  Doors::SetWaiting(door, Owner().Name(), place || WasLookedAt() ? 0 : 1, weight);
}

// A station's panel would leave half a button, and half a word.
void HudSlot::ShowUnlessCovered() {
  auto* group = Owner().Get<engine::CanvasGroup>();
  if (!group) group = &Owner().Add<engine::CanvasGroup>();
  const bool isSeen = hasPlace && !ReadingPlace::Covers(engine::UiRect::Of(Owner()));
  group->SetOpacity(isSeen ? 1 : 0);
  group->SetBlocksInput(isSeen);
}

void HudSlot::Describe(engine::TypeOf<HudSlot>& type) {
  type.Base<engine::Component>()
      .Field("weight", &HudSlot::weight)
      .Field("door", &HudSlot::door)
      .Operation("SetWanted", &HudSlot::SetWanted)
      .Operation("NoteLookedAt", &HudSlot::NoteLookedAt);
}
static const engine::Registered<HudSlot> registeredSlot;

void HudSlots::WhenCreated() {
  Attention::OnChanged() += {this, [this] {
                               const bool isUrgent = Attention::IsUrgent();
                               // The new state is stored before ShareOut, so the same news
                               // arriving meanwhile ends here.
                               if (std::exchange(isQuiet, isUrgent) != isUrgent) ShareOut();
                             }};
}

void HudSlots::Join(HudSlot& slot) {
  slot.Owner().SetParent(&Owner(), engine::Keep::LocalPlacement);
  members.emplace_back(&slot);
}

void HudSlots::ShareOut() {
  std::erase_if(members, [](const auto& member) { return !member; });
  std::ranges::stable_sort(members, std::greater(), [](const auto& member) { return member->Weight(); });
  int next = 0;
  // A copy, since TakePlace raises door events, and a listener that leads back to Join or ShareOut
  // would change members under the loop.
  for (const auto& member : std::vector(members)) {
    if (!member->IsAsking()) continue;
    // Heavier members come first, so an offer finds next at 0 only if none of them got a place.
    const bool mayShow = member->Weight() > Weight::Offer || (next == 0 && !member->WasLookedAt());
    const bool hasPlace = mayShow && next < places && !isQuiet;
    member->TakePlace(hasPlace ? std::optional(next++) : std::nullopt, spacing);
  }
}

void HudSlots::Describe(engine::TypeOf<HudSlots>& type) {
  type.Base<engine::Component>().Field("places", &HudSlots::places).Field("spacing", &HudSlots::spacing);
}
static const engine::Registered<HudSlots> registeredSlots;

}  // namespace Game::UI
