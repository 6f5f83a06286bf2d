// Small components for character models: invisibility, hats and the pickaxe.
#pragma once

#include <string>
#include <vector>

#include "engine/draw/object_renderer.h"

namespace engine {
class Animator;
}

// Turns groups of the randomiser on or below its object into an invisible look.
class SetCharacterInvisible : public engine::Component {
 public:
  void SetInvisible();

  static void Describe(engine::TypeOf<SetCharacterInvisible>& type);

 private:
  std::shared_ptr<engine::Material> invisibleMaterial;
  std::vector<std::string> materialsToSetInvisible;
  std::vector<std::string> objectGroupsToDeactivate;
};

// Seats a hat whenever its object is shown.
class SetHatOffset : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SetHatOffset>& type);

 private:
  void WhenEnabled() override;

  engine::Ref<engine::Object> hatTransform;
  engine::Vec3 requiredOffset;
  engine::Vec3 requiredEulers;
  bool useScale = false;
  engine::Vec3 localScale = engine::Vec3::One();
};

class ToggleRenderersHelper : public engine::Component {
 public:
  void Toggle(bool isVisible);

  static void Describe(engine::TypeOf<ToggleRenderersHelper>& type);

 private:
  std::vector<engine::Ref<engine::ObjectRenderer>> renderers;
};

// For a model that is moved by clips: it shows the pickaxe only during one whose name contains "Mine".
class AnimatorTurnOffPickaxe : public engine::Component {
 public:
  static void Describe(engine::TypeOf<AnimatorTurnOffPickaxe>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Animator> theAnimator;
  engine::Ref<engine::Object> pickaxe;
  engine::Ref<engine::Object> rightHandParent;
  engine::Ref<engine::Object> leftHandParent;
  bool checkforItemInRightHand = false;
  bool checkForItemInLeftHand = false;
};
