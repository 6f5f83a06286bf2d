/*
 * Turns the text of a reference into the object or component that it means. Resolve splits the
 * text into a leading '>', a path and a class after ':', then FindObject follows the path and Pick
 * chooses the object itself or one of its components. The two public resolvers differ only in the
 * test that a candidate must pass. Null comes back only for a '>' reference while `here` is in no
 * scene; other failures throw.
 */
#include "engine/scene/references.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_file.h"
#include "engine/types/describe.h"
#include "engine/types/kinds.h"

namespace engine {
namespace {

using Fits = std::function<bool(Trackable&)>;

// Compares from the last name upwards: "Door/Handle" fits a Handle whose parent is Door, whatever
// lies above. A path with more names than there are ancestors fails on the null parent.
bool PathEndsWith(const Object* object, std::string_view path) {
  const auto slash = path.rfind('/');
  if (!object || object->Name() != path.substr(slash + 1)) return false;
  return slash == std::string_view::npos || PathEndsWith(object->Parent(), path.substr(0, slash));
}

// Level by level, so that the shallowest wins.
Object* FindAmong(std::vector<Object*> level, std::string_view path) {
  while (!level.empty()) {
    Object* found = nullptr;
    std::vector<Object*> below;
    for (Object* object : level) {
      below.insert(below.end(), object->Children().begin(), object->Children().end());
      if (!PathEndsWith(object, path)) continue;
      // The level is searched to its end even after a match, so that two equally deep ones are an
      // error and not a matter of child order.
      if (found) throw Error(std::string(path) + " could be " + found->Path() + " or " + object->Path());
      found = object;
    }
    if (found) return found;
    level = std::move(below);
  }
  return nullptr;
}

Object* FindObject(Object* here, std::string_view path) {
  if (path.starts_with('@')) {
    const auto asset = Resources::Load<Template>(path.substr(1));
    return asset ? &asset->Root() : nullptr;
  }
  if (!here || path.empty() || path == ".") return here;
  if (path == "..") return here->Parent();
  if (path.starts_with("../")) return FindObject(here->Parent(), path.substr(3));

  // Searches the subtree of `here` first, then that of each ancestor, so a near match hides those
  // farther out, even ambiguous ones.
  for (Object* scope = here; scope; scope = scope->Parent()) {
    if (Object* found = FindAmong({scope}, path)) return found;
  }
  const Scene scene = here->GetScene();
  return scene.IsValid() ? FindAmong(scene.Roots(), path) : nullptr;
}

bool IsOfClass(const Trackable& candidate, const Type& wanted) {
  const Type* type = TypeRegistry::Find(typeid(candidate));
  return type && type->IsA(wanted);
}

// The object comes before its components, and those go in their order, so the first fit wins.
Trackable* Pick(Object& object, const Fits& fits) {
  if (fits(object)) return &object;
  for (const auto& component : object.Components()) {
    if (fits(*component)) return component.get();
  }
  return nullptr;
}

Trackable* Resolve(Object* here, std::string_view text, const Type& wanted, const Fits& isWanted) {
  const bool leadsOut = text.starts_with('>');
  if (leadsOut) text.remove_prefix(1);
  const auto colon = text.find(':');
  const std::string_view path = text.substr(0, colon);
  const Type* named = colon == std::string_view::npos ? nullptr : &ClassInScenes(text.substr(colon + 1));
  // Comes before the search, which would throw for a path that can't be found yet. An unknown
  // class has already thrown by now.
  if (leadsOut && here && !here->GetScene().IsValid()) return nullptr;
  const Fits fits = [&](Trackable& candidate) {
    return isWanted(candidate) && (!named || IsOfClass(candidate, *named));
  };
  const std::string& className = (named ? named : &wanted)->name;

  if (path == "^") {
    for (Object* object = here; object; object = object->Parent()) {
      if (Trackable* found = Pick(*object, fits)) return found;
    }
    throw Error("there is no " + className + " here or above");
  }
  Object* object = FindObject(here, path);
  if (!object) throw Error("there is no object " + std::string(path));
  Trackable* found = Pick(*object, fits);
  if (!found) throw Error(object->Path() + " has no " + className);
  return found;
}

}  // namespace

const Type& ClassInScenes(std::string_view name) {
  if (name == "Object") return TypeFor<Object>();
  const Type* type = FindKindOf(TypeFor<Component>(), name);
  if (!type) type = TypeRegistry::FindByName(name);  // An interface.
  if (!type) throw Error("there is no type " + std::string(name));
  return *type;
}

Trackable* ResolveReference(Object* here, std::string_view text, const Type& referenceType) {
  // A throwaway reference of the field's type: whether it accepts a candidate decides the fit, and
  // the real field stays untouched.
  const Any trial = referenceType.Make();
  return Resolve(here, text, *referenceType.item,
                 [&](Trackable& candidate) { return referenceType.setReferent(trial.Address(), &candidate); });
}

Trackable* ResolveTarget(Object* here, std::string_view text, const Type& targetClass) {
  return Resolve(here, text, targetClass, [&](Trackable& candidate) { return IsOfClass(candidate, targetClass); });
}

}  // namespace engine
