// The castle and its sections.
#pragma once

#include <deque>

#include "game/castle/castle_section.h"

namespace Gameplay::Castle {

// It sets up the scene's sections, opens what the built ones unlock, points the camera, and runs reveals in turn.
class CastleManager : public engine::Component {
 public:
  // None in a scene without the castle.
  static engine::Ref<CastleManager> Instance();
  // It has finished its start.
  bool Setup() const { return setup; }

  std::vector<std::string> GetBuiltSections() const { return BuiltIdsOf(castleSections); }
  CastleSection* TryGetSection(std::string_view id) const { return FindSection(castleSections, id); }
  std::optional<CastleSectionState> TryGetSectionState(std::string_view id) const;
  void QuickBuild(std::string_view id) const;
  void RecompileBuffs() const;

  bool TryFocusSection(std::string_view id) const;
  // On the latest building; below the first mine, on the marker of the stage before this one.
  void UpdateFocus() const;
  // The latest building, if there is one; below the first mine, the marker of this stage.
  engine::Ref<engine::Object> News() const;

  // The first in the queue runs, and calls CompleteRevealAction when it is done.
  void EnqueueNewRevealAction(const engine::Action<>& action);
  void CompleteRevealAction();

  // What is said when that building is complete.
  static std::string GetDisplayText(const std::string& buildingId);
  static std::optional<std::string> TryGetCastleSectionName(std::string_view id);

  engine::Event<engine::Ref<CastleSection>> onSelectSection;
  engine::Event<> onSetupComplete;
  // When the fade into the scene has ended.
  static inline engine::StaticEvent<> OnCompleteInitialTransition;

  static void Describe(engine::TypeOf<CastleManager>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;

  void ShowStageProgress() const;
  void HandleEntryComplete();
  void FocusStage(int stage) const;

  // One each for the stages of a mine.
  std::vector<engine::Ref<engine::Object>> stageFocusTargets;
  std::vector<engine::Ref<engine::Object>> stageSelectionMarkers;
  std::vector<engine::Ref<engine::Object>> stageSilhouettes;
  std::vector<engine::Ref<engine::Object>> stageCheckMarks;

  std::vector<engine::Ref<CastleSection>> castleSections;
  std::deque<engine::Action<>> revealQueue;
  bool setup = false;
};

}  // namespace Gameplay::Castle
