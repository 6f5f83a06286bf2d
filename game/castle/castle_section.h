// One building of the castle.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/rewards/gated_content_type.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {

class CastleRewardLocalVisualManager;
class CastleSectionZoomRevealHandler;

enum class CastleSectionState { Locked, Available, Unlocking, Unlocked, Completed };

struct CastleSectionData {
  CastleSectionState SectionState() const { return sectionState; }
  engine::DateTime UnlockTime() const { return unlockTime.DateTime(); }

  CastleSectionState sectionState = CastleSectionState::Locked;
  Zorv::Serialization::SerializableDateTime unlockTime;

  static void Describe(engine::TypeOf<CastleSectionData>& type);
};
using SaveValueCastleSectionData = Zorv::Save::SaveValueOf<CastleSectionData>;

// Locked until it is set up, Available from then on, and Completed the moment that it is built.
class CastleSection : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  using Callback = engine::Action<engine::Ref<CastleSection>>;

  const std::string& SectionId() const { return sectionId; }
  std::string SaveValueVariant() const override { return sectionId; }
  // Where overlays attach and the camera looks.
  engine::Ref<engine::Object> DisplayAnchor() const;
  // What the first gated-content module on or below it opens.
  std::optional<GatedContentType> HasGatedContent() const;

  CastleSectionState CurrentState() const;
  bool IsBuilt() const { return CurrentState() > CastleSectionState::Available; }
  const CastleSectionData& CurrentStateData() const { return saveUnlockState->Value(); }
  void SetCurrentStateData(const CastleSectionData& data);

  // For a building of the construction order. One that was saved in the middle of its build is finished now.
  void Setup(const Callback& completeUnlock = {});
  // Builds it. OnUnlock and OnSectionCompleted come before the new state is stored.
  void UnlockSection();
  // Stores it as built, and ends the manager's running reveal.
  void HandleCompleted();

  engine::SceneEvent<>& OnUnlock() { return onUnlock; }
  engine::SceneEvent<bool>& OnSetAffordable() { return onSetAffordable; }
  // After every write of the saved data.
  engine::Event<CastleSectionState> onStateChange;
  engine::Event<engine::Ref<CastleSection>> onBeginUnlock;  // Never raised: building takes no time.
  engine::Event<> onTapUnlocked;
  engine::Event<> handleDestroy;

  static inline engine::StaticEvent<> OnAnySectionStateChange;
  static inline engine::StaticEvent<engine::Ref<CastleSection>> OnSectionCompleted;

  static void Describe(engine::TypeOf<CastleSection>& type);

 private:
  void WhenDestroyed() override { handleDestroy.Raise(); }

  void ShowBonusOverlay();
  void DrawTheCamera() const;
  void StoreCompleted();
  void OnTap(const std::vector<engine::Object*>& hits) const;

  std::string sectionId;
  float buildTime = 0;
  engine::SceneEvent<bool> onSetUnlocked;
  engine::SceneEvent<bool> onSetAffordable;
  engine::Ref<engine::Object> displayAnchor;
  engine::Ref<CastleSectionZoomRevealHandler> revealAnchor;
  engine::Ref<CastleRewardLocalVisualManager> rewardHandler;
  engine::SceneEvent<> onUnlock;

  Zorv::Save::Saved<SaveValueCastleSectionData> saveUnlockState;
  bool unlocked = false;  // It has been set up.
};

// The ids of those that are built, in their order.
std::vector<std::string> BuiltIdsOf(const std::vector<engine::Ref<CastleSection>>& sections);
// The first with that id, or none.
CastleSection* FindSection(const std::vector<engine::Ref<CastleSection>>& sections, std::string_view id);
// Those of the active scene, inactive ones included.
std::vector<engine::Ref<CastleSection>> SectionsOfTheScene();

}  // namespace Gameplay::Castle
