#include "game/ui/tutorial/pointing_hand.h"

#include <algorithm>

#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_hits.h"
#include "engine/ui/ui_rect.h"
#include "engine/ui/widget.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/save/saved.h"
#include "game/ui/hud/attention.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"
#include "game/ui/screens/selling_screen.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace engine;
using Game::UI::Attention;
using Game::UI::Weight;
using Zorv::UI::UiScreenManager;

// In units of the canvas.
constexpr float kRoomAtEdges = 12;
constexpr float kHandLength = 104;
constexpr float kHandWidth = 66;
constexpr float kWordsHeight = 84;
constexpr float kRoomOverSign = 56;
constexpr float kRoomBesideControl = 34;  // Enough for the rim of the panel that holds it.
constexpr float kHudHeight = 220;
constexpr float kSlotsWidth = 162;  // At the right edge, below the counters.
constexpr float kMarketBelowMiddle = 240;
constexpr float kStreetBelowMiddle = 290;
constexpr float kLowestFromBelow = 240;  // At anything lower the hand points from above.

constexpr int kFramesToSettle = 60;
constexpr int kFramesBetweenLooks = 15;
constexpr float kSecondsToLookAround = 8;
constexpr float kSecondsToChoose = 25;
constexpr float kSecondsFromTapToScreen = 3;
constexpr float kSecondsToRead = 12;
constexpr float kSecondsOfPatience = 120;
constexpr float kSecondsBeforeWaiting = 0.8F;
constexpr float kSecondsForDialogs = 1;  // They look for their turn twice in that time.

bool IsOn(const Ref<Object>& object) { return object && object->IsActiveInHierarchy(); }

const Object* Meant(const Object* target) {
  if (!target || !target->IsActiveInHierarchy()) return nullptr;
  if (const auto* tracker = target->Get<SceneToCanvasTransformTracker>()) return Meant(tracker->target.Get());
  if (const auto* follower = target->Get<Zorv::General::FollowTransform>()) return Meant(follower->Target());
  return target;
}

// Right of the middle, where the hand leaves the caption to be read. From above it only touches the rim.
std::optional<Vec2> SpotOnControl(const Object& control, bool fromAbove) {
  if (const auto* widget = control.Get<Widget>(); widget && widget->LooksOff()) return std::nullopt;
  const auto corners = control.Require<UiRect>().WorldCorners();
  const Vec2 pixel{Lerp(corners[0].x, corners[2].x, 0.7f), Lerp(corners[0].y, corners[2].y, fromAbove ? 0.85f : 0.4f)};
  // A sign that hangs over the castle leaves the screen with it.
  if (!Rect::FromMinMax({}, Screen::Size()).Contains(pixel)) return std::nullopt;
  const Object* hit = TopUiHitAt(pixel);
  return hit && hit->IsBelow(control) ? std::optional(pixel) : std::nullopt;
}

// Whatever hangs before it. An anchor stands for the thing that it belongs to.
std::optional<Vec2> PlaceOnFloor(const Object& target) {
  const Collider* collider = nullptr;
  for (const Object* thing = &target; thing && !collider; thing = thing->Parent())
    collider = thing->GetBelow<Collider>();
  if (!collider || !Camera::Main() || UiScreenManager::IsDisplayingScreen()) return std::nullopt;
  const Vec3 middle = std::visit([](const auto& shape) { return shape.center; }, collider->WorldShape());
  return ToVec2(Camera::Main()->WorldToScreenPoint(middle));
}

std::optional<Vec2> SpotOn(const Object* target, bool fromAbove) {
  if (!target || !target->IsActiveInHierarchy()) return std::nullopt;
  if (Canvas::RootAbove(*target)) return SpotOnControl(*target, fromAbove);
  const auto pixel = PlaceOnFloor(*target);
  return pixel && !TopUiHitAt(*pixel) ? pixel : std::nullopt;
}

bool IsBehindPanel(const Object* target) {
  return target && target->IsActiveInHierarchy() && !Canvas::RootAbove(*target) && PlaceOnFloor(*target);
}

bool Counts(const HandAim& aim) {
  return (!aim.onlyWith || IsOn(aim.onlyWith)) && std::ranges::none_of(aim.notWith, &IsOn);
}

Rect PixelsOf(const Object& control) {
  const auto corners = control.Require<UiRect>().WorldCorners();
  return Rect::FromMinMax(ToVec2(corners[0]), ToVec2(corners[2]));
}

// That of the screen which the control is on: the player reads it, and may choose among several such controls.
const Object* PanelAround(const Object& control) {
  const auto* screen = control.GetAbove<Zorv::UI::UiScreen>();
  return screen ? screen->Owner().FindBelow("Panel") : nullptr;
}

