/*
 * Opens the store, scrolls it to a section and hides headings with nothing below them. StoreDoor
 * fetches the screen and calls ShowSection, which displays it, waits for the layout and raises a
 * scroll request. ScrollTo then starts the glide for the section it is given. The order matters: a
 * fresh opening puts the list at the top, so scrolling has to come after.
 */
#include "game/store/screen/store_screen.h"

#include <algorithm>
#include <utility>

#include "engine/animation/clip.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/store/store_requests.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Offers {

constexpr float kGlideSeconds = 0.3f;

void StoreScreen::OnDisplay() {
  UiScreen::OnDisplay();
  // Only the first display since a hide goes to the top. Displaying an open store again keeps its
  // place, but still raises OnOpened.
  if (!std::exchange(isOpen, true)) list->SetPosition({0, 1});  // The news stand at the top.
  OnOpened().Raise(*this);
}

void StoreScreen::OnHide() {
  UiScreen::OnHide();
  isOpen = false;
}

void StoreScreen::ShowSection(const std::string& sectionId) {
  Display(false);
  StartRoutine(ScrollWhenLaidOut(sectionId));
}

// At the first opening the sections are made and measured in the frame after.
engine::Routine StoreScreen::ScrollWhenLaidOut(std::string sectionId) {
  // The id was taken by value, as the caller's string may be gone after this wait.
  co_await engine::NextFrame{};
  co_await engine::NextFrame{};
  Game::UI::StoreScrollToSectionRequest::OnRequestScroll().Raise(sectionId);
}

void StoreScreen::ScrollTo(const engine::Ref<engine::UiRect>& section) {
  // A hidden section has no place worth scrolling to.
  if (section->Owner().IsActiveInHierarchy()) StartRoutine(GlideTo(section));
}

// Its heading comes to the upper edge, or as near as the end of the list allows.
engine::Routine StoreScreen::GlideTo(engine::Ref<engine::UiRect> section) {
  // The sizes below are wrong if a layout is still pending.
  engine::UiRect::LayOutNow();
  const engine::UiRect& content = list->Content();
  // The distance from the content's top to the section's: with a content top of 0, a section at
  // -500 and its upper edge 100 above that, it is 400.
  const float above = content.LocalRect().Max().y - section->Owner().LocalPosition().y - section->LocalRect().Max().y;
  const float range = content.Size().y - list->Viewport().Size().y;
  const float from = list->Position().y;
  // Position 1 is the top and 0 the end. 400 of a range of 800 gives 0.5, and 1000 is clamped to
  // the end. Without a range the list stays put, which also avoids dividing by zero.
  const float to = range > 0 ? 1 - std::clamp(above / range, 0.f, 1.f) : from;
  for (float time = 0; time < kGlideSeconds;) {
    // Unscaled, so it glides even when game time stands still. The last step has a share of 1 and
    // lands on the target.
    time += engine::Time::UnscaledDelta();
    const float share = engine::Eased(engine::Ease::Smooth, std::min(time / kGlideSeconds, 1.f));
    list->SetPosition({0, from + (to - from) * share});
    co_await engine::NextFrame{};
  }
}

void StoreScreen::Describe(engine::TypeOf<StoreScreen>& type) {
  type.Base<UiScreen>().Field("list", &StoreScreen::list).Operation("ScrollTo", &StoreScreen::ScrollTo);
}
static const engine::Registered<StoreScreen> screen;

// Its heading goes while nothing below it is for sale.
class StoreSection : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreSection>& type) {
    type.Base<engine::Component>().Field("heading", &StoreSection::heading);
  }

 private:
  void EachFrame() override {
    // The heading is a child too and must be left out, or it would keep itself on.
    heading->SetActive(std::ranges::any_of(
        Owner().Children(), [this](const engine::Object* child) { return child != heading && child->IsActiveSelf(); }));
  }

  engine::Ref<engine::Object> heading;
};
static const engine::Registered<StoreSection> section;

// Stands beside the store's OnDemand, for a StoreOpenRequestListener to call.
class StoreDoor : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreDoor>& type) {
    type.Base<engine::Component>().Operation("ShowSection", &StoreDoor::ShowSection);
  }

 private:
  void ShowSection(const std::string& sectionId) {
    Owner().Require<Zorv::UI::OnDemand>().Get<StoreScreen>().ShowSection(sectionId);
  }
};
static const engine::Registered<StoreDoor> door;

}  // namespace Gameplay::Offers
