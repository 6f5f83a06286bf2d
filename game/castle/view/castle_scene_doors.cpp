// The ways into and out of the castle view, and its labels about the stage that waits.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/transitions/castle_scene_transition.h"
#include "loc_ids/castle_feature.h"

namespace Gameplay::Castle {

using Stages::StageManager;
using Zorv::Lifecycle::SceneLoader;
using Zorv::Localization::LocalizationManager;
using LeftStage = CastleSceneStaticValueHelper;

class GoToCastleScene : public engine::Component {
 public:
  void GoToCastle() { StageManager::LoadCastle(); }

  static void Describe(engine::TypeOf<GoToCastleScene>& type) {
    type.Base<engine::Component>().Operation("GoToCastle", &GoToCastleScene::GoToCastle);
  }
};
static const engine::Registered<GoToCastleScene> goToCastle;

// Leaves the castle in one of two ways: ReturnFromCastle fades and loads the stage, while
// EnterScene goes at once and makes use of what PreloadScene has got ready, if it has finished.
class ReturnFromCastleScene : public engine::Component {
 public:
  static constexpr bool PreloadSceneEnabled = false;

  void ReturnFromCastle() {
    // The load is handed to the transition as a callback, so the transition decides when it runs.
    CastleSceneTransition::FadeTransition([] { StageManager::LoadCurrentStage(); });
  }

  // Without a fade.
  void EnterScene() {
    // The flag tells that the preload has come far enough, and the operation is what has to be
    // released. Without both, the stage is loaded as if nothing had been prepared.
    const bool isPreloaded = IsLoaded() && pendingLoad;
    // Lifts the hold that PreloadScene put on the interface scene. LoadCurrentStage is then passed
    // false, and true when there was no finished preload.
    if (isPreloaded) pendingLoad->mayActivate = true;
    StageManager::LoadCurrentStage(!isPreloaded);
  }

  // Gets the interface ready, and holds it back until EnterScene.
  engine::Routine PreloadScene() {
    constexpr float kHeldBack = 0.9f;
    pendingLoad = SceneLoader::LoadSceneAsync(StageManager::kInterfaceScene);
    // Set before the first wait, so that no frame passes between the start of the load and the
    // hold on it.
    pendingLoad->mayActivate = false;
    while (pendingLoad->progress < kHeldBack) co_await engine::NextFrame{};
    // Set only after the wait, so an EnterScene that comes earlier does not take the load for
    // finished.
    isLoaded = true;
    isReady = true;
  }

  bool IsLoaded() const { return isLoaded; }
  bool IsReady() const { return isReady; }

  static void Describe(engine::TypeOf<ReturnFromCastleScene>& type) {
    type.Base<engine::Component>()
        .Field("preloadScene", &ReturnFromCastleScene::preloadScene)
        .Operation("ReturnFromCastle", &ReturnFromCastleScene::ReturnFromCastle)
        .Operation("EnterScene", &ReturnFromCastleScene::EnterScene);
  }

 private:
  void WhenStarted() override {
    isLoaded = false;
    // Ready from the start, with or without a preload; isLoaded is what tells the two apart.
    isReady = true;
  }

  bool preloadScene = true;
  SceneLoader::Operation pendingLoad;
  bool isLoaded = false;
  bool isReady = false;
};
static const engine::Registered<ReturnFromCastleScene> returnFromCastle;

// Shows from the second mine on.
class MineDepthCastleScreenTextController : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineDepthCastleScreenTextController>& type) {
    type.Base<engine::Component>()
        .Field("mineDepthText", &MineDepthCastleScreenTextController::mineDepthText)
        .Field("darkBacking", &MineDepthCastleScreenTextController::darkBacking);
  }

 private:
  void WhenStarted() override {
    constexpr int kStagesPerMine = 10;
    // The clamped stage differs from the real one only when the real one lies outside the clamp's
    // range, and that difference alone decides whether label and backing show.
    const bool isDeep = LeftStage::CurrentStage() != LeftStage::ClampedCurrentStage();
    mineDepthText->Owner().SetActive(isDeep);
    darkBacking->SetActive(isDeep);
    // Stages count from 0 and mines from 1, and the division drops the rest: stage 9 gives 9 / 10
    // + 1 = 1, stage 10 gives 2, and stage 23 gives 3.
    const int mine = LeftStage::CurrentStage() / kStagesPerMine + 1;
    if (isDeep) mineDepthText->SetText(LocalizationManager::GetText(LocIdsCastleFeature::CastleMineDepth, {mine}));
  }

  engine::Ref<engine::Label> mineDepthText;
  engine::Ref<engine::Object> darkBacking;
};
static const engine::Registered<MineDepthCastleScreenTextController> mineDepth;

// Fills its labels once, as it starts; a stage that changes later does not reach them.
class CastleReturnToStageButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleReturnToStageButton>& type) {
    type.Base<engine::Component>()
        .Field("stageNumberText", &CastleReturnToStageButton::stageNumberText)
        .Field("stageNameText", &CastleReturnToStageButton::stageNameText)
        .Field("onSetNewStage", &CastleReturnToStageButton::onSetNewStage);
  }

 private:
  void WhenStarted() override {
    // The stage is counted from 0 but shown from 1, so stage 0 reads as 1.
    stageNumberText->SetText(
        LocalizationManager::GetText(LocIdsCastleFeature::CastleStageNumber, {LeftStage::CurrentStage() + 1}));
    stageNameText->SetText(LeftStage::CurrentStageName());
    // Raised with false as well as true, so that the scene can switch its mark off as well as on.
    onSetNewStage.Raise(LeftStage::IsNewStage());
  }

  engine::Ref<engine::Label> stageNumberText;
  engine::Ref<engine::Label> stageNameText;
  engine::SceneEvent<bool> onSetNewStage;
};
static const engine::Registered<CastleReturnToStageButton> returnButton;

}  // namespace Gameplay::Castle
