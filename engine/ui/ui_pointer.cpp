#include "engine/ui/ui_pointer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_hits.h"

namespace engine {
namespace {

// How far a finger may wobble in a tap, as a share of the screen's shorter side.
constexpr float kDragThreshold = 10.0f / Screen::kReferenceWidth;

// 9 mm, as such a share too.
constexpr float kFingerWidth = 71.0f / Screen::kReferenceWidth;

struct Tap {
  double at = -UiPointer::kSecondsOfDoubleTap;
  Vec2 position;
  Watch layer;  // None if it hit the world.
};

struct State {
  PointerEvent event;
  Ref<Object> hovered;
  // Of the press under way.
  Ref<Object> pressHit;
  Ref<Object> pressed;
  Ref<Object> clickable;
  Ref<Object> dragged;
  bool isStray = false;
  Tap lastTap;  // The last that something answered.
  Ref<Component> keyboard;
  // The one that is the pointer while finger 0 is taken by a FingerHandler, and all that are taken.
  int standIn = 0;
  std::vector<int> taken;
};
constinit Static<State> state;

template <class Handler>
Handler* AsWorking(Component* component) {
  return component->IsActiveAndEnabled() ? component->As<Handler>() : nullptr;
}

// An event never climbs out of its layer: a drag on an open dropdown doesn't scroll the list that holds it.
template <class Handler, class Wish = bool (*)(const Handler&)>
Object* FirstHandling(Object* hit, Wish wants = [](const Handler&) { return true; }) {
  const Object* shut = hit ? ShutGroupAbove(*hit) : nullptr;
  for (Object* object = hit; object; object = object->Parent()) {
    const bool handles = std::ranges::any_of(object->Components(), [&](const std::shared_ptr<Component>& component) {
      const Handler* handler = AsWorking<Handler>(component.get());
      return handler && wants(*handler);
    });
    if (handles && !(shut && object->IsBelow(*shut))) return object;
    if (!Canvas::BelongsToLayerAbove(*object)) break;
  }
  return nullptr;
}

template <class Handler, class Parameter, class Argument>
void Send(const Ref<Object>& target, void (Handler::*step)(Parameter), const Argument& argument) {
  if (!target) return;
  for (Component* component : target->All<Component>()) {
    if (Handler* handler = AsWorking<Handler>(component)) Guarded(component, [&] { (handler->*step)(argument); });
  }
}

void Hover(Object* hit) {
  Object* const target = FirstHandling<HoverHandler>(hit);
  if (state->hovered == target) return;
  Send(std::exchange(state->hovered, target), &HoverHandler::WhenPointerExited, state->event);
  Send(target, &HoverHandler::WhenPointerEntered, state->event);
}

void BeginDrag(Object* target) {
  if (!target) return;
  state->dragged = target;
  state->clickable = nullptr;
  if (state->pressed != target) Send(std::exchange(state->pressed, {}), &PressHandler::WhenPointerUp, state->event);
  Send(target, &DragHandler::WhenDragBegan, state->event);
}

float ShorterSide() { return Min(Screen::Size().x, Screen::Size().y); }

// Where a small widget begins for a finger that comes down beside it and still covers some of it.
std::optional<Vec2> NearestPointInReach(const Object& object, Vec2 pixel) {
  const UiRect* rect = object.Get<UiRect>();
  const std::optional<Affine> toPixels = Canvas::ToPixels(object);
  if (!rect || !toPixels) return std::nullopt;
  const Rect drawn = Canvas::PixelBounds(rect->LocalRect(), *toPixels);
  const Vec2 away = pixel - drawn.Center();
  const float least = UiPointer::FingerWidth() / 2;
  const bool isInReach = !drawn.Contains(pixel) && std::abs(away.x) <= Max(drawn.Size().x / 2, least) &&
                         std::abs(away.y) <= Max(drawn.Size().y / 2, least);
  if (!isInReach) return std::nullopt;
  const Rect inside = drawn.Expanded(-1);
  return Vec2{Clamp(pixel.x, inside.Min().x, inside.Max().x), Clamp(pixel.y, inside.Min().y, inside.Max().y)};
}

// What a tap is meant for: where nothing answers, the closest small widget of that layer.
Object* MeantBy(Object* hit, Vec2 pixel) {
  if (!hit || FirstHandling<ClickHandler>(hit) || FirstHandling<PressHandler>(hit)) return hit;
  Object* meant = hit;
  float distance = UiPointer::FingerWidth();
  for (const ClickHandler* handler : hit->GetAbove<Canvas>()->Owner().AllBelow<ClickHandler>()) {
    Object& widget = dynamic_cast<const Component&>(*handler).Owner();
    const std::optional<Vec2> point = NearestPointInReach(widget, pixel);
    if (!point || Length(*point - pixel) >= distance) continue;
    if (FirstHandling<ClickHandler>(TopUiHitAt(*point)) != &widget) continue;  // Something covers it.
    meant = &widget;
    distance = Length(*point - pixel);
  }
  return meant;
}

// None in the world, where each tip and each sign has a canvas of its own.
const Canvas* LayerOf(const Object* hit) {
  const Canvas* root = hit ? Canvas::RootAbove(*hit) : nullptr;
  if (!root || root->Mode() == CanvasMode::World) return nullptr;
  const auto canvases = hit->AllAbove<Canvas>();
  const auto layer = std::ranges::find_if(canvases, &Canvas::IsLayer);
  return layer == canvases.end() ? nullptr : *layer;
}

// The second tap of a double tap is meant for what the first one hit: not for what lay behind that, nor for what came
// in its place. Where that is still there, the first one had only missed what lies beside it.
bool IsStray(const Object* hit, const Object* clickable) {
  const Tap& first = state->lastTap;
  const bool isSecond = Clock::UnscaledSeconds() < first.at + UiPointer::kSecondsOfDoubleTap &&
                        Length(state->event.position - first.position) < UiPointer::FingerWidth();
  if (!isSecond) return false;
  const auto isInFirstLayer = [&](const Object* object) {
    return !first.layer.HasEnded() && LayerOf(object) == first.layer.Target();
  };
  if (!isInFirstLayer(hit) && !isInFirstLayer(TopUiHitAt(first.position))) return true;
  return clickable && std::ranges::any_of(clickable->All<ClickHandler>(),
                                          [&](const ClickHandler* handler) { return handler->HasComeSince(first.at); });
}

void Press(Object* hit) {
  if (state->keyboard && !(hit && hit->IsBelow(state->keyboard->Owner()))) UiPointer::GiveKeyboardTo(nullptr);
  state->pressHit = hit;
  state->isStray = false;
  BeginDrag(FirstHandling<DragHandler>(hit, [](const DragHandler& handler) { return handler.CatchesPress(); }));
  if (state->dragged) return;
  Object* const meant = MeantBy(hit, state->event.position);
  Object* const clickable = FirstHandling<ClickHandler>(meant);
  state->isStray = IsStray(hit, clickable);
  if (state->isStray) return;
  const Canvas* const layer = LayerOf(hit);
  const bool isAnswered = clickable || !layer;  // In the world, colliders may answer.
  // Whoever taps on a veil, as between two scenes, means what shows through it, and will tap again.
  if (isAnswered) state->lastTap = {Clock::UnscaledSeconds(), state->event.position, Watch(layer)};
  state->clickable = clickable;
  state->pressed = FirstHandling<PressHandler>(meant);
  Send(state->pressed, &PressHandler::WhenPointerDown, state->event);
}

void EndDrag() { Send(std::exchange(state->dragged, {}), &DragHandler::WhenDragEnded, state->event); }

void Move() {
  if (state->dragged && ShutGroupAbove(*state->dragged)) {
    state->pressHit = nullptr;
    EndDrag();
  }
  const Vec2 way = state->event.position - state->event.pressPosition;
  if (!state->dragged && Length(way) > kDragThreshold * ShorterSide()) {
    const auto wantsIt = [way](const DragHandler& handler) { return handler.WantsDrag(way); };
    BeginDrag(FirstHandling<DragHandler>(state->pressHit.Get(), wantsIt));
  }
  Send(state->dragged, &DragHandler::WhenDragged, state->event);
}

void Release(Object* liftedOn) {
  const Ref<Object> clickable = std::exchange(state->clickable, {});
  const bool isClick = clickable && clickable == FirstHandling<ClickHandler>(MeantBy(liftedOn, state->event.position));
  Send(std::exchange(state->pressed, {}), &PressHandler::WhenPointerUp, state->event);
  if (isClick) Send(clickable, &ClickHandler::WhenClicked, state->event);
  EndDrag();
}

bool IsTaken(int finger) { return std::ranges::count(state->taken, finger) > 0; }

void HandOverFingers() {
  // A finger that comes down anew is free again, even if nobody was asked between.
  std::erase_if(state->taken, [](int finger) {
    const auto touch = std::ranges::find(Input::Touches(), finger, &Touch::finger);
    return touch == Input::Touches().end() || touch->phase == TouchPhase::Began;
  });
  for (const Touch& touch : Input::Touches()) {
    // A thumb that came down too early, on a cover that has lifted since, needn't come down again.
    const bool isFree = touch.phase == TouchPhase::Began || !(state->pressed || state->clickable || state->dragged);
    if (!isFree || touch.IsOver() || IsTaken(touch.finger)) continue;
    Object* const target = FirstHandling<FingerHandler>(TopUiHitAt(touch.position));
    if (!target) continue;
    state->taken.push_back(touch.finger);
    for (Component* component : target->All<Component>()) {
      FingerHandler* const handler = AsWorking<FingerHandler>(component);
      if (handler) Guarded(component, [&] { handler->WhenFingerCame(touch.finger, touch.position); });
    }
  }
}

// Whoever stands in for finger 0 does so from its press to its release.
const Touch* PointerTouch() {
  for (const Touch& touch : Input::Touches()) {
    if (state->standIn != 0 && touch.finger == state->standIn) return &touch;
  }
  state->standIn = 0;
  if (!IsTaken(0)) return Input::PrimaryTouch();
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase != TouchPhase::Began || IsTaken(touch.finger)) continue;
    state->standIn = touch.finger;
    return &touch;
  }
  return nullptr;
}

