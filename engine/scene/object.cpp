/*
 * Keeps the tree of objects, their places in space and their components. A parent owns its
 * children through plain pointers; Adopt and Detach hand that ownership over as a unique_ptr.
 * Changes of activity are spread down the tree first, and the components concerned are then passed
 * to ComponentLife, which runs their steps. World placement is not stored but worked out from the
 * parents at each call. Attach and Free keep the lists of components by kind in step with the
 * tree, and searches use those lists to skip branches.
 */
#include "engine/scene/object.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/scene/component_life.h"
#include "engine/scene/scenes.h"
#include "engine/scene/tree_copier.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// Both count from 1, which leaves 0 free to mean "no search" in latestSearch and CollectBelow.
struct State {
  int objectsMade = 0;
  std::int64_t searches = 0;
};
constinit Static<State> state;

// An axis scaled to nothing has no way back.
Vec3 Unscaled(Vec3 value, Vec3 scale) {
  return {scale.x == 0 ? 0 : value.x / scale.x, scale.y == 0 ? 0 : value.y / scale.y,
          scale.z == 0 ? 0 : value.z / scale.z};
}

// With x, y and z at zero a unit quaternion turns nothing, whatever the sign of w.
bool IsUnturned(const Quat& rotation) { return rotation.x == 0 && rotation.y == 0 && rotation.z == 0; }

}  // namespace

Object::Object(std::string name) : id(++state->objectsMade), name(std::move(name)) {}

// Children go before the object's own components, and those go last to first. They pass through
// Free because it also takes them off the lists by kind, which clearing the vector would not.
Object::~Object() {
  Expire();
  for (const Object* child : std::exchange(children, {})) delete child;
  while (!components.empty()) Free(*components.back());
}

std::unique_ptr<Object> Object::MakeTrunk(SceneData* scene) {
  std::unique_ptr<Object> trunk(new Object(""));
  trunk->activeSelf = false;
  trunk->scene = scene;
  return trunk;
}

Object& Object::Create(std::string name, Object* parent) {
  Object& above = parent ? *parent : Scenes::HomeOfNewObjects().Trunk();
  Object& object = above.Adopt(std::unique_ptr<Object>(new Object(std::move(name))));
  // Set directly, without FollowParent, because a new object has no components to tell.
  object.activeInHierarchy = above.activeInHierarchy;
  return object;
}

Object& Object::Copy(Object* newParent) const { return CopyPlaced(newParent, nullptr, nullptr); }

Object& Object::Copy(Object* newParent, Vec3 position, Quat rotation) const {
  return CopyPlaced(newParent, &position, &rotation);
}

Object& Object::CopyPlaced(Object* newParent, const Vec3* position, const Quat* rotation) const {
  // Made below a trunk of its own, so that no step runs before it is whole and in its place.
  const std::unique_ptr<Object> workshop = MakeTrunk(nullptr);
  Object& above = newParent ? *newParent : Scenes::HomeOfNewObjects().Trunk();
  std::vector<LooseEnd> looseEnds;
  // The copy still counts as inactive here. Its loose ends are looked for from its real place in
  // the tree, and its placement is set against the new parent, before FollowParent wakes its
  // components.
  Object& copy = above.Adopt(CopyTree(*this, *workshop, looseEnds).Detach());
  for (const LooseEnd& end : looseEnds)
    Guarded(end.component.Get(), [&] { ReadComponent(*end.component, *end.fields); });
  if (position) copy.SetPosition(*position);
  if (rotation) copy.SetRotation(*rotation);
  copy.FollowParent();
  return copy;
}

void Object::Destroy() { ComponentLife::DestroyLater(*this); }

void Object::Persist() { MoveUnder(Scenes::Persistent().Trunk(), Keep::WorldPlacement); }

void Object::SetLayer(int value) {
  // LayerMask takes layers modulo 32, so a 32 let through here would pass for layer 0.
  if (value < 0 || value > 31) throw Error("There is no layer " + std::to_string(value) + ".");
  layer = value;
}

// Climbs to the trunk, the one node that holds the scene. Below a template's trunk that is null,
// which gives a scene that is not valid.
Scene Object::GetScene() const { return parent ? parent->GetScene() : Scene(scene); }

void Object::SetActive(bool active) {
  if (activeSelf == active) return;
  activeSelf = active;
  FollowParent();
}

