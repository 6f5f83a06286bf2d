// A group of the castle's buildings.
#pragma once

#include <map>

#include "game/castle/castle_section.h"

namespace engine {
class Collider;
}

namespace Gameplay::Castle {

struct DataCastleConstructionOrder;

// It can set sections up in the manager's place, and saves that it has.
class CastleZone : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  std::string SaveValueVariant() const override { return zoneId; }
  const std::string& ZoneName() const { return zoneName; }
  bool DefaultAvailable() const { return defaultAvailable; }
  const engine::Ref<engine::Collider>& CameraBounds() const { return cameraBounds; }
  bool Unlocked() const { return saveZoneUnlocked->Value(); }
  bool Completed() const { return saveZoneCompleted->Value(); }

  // Takes every section of the scene for its own.
  void SetupSections(const std::map<std::string, const DataCastleConstructionOrder*>& lookup);
  CastleSection* TryGetSection(std::string_view id) const { return FindSection(sections, id); }
  std::optional<CastleSectionState> TryGetSectionState(std::string_view id) const;
  bool TryBuildSection(std::string_view id) const;
  std::vector<std::string> GetBuiltSections() const { return BuiltIdsOf(sections); }

  engine::Event<engine::Ref<CastleSection>> onBeginUnlock;  // Never raised: building takes no time.
  engine::Event<engine::Ref<CastleSection>> onCompleteUnlock;

  static void Describe(engine::TypeOf<CastleZone>& type);

 private:
  void HandleSectionCompleted(const engine::Ref<CastleSection>& section) const { onCompleteUnlock.Raise(section); }

  std::string zoneId;
  std::string zoneName;
  std::vector<engine::Ref<CastleSection>> sections;
  bool defaultAvailable = false;
  engine::SceneEvent<bool> onSetRevealed;
  engine::SceneEvent<> onReveal;
  engine::SceneEvent<> onComplete;
  engine::Ref<engine::Collider> cameraBounds;

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveZoneUnlocked;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveZoneCompleted;
};

}  // namespace Gameplay::Castle
