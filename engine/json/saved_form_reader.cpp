// Reads the saved form.
#include <algorithm>
#include <unordered_map>

#include "engine/base/ordered_map.h"
#include "engine/json/form_basics.h"
#include "engine/json/saved_form.h"
#include "engine/time/date_time.h"
#include "engine/types/describe.h"
#include "engine/types/tags.h"

namespace engine {
namespace {

// Tags may name these whether or not the game has a member of the type.
template <class... Core>
const bool kAreKnown = (... && (TypeFor<Core>(), TypeFor<std::vector<Core>>(), true));
[[maybe_unused]] const bool coreTypesAreKnown =
    kAreKnown<bool, char, std::int8_t, std::uint8_t, std::int16_t, std::uint16_t, int, unsigned, std::int64_t,
              std::uint64_t, float, double, std::string, DateTime, TimeSpan, Any, OrderedMap<std::string, Any>>;

// References can make a short text into a huge value, or into a chain so long that destroying it ends the stack.
constexpr std::int64_t kMaxReadAgain = 1'000'000;  // Values and letters.
constexpr int kMaxChain = 1000;

// Without a $content the value's own members stand beside its tags, and the node itself is the
// content.
const Json& ContentOf(const Json& json) {
  const Json* content = json.Find(kContentMember);
  return content ? *content : json;
}

bool Names(const Json& tag, const Type& type) {
  return tag.AsText() == type.fullName || PlainTag(tag.AsText()) == PlainTag(type.fullName);
}

[[noreturn]] void RefuseTag(const Json& tag, const Type& declared) {
  throw Error("A " + declared.fullName + " can't hold a " + tag.AsText() + ".");
}

// Fills one value and what lies below it. Read settles optionals and scene references itself,
// sends pointers and Any through ReadShared and the other kinds through ReadInPlace; both of these
// end in ReadContent, which comes back to Read for the parts. The tree must outlive the reader,
// since whole and definitions point into it.
class Reader {
 public:
  explicit Reader(const Json& whole) : whole(whole) {}

  void Read(const Type& type, void* value, const Json& json) {
    const detail::Nesting nesting(depth);
    Reach(depth);
    // Text that is read once is bounded by its own length; only what lies behind a reference can
    // be read again and again, so only that is charged.
    if (referencesFollowed > 0) SpendOn(json);
    switch (type.kind) {
      case TypeKind::Optional:
        type.clear(value);
        if (!json.IsNull()) type.add(value, [&](void*, void* item) { Read(*type.item, item, json); });
        return;
      case TypeKind::Pointer:
        // Only the outermost value, at depth 1, gets past this check with something other than
        // null.
        if (type.setAsset && !json.IsNull() && depth > 1) throw Error("A text can't refer to an asset.");
        // An object already made for another reference comes back without a look at the type
        // declared here, so a mismatch shows only now.
        if (!type.setPointee(value, ReadShared(type.item, json))) {
          throw Error("The reference is not to a " + type.fullName + ".");
        }
        return;
      case TypeKind::Any:
        *static_cast<Any*>(value) = ReadShared(nullptr, json);
        return;
      case TypeKind::Reference:
        if (!json.IsNull()) throw Error("A text can't refer into a scene.");
        type.setReferent(value, nullptr);
        return;
      default:
        return ReadInPlace(type, value, json);
    }
  }

 private:
  struct Shared {
    Any object;
    int height = 0;  // How far the chain of what it holds goes on.
  };

  // A member that holds its value itself gets a copy of what a reference names.
  void ReadInPlace(const Type& type, void* value, const Json& json) {
    if (const Json* reference = json.Find(kRefMember)) {
      // Holds until the return, so what is read below counts as read again.
      const detail::Nesting following(referencesFollowed);
      return Read(type, value, DefinitionOf(reference->AsText()));
    }
    if (const Json* tag = json.Find(kTypeMember); tag && !Names(*tag, type)) RefuseTag(*tag, type);
    ReadContent(type, value, ContentOf(json));
  }