void RoutePointer() {
  HandOverFingers();
  const Touch* touch = PointerTouch();
  if (!touch && IsTaken(0)) return;
  PointerEvent& event = state->event;
  const Vec2 position = touch ? touch->position : Input::PointerPosition();
  if (!touch && position == event.position && Input::Wheel() == 0) return;

  Object* const hit = TopUiHitAt(position);
  const bool began = touch && touch->phase == TouchPhase::Began;
  event = {position, began ? position : event.pressPosition, began ? Vec2{} : position - event.position, hit};

  Hover(hit);
  if (began) Press(hit);
  if (touch && touch->movement != Vec2{}) Move();
  if (touch && touch->IsOver()) Release(touch->phase == TouchPhase::Ended ? hit : nullptr);
  if (Input::Wheel() != 0) Send(FirstHandling<WheelHandler>(hit), &WheelHandler::WhenWheelTurned, Input::Wheel());
}

void Route() {
  if (Input::IsQuiet()) return;
  // An open dropdown that no longer answered would cover the screen for good.
  if (state->keyboard && ShutGroupAbove(state->keyboard->Owner())) UiPointer::GiveKeyboardTo(nullptr);
  if (Component* typist = state->keyboard.Get(); typist && !Input::Keystrokes().empty()) {
    Guarded(typist, [&] { dynamic_cast<KeyboardHandler&>(*typist).WhenKeysCame(); });
  }
  RoutePointer();
}
const FrameTask route(FramePhase::Pointer, &Route);

}  // namespace

bool UiPointer::IsOverUi() { return TopUiHitAt(Input::PointerPosition()) != nullptr; }

bool UiPointer::IsStray() { return state->isStray; }

float UiPointer::FingerWidth() { return kFingerWidth * ShorterSide(); }

const PointerEvent& UiPointer::LastEvent() { return state->event; }

void UiPointer::GiveKeyboardTo(Component* component) {
  Component* const loser = std::exchange(state->keyboard, component).Get();
  if (loser && loser != component) Guarded(loser, [&] { dynamic_cast<KeyboardHandler&>(*loser).WhenKeyboardLost(); });
}

bool UiPointer::HasKeyboard(const Component& component) { return state->keyboard == &component; }

}  // namespace engine
