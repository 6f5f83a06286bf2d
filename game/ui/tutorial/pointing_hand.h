// The hand that shows a newcomer what to tap, and the words that go with it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/rect.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Zorv::UI {
class UiScreen;
}

namespace Gameplay::Tutorial {

struct HandAim {
  // A control, or an object with a follower or a tracker, which stands for what that follows.
  engine::Ref<engine::Object> target;
  std::string locId;
  // If one is named, the aim counts only while that is on.
  engine::Ref<engine::Object> onlyWith;
  // Nor does it count while one of these is on.
  std::vector<engine::Ref<engine::Object>> notWith;
  // What the words leave uncovered. Left out: the panel of the screen that the target is on.
  engine::Ref<engine::Object> beside;
  // In a list, where the hand would lie over the next row's button or price.
  bool fromAbove = false;

  static void Describe(engine::TypeOf<HandAim>& type);
};

// It points at the first of its aims that a finger can reach. So a step lists its way from the end to the beginning,
// and a player who strays from it, or comes back another day, is led on from wherever they are.
// While another guide has the player's attention, it waits.
class PointingHand : public engine::Component {
 public:
  // In pixels; beyond the screen's edge the hand waits at that edge. None while it is hidden.
  std::optional<engine::Vec2> Spot() const { return spot; }

  static void Describe(engine::TypeOf<PointingHand>& type);

 private:
  struct Advice {
    std::optional<engine::Vec2> spot;
    std::string words;
    bool isOnFloor = false;
    bool isFromAbove = false;
    bool isInStationPanel = false;
    std::optional<engine::Rect> waitsFor;  // A control that is in sight, but can't be tapped yet.
    std::optional<engine::Rect> beside;
  };

  void WhenEnabled() override { quietFrames = 0, toldSeconds = 0, aimlessSeconds = 0, hasBegun = false; }
  void WhenDisabled() override;
  void AfterUpdate() override;

  bool HasTurn();
  bool IsLongFree();
  void NoteScreens();
  void Tell();
  bool IsIgnored() const;
  void GiveUp();
  Advice Advise() const;
  void Show(const Advice& advice);
  void Place(const Advice& advice) const;

  std::vector<HandAim> aims;
  std::string waitLocId;  // Said while there is nothing to tap.
  // It points at the cross of a screen that is in the way, once the player rests there. What opened by itself is left
  // alone. Beyond the basics it gives up on a player who goes on otherwise.
  bool leadsOut = false;
  // It doesn't wait for a quiet minute: the player has just come to the place that it shows.
  bool comesAtOnce = false;
  engine::SceneEvent<> onBegin;  // It may have waited for long since its object was switched on.
  float secondsToTell = 0;       // Who only tells is done once the hand was in sight for so long.
  engine::SceneEvent<> onTold;
  engine::Ref<engine::Object> hand;
  engine::Ref<engine::Object> bubble;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> caption;

  std::optional<engine::Vec2> spot;
  std::string words;
  std::int64_t quietFrames = 0;  // Since the last touch, or change of advice.
  std::size_t openScreens = 0;
  engine::Ref<Zorv::UI::UiScreen> unbidden;  // The latest that opened by itself.
  std::string said;                          // The latest words, also while the hand is hidden for a moment.
  float saidSeconds = 0;                     // Since they were new.
  float toldSeconds = 0;
  float aimlessSeconds = 0;
  bool hasBegun = false;
  std::optional<float> freeSince;  // While it waits for its turn.
};

}  // namespace Gameplay::Tutorial
