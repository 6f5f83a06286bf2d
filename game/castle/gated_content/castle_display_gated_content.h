// Overlays that follow a gated feature, and the way to the challenges through the mirror room.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/castle/view/castle_display_components.h"
#include "game/rewards/gated_content_type.h"

namespace Gameplay::Castle {

class CastleSection;

class CastleDisplayGatedContentComponent : public CastleDisplayTrackingComponent {
 public:
  void Setup(const engine::Action<>& recycleAction) override;

  static void Describe(engine::TypeOf<CastleDisplayGatedContentComponent>& type);

 private:
  virtual GatedContentType ContentType() const = 0;
  virtual void SetUnlocked(bool unlocked) = 0;
  void HandleGatedContentUnlocked(GatedContentType unlocked) { SetUnlocked(Includes(unlocked, ContentType())); }
};

// The castle's door to the challenges.
class CastleDisplayMirrorRoomComponent : public CastleDisplayGatedContentComponent {
 public:
  static void Describe(engine::TypeOf<CastleDisplayMirrorRoomComponent>& type);

 private:
  GatedContentType ContentType() const override { return GatedContentType::Challenges; }
  void SetUnlocked(bool unlocked) override;

  engine::SceneEvent<bool> onSetChallengesUnlocked;
  engine::SceneEvent<> onBuilt;  // Only before the player's eyes.
  bool isMissing = false;
};

// Lets a button on a pooled overlay reach a CastleDisplayChallengeAccessListener of the scene.
class CastleDisplayChallengeAccessBehaviour : public engine::Component {
 public:
  void RequestAccess() { OnRequestAccess().Raise(); }
  static inline engine::StaticEvent<> OnRequestAccess;

  static void Describe(engine::TypeOf<CastleDisplayChallengeAccessBehaviour>& type);
};

enum class CastleSectionAnchorType { MirrorRoom };

// Names the section that plays a part.
class CastleSectionAnchorComponent : public engine::Component {
 public:
  // The section of the anchor that was created last, where there are several. There may be none.
  static engine::Ref<CastleSection> TryGetAnchor(CastleSectionAnchorType anchorType);

  static void Describe(engine::TypeOf<CastleSectionAnchorComponent>& type);

 private:
  using CastleSectionAnchorLookup = engine::StaticEvent<CastleSectionAnchorType, engine::Ref<CastleSection>&>;
  static inline CastleSectionAnchorLookup OnRequestLookup;

  void WhenCreated() override;
  void CheckAnchor(CastleSectionAnchorType wanted, engine::Ref<CastleSection>& section) const;

  CastleSectionAnchorType anchorType{};
  engine::Ref<CastleSection> targetSection;
};

}  // namespace Gameplay::Castle