  // `declared` is null for a member that may hold anything.
  Any ReadShared(const Type* declared, const Json& json) {
    if (json.IsNull()) return {};
    const Json* reference = json.Find(kRefMember);
    const Json* id = reference ? reference : json.Find(kIdMember);
    if (const auto known = id ? shared.find(id->AsText()) : shared.end(); known != shared.end()) {
      // An id may be known before its definition is reached, when an earlier reference made the
      // object. The definition then finds it here; another node with that id is an error.
      if (!reference && &DefinitionOf(id->AsText()) != &json) throw Error("Two objects have the same $id.");
      // The chain below a known object isn't walked again but still counts: met at depth 600 with
      // a height of 500, it would reach 1100 and be refused.
      Reach(depth + known->second.height);
      return known->second.object;
    }
    if (reference) {
      const detail::Nesting following(referencesFollowed);
      const Json& definition = DefinitionOf(reference->AsText());
      SpendOn(definition);
      return ReadShared(declared, definition);
    }

    // What is left of a value whose type was cleaned away.
    if (!declared && json.IsObject() && json.Members().empty()) return {};
    const Any object = detail::MakeForReading(TypeToMake(declared, json));
    // Entered before the content is read, so that a reference to it from inside finds the object
    // instead of making another. The pointer stays valid while the map grows, as
    // std::unordered_map doesn't move its elements.
    Shared* entry = id ? &(shared[id->AsText()] = {object}) : nullptr;
    // Measures this object alone, then restores the outer maximum. At depth 3 with 10 reached
    // before, content that goes down to 7 gives a height of 4, and deepest is 10 again.
    const int deepestOutside = std::exchange(deepest, depth);
    ReadContent(*object.GetType(), object.Address(), ContentOf(json));
    if (entry) entry->height = deepest - depth;
    Reach(deepestOutside);
    return object;
  }

  static const Type& TypeToMake(const Type* declared, const Json& json) {
    const Json* tag = json.Find(kTypeMember);
    // A tag that merely repeats the declared type needs no look into the registry. Another tag
    // must pass FindStoredType and, if a type is declared, derive from it.
    if (declared && (!tag || Names(*tag, *declared))) return *declared;
    if (!tag) throw Error("The value has no $type.");
    const Type* tagged = FindStoredType(tag->AsText());
    if (!tagged) throw UnknownName("There is no type " + tag->AsText() + ".");
    if (declared && !tagged->IsA(*declared)) RefuseTag(*tag, *declared);
    return *tagged;
  }

  void ReadContent(const Type& type, void* value, const Json& json) {
    if (detail::IsScalar(type)) return detail::ReadScalar(type, value, json);
    switch (type.kind) {
      case TypeKind::Enum:
        return detail::ReadEnum(type, value, json);
      case TypeKind::Record:
        return ReadRecord(type, value, json);
      case TypeKind::List:
        return ReadList(type, value, json);
      case TypeKind::Map:
        return ReadMap(type, value, json);
      default:
        throw Error("A text can't make a " + type.fullName + ".");
    }
  }

  // In the order of writing, so that an object is met before the references to it. Tables from
  // outside write an id, which holds nothing but a text, as that text.
  void ReadRecord(const Type& type, void* record, const Json& json) {
    // An inner record may be null and is then left as it stands, without FinishReading; for the
    // outermost one, or one of the engine's own, a null is refused below as not being an object.
    const bool mayBeAbsent = depth > 1 && type.nameSpace != "engine";
    if (json.IsNull() && mayBeAbsent) return;
    const bool isMerelyText = json.IsText() && type.Fields().size() == 1;
    if (!json.IsObject() && !isMerelyText) {
      throw Error("Expected an object but found " + std::string(KindName(json.GetKind())) + ".");
    }
    for (const Field& field : type.Fields()) {
      const Json* member = isMerelyText ? &json : json.Find(field.name);
      if (!member || !detail::IsStored(field, type)) continue;
      if (field.type->renew) field.type->renew(field.In(record));
      detail::AtMember(field.name, [&] { Read(*field.type, field.In(record), *member); });
    }
    type.FinishReading(record);
  }