// Collects first and tells afterwards, because the steps of the components may change the tree
// that is being walked.
void Object::FollowParent() {
  std::vector<Component*> affected;
  SpreadActivity(affected);
  ComponentLife::FollowObjects(affected);
}

void Object::SpreadActivity(std::vector<Component*>& affected) {
  const bool active = activeSelf && (!parent || parent->activeInHierarchy);
  // If nothing changes here, nothing changes below, so the walk can stop. A child that is off by
  // itself is likewise passed over when its parent is switched.
  if (active == activeInHierarchy) return;
  activeInHierarchy = active;
  for (const auto& component : components) affected.push_back(component.get());
  for (Object* child : children) child->SpreadActivity(affected);
}

Object& Object::Root() { return Parent() ? parent->Root() : *this; }

void Object::SetParent(Object* newParent, Keep keep) {
  if (newParent && newParent->IsBelow(*this)) throw Error(Path() + " can't be put below itself.");
  // Without a new parent it goes to the trunk above its present root, and so stays in its own
  // scene.
  MoveUnder(newParent ? *newParent : *Root().parent, keep);
}

void Object::MoveUnder(Object& newParent, Keep keep) {
  if (parent == &newParent) return;
  if (!GetScene().IsValid() && newParent.GetScene().IsValid()) {
    throw Error(Path() + " belongs to a template: only a copy can be put into a scene.");
  }
  // Read before Detach, since the world placement depends on the old parents.
  const Vec3 position = Position();
  const Quat rotation = Rotation();
  const Vec3 scale = Scale();
  newParent.Adopt(Detach());
  if (keep == Keep::WorldPlacement) {
    SetPosition(position);
    SetRotation(rotation);
    localScale = Unscaled(scale, newParent.Scale());
  }
  // Components hear of the move before FollowParent switches any of them on or off.
  TellRearranged(AllBelow<Component>(Include::Inactive), keep);
  FollowParent();
}

Object& Object::Adopt(std::unique_ptr<Object> child) {
  child->parent = this;
  return *children.emplace_back(child.release());
}

std::unique_ptr<Object> Object::Detach() {
  // The parent's list gives the object up, so the caller must adopt the returned pointer or the
  // object is deleted.
  std::erase(std::exchange(parent, nullptr)->children, this);
  return std::unique_ptr<Object>(this);
}

bool Object::IsBelow(const Object& ancestor) const {
  return this == &ancestor || (parent && parent->IsBelow(ancestor));
}

int Object::SiblingIndex() const {
  return static_cast<int>(std::ranges::find(parent->children, this) - parent->children.begin());
}

void Object::SetSiblingIndex(int index) {
  std::vector<Object*>& siblings = parent->children;
  std::erase(siblings, this);
  // The index counts without the object itself. With three siblings SetAsLastSibling passes 3, two
  // are left after the erase, and the clamp to 2 puts it at the end.
  siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
  TellRearranged(All<Component>(), Keep::LocalPlacement);
}

void Object::TellRearranged(const std::vector<Component*>& affected, Keep kept) {
  for (Component* component : affected) {
    if (component->isCreated) Guarded(component, [&] { component->WhenRearranged(kept); });
  }
}

std::string Object::Path() const { return Parent() ? parent->Path() + "/" + name : name; }

Object* Object::FindChild(std::string_view path) const {
  const auto slash = path.find('/');
  // Only the first child of that name is followed, even if a later namesake holds the rest of the
  // path.
  const auto child = std::ranges::find(children, path.substr(0, slash), &Object::name);
  if (child == children.end()) return nullptr;
  return slash == std::string_view::npos ? *child : (*child)->FindChild(path.substr(slash + 1));
}

Object* Object::FindBelow(std::string_view wantedName) const {
  for (Object* child : children) {
    // Goes to full depth below one child before it looks at the next, so a deep match can win over
    // a later direct child.
    if (Object* found = child->name == wantedName ? child : child->FindBelow(wantedName)) return found;
  }
  return nullptr;
}

Vec3 Object::LocalEuler() const {
  // The remembered angles count only while they still give the present rotation; after Turn or
  // SetLocalRotation they are worked out anew.
  return Quat::FromEuler(lastEuler) == localRotation ? lastEuler : localRotation.Euler();
}

void Object::SetLocalEuler(Vec3 degrees) {
  lastEuler = degrees;
  localRotation = Quat::FromEuler(degrees);
}

