// A thing in a scene: a node of the tree, with a place in space and components.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/quaternion.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {

class Scene;
struct SceneData;

enum class Include { ActiveOnly, Inactive };

// Hold it as a Ref. A pointer or reference to an object or component is good until the end of the frame.
class Object final : public Trackable {
 public:
  static constexpr int kUiLayer = 5;

  // A root of the active scene, or a last child.
  static Object& Create(std::string name, Object* parent = nullptr);
  // Described fields are copied and references within the tree point into the copy; listeners are left out.
  Object& Copy(Object* parent = nullptr) const;
  Object& Copy(Object* parent, Vec3 position, Quat rotation = {}) const;
  // Carried out at the end of the frame; until then everything goes on working.
  void Destroy();
  // Makes it a root of the persistent scene, which no load touches.
  void Persist();
  ~Object() override;

  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }
  const std::string& Tag() const { return tag; }
  void SetTag(std::string value) { tag = std::move(value); }
  int Layer() const { return layer; }
  void SetLayer(int value);
  int Id() const { return id; }
  // Not valid for a template.
  Scene GetScene() const;
  std::string NameInLog() const override { return Path(); }

  bool IsActiveSelf() const { return activeSelf; }
  bool IsActiveInHierarchy() const { return activeInHierarchy; }
  void SetActive(bool active);

  // The tree. Go over a copy of Children() when the loop adds or moves some.
  Object* Parent() const { return parent && parent->parent ? parent : nullptr; }
  Object& Root();
  const std::vector<Object*>& Children() const { return children; }
  void SetParent(Object* newParent, Keep keep = Keep::WorldPlacement);
  // True for the object itself too.
  bool IsBelow(const Object& ancestor) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsFirstSibling() { SetSiblingIndex(0); }
  void SetAsLastSibling() { SetSiblingIndex(static_cast<int>(parent->children.size())); }
  // "root/child/leaf"
  std::string Path() const;
  // A child by name or by a path of names from here.
  Object* FindChild(std::string_view path) const;
  // The first of that name at any depth, active or not.
  Object* FindBelow(std::string_view wantedName) const;

  // Its place, relative to the parent.
  const Vec3& LocalPosition() const { return localPosition; }
  void SetLocalPosition(Vec3 value) { localPosition = value; }
  const Quat& LocalRotation() const { return localRotation; }
  void SetLocalRotation(Quat value) { localRotation = value; }
  const Vec3& LocalScale() const { return localScale; }
  void SetLocalScale(Vec3 value) { localScale = value; }
  // Angles read back as they were set, so one axis can be changed alone.
  Vec3 LocalEuler() const;
  void SetLocalEuler(Vec3 degrees);

  // Its place in the world.
  Vec3 Position() const { return Parent() ? parent->PointToWorld(localPosition) : localPosition; }
  void SetPosition(Vec3 value) { localPosition = Parent() ? parent->PointToLocal(value) : value; }
  Quat Rotation() const;
  void SetRotation(Quat value);
  Vec3 Scale() const;
  Vec3 Euler() const;
  void SetEuler(Vec3 degrees);
  Vec3 Forward() const { return DirectionToWorld({0, 0, 1}); }
  Vec3 Up() const { return DirectionToWorld({0, 1, 0}); }
  Vec3 Right() const { return DirectionToWorld({1, 0, 0}); }
  Vec3 PointToWorld(Vec3 point) const;
  Vec3 PointToLocal(Vec3 point) const;
  Vec3 DirectionToWorld(Vec3 direction) const { return Rotation() * direction; }
  Vec3 DirectionToLocal(Vec3 direction) const { return Rotation().Inverse() * direction; }
  // Along and round its own axes.
  void Move(Vec3 offset) { SetPosition(Position() + DirectionToWorld(offset)); }
  void Turn(Vec3 degrees) { localRotation = localRotation * Quat::FromEuler(degrees); }
  void LookAt(Vec3 point) { SetRotation(Quat::LookRotation(point - Position())); }

  // On an active object the component is created and enabled inside the call.
  template <class T, class... Arguments>
  T& Add(Arguments&&... arguments) {
    return static_cast<T&>(Attach(std::shared_ptr<Component>(new T(std::forward<Arguments>(arguments)...))));
  }
  Component& Add(const Type& type);
  const std::vector<std::shared_ptr<Component>>& Components() const { return components; }

  // Components by class, base class or interface. Below and above both begin with the object itself.
  template <class T>
  T* Get() const {
    for (const auto& component : components) {
      if (T* found = component->As<T>()) return found;
    }
    return nullptr;
  }
  // Like Get, but none is an error.
  template <class T>
  T& Require() const {
    T* found = Get<T>();
    if (!found) ThrowMissing(typeid(T));
    return *found;
  }
  template <class T>
  std::vector<T*> All() const {
    std::vector<T*> found;
    Collect(found);
    return found;
  }
  template <class T>
  T* GetBelow(Include include = Include::ActiveOnly) const {
    T* found = Get<T>();
    for (auto child = children.begin(); !found && child != children.end(); ++child) {
      if ((*child)->Counts(include)) found = (*child)->GetBelow<T>(include);
    }
    return found;
  }
  template <class T>
  std::vector<T*> AllBelow(Include include = Include::ActiveOnly) const {
    std::vector<T*> found;
    CollectBelow(found, include, scene ? MarkWaysTo<T>() : 0);
    return found;
  }
  template <class T>
  T* GetAbove(Include include = Include::ActiveOnly) const {
    const std::vector<T*> found = AllAbove<T>(include);
    return found.empty() ? nullptr : found.front();
  }
  template <class T>
  std::vector<T*> AllAbove(Include include = Include::ActiveOnly) const {
    std::vector<T*> found;
    for (const Object* object = this; object; object = object->Parent()) {
      if (object == this || include == Include::Inactive || object->activeInHierarchy) object->Collect(found);
    }
    return found;
  }

  // Roots hang below a hidden trunk that belongs to their scene or template. It is off until its scene is loaded.
  static std::unique_ptr<Object> MakeTrunk(SceneData* scene);
  static void Describe(TypeOf<Object>& type);

 private:
  friend class ComponentLife;
  explicit Object(std::string name);

  // A search never asks about the object that it starts from, so it also works inside a template or a hidden screen.
  bool Counts(Include include) const { return activeSelf || include == Include::Inactive; }
  template <class T>
  void Collect(std::vector<T*>& found) const {
    for (const auto& component : components) {
      if (T* wanted = component->As<T>()) found.push_back(wanted);
    }
  }
  template <class T>
  void CollectBelow(std::vector<T*>& found, Include include, std::int64_t search) const {
    Collect(found);
    for (const Object* child : children) {
      const bool isOnWay = search == 0 || child->latestSearch == search;
      if (isOnWay && child->Counts(include)) child->CollectBelow(found, include, search);
    }
  }
  // For a search of a whole scene, most of which holds nothing of that kind.
  template <class T>
  static std::int64_t MarkWaysTo() {
    return MarkWaysTo(*kindsOtherThan<T>, [](Component& component) { return component.As<T>() != nullptr; });
  }
  static std::int64_t MarkWaysTo(const KindSet& others, bool (*isWanted)(Component& component));
  [[noreturn]] void ThrowMissing(const std::type_info& wanted) const;

  Component& Attach(std::shared_ptr<Component> component);
  void Free(const Component& component);
  Object& Adopt(std::unique_ptr<Object> child);
  std::unique_ptr<Object> Detach();
  void MoveUnder(Object& newParent, Keep keep);
  void FollowParent();
  void SpreadActivity(std::vector<Component*>& affected);
  static void TellRearranged(const std::vector<Component*>& affected, Keep kept);
  Object& CopyPlaced(Object* newParent, const Vec3* position, const Quat* rotation) const;

  Object* parent = nullptr;
  Vec3 localPosition{};
  Quat localRotation{};
  Vec3 localScale{1, 1, 1};
  bool activeSelf = true;
  bool activeInHierarchy = false;
  int layer = 0;
  int id;
  mutable std::int64_t latestSearch = 0;  // That marked it.
  Vec3 lastEuler{};
  std::string name;
  std::string tag;
  std::vector<Object*> children;  // Owned.
  std::vector<std::shared_ptr<Component>> components;
  SceneData* scene = nullptr;  // Only on a trunk.
};

}  // namespace engine
