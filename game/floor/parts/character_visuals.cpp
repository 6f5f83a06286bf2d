/*
 * Changes how a character model looks, through four components that share no state and never call
 * one another. Two of them act only when asked, through SetInvisible and Toggle. The hat is seated
 * each time its component is enabled, and the pickaxe is decided anew every frame from the playing
 * clip and what the right hand holds.
 */
#include "game/floor/parts/character_visuals.h"

#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/looks/visual_randomiser.h"

using namespace engine;

// Does nothing without a randomiser. Material groups stay in place and get the invisible material,
// while object groups are switched off altogether.
void SetCharacterInvisible::SetInvisible() {
  auto* randomiser = Owner().GetBelow<VisualRandomiser>();
  if (!randomiser) return;
  for (const std::string& id : materialsToSetInvisible) randomiser->SetMaterialGroup(id, invisibleMaterial);
  for (const std::string& id : objectGroupsToDeactivate) randomiser->DeactivateObjectGroup(id);
}

void SetCharacterInvisible::Describe(TypeOf<SetCharacterInvisible>& type) {
  type.Base<Component>()
      .Field("invisibleMaterial", &SetCharacterInvisible::invisibleMaterial)
      .Field("materialsToSetInvisible", &SetCharacterInvisible::materialsToSetInvisible)
      .Field("objectGroupsToDeactivate", &SetCharacterInvisible::objectGroupsToDeactivate)
      .Operation("SetInvisible", &SetCharacterInvisible::SetInvisible);
}
static const Registered<SetCharacterInvisible> registeredInvisible;

// The values replace the hat's local placement and are not added to it, so enabling it repeatedly
// does not make it drift.
void SetHatOffset::WhenEnabled() {
  hatTransform->SetLocalPosition(requiredOffset);
  hatTransform->SetLocalEuler(requiredEulers);
  if (useScale) hatTransform->SetLocalScale(localScale);
}

void SetHatOffset::Describe(TypeOf<SetHatOffset>& type) {
  type.Base<Component>()
      .Field("hatTransform", &SetHatOffset::hatTransform)
      .Field("requiredOffset", &SetHatOffset::requiredOffset)
      .Field("requiredEulers", &SetHatOffset::requiredEulers)
      .Field("useScale", &SetHatOffset::useScale)
      .Field("localScale", &SetHatOffset::localScale);
}
static const Registered<SetHatOffset> registeredHat;

// Only the renderers are switched, so their objects stay active.
void ToggleRenderersHelper::Toggle(bool isVisible) {
  for (const Ref<ObjectRenderer>& renderer : renderers) renderer->SetEnabled(isVisible);
}

void ToggleRenderersHelper::Describe(TypeOf<ToggleRenderersHelper>& type) {
  type.Base<Component>()
      .Field("renderers", &ToggleRenderersHelper::renderers)
      .Operation("Toggle", &ToggleRenderersHelper::Toggle);
}
static const Registered<ToggleRenderersHelper> registeredToggle;

void AnimatorTurnOffPickaxe::EachFrame() {
  static constexpr AnimatorId kLeftHandEquipped("LeftHandEquipped");
  // The hand's parent is read only when its flag is set, so it may stay unassigned otherwise.
  if (checkForItemInLeftHand) theAnimator->SetBool(kLeftHandEquipped, !leftHandParent->Children().empty());
  const std::vector<std::string> clips = theAnimator->PlayingClipNames();
  // Only the first clip counts, and the match is case-sensitive: "PickMineLoop" passes, "mining"
  // does not. The empty test must come first, as front() needs an element.
  const bool isMining = !clips.empty() && clips.front().find("Mine") != std::string::npos;
  const bool isHandFull = checkforItemInRightHand && !rightHandParent->Children().empty();
  pickaxe->SetActive(isMining && !isHandFull);
}

void AnimatorTurnOffPickaxe::Describe(TypeOf<AnimatorTurnOffPickaxe>& type) {
  type.Base<Component>()
      .Field("theAnimator", &AnimatorTurnOffPickaxe::theAnimator)
      .Field("pickaxe", &AnimatorTurnOffPickaxe::pickaxe)
      .Field("rightHandParent", &AnimatorTurnOffPickaxe::rightHandParent)
      .Field("leftHandParent", &AnimatorTurnOffPickaxe::leftHandParent)
      .Field("checkforItemInRightHand", &AnimatorTurnOffPickaxe::checkforItemInRightHand)
      .Field("checkForItemInLeftHand", &AnimatorTurnOffPickaxe::checkForItemInLeftHand);
}
static const Registered<AnimatorTurnOffPickaxe> registeredPickaxe;
