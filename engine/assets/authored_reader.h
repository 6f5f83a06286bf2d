// Reads values as asset files write them. assets/README.md describes the forms.
#pragma once

#include <string>
#include <string_view>

#include "engine/json/json.h"
#include "engine/types/type.h"

namespace engine {

class Object;
struct SceneCall;

// Strict: whatever is misspelt is an error that says where.
class AuthoredReader {
 public:
  // References to objects are looked for from `here`. A data asset has no such place.
  explicit AuthoredReader(Object* here = nullptr) : here(here) {}

  // Fields that the text doesn't name keep their values.
  void Read(const Type& type, void* value, const Json& json) const;
  // The class that the text's "$type" names, or else the declared one.
  static const Type& ClassOf(const Type& declared, const Json& json);
  // A reference that leads out of a template was left empty.
  bool HasLooseEnds() const { return hasLooseEnds; }

 private:
  Trackable* Noted(Trackable* referent) const;
  void ReadAt(std::string_view step, const Type& type, void* value, const Json& json) const;
  void ReadRecord(const Type& type, void* record, const Json& json) const;
  void ReadList(const Type& type, void* list, const Json& json) const;
  void ReadMap(const Type& type, void* map, const Json& json) const;
  void ReadPointer(const Type& type, void* pointer, const Json& json) const;
  Any ReadNew(const Type& type, const Json& json) const;
  Any ReadAny(const Json& json) const;
  SceneCall ReadCall(const Type* eventArgument, const Json& json) const;

  Object* here;
  mutable bool hasLooseEnds = false;
};

}  // namespace engine
