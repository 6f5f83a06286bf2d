/*
 * Runs the castle scene: sets up the sections, marks the progress of the stages, aims the camera,
 * and recompiles buffs and unlocked content when a section changes state. Creation prepares the
 * sections, and the start then aims the camera and sets the setup flag, without which no buffs are
 * compiled. Reveals go through a queue that runs one at a time. If the scene is entered by a
 * transition, waiting for its end is the first thing the start puts there.
 */
#include "game/castle/castle_manager.h"

#include "engine/types/describe.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/castle/view/castle_camera.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/stages/map/castle_section_buff_manager.h"
#include "game/ui/transitions/castle_scene_transition.h"
#include "loc_ids/castle_feature.h"

namespace Gameplay::Castle {
namespace {

using Zorv::Localization::LocalizationManager;
using LeftStage = CastleSceneStaticValueHelper;

constexpr int kLastStageOfAMine = 9;

constinit engine::Static<engine::Ref<CastleManager>> instance;

// The clamped stage equals the real one only while nothing had to be cut off, and that is taken as
// the sign of the first mine.
bool IsInFirstMine() { return LeftStage::CurrentStage() == LeftStage::ClampedCurrentStage(); }

}  // namespace

engine::Ref<CastleManager> CastleManager::Instance() { return *instance; }

void CastleManager::WhenCreated() {
  *instance = this;
  castleSections = SectionsOfTheScene();
  const auto order = CastleDataAccessor::GetConstructionOrderLookup();
  for (const auto& section : castleSections) {
    // A section without a place in the construction order stays in the list but is not set up.
    if (order.contains(section->SectionId())) section->Setup();
  }
  ShowStageProgress();
}

void CastleManager::ShowStageProgress() const {
  const int current = LeftStage::ClampedCurrentStage();
  for (int stage = 0; stage < std::ssize(stageSilhouettes); ++stage) {
    // Stages behind the current one get a check mark, those ahead a silhouette, the current one
    // neither. At stage 2 of five, 0 and 1 are checked and 3 and 4 are silhouettes. There must be
    // at least as many check marks as silhouettes.
    stageSilhouettes[stage]->SetActive(stage > current);
    stageCheckMarks.at(stage)->SetActive(stage < current);
  }
}

void CastleManager::WhenEnabled() {
  // State changes can arrive from here on, before the start; RecompileBuffs ignores them until
  // setup is set.
  CastleSection::OnAnySectionStateChange().Resubscribe({this, &CastleManager::RecompileBuffs});
}

void CastleManager::WhenStarted() {
  if (CastleSceneTransition::IsTransitioning()) {
    // The action only subscribes; HandleEntryComplete ends it. Reveals queued in the meantime wait
    // behind it until the transition is over.
    EnqueueNewRevealAction(
        [this] { CastleSceneTransition::OnTransitionComplete() += {this, &CastleManager::HandleEntryComplete}; });
  }
  UpdateFocus();
  // Set before the event and before RecompileBuffs, which would return without doing anything.
  setup = true;
  onSetupComplete.Raise();
  RecompileBuffs();
}

void CastleManager::HandleEntryComplete() {
  // Taken off first, so that a later transition does not end a reveal that is not its own.
  CastleSceneTransition::OnTransitionComplete() -= {this, &CastleManager::HandleEntryComplete};
  CompleteRevealAction();
  OnCompleteInitialTransition().Raise();
  // In the first mine the camera stays where UpdateFocus aimed it. Further on it moves from the
  // previous stage, its starting point, to the current one.
  if (IsInFirstMine()) return;
  FocusStage(LeftStage::ClampedCurrentStage());
  stageSelectionMarkers.at(LeftStage::ClampedCurrentStage())->SetActive(true);
}

std::optional<CastleSectionState> CastleManager::TryGetSectionState(std::string_view id) const {
  const CastleSection* section = TryGetSection(id);
  return section ? std::optional(section->CurrentState()) : std::nullopt;
}

void CastleManager::QuickBuild(std::string_view id) const {
  if (CastleSection* section = TryGetSection(id)) section->UnlockSection();
}

void CastleManager::RecompileBuffs() const {
  if (!setup) return;
  const std::vector<std::string> built = GetBuiltSections();
  // Compiled from all the built sections, not just from the one that changed.
  CastleSectionBuffManager::CompileCastleBuffs(CastleDataAccessor::CompileActiveBuffs(built));
  for (const GatedContentType content : CastleDataAccessor::CompileUnlockedGatedContent(built)) {
    GatedContentManager::Instance().UnlockContent(content);
  }
}

bool CastleManager::TryFocusSection(std::string_view id) const {
  const CastleSection* section = TryGetSection(id);
  if (section) CastleCameraFocusHandler::SetFocusTarget(section->DisplayAnchor());
  return section != nullptr;
}

void CastleManager::UpdateFocus() const {
  const std::vector<std::string> built = GetBuiltSections();
  // With nothing built the camera is left alone, in the later mines too.
  if (built.empty()) return;
  if (IsInFirstMine()) {
    TryFocusSection(CastleDataAccessor::GetHighestOrderedBuilding(built));
    return;
  }
  const int previous = LeftStage::ClampedCurrentStage() - 1;
  // Stage 4 gives 3. Stage 0 gives -1, which stands for the end of the mine before and becomes 9.
  FocusStage(previous < 0 ? kLastStageOfAMine : previous);
}

void CastleManager::FocusStage(int stage) const {
  // A stage beyond the targets leaves the camera as it is. A negative one must not get here;
  // UpdateFocus replaces it beforehand.
  if (stage < std::ssize(stageFocusTargets)) CastleCameraFocusHandler::SetFocusTarget(stageFocusTargets.at(stage));
}

// Past the first mine this is the focus target of the current stage; within it, the built section
// that is highest in the construction order, or an empty reference if none is built.
engine::Ref<engine::Object> CastleManager::News() const {
  if (!IsInFirstMine()) return stageFocusTargets.at(LeftStage::ClampedCurrentStage());
  const std::vector<std::string> built = GetBuiltSections();
  if (built.empty()) return {};
  return TryGetSection(CastleDataAccessor::GetHighestOrderedBuilding(built))->Owner();
}

void CastleManager::EnqueueNewRevealAction(const engine::Action<>& action) {
  revealQueue.push_back(action);
  // A running action stays at the front until CompleteRevealAction removes it, so a size of 1
  // means that nothing else was running. An action that never leads to that call holds up all
  // those behind it.
  if (revealQueue.size() == 1) action();
}

void CastleManager::CompleteRevealAction() {
  if (revealQueue.empty()) return;
  revealQueue.pop_front();
  if (revealQueue.empty()) return;
  const engine::Action<> next = revealQueue.front();  // It may end itself, and so leave the queue, while it runs.
  next();
}

// Chooses the text by what the building brings: unlocked content, a buff, or else the general line
// that it is complete. Content or a buff without a text of its own gives an empty string, not the
// general line.
std::string CastleManager::GetDisplayText(const std::string& buildingId) {
  const DataCastleConstructionOrder* row = CastleDataAccessor::TryGetConstructionData(buildingId);
  if (row && row->BonusType() == CastleBonusRewardType::GatedContent) {
    return GatedContentManager::Instance().TryGetUnlockedText(row->ContentUnlock()).value_or("");
  }
  if (row && row->BonusType() == CastleBonusRewardType::Buff) {
    const CastleSectionBuff& buff = row->BuffReward();
    return CastleDataAccessor::TryGetFormattedBuffText(buff.BuffId(), buff.Magnitude()).value_or("");
  }
  // A building without a display name is shown by its id.
  const std::string name = TryGetCastleSectionName(buildingId).value_or(buildingId);
  return LocalizationManager::GetText(LocIdsCastleFeature::CastleBuildingComplete,
                                      LocalizationManager::GetStringReplaceFormatter(name));
}

std::optional<std::string> CastleManager::TryGetCastleSectionName(std::string_view id) {
  const DataCastleConfiguration* building = CastleDataAccessor::TryGetConfiguration(id);
  // An empty name counts as none, so that the caller's fallback takes effect.
  if (!building || building->DisplayName().empty()) return std::nullopt;
  return building->DisplayName();
}

void CastleManager::Describe(engine::TypeOf<CastleManager>& type) {
  type.Base<engine::Component>()
      .Field("stageFocusTargets", &CastleManager::stageFocusTargets)
      .Field("stageSelectionMarkers", &CastleManager::stageSelectionMarkers)
      .Field("stageSilhouettes", &CastleManager::stageSilhouettes)
      .Field("stageCheckMarks", &CastleManager::stageCheckMarks);
}
static const engine::Registered<CastleManager> registered;

}  // namespace Gameplay::Castle
