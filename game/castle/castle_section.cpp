/*
 * Keeps the progress of one building in two parts: the saved state, and a flag that says whether
 * it was set up in this scene. Setup loads the first, sets the second, connects the behaviours and
 * listeners, and finishes a build that was interrupted. UnlockSection moves the camera, plays the
 * effects, raises the events and then stores the result through SetCurrentStateData, which tells
 * the listeners. The free functions at the end search lists of sections for the manager and
 * others.
 */
#include "game/castle/castle_section.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/castle/castle_manager.h"
#include "game/castle/castle_section_behaviours.h"
#include "game/castle/castle_section_unlock_modules.h"
#include "game/castle/view/castle_bonus_display.h"
#include "game/castle/view/castle_camera.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/rewards/parts/castle_reward_local_visuals.h"
#include "game/save/save_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Castle {

using engine::Object;
using engine::Ref;
using enum CastleSectionState;

Ref<Object> CastleSection::DisplayAnchor() const { return displayAnchor ? displayAnchor : Ref<Object>(Owner()); }

std::optional<GatedContentType> CastleSection::HasGatedContent() const {
  const auto* module = Owner().GetBelow<CastleSectionGatedContentUnlock>();
  return module ? std::optional(module->ContentType()) : std::nullopt;
}

CastleSectionState CastleSection::CurrentState() const {
  if (!unlocked) return Locked;
  // A section that was never stored holds Locked, the default, so once it is set up that value has
  // to read as Available.
  const CastleSectionState saved = CurrentStateData().SectionState();
  return saved == Locked ? Available : saved;
}

void CastleSection::SetCurrentStateData(const CastleSectionData& data) {
  // The value is written before the events are raised, so a listener that reads the section back
  // sees the new state.
  saveUnlockState->SetValue(data);
  onStateChange.Raise(CurrentState());
  OnAnySectionStateChange().Raise();
}

void CastleSection::Setup(const Callback& completeUnlock) {
  // The manager comes while the scene is still loading, before saved fields are filled.
  Zorv::Save::SaveManager::InitializeManagedSaveValuesOnObject(*this);
  // The flag must be set before the behaviours, as each of them reads CurrentState during its own
  // setup and would otherwise get Locked.
  unlocked = true;
  for (auto* behaviour : Owner().AllBelow<CastleSectionStateChangeBehaviour>()) behaviour->Setup(*this);
  if (completeUnlock) onUnlock += {this, [this, completeUnlock] { completeUnlock(this); }};
  onSetUnlocked.Raise(CurrentState() == Completed);
  // This comes after the behaviours and the callback are connected, so they also hear of a build
  // that is finished here.
  if (CurrentState() == Unlocking || CurrentState() == Unlocked) UnlockSection();
  RaycastOnTouch::OnRaycastHit().Resubscribe({this, &CastleSection::OnTap});
  ShowBonusOverlay();
}

void CastleSection::ShowBonusOverlay() {
  const auto overlays = CastleDisplayComponentManager::Instance();
  if (!overlays) return;
  if (auto* overlay = overlays->TryGetNewDisplayComponent<CastleDisplayBonusRewardComponent>()) {
    overlay->SetupForSection(*this);
  }
}

// The present state is not checked here, so the caller decides whether the building is due.
void CastleSection::UnlockSection() {
  DrawTheCamera();
  if (const auto audio = Game::Audio::AudioManager::Instance()) audio->Play("CastleBuild");
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Success);
  onSetUnlocked.Raise(true);
  onUnlock.Raise();
  OnSectionCompleted().Raise(this);
  StoreCompleted();
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      "progression", {{"progression", "castle"}, {"progression1", sectionId}, {"progression2", "unlockComplete"}});
}

void CastleSection::DrawTheCamera() const {
  // Without a reveal anchor only the lock is requested; with one, the zoom follows the lock.
  if (!revealAnchor) return CastleCameraFocusHandler::LockOnTarget(displayAnchor);
  CastleCameraFocusHandler::LockOnTarget(revealAnchor->Owner());
  revealAnchor->ZoomToDefault();
}

// After UnlockSection the state is Completed already, so this stores the same value again and the
// state listeners hear it twice. Completing the reveal then lets the next one in the queue run.
void CastleSection::HandleCompleted() {
  StoreCompleted();
  if (const auto castle = CastleManager::Instance()) castle->CompleteRevealAction();
}

void CastleSection::StoreCompleted() {
  SetCurrentStateData({Completed, Zorv::Serialization::SerializableDateTime(engine::DateTime::MinValue())});
}

void CastleSection::OnTap(const std::vector<Object*>& hits) const {
  // Each section that was set up hears every tap, so it has to check that its own object is among
  // the hits.
  if (CurrentState() == Completed && RaycastOnTouch::HasHit(hits, Owner())) onTapUnlocked.Raise();
}

std::vector<std::string> BuiltIdsOf(const std::vector<Ref<CastleSection>>& sections) {
  std::vector<std::string> ids;
  for (const auto& section : sections) {
    // IsBuilt compares by the order of the enum, so Unlocking and Unlocked count as built too, not
    // just Completed.
    if (section->IsBuilt()) ids.push_back(section->SectionId());
  }
  return ids;
}

CastleSection* FindSection(const std::vector<Ref<CastleSection>>& sections, std::string_view id) {
  const auto found = std::ranges::find_if(sections, [id](const auto& section) { return section->SectionId() == id; });
  return found == sections.end() ? nullptr : found->Get();
}

std::vector<Ref<CastleSection>> SectionsOfTheScene() {
  const std::vector<CastleSection*> found = Zorv::Lifecycle::SceneHelper::GetComponentsInScene<CastleSection>();
  return {found.begin(), found.end()};
}

void CastleSectionData::Describe(engine::TypeOf<CastleSectionData>& type) {
  // The state is saved as its number, so reordering CastleSectionState would change the meaning of
  // stored data.
  type.Field("sectionState", &CastleSectionData::sectionState).Field("unlockTime", &CastleSectionData::unlockTime);
}

void CastleSection::Describe(engine::TypeOf<CastleSection>& type) {
  using Self = CastleSection;
  type.Base<engine::Component>()
      .Implements<Zorv::Save::ISaveValueVariant>()
      .Field("sectionId", &Self::sectionId)
      .Field("buildTime", &Self::buildTime)
      .Field("onSetUnlocked", &Self::onSetUnlocked)
      .Field("onSetAffordable", &Self::onSetAffordable)
      .Field("displayAnchor", &Self::displayAnchor)
      .Field("revealAnchor", &Self::revealAnchor)
      .Field("rewardHandler", &Self::rewardHandler)
      .Field("onUnlock", &Self::onUnlock)
      .Field("saveUnlockState", &Self::saveUnlockState, Zorv::Save::ManagedSaveValueAttribute("SectionUnlocked"));
}
static const engine::Registered<CastleSection> castleSection;

}  // namespace Gameplay::Castle