  void ReadList(const Type& type, void* list, const Json& json) {
    type.clear(list);
    if (json.IsNull()) return;
    for (const Json& item : json.Items()) type.add(list, [&](void*, void* added) { Read(*type.item, added, item); });
  }

  void ReadMap(const Type& type, void* map, const Json& json) {
    type.clear(map);
    if (json.IsNull()) return;
    const auto add = [&](const Json& key, const Json& item) {
      (type.addPair ? type.addPair : type.add)(map, [&](void* addedKey, void* addedItem) {
        Read(*type.key, addedKey, key);
        Read(*type.item, addedItem, item);
      });
    };

    if (json.IsObject() && !type.addPair) {
      for (const auto& [name, item] : json.Members()) {
        // The tags of a map stand among its entries and must not become entries.
        if (!IsReservedMember(name)) detail::AtMember(name, [&] { add(name, item); });
      }
      return;
    }
    for (const Json& pair : json.Items()) {
      if (!pair.Find("Key") || !pair.Find("Value")) throw Error("An entry needs a Key and a Value.");
      // The pair itself doesn't pass through Read, which would charge for it.
      if (referencesFollowed > 0) SpendOn(pair);
      add(*pair.Find("Key"), *pair.Find("Value"));
    }
  }

  const Json& DefinitionOf(const std::string& id) {
    // The index is built at the first need, from the whole tree; where an id stands twice, emplace
    // keeps the first node.
    if (definitions.empty()) FindDefinitions(whole);
    const auto found = definitions.find(id);
    if (found == definitions.end()) throw Error("No object has the $id " + id + ".");
    return *found->second;
  }

  void FindDefinitions(const Json& json) {
    if (json.IsList()) {
      for (const Json& item : json.Items()) FindDefinitions(item);
    } else if (json.IsObject()) {
      if (const Json* id = json.Find(kIdMember); id && id->IsText()) definitions.emplace(id->AsText(), &json);
      for (const Json::Member& member : json.Members()) FindDefinitions(member.value);
    }
  }

  // Counts the node and its members, not what lies below them.
  void SpendOn(const Json& json) {
    // A text counts its bytes and an object its members, each plus one. {"a":"xyz","b":1} costs 3
    // for itself, 4 for the text and 1 for the number, 8 in all. A member is charged once more
    // when Read comes to it.
    const auto sizeOf = [](const Json& node) -> std::int64_t {
      if (node.IsObject()) return 1 + std::ssize(node.Members());
      return 1 + (node.IsText() ? std::ssize(node.AsText()) : 0);
    };
    readAgain += sizeOf(json);
    if (json.IsObject()) {
      for (const Json::Member& member : json.Members()) readAgain += sizeOf(member.value);
    }
    if (readAgain > kMaxReadAgain) throw Error("The references repeat too much.");
  }

  void Reach(int level) {
    if (level > kMaxChain) throw Error("The chain of references is too long.");
    deepest = std::max(deepest, level);
  }

  const Json& whole;
  std::unordered_map<std::string, const Json*> definitions;
  std::unordered_map<std::string, Shared> shared;
  int depth = 0;
  int deepest = 0;
  int referencesFollowed = 0;
  std::int64_t readAgain = 0;
};

}  // namespace

Any ReadSavedForm(const Type& type, const Json& json) {
  Any value = detail::MakeForReading(type);
  Reader(json).Read(type, value.Address(), json);
  return value;
}

// Null stands both for a name that isn't registered and for a type that may not be stored, so
// TypeToMake reports either as an UnknownName.
const Type* FindStoredType(std::string_view tag) {
  const Type* type = TypeRegistry::FindByFullName(tag);
  if (!type || detail::BelongsToScenes(*type) || type->IsA(TypeFor<Asset>())) return nullptr;
  using enum TypeKind;
  return type->kind == Opaque || type->kind == Reference || type->kind == SceneEvent ? nullptr : type;
}

}  // namespace engine