Quat Object::Rotation() const { return Parent() ? parent->Rotation() * localRotation : localRotation; }

void Object::SetRotation(Quat value) { localRotation = Parent() ? parent->Rotation().Inverse() * value : value; }

Vec3 Object::Scale() const { return Parent() ? Scaled(parent->Scale(), localScale) : localScale; }

Vec3 Object::Euler() const { return IsUnturned(parent->Rotation()) ? LocalEuler() : Rotation().Euler(); }

void Object::SetEuler(Vec3 degrees) {
  if (IsUnturned(parent->Rotation())) return SetLocalEuler(degrees);
  SetRotation(Quat::FromEuler(degrees));
}

// Scales, turns and shifts at each level up to the trunk. Below a parent at x = 10, turned 90
// degrees about y and scaled by 2, the point (0, 0, 1) becomes (0, 0, 2), then (2, 0, 0), then
// (12, 0, 0).
Vec3 Object::PointToWorld(Vec3 point) const {
  for (const Object* object = this; object->parent; object = object->parent) {
    point = Scaled(point, object->localScale);
    if (!IsUnturned(object->localRotation)) point = object->localRotation * point;
    point = point + object->localPosition;
  }
  return point;
}

// Undoes PointToWorld from the outermost parent inwards: shift, turn, then scale.
Vec3 Object::PointToLocal(Vec3 point) const {
  point = (Parent() ? parent->PointToLocal(point) : point) - localPosition;
  return Unscaled(IsUnturned(localRotation) ? point : localRotation.Inverse() * point, localScale);
}

Component& Object::Add(const Type& type) {
  if (type.isAbstract || !type.IsA(TypeFor<Component>())) throw Error(type.name + " is not described as a component.");
  return Attach(type.Make().Share<Component>());
}

Component& Object::Attach(std::shared_ptr<Component> added) {
  Component* const component = components.emplace_back(std::move(added)).get();
  // Owner and place in the kind must be set before FollowObjects, which may run the component's
  // first steps inside this call.
  component->owner = this;
  component->kind = &ComponentKind::Of(*component);
  component->placeInKind = component->kind->members.size();
  component->kind->members.push_back(component);
  ComponentLife::FollowObjects({&component, 1});
  return *component;
}

void Object::Free(const Component& component) {
  const auto listed = std::ranges::find(components, &component, &std::shared_ptr<Component>::get);
  // Holds the component until the end of the function, since erasing its entry could otherwise
  // delete it in the middle.
  const std::shared_ptr<Component> freed = std::move(*listed);
  components.erase(listed);
  std::vector<Component*>& members = freed->kind->members;
  // The last member takes over the freed place, so no other one has to move: freeing x from [x, y,
  // z] leaves [z, y]. The list therefore doesn't keep the order of creation.
  members.back()->placeInKind = freed->placeInKind;
  members[freed->placeInKind] = members.back();
  members.pop_back();
  freed->Expire();
  freed->StopAllRoutines();
}

// Marks each wanted component's object and all above it with the number of this search, and
// CollectBelow then enters marked children only. The first member answers for its whole kind. A
// climb ends at a node that already has the number, so shared ways are walked once.
std::int64_t Object::MarkWaysTo(const KindSet& others, bool (*isWanted)(Component& component)) {
  const std::int64_t search = ++state->searches;
  for (const ComponentKind* kind : ComponentKind::All()) {
    if (others.Has(*kind) || kind->members.empty() || !isWanted(*kind->members.front())) continue;
    for (const Component* member : kind->members) {
      for (const Object* way = member->owner; way && way->latestSearch != search; way = way->parent)
        way->latestSearch = search;
    }
  }
  return search;
}

void Object::ThrowMissing(const std::type_info& wanted) const {
  throw Error(Path() + " has no " + CodeName(wanted) + ".");
}

void Object::Describe(TypeOf<Object>& type) {
  type.Operation("SetActive", &Object::SetActive)
      .Operation("Destroy", &Object::Destroy)
      .Operation("SetPosition", &Object::SetPosition)
      .Operation("SetLocalPosition", &Object::SetLocalPosition)
      .Operation("SetLocalScale", &Object::SetLocalScale)
      .Operation("SetAsLastSibling", &Object::SetAsLastSibling);
}
static const Registered<Object> registered;

}  // namespace engine