bool IsInStationPanel(const Object& target) { return target.GetAbove<Game::UI::ReadingPlace>() != nullptr; }

// The panel of a station in the first rows opens where a hand that points at the counters hangs down with its words.
// What lies behind a screen doesn't matter there, nor what a station's panel itself covers.
bool HangsOverPanel(const Object& target, Vec2 spot) {
  const Canvas* canvas = Canvas::RootAbove(target);
  if (!canvas || spot.y < Screen::Size().y / 2 || UiScreenManager::IsDisplayingScreen()) return false;
  if (IsInStationPanel(target)) return false;
  return Game::UI::ReadingPlace::IsInUse(target, spot.y - (kHandLength + kWordsHeight) * canvas->ScaleFactor());
}

// The place's name and its stars lie below those.
bool HangsOverCounters(Vec2 spot, float unit) {
  return spot.y > Screen::Size().y - kHudHeight * unit && !UiScreenManager::IsDisplayingScreen();
}

// Where a control that looks off lies.
std::optional<Rect> SpotOfOneThatWaits(const Object* target) {
  if (!target || !target->IsActiveInHierarchy() || !Canvas::RootAbove(*target)) return std::nullopt;
  if (IsInStationPanel(*target)) return std::nullopt;
  const auto* widget = target->Get<Widget>();
  if (!widget || !widget->LooksOff()) return std::nullopt;
  const Rect pixels = PixelsOf(*target);
  const Object* hit = TopUiHitAt(pixels.Center());
  return hit && hit->IsBelow(*target) ? std::optional(pixels) : std::nullopt;
}

// The height at which words fit above a panel, or else below it.
std::optional<float> RoomBeside(const Rect& panel, float halfWords, float unit) {
  const float distance = kRoomBesideControl * unit + halfWords;
  if (panel.Max().y + distance + halfWords < Screen::Size().y) return panel.Max().y + distance;
  if (panel.Min().y - distance - halfWords > 0) return panel.Min().y - distance;
  return std::nullopt;
}

// How long the latest lesson has been ignored, over all visits.
struct Patience {
  std::string step;
  float lostSeconds = 0;

  static void Describe(engine::TypeOf<Patience>& type) {
    type.Field("step", &Patience::step).Field("lostSeconds", &Patience::lostSeconds);
  }
};
Zorv::Save::StaticSaved<PointingHand, Zorv::Save::SaveValueOf<Patience>> patience("PatienceWithLesson");

bool LosesPatience() {
  const std::string step = TutorialManager::Instance()->CurrentStep();
  if (patience->Value().step != step) patience->SetValue({.step = step});
  return (patience->Value().lostSeconds += Time::Delta()) > kSecondsOfPatience;
}

// The latest that had its turn, by the object that holds its steps.
constinit Static<Ref<Object>> lesson;

}  // namespace

// Advice takes hit tests, which are dear: once nothing moves, it is given only now and then.
void PointingHand::AfterUpdate() {
  quietFrames = Input::IsQuiet() ? quietFrames + 1 : 0;
  saidSeconds += Time::Delta();
  aimlessSeconds = spot ? 0 : aimlessSeconds + Time::Delta();
  Tell();
  if (IsIgnored() && LosesPatience()) return GiveUp();
  NoteScreens();
  if (quietFrames > kFramesToSettle && quietFrames % kFramesBetweenLooks != 0) return;
  Advice advice = Advise();
  const bool speaks = (advice.spot || !advice.words.empty()) && HasTurn();
  speaks ? Attention::Ask(*this, Weight::Guide) : Attention::Withdraw(*this);
  if (!Attention::Has(*this)) {
    advice = {};
  } else if (!std::exchange(hasBegun, true)) {
    onBegin.Raise();
  }
  // A control that was just tapped takes no other tap for a moment: that is no reason to speak of waiting.
  if (!advice.spot && aimlessSeconds < kSecondsBeforeWaiting) advice.words.clear();
  if (advice.spot != spot || advice.words != words) quietFrames = 0;
  Show(advice);
}

// A lesson waits until nobody else has spoken for a while. Its later steps follow at once, and so do all of the basics.
bool PointingHand::HasTurn() {
  if (*lesson == Owner().Parent()) return true;
  const bool waits = !comesAtOnce && TutorialManager::HasCompletedBasicTutorial();
  if (waits ? !IsLongFree() : Attention::IsGuiding(*this)) return false;
  *lesson = Owner().Parent();
  return true;
}

