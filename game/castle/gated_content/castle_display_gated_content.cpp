/*
 * Keeps overlays in step with the unlocked content and finds sections by the part they play. An
 * overlay subscribes to the manager in Setup, and the mirror room turns what it hears into scene
 * events. A button's request and an anchor lookup each travel through a static event, so neither
 * side holds a reference to the other.
 */
#include "game/castle/gated_content/castle_display_gated_content.h"

#include "engine/types/describe.h"
#include "game/castle/castle_section.h"
#include "game/castle/gated_content/gated_content_manager.h"

namespace Gameplay::Castle {

using namespace engine;

void CastleDisplayGatedContentComponent::Setup(const Action<>& recycleAction) {
  GatedContentManager& manager = GatedContentManager::Instance();
  manager.onUnlockContent.Resubscribe({this, &CastleDisplayGatedContentComponent::HandleGatedContentUnlocked});
  // The event only speaks at the next change, so the current set goes through the same handler
  // now. Without this the overlay would show no state until then.
  HandleGatedContentUnlocked(manager.UnlockedContent());
  CastleDisplayTrackingComponent::Setup(recycleAction);
}

void CastleDisplayGatedContentComponent::Describe(TypeOf<CastleDisplayGatedContentComponent>& type) {
  type.Base<CastleDisplayTrackingComponent>();
}

void CastleDisplayMirrorRoomComponent::SetUnlocked(bool unlocked) {
  onSetChallengesUnlocked.Raise(unlocked);
  // The exchange stores the new state and yields the old one. A first call with true finds
  // isMissing false and stays quiet; false and then true finds it true and raises onBuilt.
  if (std::exchange(isMissing, !unlocked) && unlocked) onBuilt.Raise();
}

void CastleDisplayMirrorRoomComponent::Describe(TypeOf<CastleDisplayMirrorRoomComponent>& type) {
  type.Base<CastleDisplayGatedContentComponent>()
      .Field("onSetChallengesUnlocked", &CastleDisplayMirrorRoomComponent::onSetChallengesUnlocked)
      .Field("onBuilt", &CastleDisplayMirrorRoomComponent::onBuilt);
}
static const Registered<CastleDisplayMirrorRoomComponent> mirrorRoom;

void CastleDisplayChallengeAccessBehaviour::Describe(TypeOf<CastleDisplayChallengeAccessBehaviour>& type) {
  type.Base<Component>().Operation("RequestAccess", &CastleDisplayChallengeAccessBehaviour::RequestAccess);
}
static const Registered<CastleDisplayChallengeAccessBehaviour> accessBehaviour;

class CastleDisplayChallengeAccessListener : public Component {
 public:
  static void Describe(TypeOf<CastleDisplayChallengeAccessListener>& type) {
    type.Base<Component>().Field("requestAccess", &CastleDisplayChallengeAccessListener::requestAccess);
  }

 private:
  void WhenStarted() override {
    CastleDisplayChallengeAccessBehaviour::OnRequestAccess() += {this, [this] { requestAccess.Raise(); }};
  }

  SceneEvent<> requestAccess;
};
static const Registered<CastleDisplayChallengeAccessListener> accessListener;

Ref<CastleSection> CastleSectionAnchorComponent::TryGetAnchor(CastleSectionAnchorType anchorType) {
  Ref<CastleSection> section;
  // The event carries the local by reference, and each matching anchor writes into it. With no
  // match it stays empty.
  OnRequestLookup().Raise(anchorType, section);
  return section;
}

void CastleSectionAnchorComponent::WhenCreated() {
  OnRequestLookup() += {this, &CastleSectionAnchorComponent::CheckAnchor};
}

void CastleSectionAnchorComponent::CheckAnchor(CastleSectionAnchorType wanted, Ref<CastleSection>& section) const {
  // An anchor of another type must leave the result alone, or it would wipe what a matching one
  // wrote.
  if (wanted == anchorType) section = targetSection;
}

void CastleSectionAnchorComponent::Describe(TypeOf<CastleSectionAnchorComponent>& type) {
  type.Base<Component>()
      .Field("anchorType", &CastleSectionAnchorComponent::anchorType)
      .Field("targetSection", &CastleSectionAnchorComponent::targetSection);
}
static const Registered<CastleSectionAnchorComponent> anchorComponent;

}  // namespace Gameplay::Castle
