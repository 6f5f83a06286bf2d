// The machine's upgrades in the event's menu: what each does, what it costs, and that one can be had.
#pragma once

#include "engine/animation/tween.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "ids/data_ids_digger_upgrade_id.h"

namespace engine {
class Image;
class Label;
class SpriteRenderer;
}  // namespace engine
namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Events::CrystalCavern {

// Its object is shown only while the upgrade is active.
class CCUpgradeDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCUpgradeDisplay>& type);

 private:
  void WhenCreated() override;
  void Refresh();
  void LevelUp();

  ::Data::DataIdsDiggerUpgradeId upgradeId;
  engine::Ref<Gameplay::Economy::CurrencyDependentButton> button;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> descriptionLabel;
  engine::Ref<engine::Label> levelLabel;
  engine::Ref<engine::Label> maxLevelLabel;
  engine::Ref<engine::Image> percentMaxFillBar;
  engine::SceneEvent<> onUpgradeSuccess;
};

// Whether any upgrade can be had, at first and with every change of the event's coins.
class CCUpgradeAvailableNotification : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCUpgradeAvailableNotification>& type);

 private:
  void WhenCreated() override;

  engine::SceneEvent<bool> onSetAnyReady;
};

// Lets the machine glow while it could be better.
class CCDiggerUpgradeReadyFX : public engine::Component {
 public:
  void SetUpgradeReadyState(bool isReady);

  static void Describe(engine::TypeOf<CCDiggerUpgradeReadyFX>& type);

 private:
  void PlayCycle();

  engine::Ref<engine::SpriteRenderer> outline;
  engine::Color activeColor;
  engine::Color inactiveColor;
  engine::Tween activeSequence;
  bool isUpgradeReady = false;
};

}  // namespace Events::CrystalCavern
