// Where the player leafs through the options of their character.
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/stages/player/player_customisation_manager.h"

namespace Gameplay::Stages {

using Manager = PlayerCustomisationManager;

// The row of one group, whose id is also that of its name's text.
class CustomisationGroupDisplay : public engine::Component {
 public:
  void Setup(CustomisationGroupTypeEnum groupType, const std::string& groupName, const engine::Action<>& onLeaf) {
    Owner().SetName(groupName);
    groupNameDisplay->AssignText(groupName);
    incrementButton->OnClick().RemoveAllListeners();
    incrementButton->OnClick() += [=] { Manager::IncrementValue(groupType, groupName); };
    incrementButton->OnClick() += onLeaf;
    decrementButton->OnClick().RemoveAllListeners();
    decrementButton->OnClick() += [=] { Manager::DecrementValue(groupType, groupName); };
    decrementButton->OnClick() += onLeaf;
    Owner().SetActive(true);
  }

  static void Describe(engine::TypeOf<CustomisationGroupDisplay>& type) {
    type.Base<engine::Component>()
        .Field("incrementButton", &CustomisationGroupDisplay::incrementButton)
        .Field("decrementButton", &CustomisationGroupDisplay::decrementButton)
        .Field("groupNameDisplay", &CustomisationGroupDisplay::groupNameDisplay);
  }

 private:
  engine::Ref<engine::Button> incrementButton;
  engine::Ref<engine::Button> decrementButton;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> groupNameDisplay;
};
static const engine::Registered<CustomisationGroupDisplay> registeredRow;

// A choice holds at once; RevertChanges goes back to how things were when the screen opened.
class PlayerCustomisationScreen : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerCustomisationScreen>& type) {
    using Self = PlayerCustomisationScreen;
    type.Base<engine::Component>()
        .Field("groupRowTemplate", &Self::groupRowTemplate)
        .Field("objectGroupDisplayParent", &Self::objectGroupDisplayParent)
        .Field("materialGroupDisplayParent", &Self::materialGroupDisplayParent)
        .Field("previewStage", &Self::previewStage)
        .Field("cosmeticPreviewCamera", &Self::cosmeticPreviewCamera)
        .Field("cosmeticLayerMask", &Self::cosmeticLayerMask)
        .Field("characterOnlyLayerMask", &Self::characterOnlyLayerMask)
        .Field("outfitSwitch", &Self::outfitSwitch)
        .Operation("RevertChanges", &Self::RevertChanges)
        .Operation("ToggleCosmeticsVisible", &Self::ToggleCosmeticsVisible);
  }

 private:
  void WhenEnabled() override {
    cachedOriginalData = Manager::PlayerCustomisationData();
    // Under the canvas it would be scaled with the screen.
    previewStage->SetParent(nullptr, engine::Keep::LocalPlacement);
    previewStage->SetActive(true);
  }

  void WhenStarted() override {
    cachedOriginalData = Manager::PlayerCustomisationData();  // The preview may have been the first to fill it.
    AddRows(CustomisationGroupTypeEnum::Material, *materialGroupDisplayParent);
    AddRows(CustomisationGroupTypeEnum::Object, *objectGroupDisplayParent);
  }

  void WhenDisabled() override {
    if (!previewStage) return;  // The scene is on its way out.
    outfitSwitch->SetIsOn(true);
    previewStage->SetActive(false);
  }

  void AddRows(CustomisationGroupTypeEnum groupType, engine::Object& parent) {
    for (const std::string& id : Manager::PlayerCustomisationData().ChoicesOf(groupType).Keys()) {
      // Hats and coats would cover what changes.
      const engine::Action<> undress{this, [this] { outfitSwitch->SetIsOn(false); }};
      groupRowTemplate->Copy(&parent).Require<CustomisationGroupDisplay>().Setup(groupType, id, undress);
    }
  }

  void RevertChanges() { Manager::SetPlayerCustomisationData(cachedOriginalData); }

  void ToggleCosmeticsVisible(bool value) {
    cosmeticPreviewCamera->SetLayers(value ? cosmeticLayerMask : characterOnlyLayerMask);
  }

  engine::Ref<engine::Object> groupRowTemplate;
  engine::Ref<engine::Object> objectGroupDisplayParent;
  engine::Ref<engine::Object> materialGroupDisplayParent;
  engine::Ref<engine::Object> previewStage;  // The camera and the character in front of it.
  engine::Ref<engine::Camera> cosmeticPreviewCamera;
  engine::LayerMask cosmeticLayerMask;
  engine::LayerMask characterOnlyLayerMask;
  engine::Ref<engine::Toggle> outfitSwitch;

  PlayerCustomisationData cachedOriginalData;
};
static const engine::Registered<PlayerCustomisationScreen> registeredScreen;

}  // namespace Gameplay::Stages
