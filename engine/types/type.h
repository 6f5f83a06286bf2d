// What the program knows of one of its types at run time.
#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/any.h"
#include "engine/types/thunk.h"

namespace engine {

class Asset;
class Json;
class Trackable;

enum class TypeKind {
  Bool,
  Integer,
  Float,
  Double,
  Char,
  Text,
  Enum,
  Record,      // A class with a Describe.
  List,        // Sequences and sets.
  Map,         //
  Optional,    // std::optional
  Pointer,     // std::shared_ptr: to an asset, or to a record that may be absent or of a derived class.
  Reference,   // Ref
  Any,         //
  SceneEvent,  //
  Opaque,      // A class without a Describe, such as an interface: it has a name and nothing else.
};

// Values of any type attached to a class or a field, for whoever asks for that type.
class Marks {
 public:
  void Add(std::any mark);

  template <class Mark>
  const Mark* Find() const {
    for (const std::any& mark : marks) {
      if (const Mark* found = std::any_cast<Mark>(&mark)) return found;
    }
    return nullptr;
  }

 private:
  std::vector<std::any> marks;
};

// A field with this mark, or with one derived from it, can be looked up but is never authored, copied or written.
struct NotSerialized {};

struct Field {
  // Where the field lies in an object of the type that listed it. A static field needs no object.
  void* In(void* object) const { return static_cast<char*>(IsStatic() ? stateOf(holder) : object) + offset; }
  const void* In(const void* object) const { return In(const_cast<void*>(object)); }
  bool IsStatic() const { return holder != nullptr; }

  std::string_view name;
  const Type* type = nullptr;
  const Type* declaredBy = nullptr;
  std::ptrdiff_t offset = 0;
  bool isSerialized = true;
  Marks marks;
  void* holder = nullptr;  // The Static that a static field lives in.
  void* (*stateOf)(void* holder) = nullptr;
};

// Something that scenes and clips may call by name.
struct Operation {
  std::string_view name;
  const Type* parameter = nullptr;
  Thunk<void(Trackable& target, const void* argument)> call;
};

struct EnumValue {
  std::string name;
  std::int64_t value = 0;
};

struct Type {
  struct Parent {
    const Type* type = nullptr;
    std::ptrdiff_t offset = 0;
  };
  struct Constructor {
    std::vector<const Type*> parameters;
    Any (*make)(std::span<const Any> arguments) = nullptr;
  };
  // The key is null in a list and in an optional.
  using VisitItem = std::function<void(const void* key, const void* item)>;
  using FillItem = std::function<void(void* key, void* item)>;

  // True for the type itself, its bases and its interfaces.
  bool IsA(const Type& other) const { return OffsetOf(other).has_value(); }
  std::optional<std::ptrdiff_t> OffsetOf(const Type& baseOrInterface) const;

  // Its own fields first, then those of the nearest base; static ones included.
  const std::vector<Field>& Fields() const;
  const Field* FindField(std::string_view fieldName) const;
  std::vector<const Operation*> FindOperations(std::string_view operationName) const;
  // A mark of this class or of its nearest base that has one.
  template <class Mark>
  const Mark* FindMark() const {
    const Mark* mark = marks.Find<Mark>();
    return mark || !base.type ? mark : base.type->FindMark<Mark>();
  }

  // A new value; an error when no constructor takes these arguments.
  Any Make(std::span<const Any> arguments = {}) const;
  bool CanMake() const { return make != nullptr; }
  // Runs the steps given to AfterRead, the base's first.
  void FinishReading(void* object) const;

  // Integers and enumerations. A value that doesn't fit is an error.
  std::int64_t GetInteger(const void* address) const;
  void SetInteger(void* address, std::int64_t value) const;
  const EnumValue* FindValue(std::string_view valueName) const;
  const EnumValue* FindValue(std::int64_t value) const;

  TypeKind kind = TypeKind::Opaque;
  std::string name;       // "ItemSpawner"
  std::string nameSpace;  // "Gameplay"
  std::string fullName;   // "Gameplay.ItemSpawner"; core types as tags name them, "System.Int32".
  const std::type_info* id = nullptr;
  std::size_t size = 0;
  bool isSigned = false;
  bool isAbstract = false;
  bool isInterface = false;
  bool isGeneric = false;
  bool isFlags = false;
  bool isSet = false;     // A list that holds no item twice.
  bool reorders = false;  // A list or map that doesn't keep the order of insertion.

  // Its place among the registered types; the file is empty for one that is merely known.
  int order = 0;
  std::string_view file;
  int line = 0;

  Parent base;
  std::vector<Parent> interfaces;
  std::vector<Field> ownFields;
  std::vector<Operation> ownOperations;
  std::vector<Constructor> constructors;
  std::vector<EnumValue> values;
  Marks marks;

  const Type* key = nullptr;   // Of a map.
  const Type* item = nullptr;  // What it holds or points at; the argument of a scene event.

  Any (*make)() = nullptr;
  void (*renew)(void* record) = nullptr;                 // Puts a newly made record in its place.
  void (*assign)(void* to, const void* from) = nullptr;  // Plain assignment, for all but described records.
  Thunk<void(void* object)> afterRead;
  Thunk<void(void* object, const Json& json)> readShortForm;
  Thunk<std::string(const void* object)> toText;
  Thunk<void(void* object, std::string_view text)> fromText;

  // Lists, maps and optionals.
  void (*clear)(void* container) = nullptr;
  void (*forEach)(const void* container, const VisitItem& visit) = nullptr;
  void (*add)(void* container, const FillItem& fill) = nullptr;
  // Only on a map that is a list of pairs, where `add` keeps a repeated key: this one refuses it.
  void (*addPair)(void* map, const FillItem& fill) = nullptr;

  // Pointers and references. Setting one answers false for a target of the wrong class.
  Any (*getPointee)(const void* pointer) = nullptr;
  bool (*setPointee)(void* pointer, const Any& pointee) = nullptr;
  bool (*setAsset)(void* pointer, const std::shared_ptr<Asset>& asset) = nullptr;  // Only on pointers to assets.
  Trackable* (*getReferent)(const void* reference) = nullptr;
  bool (*setReferent)(void* reference, Trackable* referent) = nullptr;

  mutable std::optional<std::vector<Field>> allFields;
};

}  // namespace engine
