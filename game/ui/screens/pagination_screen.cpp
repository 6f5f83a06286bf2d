/*
 * Pages stand side by side in a holder, and turning them means moving the holder: page i is in the
 * middle when its x is -offset * i. Turns and finished drags only choose currentIndex, and
 * EachFrame() then slides the holder there, unless a drag is moving it, and reports the progress
 * to the pages and to setScrollPercent. Setup() has to come first, as it places the pages and
 * makes the dots that Refresh() colours.
 */
#include "game/ui/screens/pagination_screen.h"

#include "engine/input/screen.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace Game::UI {

using namespace engine;

namespace {

constexpr float kSlideStrength = 12;
constexpr float kOtherDotsOpacity = 0.25f;
constexpr float kShortestFlick = 1.f / 20;  // Of the screen's width.
constexpr float kLongestFlickSeconds = 0.3f;

}  // namespace

void PaginationPage::UpdatePos(float holderX, float offset) const {
  // With an offset of 200, a page at 200 and the holder at -150 are 50 apart, which gives 1 - 0.25
  // = 0.75. The offset must not be 0.
  updatePosValue.Raise(1 - Clamp01(std::abs(position + holderX) / offset));
}

void PaginationPage::Describe(engine::TypeOf<PaginationPage>& type) {
  type.Base<engine::Component>().Field("updatePosValue", &PaginationPage::updatePosValue);
}
static const engine::Registered<PaginationPage> paginationPage;

void PaginationScreen::Setup() {
  // A second call would add another set of dots, so it only refreshes.
  if (std::exchange(setup, true)) return Refresh();
  for (const Ref<PaginationPage>& page : allPages) {
    // The number of dots made so far is this page's index, so it must be read before the new dot
    // is added: 0, 200, 400 for an offset of 200.
    const float place = offset * static_cast<float>(selections.size());
    page->Setup(place);
    Object& dot = selectionTemplate->Owner().Copy(selectionHolder.Get());
    selections.emplace_back(dot.Require<Image>());
    dot.SetActive(true);
    page->Owner().SetActive(true);
    page->Owner().SetLocalPosition({place, 0, 0});
    page->Owner().SetLocalScale(Vec3::One());
  }
  // From here on the count comes from the pages, whatever the scene gave for it.
  totalIndices = static_cast<int>(allPages.size());
  NavigateToIndex(0);
}

void PaginationScreen::Turn(int pages) {
  // The limits make Next() on the last page and Prev() on the first stay where they are. During a
  // drag the finger decides.
  if (!dragging) NavigateToIndex(Clamp(currentIndex + pages, 0, totalIndices - 1));
}

void PaginationScreen::OpenOnIndex(int index) {
  Setup();
  // A negative index only sets up, and leaves the current page as it is.
  if (index < 0) return;
  NavigateToIndex(index);
  // Puts the holder at its goal, so EachFrame() has no way left to slide.
  SetHolderX(-offset * static_cast<float>(index));
}

// The index is taken as given, so it must lie between 0 and totalIndices - 1. Turn() and
// GetNearestIndex() keep to that range themselves.
void PaginationScreen::NavigateToIndex(int index) {
  currentIndex = index;
  Refresh();
}

int PaginationScreen::GetNearestIndex(int indexOffset) const {
  // A flick is limited on the side it goes to. On page 2 of 5, with an offset of 200 and the
  // holder at -750, 3.75 rounds to 4 and a flick onwards makes 5, which is cut to 3. Without a
  // flick the whole row is open, and the result is 4.
  const int first = indexOffset < 0 ? std::max(currentIndex - 1, 0) : 0;
  const int last = indexOffset > 0 ? std::min(currentIndex + 1, totalIndices - 1) : totalIndices - 1;
  return Clamp(RoundToInt(-HolderX() / offset) + indexOffset, first, last);
}

void PaginationScreen::CloseScreen() { screenObject->SetActive(false); }

void PaginationScreen::Refresh() const {
  nextButton->Owner().SetActive(currentIndex < totalIndices - 1);
  for (int i = 0; i < std::ssize(selections); ++i) selections[i]->SetOpacity(i == currentIndex ? 1 : kOtherDotsOpacity);
}

void PaginationScreen::EachFrame() {
  const float goal = -offset * static_cast<float>(currentIndex);
  // Covers a share of the remaining way, so it slows down as it arrives: a fifth per frame at 60
  // frames a second. Unscaled time keeps it moving while the game is paused.
  if (!dragging) SetHolderX(Lerp(HolderX(), goal, kSlideStrength * Time::UnscaledDelta()));
  for (const Ref<PaginationPage>& page : allPages) page->UpdatePos(HolderX(), offset);
  setScrollPercent.Raise(1 - HolderX() / offset);
}

void PaginationScreen::WhenDragBegan(const PointerEvent& /*event*/) {
  dragging = true;
  dragStartTime = Time::UnscaledNow();
}

void PaginationScreen::WhenDragged(const PointerEvent& event) {
  if (dragging) holder->Move({event.movement.x, 0, 0});
}

void PaginationScreen::WhenDragEnded(const PointerEvent& event) {
  // WhenDisabled() may have ended the drag already, and then its end must not turn a page.
  if (!std::exchange(dragging, false)) return;
  const bool isFlick = Distance(event.position, event.pressPosition) > Screen::Size().x * kShortestFlick &&
                       Time::UnscaledNow() - dragStartTime < kLongestFlickSeconds;
  // A finger that moves to the right pulls the previous page in, hence -1.
  const int direction = event.position.x > event.pressPosition.x ? -1 : 1;
  NavigateToIndex(GetNearestIndex(isFlick ? direction : 0));
}

float PaginationScreen::HolderX() const { return holder->LocalPosition().x; }

void PaginationScreen::SetHolderX(float x) const {
  holder->SetLocalPosition({x, holder->LocalPosition().y, holder->LocalPosition().z});
}

void PaginationScreen::Describe(engine::TypeOf<PaginationScreen>& type) {
  type.Base<engine::Component>()
      .Field("totalIndices", &PaginationScreen::totalIndices)
      .Field("selectionTemplate", &PaginationScreen::selectionTemplate)
      .Field("selectionHolder", &PaginationScreen::selectionHolder)
      .Field("nextButton", &PaginationScreen::nextButton)
      .Field("setScrollPercent", &PaginationScreen::setScrollPercent)
      .Field("allPages", &PaginationScreen::allPages)
      .Field("offset", &PaginationScreen::offset)
      .Field("screenObject", &PaginationScreen::screenObject)
      .Field("holder", &PaginationScreen::holder)
      .Operation("Setup", &PaginationScreen::Setup)
      .Operation("Next", &PaginationScreen::Next)
      .Operation("Prev", &PaginationScreen::Prev)
      .Operation("OpenOnIndex", &PaginationScreen::OpenOnIndex)
      .Operation("NavigateToIndex", &PaginationScreen::NavigateToIndex)
      .Operation("OpenScreen", &PaginationScreen::OpenScreen)
      .Operation("CloseScreen", &PaginationScreen::CloseScreen);
}
static const engine::Registered<PaginationScreen> paginationScreen;

}  // namespace Game::UI
