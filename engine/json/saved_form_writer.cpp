// Writes the saved form.
#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <map>
#include <set>

#include "engine/json/form_basics.h"
#include "engine/json/saved_form.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// Rounds to seven significant digits by printing one digit before the point and six after it, then
// reading that as a double. 0.1f turns into 0.1 instead of 0.10000000149. Some floats need nine
// digits to come back exactly, so neighbouring values can end up as the same number.
double WithSevenDigits(float number) {
  double rounded = number;
  // The negated comparison also catches NaN, for which every comparison is false. Infinities and
  // the largest float pass through unrounded too.
  if (!(std::abs(number) < std::numeric_limits<float>::max())) return rounded;
  char text[32];
  std::from_chars(text, std::to_chars(text, std::end(text), number, std::chars_format::scientific, 6).ptr, rounded);
  return rounded;
}

// What names can't express is written as the number, so that it reads back.
Json WriteEnum(const Type& type, std::int64_t value) {
  if (!type.isFlags) {
    const EnumValue* named = type.FindValue(value);
    return named ? Json(named->name) : Json(value);
  }
  std::string names;
  // Gathers the bits that the names chosen so far account for.
  std::int64_t covered = 0;
  for (const EnumValue& flag : type.values) {
    // A name for several bits stands only when all are set: reading it sets them all.
    if (flag.value == 0 || (flag.value & value) != flag.value) continue;
    names += (names.empty() ? "" : ",") + flag.name;
    covered |= flag.value;
  }
  // Bits without a name leave a gap: for Gear, 9 covers only the 1 of Lamp and is written as 9.
  // Zero needs no name to be covered, so it becomes the empty text even if a name for 0 exists.
  return covered == value ? Json(names) : Json(value);
}

// Only an object can take a further member, so anything else is first wrapped: 5 becomes
// {"$content":5}. A second reserved member then finds an object and joins the same wrapper.
void AddReservedMember(Json& json, std::string_view name, std::string text) {
  if (!json.IsObject()) {
    Json::Object wrapper;
    wrapper.push_back({std::string(kContentMember), std::move(json)});
    json = std::move(wrapper);
  }
  json.Members().push_back({std::string(name), std::move(text)});
}

// Walks a value by its type and builds the JSON, with one Writer for each top value. Write handles
// a value in place, WriteShared an object behind a pointer or an Any, and the two call each other
// down the tree.
class Writer {
 public:
  // Only at its second occurrence is an object known to need an id, so a value that shares any is written twice.
  template <class Pass>
  Json Run(Pass pass) {
    Json json = pass();
    if (ids.empty()) return json;
    // The ids stay, so the second pass can put them on first occurrences. Had `met` stayed as
    // well, even those would turn into references.
    met.clear();
    return pass();
  }

  // `value` must point to a value of exactly `type`, since the casts below go unchecked.
  Json Write(const Type& type, const void* value) {
    const detail::Nesting nesting(depth);
    // Has to come before the general scalar case, or the rounding would be skipped.
    if (type.kind == TypeKind::Float) return WithSevenDigits(*static_cast<const float*>(value));
    if (detail::IsScalar(type)) return detail::WriteScalar(type, value);
    switch (type.kind) {
      case TypeKind::Enum:
        return WriteEnum(type, type.GetInteger(value));
      case TypeKind::Record:
        return WriteRecord(type, value);
      case TypeKind::List:
        return WriteList(type, value);
      case TypeKind::Map:
        return WriteMap(type, value);
      case TypeKind::Optional: {
        Json json;
        // An optional is walked like a list. Without an item the lambda isn't called, and `json`
        // is returned as it was made.
        type.forEach(value, [&](const void*, const void* item) { json = Write(*type.item, item); });
        return json;
      }
      case TypeKind::Pointer:
        // An empty pointer passes this check and is written as null.
        if (type.setAsset && type.getPointee(value)) throw Error("A reference to an asset can't be stored.");
        return WriteShared(type.getPointee(value), type.item);
      case TypeKind::Any:
        return WriteShared(*static_cast<const Any*>(value), nullptr);
      case TypeKind::Reference:
        if (type.getReferent(value)) throw Error("A reference into a scene can't be stored.");
        return nullptr;
      default:
        throw Error(type.fullName + " has no Describe.");
    }
  }

