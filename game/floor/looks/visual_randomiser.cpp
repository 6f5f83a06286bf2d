/*
 * Applies looks to a character by putting materials into renderer slots and by switching objects
 * on and off. Random and forced choices both end in the groups' Choose, which leads on to the
 * slots or objects. The flag shouldRandomise decides between them: a forced choice clears it,
 * Randomise does nothing while it is cleared, and disabling the component sets it again. A choice
 * forced while the object is still hidden therefore outlasts the next enabling.
 */
#include "game/floor/looks/visual_randomiser.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

using namespace engine;

namespace {

// Returns a pointer into the given vector, valid only as long as that isn't changed, or null. If
// two groups share a name, only the first can be reached.
template <class Group>
const Group* Find(const std::vector<Group>& groups, std::string_view id) {
  const auto found = std::ranges::find(groups, id, &Group::name);
  return found == groups.end() ? nullptr : &*found;
}

template <class Group>
std::vector<std::string> Ids(const std::vector<Group>& groups) {
  std::vector<std::string> ids;
  for (const Group& group : groups) ids.push_back(group.Name());
  return ids;
}

}  // namespace

// Copies the renderer's whole list, changes one entry and sets the list again, so the other
// materials stay as they were. An index beyond the list throws before the renderer is touched.
void VisualRandomiser::MaterialSlot::Set(const std::shared_ptr<Material>& material) const {
  ObjectRenderer::MaterialList materials = targetRenderer->SharedMaterials();
  materials.at(index) = material;
  targetRenderer->SetMaterials(std::move(materials));
}

void VisualRandomiser::MaterialGroup::Choose(int candidate) const {
  // An empty group is only warned about, where at() would throw; with candidates, a number out of
  // range does throw.
  if (possibleMaterials.empty()) return Log::Warning("The material group " + name + " has nothing to choose from.");
  Set(possibleMaterials.at(candidate));
}

void VisualRandomiser::MaterialGroup::Set(const std::shared_ptr<Material>& material) const {
  for (const MaterialSlot& slot : slots) slot.Set(material);
}

void VisualRandomiser::ObjectGroup::Choose(int candidate) const {
  // Goes through all the objects, so that whichever was shown before is hidden: candidate 1 of 3
  // leaves off, on, off.
  for (int i = 0; i < Count(); ++i) possibleObjects[i]->SetActive(i == candidate);
}

std::vector<std::string> VisualRandomiser::MaterialGroupsIds() const { return Ids(materialGroups); }

std::vector<std::string> VisualRandomiser::ObjectGroupsIds() const { return Ids(objectGroups); }

bool VisualRandomiser::MaterialGroupExists(std::string_view groupId) const { return Find(materialGroups, groupId); }

bool VisualRandomiser::ObjectGroupExists(std::string_view groupId) const { return Find(objectGroups, groupId); }

int VisualRandomiser::GetMaterialGroupCount(std::string_view groupId) const {
  const MaterialGroup* group = Find(materialGroups, groupId);
  return group ? group->Count() : 0;
}

int VisualRandomiser::GetObjectGroupCount(std::string_view groupId) const {
  const ObjectGroup* group = Find(objectGroups, groupId);
  return group ? group->Count() : 0;
}

// An unknown group gives null, but an index beyond a known group's materials throws.
std::shared_ptr<Material> VisualRandomiser::MaterialAt(std::string_view groupId, int index) const {
  const MaterialGroup* group = Find(materialGroups, groupId);
  return group ? group->possibleMaterials.at(index) : nullptr;
}

void VisualRandomiser::Randomise() {
  if (!shouldRandomise) return;
  for (const MaterialGroup& group : materialGroups) group.Choose(Random::Range(0, group.Count()));
  for (const ObjectGroup& group : objectGroups) group.Choose(Random::Range(0, group.Count()));
}

void VisualRandomiser::SetMaterialValue(std::string_view groupId, int index) {
  if (const MaterialGroup* group = Find(materialGroups, groupId)) group->Choose(index);
  shouldRandomise = false;
}

void VisualRandomiser::SetObjectValue(std::string_view groupId, int index) {
  if (const ObjectGroup* group = Find(objectGroups, groupId)) group->Choose(index);
  shouldRandomise = false;
}

// The indexes go by the position of the groups, not by name: {2, 0} gives the first material group
// its third material and the second its first. Each list needs at least one entry per group, and
// further ones are ignored. A list that is too short throws when the groups before the gap are
// already changed and the picking hasn't been ended.
void VisualRandomiser::SetValues(const std::vector<int>& materialIndexes, const std::vector<int>& objectIndexes) {
  for (std::size_t i = 0; i < materialGroups.size(); ++i) materialGroups[i].Choose(materialIndexes.at(i));
  for (std::size_t i = 0; i < objectGroups.size(); ++i) objectGroups[i].Choose(objectIndexes.at(i));
  shouldRandomise = false;
}

// The material needn't be among the group's candidates. The flag is left alone, so a later
// Randomise may replace it.
void VisualRandomiser::SetMaterialGroup(std::string_view groupId, const std::shared_ptr<Material>& material) {
  if (const MaterialGroup* group = Find(materialGroups, groupId)) group->Set(material);
}

void VisualRandomiser::DeactivateObjectGroup(std::string_view groupId) {
  // -1 matches no position, so every object of the group is hidden. This doesn't end the picking
  // either, and the next Randomise may show one again.
  if (const ObjectGroup* group = Find(objectGroups, groupId)) group->Choose(-1);
}

void VisualRandomiser::WhenEnabled() {
  // With waitUntilCallToRandomise set, enabling changes nothing and the look waits for a call of
  // Randomise or of a setter.
  if (!waitUntilCallToRandomise) Randomise();
}

void VisualRandomiser::MaterialSlot::Describe(TypeOf<MaterialSlot>& type) {
  type.Field("targetRenderer", &MaterialSlot::targetRenderer).Field("index", &MaterialSlot::index);
}

void VisualRandomiser::MaterialGroup::Describe(TypeOf<MaterialGroup>& type) {
  type.Field("name", &MaterialGroup::name)
      .Field("slots", &MaterialGroup::slots)
      .Field("possibleMaterials", &MaterialGroup::possibleMaterials);
}

void VisualRandomiser::ObjectGroup::Describe(TypeOf<ObjectGroup>& type) {
  type.Field("name", &ObjectGroup::name).Field("possibleObjects", &ObjectGroup::possibleObjects);
}

// shouldRandomise isn't described here: it is a state of the running component and begins as true.
void VisualRandomiser::Describe(TypeOf<VisualRandomiser>& type) {
  type.Base<Component>()
      .Field("materialGroups", &VisualRandomiser::materialGroups)
      .Field("objectGroups", &VisualRandomiser::objectGroups)
      .Field("waitUntilCallToRandomise", &VisualRandomiser::waitUntilCallToRandomise)
      .Operation("Randomise", &VisualRandomiser::Randomise);
}
static const Registered<VisualRandomiser> registered;
