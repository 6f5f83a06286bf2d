/*
 * Sets up the scene's sections for one zone and passes requests on to them by id. SetupSections
 * has to run first, since it fills the list that the lookups search and connects each configured
 * section's completion to the zone.
 */
#include "game/castle/parts/castle_zone.h"

#include "engine/base/log.h"
#include "engine/colliders/collider.h"
#include "engine/types/describe.h"

namespace Gameplay::Castle {

void CastleZone::SetupSections(const std::map<std::string, const DataCastleConstructionOrder*>& lookup) {
  // Replaces whatever list the scene had stored in the field.
  sections = SectionsOfTheScene();
  for (const auto& section : sections) {
    if (lookup.contains(section->SectionId())) {
      section->Setup({this, &CastleZone::HandleSectionCompleted});
    } else {
      // A section without a row is reported and not set up, but it stays in the list and can still
      // be found by id.
      engine::Log::Error("Could not find configuration for Section: " + section->SectionId());
    }
  }
  // Saved before the event, because Unlocked() reads this value back and listeners should hear
  // true.
  saveZoneUnlocked->SetValue(true);
  onSetRevealed.Raise(Unlocked());
}

std::optional<CastleSectionState> CastleZone::TryGetSectionState(std::string_view id) const {
  const CastleSection* section = TryGetSection(id);
  return section ? std::optional(section->CurrentState()) : std::nullopt;
}

bool CastleZone::TryBuildSection(std::string_view id) const {
  CastleSection* section = TryGetSection(id);
  if (section) section->UnlockSection();
  // False means that the id is unknown. True says only that the section was found and asked to
  // unlock.
  return section != nullptr;
}

void CastleZone::Describe(engine::TypeOf<CastleZone>& type) {
  using namespace Zorv::Save;
  type.Base<engine::Component>()
      .Implements<ISaveValueVariant>()
      .Field("zoneId", &CastleZone::zoneId)
      .Field("zoneName", &CastleZone::zoneName)
      .Field("sections", &CastleZone::sections)
      .Field("saveZoneUnlocked", &CastleZone::saveZoneUnlocked, ManagedSaveValueAttribute("ZoneUnlocked"))
      .Field("saveZoneCompleted", &CastleZone::saveZoneCompleted, ManagedSaveValueAttribute("ZoneCompleted"))
      .Field("defaultAvailable", &CastleZone::defaultAvailable)
      .Field("onSetRevealed", &CastleZone::onSetRevealed)
      .Field("onReveal", &CastleZone::onReveal)
      .Field("onComplete", &CastleZone::onComplete)
      .Field("cameraBounds", &CastleZone::cameraBounds);
}
static const engine::Registered<CastleZone> registered;

}  // namespace Gameplay::Castle
