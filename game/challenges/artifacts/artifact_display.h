// The card of one spell, and what may stand on it.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/challenges/artifacts/artifact_tables.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Gameplay::Artifacts {

class Artifact;

// The living part of a spell's picture.
class ArtifactDisplayIcon : public engine::Component {
 public:
  void TriggerUpgradeEffect() const { onTriggerUpgrade.Raise(); }

  static void Describe(engine::TypeOf<ArtifactDisplayIcon>& type);

 private:
  engine::SceneEvent<> onTriggerUpgrade;
};

// Each one below a card is told which spell that shows.
class ArtifactConditionalBehaviour : public engine::Component {
 public:
  virtual void OnSetArtifact(Artifact& artifact) = 0;

  static void Describe(engine::TypeOf<ArtifactConditionalBehaviour>& type);
};

class ArtifactDisplay : public engine::Component {
 public:
  void Setup(Artifact& artifact, const engine::Action<double>& cannotAfford);
  // Whether a locked spell can be bought now, or waits for the one before it.
  void SetUnlockAvailable(bool available) const { unlockReadyHolder->SetActive(available); }
  void RefreshUnlockedState(bool unlocked) const;
  void OnArtifactLevelChange(int level);
  void OnArtifactRewardClaimed() const;
  void ShowInfo() const;

  // None before Setup.
  Artifact* GetArtifactInfo() const { return cachedArtifactInfo.Get(); }
  engine::Ref<engine::Object> GetArtifactIcon() const;
  engine::Ref<engine::Button> GetButton() const;
  // Whichever button buys something now.
  engine::Ref<engine::Object> ButtonAnchor() const;
  std::string DisplayedSpellId() const;

  engine::SceneEvent<engine::Ref<Artifact>> OnInfoClicked;
  // Just before the spell gains a level that pays.
  engine::Event<engine::Ref<Artifact>> OnMilestoneAhead;

  static void Describe(engine::TypeOf<ArtifactDisplay>& type);

 private:
  using PriceButton = Economy::CurrencyDependentButton;

  void WhenStarted() override;

  // A challenge's boosters change values and prices.
  void OnBoostersChanged();
  // Fills the card's own texts, and lets whatever else on it tells of the spell do the same.
  void ShowTexts();
  void ShowIcon();
  void ShowLevel() const;
  void ShowProgress() const;
  void SetupUnlockButtons();
  void SetupUpgradeButton() const;
  void Unlock();
  void LevelUp();
  void Celebrate(const engine::SceneEvent<>& event) const;
  void PlayIcon() const;
  bool IsFree() const;

  bool displaySpecificSpell = false;
  DropdownArtifactId toDisplayArtifactId;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Object> unlockedHolder;
  engine::Ref<engine::Object> lockedHolder;
  engine::Ref<engine::Object> unlockReadyHolder;
  bool useDynamicIcon = false;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Object> iconHolder;
  engine::Vec3 iconScale{2.35f, 2.35f, 2.35f};
  engine::Ref<ArtifactDisplayIcon> currentIcon;
  engine::Ref<engine::Label> levelLabel;
  std::string levelFormat = "{0}";
  engine::Ref<engine::Label> effectLabel;
  engine::Ref<engine::Label> modifierLabel;
  engine::Ref<engine::Button> freeUnlockButton;
  engine::Ref<PriceButton> unlockButton;
  engine::Ref<PriceButton> upgradeButton;
  engine::Ref<engine::Button> infoButton;
  engine::SceneEvent<> onUnlockEvent;
  engine::SceneEvent<> onUpgradeEvent;
  engine::SceneEvent<float> onSetRewardProgress;
  bool forceActive = false;  // The card shows whatever the state of its spell.
  float rewardDelay = 0;     // Not used.
  engine::SceneEvent<> onReward;
  engine::SceneEvent<double> defaultCannotAffordEvent;

  engine::Ref<Artifact> cachedArtifactInfo;
};

}  // namespace Gameplay::Artifacts
