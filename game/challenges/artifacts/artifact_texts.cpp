// What fills a card's texts and pictures with those of its spell.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_display.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/simple_spells.h"

namespace Gameplay::Artifacts {
namespace {

// What a locked spell would do at its first level.
class ArtifactInitialValueConditionalBehaviour : public ArtifactConditionalBehaviour {
 public:
  void OnSetArtifact(Artifact& artifact) override {
    constexpr std::string_view kNewLevelTextTags = "<color=#2DAD00>";
    initialValueText->SetText(std::string(kNewLevelTextTags) +
                              ArtifactDataAccessor::GetArtifactModifierText(artifact.ArtifactId(), 1));
  }

  static void Describe(engine::TypeOf<ArtifactInitialValueConditionalBehaviour>& type) {
    type.Base<ArtifactConditionalBehaviour>().Field("initialValueText",
                                                    &ArtifactInitialValueConditionalBehaviour::initialValueText);
  }

 private:
  engine::Ref<engine::Label> initialValueText;
};
const engine::Registered<ArtifactInitialValueConditionalBehaviour> initialValueSetter;

// What a locked spell waits for: the one before it, or the extra miner, who brings his along.
class ArtifactLockReason : public ArtifactConditionalBehaviour {
 public:
  void OnSetArtifact(Artifact& artifact) override {
    reasonText->SetText(Zorv::Localization::LocalizationManager::GetText(
        artifact.RequirementsMet() ? LocIdsSimpleSpells::SpellbookLocked : LocIdsSimpleSpells::SpellbookLockedMiner));
  }

  static void Describe(engine::TypeOf<ArtifactLockReason>& type) {
    type.Base<ArtifactConditionalBehaviour>().Field("reasonText", &ArtifactLockReason::reasonText);
  }

 private:
  engine::Ref<engine::Label> reasonText;
};
const engine::Registered<ArtifactLockReason> lockReason;

}  // namespace
}  // namespace Gameplay::Artifacts