// A dialog that introduces something goes first: it is read in a moment, and a lesson may be left lying for minutes.
// A station's panel holds no lesson up, as some players always have one open.
bool PointingHand::IsLongFree() {
  if (!Attention::IsQuiet(*this) || Game::UI::ReadingPlace::HasNews())
    freeSince.reset();
  else if (!freeSince)
    freeSince = Time::UnscaledNow();
  return freeSince && Time::UnscaledNow() >= *freeSince + kSecondsForDialogs;
}

void PointingHand::WhenDisabled() {
  Attention::Withdraw(*this);
  Show({});
}

void PointingHand::Tell() {
  if (secondsToTell == 0 || !spot || toldSeconds >= secondsToTell) return;
  toldSeconds += Time::Delta();
  if (toldSeconds >= secondsToTell) onTold.Raise();
}

// By whoever plays on with the hand in sight. Who looks around a screen may be following it, and who has laid the phone
// aside doesn't play.
bool PointingHand::IsIgnored() const {
  return leadsOut && spot && !Input::IsQuietFor(kSecondsToLookAround) && !UiScreenManager::IsDisplayingScreen() &&
         TutorialManager::HasCompletedBasicTutorial();
}

// The next lesson waits for the end of this one, and so does whoever asks the player something in a quiet moment.
void PointingHand::GiveUp() {
  patience->SetValue({});
  const auto manager = TutorialManager::Instance();
  manager->ForceTutorialStepCompleted(manager->CurrentStep());
}

void PointingHand::NoteScreens() {
  const auto& screens = UiScreenManager::ActiveUiScreens();
  if (screens.size() > openScreens && Input::IsQuietFor(kSecondsFromTapToScreen)) unbidden = screens.back();
  openScreens = screens.size();
}

PointingHand::Advice PointingHand::Advise() const {
  for (const HandAim& aim : aims) {
    if (!Counts(aim)) continue;
    const Object* target = Meant(aim.target.Get());
    const auto pixel = SpotOn(target, aim.fromAbove);
    if (!pixel || HangsOverPanel(*target, *pixel)) continue;
    Advice advice{
        .spot = pixel, .words = aim.locId, .isOnFloor = !Canvas::RootAbove(*target), .isFromAbove = aim.fromAbove};
    advice.isInStationPanel = IsInStationPanel(*target);
    if (const Object* frame = aim.beside ? aim.beside.Get() : PanelAround(*target)) advice.beside = PixelsOf(*frame);
    return advice;
  }
  if (!UiScreenManager::IsDisplayingScreen()) {
    Advice advice{.words = waitLocId};
    for (const HandAim& aim : aims) {
      const Object* target = Meant(aim.target.Get());
      if (!advice.waitsFor) advice.waitsFor = SpotOfOneThatWaits(target);
      // Nobody waits for what a station's panel hides.
      if (advice.words == waitLocId && !waitLocId.empty() && Counts(aim) && IsBehindPanel(target))
        advice.words = aim.locId;
    }
    return advice;
  }
  const auto& screen = UiScreenManager::ActiveUiScreens().back();
  if (!leadsOut || !Input::IsQuietFor(kSecondsToLookAround) || !screen || screen == unbidden ||
      screen->IsTransitioning())
    return {};
  const auto* shop = dynamic_cast<const Zorv::UI::SellingScreen*>(screen.Get());
  if (shop && shop->HasSomethingToBuy() && !Input::IsQuietFor(kSecondsToChoose)) return {};
  // Without words, which would cover the screen's heading, and from above, where it hides no price.
  return {.spot = SpotOn(screen->Owner().FindBelow("Close"), true), .isFromAbove = true};
}

void PointingHand::Show(const Advice& advice) {
  spot = advice.spot;
  // Both pop in anew with new words.
  if (std::exchange(words, advice.words) != advice.words) {
    hand->SetActive(false);
    bubble->SetActive(false);
    if (!words.empty()) caption->AssignText(words);
    if (!words.empty() && std::exchange(said, words) != words) saidSeconds = 0;
  }
  // A later lesson may wait for long: once its words are read, they uncover what lies below, and the hand stays, unless
  // it hides the counters. Whoever rests may wonder what it wants.
  const bool isRead = leadsOut && spot && saidSeconds > kSecondsToRead && !Input::IsQuietFor(kSecondsToLookAround);
  hand->SetActive(spot && !(isRead && HangsOverCounters(*spot, Canvas::RootAbove(Owner())->ScaleFactor())));
  bubble->SetActive(!words.empty() && !isRead);
  if (spot || !words.empty()) Place(advice);
}

