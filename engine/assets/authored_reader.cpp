/*
 * Fills values in place from parsed text, led by the description of their type. Read chooses by
 * kind, and records, lists, maps and pointers come back to it for their parts. On the way out of
 * an error, ReadAt puts the name of each step in front, while the line stays that of the innermost
 * value. References and the targets of calls are looked for from `here`, and one that isn't found
 * is remembered as a loose end. The ".asset" format at the end of the unnamed namespace reads
 * whole files this way.
 */
#include "engine/assets/authored_reader.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/scene/object.h"
#include "engine/scene/references.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/types/kinds.h"

namespace engine {
namespace {

// Knows the line of the innermost value that it is about.
struct Flaw : Error {
  Flaw(const std::string& what, int line) : Error(what), line(line) {}
  int line;
};

int LineOf(const std::exception& error, const Json& json) {
  const auto* flaw = dynamic_cast<const Flaw*>(&error);
  return flaw && flaw->line > 0 ? flaw->line : json.Line();
}

const Type& NamedType(const std::string& name) {
  const Type* type = TypeRegistry::FindByName(name);
  if (!type) throw Error("there is no type " + name);
  return *type;
}

std::int64_t EnumValueOf(const Type& type, const Json& json) {
  // A list of flags is combined with "or", so an empty list gives 0. A single flag may also be
  // written without a list.
  if (type.isFlags && json.IsList()) {
    std::int64_t flags = 0;
    for (const Json& flag : json.Items()) flags |= EnumValueOf(type, flag);
    return flags;
  }
  if (const EnumValue* value = type.FindValue(json.AsText())) return value->value;
  std::string choices;
  for (const EnumValue& value : type.values) choices += " " + value.name;
  throw Error(type.name + " has no value " + json.AsText() + ", only" + choices);
}

std::string FieldNames(const Type& type) {
  std::string names;
  for (const Field& field : type.Fields()) {
    if (field.isSerialized) names.append(" ").append(field.name);
  }
  return names;
}

// Among operations of one name, the constant's look decides.
bool LooksLike(const Json& constant, const Type& parameter) {
  switch (parameter.kind) {
    case TypeKind::Bool:
      return constant.IsBool();
    case TypeKind::Integer:
      return constant.IsInteger();
    case TypeKind::Float:
    case TypeKind::Double:
      return constant.IsNumber();
    case TypeKind::Text:
    case TypeKind::Enum:
      return constant.IsText();
    // Other kinds can't be told by their look, so the first operation with such a parameter is
    // taken, and reading the constant reports what doesn't fit.
    default:
      return true;
  }
}

const Operation& ChooseOperation(const Type& type, const std::string& name, const Json* constant,
                                 const Type* eventArgument) {
  const std::vector<const Operation*> named = type.FindOperations(name);
  if (named.empty()) throw Error(type.name + " has no operation " + name);
  for (const Operation* operation : named) {
    const Type* parameter = operation->parameter;
    // With a constant, the operation must have a parameter that it looks like. Without one, the
    // parameter must be exactly what the event passes, and for an event that passes nothing both
    // are null.
    if (constant ? parameter && LooksLike(*constant, *parameter) : parameter == eventArgument) return *operation;
  }
  // Next best for a call without a constant is an operation that takes nothing, even if the event
  // passes something. For an event with an int, Show(int) is preferred to Show(), but Show() alone
  // will do.
  for (const Operation* operation : named) {
    if (!constant && !operation->parameter) return *operation;
  }
  throw Error(type.name + "." + name + (constant ? " doesn't take " + constant->Print() : " needs a value"));
}

std::shared_ptr<Asset> ReadDataAsset(const AssetFile& file) {
  const Json json = Json::ParseAuthored(file.Contents());
  try {
    // The object is made from the "$type" at the top of the file. Asset itself is abstract, so a
    // file without one is refused.
    const Any made = AuthoredReader::ClassOf(TypeFor<Asset>(), json).Make();
    // Must come before Read: an asset that this one refers to may refer back, and then gets this
    // object, still incomplete, instead of having the file read again.
    file.Announce(made.Share<Asset>());
    AuthoredReader().Read(*made.GetType(), made.Address(), json);
    return made.Share<Asset>();
  } catch (const std::exception& error) {
    throw Error("line " + std::to_string(LineOf(error, json)) + ": " + error.what());
  }
}
const AssetFormat dataFormat(".asset", &ReadDataAsset);

}  // namespace

const Type& AuthoredReader::ClassOf(const Type& declared, const Json& json) {
  const Json* tag = json.IsObject() ? json.Find("$type") : nullptr;
  // The tag is first tried as a kind of the declared type, then as the name of any type. `kind`
  // can be null only when there is a tag, so the next line may dereference it.
  const Type* kind = tag ? FindKindOf(declared, tag->AsText()) : &declared;
  const Type& type = kind ? *kind : NamedType(tag->AsText());
  // Callers store the result where the declared type is expected, so a type that exists but isn't
  // derived from it must stop here.
  if (!type.IsA(declared)) throw Error(type.name + " is not described as a " + declared.name);
  if (type.isAbstract) throw Error("$type must say which kind of " + type.name + " it is");
  return type;
}

void AuthoredReader::Read(const Type& type, void* value, const Json& json) const {
  switch (type.kind) {
    case TypeKind::Bool:
      *static_cast<bool*>(value) = json.AsBool();
      return;
    case TypeKind::Integer:
      return type.SetInteger(value, json.AsInteger());
    case TypeKind::Float:
      *static_cast<float*>(value) = static_cast<float>(json.AsNumber());
      return;
    case TypeKind::Double:
      *static_cast<double*>(value) = json.AsNumber();
      return;
    case TypeKind::Char:
      // Counts bytes, so a letter that takes several in UTF-8 is refused too.
      if (json.AsText().size() != 1) throw Error("one letter is expected");
      *static_cast<char*>(value) = json.AsText()[0];
      return;
    case TypeKind::Text:
      *static_cast<std::string*>(value) = json.AsText();
      return;
    case TypeKind::Enum:
      return type.SetInteger(value, EnumValueOf(type, json));
    case TypeKind::Record:
      return ReadRecord(type, value, json);
    case TypeKind::List:
      return ReadList(type, value, json);
    case TypeKind::Map:
      return ReadMap(type, value, json);
    case TypeKind::Optional:
      // Cleared first, so that null leaves it empty and an earlier value doesn't survive.
      type.clear(value);
      if (!json.IsNull()) type.add(value, [&](void*, void* item) { Read(*type.item, item, json); });
      return;
    case TypeKind::Pointer:
      return ReadPointer(type, value, json);
    case TypeKind::Reference:
      // A written null is a wish for no referent and isn't noted. Only a reference that was looked
      // for and not found counts as a loose end.
      type.setReferent(value, json.IsNull() ? nullptr : Noted(ResolveReference(here, json.AsText(), type)));
      return;
    case TypeKind::Any:
      *static_cast<Any*>(value) = ReadAny(json);
      return;
    case TypeKind::SceneEvent: {
      std::vector<SceneCall>& calls = static_cast<SceneCalls*>(value)->calls;
      calls.clear();
      // A single call may stand without a list around it.
      for (const Json& call : json.IsList() ? json.Items() : Json::List{json})
        calls.push_back(ReadCall(type.item, call));
      return;
    }
    case TypeKind::Opaque:
      throw Error(type.fullName + " has no Describe");
  }
}

Trackable* AuthoredReader::Noted(Trackable* referent) const {
  // Once set it stays set, so one reader can tell about everything that it has read.
  hasLooseEnds |= !referent;
  return referent;
}

void AuthoredReader::ReadAt(std::string_view step, const Type& type, void* value, const Json& json) const {
  try {
    Read(type, value, json);
  } catch (const std::exception& error) {
    // Each level wraps the message of the one below: "[2]: ..." becomes "states: [2]: ...". LineOf
    // passes the inner line on.
    throw Flaw(std::string(step) + ": " + error.what(), LineOf(error, json));
  }
}

void AuthoredReader::ReadRecord(const Type& type, void* record, const Json& json) const {
  // Such a type is read from its text alone. Neither the field forms nor FinishReading apply to
  // it.
  if (type.fromText) return type.fromText(record, json.AsText());

  // The nearest type up the chain of bases that has a short form provides it, so a derived class
  // can be written like its base.
  const Type* shortForm = &type;
  while (shortForm && !shortForm->readShortForm) shortForm = shortForm->base.type;

  if (json.IsObject()) {
    for (const auto& [name, value] : json.Members()) {
      if (name == "$type") continue;
      const Field* field = type.FindField(name);
      // A field that exists but isn't serialized is refused like an unknown one, and FieldNames
      // leaves it out of the choices.
      if (!field || !field->isSerialized) {
        throw Flaw(type.name + " has no field " + name + ", only" + FieldNames(type), value.Line());
      }
      ReadAt(name, *field->type, field->In(record), value);
    }
  } else if (shortForm) {
    // The short form expects the address of its own type, which within a derived record may lie at
    // an offset.
    shortForm->readShortForm(static_cast<char*>(record) + *type.OffsetOf(*shortForm), json);
  } else {
    // Its fields in order: [1, 2, 3], or for the first field alone just its value.
    auto field = type.Fields().begin();
    for (const Json& value : json.IsList() ? json.Items() : Json::List{json}) {
      // Fields that aren't serialized are passed over and take up no value. With three serialized
      // fields, [1, 2] sets the first two and leaves the third as it was, while a fourth value is
      // an error.
      field = std::find_if(field, type.Fields().end(), [](const Field& next) { return next.isSerialized; });
      if (field == type.Fields().end()) throw Error("too many values for" + FieldNames(type));
      ReadAt(field->name, *field->type, field->In(record), value);
      ++field;
    }
  }
  // Comes last, when all the fields that the text gives are in place.
  type.FinishReading(record);
}

void AuthoredReader::ReadList(const Type& type, void* list, const Json& json) const {
  // The text replaces the whole list. Nothing is appended to what a default or an earlier read put
  // there.
  type.clear(list);
  int index = 0;
  for (const Json& value : json.Items()) {
    type.add(list, [&](void*, void* item) { ReadAt("[" + std::to_string(index++) + "]", *type.item, item, value); });
  }
}

void AuthoredReader::ReadMap(const Type& type, void* map, const Json& json) const {
  type.clear(map);
  // Entries written as pairs allow keys that can't be the name of a member, such as records.
  if (json.IsList()) {
    for (const Json& pair : json.Items()) {
      if (pair.Items().size() != 2) throw Error("an entry is written [key, value]");
      type.add(map, [&](void* key, void* item) {
        Read(*type.key, key, pair.Items()[0]);
        ReadAt(pair.Items()[0].ToText(), *type.item, item, pair.Items()[1]);
      });
    }
    return;
  }
  for (const Json::Member& member : json.Members()) {
    type.add(map, [&](void* key, void* item) {
      // The name of a member is always text, so for integer keys it is parsed first: "12" becomes
      // the number 12. Other keys are read from the text itself.
      ReadAt(member.name, *type.key, key, type.key->kind == TypeKind::Integer ? Json::Parse(member.name) : member.name);
      ReadAt(member.name, *type.item, item, member.value);
    });
  }
}

void AuthoredReader::ReadPointer(const Type& type, void* pointer, const Json& json) const {
  // Only text for a pointer that can hold an asset is a path. Everything else describes a new
  // object on the spot, or is null and empties the pointer.
  if (!type.setAsset || !json.IsText()) {
    type.setPointee(pointer, json.IsNull() ? Any() : ReadNew(ClassOf(*type.item, json), json));
    return;
  }
  // Files with different endings can share a path, so the first asset of a fitting class is taken.
  for (const std::shared_ptr<Asset>& asset : Resources::LoadEveryKind(json.AsText())) {
    if (type.setAsset(pointer, asset)) return;
  }
  throw Error("there is no " + type.item->name + " " + json.AsText());
}

Any AuthoredReader::ReadNew(const Type& type, const Json& json) const {
  // Made from the exact type that ClassOf or the tag gave, since Read fills an existing object and
  // can't change its class.
  Any made = type.Make();
  Read(type, made.Address(), json);
  return made;
}

Any AuthoredReader::ReadAny(const Json& json) const {
  if (json.IsNull()) return {};
  // Without a declared type, the look of the value decides. Whole numbers become int, and other
  // numbers double.
  if (json.IsBool()) return ReadNew(TypeFor<bool>(), json);
  if (json.IsInteger()) return ReadNew(TypeFor<int>(), json);
  if (json.IsReal()) return ReadNew(TypeFor<double>(), json);
  if (json.IsText()) return ReadNew(TypeFor<std::string>(), json);
  const Json* tag = json.IsObject() ? json.Find("$type") : nullptr;
  if (!tag) throw Error("$type must say what it is");
  // "$content" is for types that aren't written as an object, such as { $type: ..., $content: [1,
  // 2] }. Without it the object itself holds the fields, and ReadRecord passes over its "$type".
  const Json* content = json.Find("$content");
  return ReadNew(NamedType(tag->AsText()), content ? *content : json);
}

SceneCall AuthoredReader::ReadCall(const Type* eventArgument, const Json& json) const {
  // Calls aren't read through a described type, so misspelt members have to be caught here.
  for (const Json::Member& member : json.Members()) {
    if (member.name != "call" && member.name != "target" && member.name != "value") {
      throw Error("a call has no " + member.name + ", only call target value");
    }
  }
  const Json* called = json.Find("call");
  // The last dot separates the operation, so the class may have dots in its own name: "A.B.Run" is
  // Run of "A.B".
  const auto dot = called ? called->AsText().rfind('.') : std::string::npos;
  if (dot == std::string::npos) throw Error("a call is written { call: \"Class.Operation\" }");
  const Type& type = ClassInScenes(called->AsText().substr(0, dot));
  const Json* target = json.Find("target");
  const Json* constant = json.Find("value");

  SceneCall call;
  call.target = Noted(ResolveTarget(here, target ? target->AsText() : "^", type));
  call.operation = &ChooseOperation(type, called->AsText().substr(dot + 1), constant, eventArgument);
  // Given a constant, ChooseOperation returns only operations that have a parameter, so it can be
  // dereferenced here. The constant is read as that type and not by its look.
  if (constant) call.constant = ReadNew(*call.operation->parameter, *constant);
  return call;
}

}  // namespace engine
