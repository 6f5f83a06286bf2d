// The spellbook: a card for every spell.
#pragma once

#include "game/challenges/artifacts/artifact_display.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Artifacts {

class ArtifactDescriptionPopup;
class ArtifactUpgradeAnimationHelper;

class ArtifactUIScreen : public Zorv::UI::UiScreen, public Zorv::UI::IUIScreenIdOverride {
 public:
  std::string ScreenId() const override { return "ArtifactsScreen"; }
  // Otherwise only the first locked spell can be bought.
  static bool ShouldShowAll();
  void ShowInfo(const engine::Ref<Artifact>& artifact);
  // Shows which spells can be bought.
  void RefreshDisplays() const;
  const std::vector<engine::Ref<ArtifactDisplay>>& SpellDisplays() const { return spellDisplays; }
  // None while no card shows.
  ArtifactDisplay* GetFirstActiveSpellDisplay() const;

  static inline engine::StaticEvent<engine::Ref<Artifact>> OnRequestDisplayRewardDescription;
  // Whenever it starts to open.
  static inline engine::StaticEvent<> OnRequestCompileUnclaimedRewards;

  static void Describe(engine::TypeOf<ArtifactUIScreen>& type);

 private:
  void OnDisplay() override;
  void MakeCards();
  void ShowUpgrade(const engine::Ref<Artifact>& artifact);
  void OnSpellUnlocked(const Artifact& /*artifact*/) { RefreshDisplays(); }

  engine::Ref<ArtifactDisplay> artifactDisplayTemplate;
  std::vector<engine::Ref<ArtifactDisplay>> spellDisplays;
  engine::Ref<engine::Object> spellGridParent;
  engine::Ref<ArtifactDescriptionPopup> descriptionPopup;
  engine::Ref<ArtifactUpgradeAnimationHelper> upgradeAnimationTemplate;
  engine::SceneEvent<double> OnNotAffordable;  // With the gems that are missing.
};

// What a spell does, in a sentence or two.
class ArtifactDescriptionPopup : public Zorv::UI::UiScreen {
 public:
  void DisplaySpell(const Artifact& artifact);

  static void Describe(engine::TypeOf<ArtifactDescriptionPopup>& type);

 private:
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> descriptionLabel;
};

}  // namespace Gameplay::Artifacts
