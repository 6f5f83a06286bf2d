/*
 * Copies a tree of objects in two passes. CopyObjects makes the new objects and components and
 * records which copy belongs to which original; CopyFields then goes through the components and
 * copies their fields as their types describe them. The second pass needs the complete record,
 * because it turns references within the tree into references within the copy.
 */
#include "engine/scene/tree_copier.h"

#include <unordered_map>

#include "engine/base/errors.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/type.h"

namespace engine {
namespace {

class TreeCopier {
 public:
  Object& CopyObjects(const Object& original, Object& parent) {
    Object& copy = Object::Create(original.Name(), &parent);
    // Objects are recorded as well as components, since a reference may point to either.
    copies[&original] = &copy;
    copy.SetTag(original.Tag());
    copy.SetLayer(original.Layer());
    copy.SetActive(original.IsActiveSelf());
    copy.SetLocalPosition(original.LocalPosition());
    // The angles too, so that they read back as they were set.
    if (original.LocalRotation() != Quat{}) copy.SetLocalEuler(original.LocalEuler());
    // Set after the angles, so that the exact rotation stands, whatever SetLocalEuler made of
    // them.
    copy.SetLocalRotation(original.LocalRotation());
    copy.SetLocalScale(original.LocalScale());
    for (const auto& component : original.Components()) {
      if (!component->GetType()) throw Error(component->NameInLog() + " can't be copied: it is not registered.");
      copies[component.get()] = &copy.Add(*component->GetType());
      components.push_back(component.get());
    }
    for (const Object* child : original.Children()) CopyObjects(*child, copy);
    return copy;
  }

  // Second, when every target of a reference exists.
  void CopyFields(std::vector<LooseEnd>& looseEnds) {
    for (Component* original : components) {
      auto* copy = static_cast<Component*>(copies.at(original));
      // Casting to void* gives the address of the whole object, which can differ from that of its
      // Component part and is the one to pass along with the component's own type.
      CopyValue(*original->GetType(), dynamic_cast<void*>(copy), dynamic_cast<void*>(original));
      if (auto fields = FieldsWithLooseEnds(*original)) looseEnds.push_back({copy, std::move(fields)});
    }
  }

 private:
  // A referent outside the tree isn't in the record and is kept, so the copy points to the same
  // one as the original. Null comes back as null in the same way.
  Trackable* InCopy(Trackable* referent) const {
    const auto copy = copies.find(referent);
    return copy == copies.end() ? referent : copy->second;
  }

  // Makes a new value of the type actually held, so the original and the copy share nothing here.
  // An empty one stays empty.
  Any CopyOf(const Any& original) const {
    if (!original) return {};
    Any copy = original.GetType()->Make();
    CopyValue(*original.GetType(), copy.Address(), original.Address());
    return copy;
  }

  // Kinds that need care return from their case; those that break, and plain values, are assigned
  // whole at the end.
  void CopyValue(const Type& type, void* to, const void* from) const {
    switch (type.kind) {
      case TypeKind::Record:
        // A record that can be assigned is taken as it is, without a look at its fields.
        if (type.assign) break;
        for (const Field& field : type.Fields()) {
          // Fields that aren't serialized keep what the new record was created with.
          if (field.isSerialized) CopyValue(*field.type, field.In(to), field.In(from));
        }
        return type.FinishReading(to);
      case TypeKind::List:
      case TypeKind::Map:
      case TypeKind::Optional:
        // The new component may have filled its container with defaults, which must not mix with
        // the copied items.
        type.clear(to);
        return type.forEach(from, [&](const void* key, const void* item) {
          type.add(to, [&](void* newKey, void* newItem) {
            // Only maps have keys; for the other kinds there is nothing to copy here.
            if (key) CopyValue(*type.key, newKey, key);
            CopyValue(*type.item, newItem, item);
          });
        });
      case TypeKind::Pointer:
        // A pointer to an asset is assigned, so both sides use the same asset. Any other pointee
        // is copied.
        if (type.setAsset) break;
        type.setPointee(to, CopyOf(type.getPointee(from)));
        return;
      case TypeKind::Reference:
        type.setReferent(to, InCopy(type.getReferent(from)));
        return;
      case TypeKind::Any:
        *static_cast<Any*>(to) = CopyOf(*static_cast<const Any*>(from));
        return;
      case TypeKind::SceneEvent:
        for (const SceneCall& call : static_cast<const SceneCalls*>(from)->calls) {
          // A call to something inside the tree goes to its counterpart in the copy, and its
          // constant becomes a value of its own.
          static_cast<SceneCalls*>(to)->calls.push_back(
              {InCopy(call.target.Get()), call.operation, CopyOf(call.constant)});
        }
        return;
      case TypeKind::Opaque:
        throw Error(type.fullName + " can't be copied: it has no Describe.");
      default:
        break;
    }
    type.assign(to, from);
  }

  std::unordered_map<const Trackable*, Trackable*> copies;
  std::vector<Component*> components;
};

}  // namespace

Object& CopyTree(const Object& original, Object& parent, std::vector<LooseEnd>& looseEnds) {
  TreeCopier copier;
  Object& copy = copier.CopyObjects(original, parent);
  copier.CopyFields(looseEnds);
  return copy;
}

}  // namespace engine
