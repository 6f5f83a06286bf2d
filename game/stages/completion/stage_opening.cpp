// What greets the player in a stage.
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/text_player.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/time/set_timer.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/services/ui_focus_handler.h"
#include "game/ui/transitions/base_transition.h"

namespace Gameplay::Stages {

using Zorv::UI::BaseTransition;

// Of the stage that the floor shows, which in a challenge is another than the player's own.
static std::string LocationName() {
  const std::string& stage = Economy::CurrentLevelPropertiesAccessor::CurrentStageId();
  return StageManager::GetLocationName(StageManager::GetStageIndexFromId(stage));
}

// Writes the stage's name across the screen for a while.
class StageOpenTextHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageOpenTextHelper>& type) {
    type.Base<engine::Component>()
        .Field("textAnimationPlayer", &StageOpenTextHelper::textAnimationPlayer)
        .Field("fader", &StageOpenTextHelper::fader)
        .Operation("ShowText", &StageOpenTextHelper::ShowText);
  }

 private:
  void ShowText(float showTime) {
    textAnimationPlayer->Play(LocationName());
    Zorv::Timing::SetTimer::StartTimer(showTime, {this, [this] { fader->TransitionOut(false); }});
  }

  engine::Ref<engine::TextPlayer> textAnimationPlayer;
  engine::Ref<BaseTransition> fader;
};
static const engine::Registered<StageOpenTextHelper> registeredText;

// Lets a scene do something only in a stage that the player hasn't seen before.
class OpenOnNewStageEvent : public engine::Component {
 public:
  static bool IsNewStage() { return StageManager::HasOpenedOnNewStage(); }

  static void Describe(engine::TypeOf<OpenOnNewStageEvent>& type) {
    type.Base<engine::Component>()
        .Field("onOpenNewStage", &OpenOnNewStageEvent::onOpenNewStage)
        .Operation("CheckHasOpenedOnNewStage", &OpenOnNewStageEvent::CheckHasOpenedOnNewStage);
  }

 private:
  void CheckHasOpenedOnNewStage() {
    if (IsNewStage()) onOpenNewStage.Raise();
  }

  engine::SceneEvent<> onOpenNewStage;
};
static const engine::Registered<OpenOnNewStageEvent> registeredEvent;

// Plays an animation over the stage while its object is on, and goes at the first press after the animation's end,
// unless that was for a screen in front of it. It makes way at once for a station's panel, which would cover half of it.
class StageUnlockAnimationHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageUnlockAnimationHandler>& type) {
    type.Base<engine::Component>()
        .Field("animationCam", &StageUnlockAnimationHandler::animationCam)
        .Field("levelNameLabel", &StageUnlockAnimationHandler::levelNameLabel)
        .Field("transitioner", &StageUnlockAnimationHandler::transitioner)
        .Field("onAnimationStart", &StageUnlockAnimationHandler::onAnimationStart)
        .Operation("FinishUnlock", &StageUnlockAnimationHandler::FinishUnlock);
  }

 private:
  void WhenEnabled() override {
    waitingForTap = isLeaving = false;
    if (engine::Camera* main = engine::Camera::Main(); main && animationCam) main->AddToStack(*animationCam);
    levelNameLabel->SetText(LocationName());
    transitioner->TransitionIn(true);
    onAnimationStart.Raise();
  }

  void WhenDisabled() override {
    if (engine::Camera* main = engine::Camera::Main(); main && animationCam) main->RemoveFromStack(*animationCam);
  }

  void FinishUnlock() { waitingForTap = true; }

  void EachFrame() override {
    if (isLeaving || !Game::UI::UIFocusHandler::IsScreenClear()) return;
    const bool isTapped = waitingForTap && engine::Input::PointerWentDown();
    if (!isTapped && !Game::UI::ReadingPlace::IsInUse(Owner())) return;
    isLeaving = true;
    transitioner->TransitionOut(false, {this, [this] { Owner().SetActive(false); }});
  }

  engine::Ref<engine::Camera> animationCam;
  engine::Ref<engine::Label> levelNameLabel;
  engine::Ref<BaseTransition> transitioner;
  engine::SceneEvent<> onAnimationStart;
  bool waitingForTap = false;
  bool isLeaving = false;
};
static const engine::Registered<StageUnlockAnimationHandler> registeredAnimation;

}  // namespace Gameplay::Stages