  // `declared` is null for a member that may hold anything.
  Json WriteShared(const Any& holder, const Type* declared) {
    const Any object = holder.Unwrapped();
    if (!object) return nullptr;
    const Type& type = *object.GetType();

    // The address alone isn't enough: a record and its first field can share one, and only the
    // type tells them apart.
    const Identity identity{object.Address(), &type};
    // Scalars and enums get no id. Two pointers to the same number are written as two numbers.
    const bool hasIdentity = !detail::IsScalar(type) && type.kind != TypeKind::Enum;
    // The object is entered before its content is written. One that reaches itself is thus found
    // here, which ends the recursion.
    if (hasIdentity && !met.insert(identity).second) {
      // Ids count up from "0" in the order in which sharing is noticed. In the second pass this
      // finds the id given in the first.
      const std::string& id = ids.try_emplace(identity, std::to_string(ids.size())).first->second;
      return Json::Object{{std::string(kRefMember), id}};
    }
    Json json = Write(type, object.Address());
    // A tag is needed only where the declared type would mislead the reader: in a Shed a Tool goes
    // without, and a Drill gets "Saved.Drill".
    if (&type != declared) {
      // Reached by an asset inside an Any, for example. Pointers with `setAsset` are already
      // refused in Write.
      if (type.IsA(TypeFor<Asset>())) throw Error("An asset can't be stored.");
      AddReservedMember(json, kTypeMember, type.fullName);
    }
    if (const auto id = ids.find(identity); id != ids.end()) AddReservedMember(json, kIdMember, id->second);
    return json;
  }

 private:
  using Identity = std::pair<const void*, const Type*>;

  Json WriteRecord(const Type& type, const void* record) {
    if (detail::BelongsToScenes(type)) throw Error(type.fullName + " belongs to a scene and can't be stored.");
    Json::Object members;
    members.reserve(type.Fields().size());
    for (const Field& field : type.Fields()) {
      if (!detail::IsStored(field, type)) continue;
      Json json = detail::AtMember(field.name, [&] { return Write(*field.type, field.In(record)); });
      members.push_back({std::string(field.name), std::move(json)});
    }
    return members;
  }

  Json WriteList(const Type& type, const void* list) {
    Json::List items;
    type.forEach(list, [&](const void*, const void* item) { items.push_back(Write(*type.item, item)); });
    return items;
  }

  Json WriteMap(const Type& type, const void* map) {
    std::vector<std::pair<Json, Json>> entries;
    type.forEach(map, [&](const void* key, const void* item) {
      // The key is written in a statement of its own because the order in which arguments are
      // evaluated isn't fixed. If key and item share an object, the key must be the one to meet it
      // first.
      Json writtenKey = Write(*type.key, key);
      entries.emplace_back(std::move(writtenKey), Write(*type.item, item));
    });

    // A key such as "$ref" would look like a reserved member to the reader, so it can't be used as
    // a name.
    const auto canBeName = [](const auto& entry) {
      return entry.first.IsText() && !IsReservedMember(entry.first.AsText());
    };
    // A single unfit key turns the whole map into pairs. An empty map has none and becomes {}.
    if (!type.addPair && std::ranges::all_of(entries, canBeName)) {
      Json::Object members;
      for (auto& [key, item] : entries) members.push_back({key.AsText(), std::move(item)});
      return members;
    }
    Json::List pairs;
    for (auto& [key, item] : entries) {
      Json& pair = pairs.emplace_back(Json::Object());
      pair.Set("Key", std::move(key));
      pair.Set("Value", std::move(item));
    }
    return pairs;
  }

  // The objects seen in the current pass.
  std::set<Identity> met;
  // Objects that occur more than once, with their ids. Kept from the first pass to the second.
  std::map<Identity, std::string> ids;
  int depth = 0;
};

}  // namespace

Json WriteSavedForm(const Type& type, const void* value) {
  const Any held = Any().Part(value, type).Unwrapped();
  Writer writer;
  // Only an object that is held by a pointer can be met again.
  if (held.GetType() == &type) return writer.Run([&] { return writer.Write(type, value); });
  // Passing the held type as the declared one keeps a tag off the top value: the caller knows the
  // type and names it again when reading.
  return writer.Run([&] { return writer.WriteShared(held, held.GetType()); });
}

// With nothing declared, the top value carries its type: an int 5 becomes
// {"$content":5,"$type":"System.Int32"}. An empty Any is null.
Json WriteTaggedForm(const Any& value) {
  Writer writer;
  return writer.Run([&] { return writer.WriteShared(value, nullptr); });
}

}  // namespace engine
