// How rectangles settle: a change marks the highest rectangle that it can affect, and only marked ones are laid out.
#include <limits>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_rect.h"

namespace engine {
namespace {

// A layout may mark others. What is still marked after so many rounds waits for the next frame.
constexpr int kMostRounds = 4;

struct State {
  std::vector<Ref<UiRect>> marked;
  bool isLayingOut = false;
};
constinit Static<State> state;

const FrameTask settle(FramePhase::Layout, &UiRect::LayOutNow);

const Layout* WorkingLayout(const Object& object) {
  const Layout* layout = object.Get<Layout>();
  return layout && layout->IsEnabled() ? layout : nullptr;
}

}  // namespace

// The rectangle whose layout places this one.
UiRect* UiRect::Arranger() const {
  const Object* parent = Owner().Parent();
  return parent && !ignoreLayout && WorkingLayout(*parent) ? parent->Get<UiRect>() : nullptr;
}

void UiRect::MarkArranger() {
  if (UiRect* arranger = Arranger()) arranger->MarkLayoutDirty();
}

void UiRect::MarkLayoutDirty() {
  if (!Owner().IsActiveInHierarchy()) return;
  const bool hasFixedSize = RuleAlong(0) == Extent::Rule::Fixed && RuleAlong(1) == Extent::Rule::Fixed;
  UiRect* arranger = hasFixedSize ? nullptr : Arranger();
  arranger ? arranger->MarkLayoutDirty() : Enqueue();
}

void UiRect::Enqueue() {
  if (isQueued || !Owner().IsActiveInHierarchy()) return;
  const bool fits = RuleAlong(0) == Extent::Rule::Fit || RuleAlong(1) == Extent::Rule::Fit;
  if (!fits && !WorkingLayout(Owner())) return;
  isQueued = true;
  state->marked.emplace_back(this);
}

void UiRect::LayOutNow() {
  if (state->marked.empty() || state->isLayingOut) return;
  state->isLayingOut = true;
  for (int round = 0; round < kMostRounds; ++round) {
    for (const Ref<UiRect>& rect : std::exchange(state->marked, {})) {
      if (rect && std::exchange(rect->isQueued, false)) Guarded(rect.Get(), [&] { LayOut(rect->Owner()); });
    }
  }
  state->isLayingOut = false;
}

void UiRect::LayOut(const Object& object) {
  if (!object.IsActiveInHierarchy()) return;
  if (UiRect* rect = object.Get<UiRect>()) {
    if (!rect->Arranger()) rect->FitContent();
    rect->isQueued = false;
  }
  if (const Layout* layout = WorkingLayout(object)) layout->Arrange();
  // By number, since a layout of the game's own may add and move objects.
  for (size_t i = 0; i < object.Children().size(); ++i) LayOut(*object.Children()[i]);
}

void UiRect::FitContent() {
  Vec2 fitted = Size();
  if (RuleAlong(0) == Extent::Rule::Fit) fitted.x = NaturalWidth();
  if (RuleAlong(1) == Extent::Rule::Fit) fitted.y = NaturalHeight(fitted.x);
  if (fitted != Size()) Resize(fitted);
}

float UiRect::NaturalWidth() const {
  return RuleAlong(0) == Extent::Rule::Fixed ? Size().x : ContentSize(std::numeric_limits<float>::infinity()).x;
}

float UiRect::NaturalHeight(float atWidth) const {
  return RuleAlong(1) == Extent::Rule::Fixed ? Size().y : ContentSize(atWidth).y;
}

// A layout speaks for its object: an image beside it is only its background.
Vec2 UiRect::ContentSize(float atWidth) const {
  if (const Layout* layout = WorkingLayout(Owner())) return layout->ContentSize(atWidth);
  Vec2 largest;
  for (const UiComponent* content : Owner().All<UiComponent>()) {
    if (content->IsEnabled()) largest = Max(largest, content->ContentSize(atWidth));
  }
  return largest;
}

}  // namespace engine
