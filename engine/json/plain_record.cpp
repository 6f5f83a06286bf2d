/*
 * Turns a value into a JSON tree and back by following its Type, with one recursive walk for each
 * direction. Write and WriteFields pass a single depth counter through the whole walk. Read fills
 * a value that already exists, so a null or a missing member leaves what stands there, and for a
 * pointer it goes back to ReadPlainRecord, which makes the new object first. A field is written or
 * read only if detail::IsStored allows it.
 */
#include "engine/json/plain_record.h"

#include "engine/json/form_basics.h"

namespace engine {
namespace {

[[noreturn]] void Refuse(const Type& type) { throw Error(type.fullName + " can't be part of a plain record."); }

// What an empty optional or a null pointer is written as, judged by the type it would hold: "" for
// a text, [] for a list, otherwise null.
Json Absent(const Type& type) {
  if (type.kind == TypeKind::Text) return "";
  return type.kind == TypeKind::List ? Json(Json::List()) : Json();
}

Json Write(const Type& type, const void* value, int& depth);

// `level` is the record's class or one of its bases.
void WriteFields(const Type& type, const Type& level, const void* record, Json::Object& members, int& depth) {
  // The base's fields come first, while type stays the record's own class: its Fields include the
  // inherited ones, and declaredBy picks those of the present level.
  if (level.base.type) WriteFields(type, *level.base.type, record, members, depth);
  for (const Field& field : type.Fields()) {
    if (field.declaredBy != &level || !detail::IsStored(field, type)) continue;
    Json json = detail::AtMember(field.name, [&] { return Write(*field.type, field.In(record), depth); });
    members.push_back({std::string(field.name), std::move(json)});
  }
}

Json Write(const Type& type, const void* value, int& depth) {
  const detail::Nesting nesting(depth);
  if (detail::IsScalar(type)) return detail::WriteScalar(type, value);
  Json::List items;
  Json::Object members;
  switch (type.kind) {
    case TypeKind::Enum:
      return type.GetInteger(value);
    case TypeKind::Record:
      WriteFields(type, type, value, members, depth);
      return members;
    case TypeKind::List:
    case TypeKind::Optional:
      type.forEach(value, [&](const void*, const void* item) { items.push_back(Write(*type.item, item, depth)); });
      if (type.kind == TypeKind::List) return items;
      // An optional was visited like a list, with one item at most.
      return items.empty() ? Absent(*type.item) : std::move(items.front());
    case TypeKind::Map:
      // Keys become member names and so must be texts; even an empty map with other keys is
      // refused.
      if (type.key->kind != TypeKind::Text) Refuse(type);
      type.forEach(value, [&](const void* key, const void* item) {
        Json json = Write(*type.item, item, depth);
        members.push_back({*static_cast<const std::string*>(key), std::move(json)});
      });
      return members;
    case TypeKind::Pointer: {
      if (type.setAsset) Refuse(type);
      const Any pointee = type.getPointee(value);
      return pointee ? Write(*pointee.GetType(), pointee.Address(), depth) : Absent(*type.item);
    }
    default:
      Refuse(type);
  }
}

// Each step but the one into an optional or a pointer goes deeper into the tree, whose depth is bounded.
void Read(const Type& type, void* value, const Json& json) {
  if (json.IsNull()) return;
  if (detail::IsScalar(type)) return detail::ReadScalar(type, value, json);
  switch (type.kind) {
    case TypeKind::Enum:
      return detail::ReadEnum(type, value, json);
    case TypeKind::Record:
      for (const auto& [name, member] : json.Members()) {
        const Field* field = type.FindField(name);
        if (!field || !detail::IsStored(*field, type)) continue;
        detail::AtMember(name, [&] { Read(*field->type, field->In(value), member); });
      }
      return type.FinishReading(value);
    case TypeKind::List:
      type.clear(value);
      for (const Json& item : json.Items()) type.add(value, [&](void*, void* added) { Read(*type.item, added, item); });
      return;
    case TypeKind::Map:
      type.clear(value);
      for (const auto& [name, member] : json.Members()) {
        type.add(value, [&](void* key, void* item) {
          // The name is turned into a JSON text so that a key is read like any other value.
          Read(*type.key, key, name);
          Read(*type.item, item, member);
        });
      }
      return;
    case TypeKind::Optional:
      return type.add(value, [&](void*, void* item) { Read(*type.item, item, json); });
    case TypeKind::Pointer:
      if (type.setAsset) Refuse(type);
      // The object is made as the declared type, whatever a $type in the JSON says.
      type.setPointee(value, ReadPlainRecord(*type.item, json));
      return;
    default:
      Refuse(type);
  }
}

}  // namespace

Json WritePlainRecord(const Type& type, const void* value) {
  int depth = 0;
  return Write(type, value, depth);
}

Any ReadPlainRecord(const Type& type, const Json& json) {
  if (json.IsNull()) throw Error("Expected a " + type.name + " but found null.");
  Any value = detail::MakeForReading(type);
  Read(type, value.Address(), json);
  return value;
}

}  // namespace engine