void PointingHand::Place(const Advice& advice) const {
  const float unit = Canvas::RootAbove(Owner())->ScaleFactor();
  const auto keptOnScreen = [&](Vec2 middle, Vec2 halfSize) {
    const Vec2 least = (halfSize + Vec2{kRoomAtEdges, kRoomAtEdges}) * unit;
    const Vec2 most = Screen::Size() - least;
    return Vec2{Clamp(middle.x, least.x, most.x), Clamp(middle.y, least.y, most.y)};
  };
  const Vec2 halfBubble = bubble->Require<UiRect>().Size() / 2;
  const Vec3 street{Screen::Size().x / 2, Screen::Size().y / 2 - kStreetBelowMiddle * unit, 0};
  if (!spot && advice.waitsFor) {
    const float rise = (kRoomBesideControl + halfBubble.y) * unit;
    const bool fitsBelow = advice.waitsFor->Min().y - rise > street.y;
    const float y = fitsBelow ? advice.waitsFor->Min().y - rise : advice.waitsFor->Max().y + rise;
    return bubble->SetPosition(ToVec3(keptOnScreen({advice.waitsFor->Center().x, y}, halfBubble)));
  }
  if (!spot) return bubble->SetPosition(street);

  const Vec2 tip = keptOnScreen(*spot, {});
  const auto besidePanel = advice.beside ? RoomBeside(*advice.beside, halfBubble.y * unit, unit) : std::nullopt;
  const bool fitsAboveTip = tip.y + kHandLength * unit < Screen::Size().y;
  const bool comesFromAbove = tip.y <= (besidePanel ? kHandLength : kLowestFromBelow) * unit;
  const float down = comesFromAbove || (advice.isFromAbove && fitsAboveTip) ? -1 : 1;
  const float right = tip.x < Screen::Size().x - kHandLength * unit ? 1 : -1;
  hand->SetPosition(ToVec3(tip));
  hand->SetLocalScale({right, down, 1});
  // Whoever stands in the market has the counters above him.
  if (advice.isOnFloor && tip.y < Screen::Size().y / 2 - kMarketBelowMiddle * unit) {
    const float inwards = tip.x < Screen::Size().x / 2 ? 1 : -1;
    const Vec2 besideHand = tip + Vec2{inwards * (kHandWidth + halfBubble.x) * unit, 0};
    return bubble->SetPosition(ToVec3(keptOnScreen(besideHand, halfBubble)));
  }
  // The miners work above the counters, and on both sides of a station's panel.
  const bool isAmongMiners =
      advice.isOnFloor && !comesFromAbove && (tip.y < Screen::Size().y / 2 || Game::UI::ReadingPlace::IsInUse(Owner()));
  if (advice.isInStationPanel || isAmongMiners) return bubble->SetPosition(street);
  if (besidePanel)
    return bubble->SetPosition(ToVec3(keptOnScreen({advice.beside->Center().x, *besidePanel}, halfBubble)));
  // What a sign stands for lies below it, as the miners and customers do below a station's.
  const bool fitsAbove = tip.y + (kRoomOverSign + 2 * halfBubble.y + kHudHeight) * unit < Screen::Size().y;
  const float rise = down > 0 && fitsAbove ? kRoomOverSign + halfBubble.y : -down * (kHandLength + halfBubble.y);
  Vec2 middle = keptOnScreen(tip + Vec2{0, rise * unit}, halfBubble);
  const bool isBesideSlots = !advice.isOnFloor && tip.y > Screen::Size().y - kHudHeight * unit;
  if (isBesideSlots) middle.x = Min(middle.x, Screen::Size().x - (kSlotsWidth + halfBubble.x) * unit);
  bubble->SetPosition(ToVec3(middle));
}

void HandAim::Describe(engine::TypeOf<HandAim>& type) {
  type.Field("target", &HandAim::target)
      .Field("locId", &HandAim::locId)
      .Field("onlyWith", &HandAim::onlyWith)
      .Field("notWith", &HandAim::notWith)
      .Field("beside", &HandAim::beside)
      .Field("fromAbove", &HandAim::fromAbove);
}

void PointingHand::Describe(TypeOf<PointingHand>& type) {
  // After the camera and the panels have moved.
  type.Base<Component>()
      .Mark(StepOrder{1})
      .Field("aims", &PointingHand::aims)
      .Field("waitLocId", &PointingHand::waitLocId)
      .Field("leadsOut", &PointingHand::leadsOut)
      .Field("comesAtOnce", &PointingHand::comesAtOnce)
      .Field("secondsToTell", &PointingHand::secondsToTell)
      .Field("onBegin", &PointingHand::onBegin)
      .Field("onTold", &PointingHand::onTold)
      .Field("hand", &PointingHand::hand)
      .Field("bubble", &PointingHand::bubble)
      .Field("caption", &PointingHand::caption);
}
static const Registered<PointingHand> registered;

}  // namespace Gameplay::Tutorial
