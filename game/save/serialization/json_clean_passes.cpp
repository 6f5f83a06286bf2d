/*
 * Repairs stored JSON in place where it names enumeration values or types that are no longer
 * known. Both passes go down through lists and objects, and learn from a node's type tag what it
 * should hold. The enumeration pass checks tagged values, lists, record fields and dictionary
 * entries before it goes a level deeper. The type pass empties a node whose tag names no type, or
 * removes it when it is a member of an object.
 */
#include "game/save/serialization/json_clean_passes.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/json/saved_form.h"
#include "engine/text/strings.h"

namespace Zorv::Save {
namespace {

using engine::Json;
using engine::Type;
using engine::TypeKind;

void Warn(CleanLog log, std::string text) {
  if (log == CleanLog::Warnings) engine::Log::Warning(std::move(text));
}

bool IsData(const Json::Member& member) { return !member.name.starts_with('$'); }

// Visits the data members in order, and removes those for which `clean` answers false.
template <class Clean>
void KeepMembers(Json& object, Clean clean) {
  Json::Object kept;
  for (Json::Member& member : object.Members()) {
    // Members with a "$" name are kept without asking. The check runs before the move, so it may
    // change the member's value in place.
    if (!IsData(member) || clean(member)) kept.push_back(std::move(member));
  }
  object = std::move(kept);
}

const Type* TaggedType(const Json& node) {
  const Json* tag = node.Find(engine::kTypeMember);
  return tag ? engine::FindStoredType(tag->AsText()) : nullptr;
}

// The tag of a node, when it names no type.
const std::string* MissingTag(const Json& node) {
  const Json* tag = node.Find(engine::kTypeMember);
  return tag && !TaggedType(node) ? &tag->AsText() : nullptr;
}

// Flags are written as their names, joined by ",".
bool Defines(const Type& type, const std::string& text) {
  if (!type.isFlags) return type.FindValue(text);
  // One unknown name spoils the whole text: "A,B" counts as undefined when only A exists.
  return std::ranges::all_of(engine::Split(text, ','), [&](const std::string& name) { return type.FindValue(name); });
}

bool IsUndefinedName(const Json& node, const Type& type) {
  return type.kind == TypeKind::Enum && node.IsText() && !Defines(type, node.AsText());
}

// The content of a tagged enumeration value, when its type has no such name.
const std::string* UndefinedContent(const Json& node) {
  const Json* content = node.Find(engine::kContentMember);
  const Type* type = content ? TaggedType(node) : nullptr;
  // A whole number is accepted as it is, and only names are looked up.
  if (!type || type->kind != TypeKind::Enum || content->IsInteger()) return nullptr;
  return Defines(*type, content->AsText()) ? nullptr : &content->AsText();
}

const Type* DictionaryKeyType(std::string_view fullName) {
  constexpr std::string_view kOpening = "Dictionary`2[[";
  const std::size_t found = fullName.find(kOpening);
  if (found == std::string_view::npos) return nullptr;
  const std::string_view arguments = fullName.substr(found + kOpening.size());
  // Takes the first argument up to its first comma or bracket: "Dictionary`2[[Game.Color,
  // Core],[...]]" leads to a search for "Game.Color".
  return engine::FindStoredType(engine::Trim(arguments.substr(0, arguments.find_first_of(",[]"))));
}

void RemoveInvalidEntries(Json& dictionary, const Type* keyType, CleanLog log) {
  // Other key types and nodes that are not objects are left alone, so callers can pass what they
  // found without checking it.
  if (!keyType || keyType->kind != TypeKind::Enum || !dictionary.IsObject()) return;
  KeepMembers(dictionary, [&](const Json::Member& entry) {
    if (!keyType->FindValue(entry.name)) {
      Warn(log, "Invalid enum key: " + entry.name + " for dictionary with enum type " + keyType->name + ".");
      return false;
    }
    const std::string* content = UndefinedContent(entry.value);
    if (!content) return true;
    Warn(log, "Invalid enum value: " + *content + " for dictionary value of type " + TaggedType(entry.value)->name +
                  ". Removing entry '" + entry.name + "'.");
    return false;
  });
}

void CleanFields(Json& node, const Type& record, CleanLog log) {
  KeepMembers(node, [&](Json::Member& member) {
    const engine::Field* field = record.FindField(member.name);
    // A member without a matching field has no type to be judged by, so it stays.
    if (!field || field->IsStatic()) return true;
    // An enumeration inside an optional or a pointer is judged by the inner type.
    const bool isWrapped = field->type->kind == TypeKind::Optional || field->type->kind == TypeKind::Pointer;
    const Type& type = isWrapped ? *field->type->item : *field->type;
    if (type.kind == TypeKind::List) {
      JsonCleanPassMissingEnums::CleanEnumList(member.value, *type.item);
    } else {
      RemoveInvalidEntries(member.value, DictionaryKeyType(type.fullName), log);
    }
    return !IsUndefinedName(member.value, type);
  });
}

}  // namespace

// Only the last step goes down into the members: doing so in each step would double the work at every level.
void JsonCleanPassMissingEnums::CleanJsonInvalidEnumValues(Json& node, CleanLog log) {
  if (node.IsList()) {
    for (Json& item : node.Items()) CleanJsonInvalidEnumValues(item, log);
  }
  if (!node.IsObject()) return;

  if (const Json* tagNode = node.Find(engine::kTypeMember)) {
    // A copy, since CleanFields rebuilds the node's members and the text is used again after it.
    const std::string tag = tagNode->AsText();
    if (const std::string* content = UndefinedContent(node)) {
      Warn(log, "Invalid enum value: " + *content + " for type " + tag + ". Removing entry.");
      // What is left is an object without tag and content, still in its parent. ReadEntry tells an
      // entry emptied this way from one that merely failed.
      node.Remove(engine::kTypeMember);
      node.Remove(engine::kContentMember);
      return;
    }
    const Type* type = engine::FindStoredType(tag);
    Json* content = node.Find(engine::kContentMember);
    if (type && type->kind == TypeKind::List && content) CleanEnumList(*content, *type->item);
    if (type && type->kind == TypeKind::Record) CleanFields(node, *type, log);
    RemoveInvalidEntries(node, DictionaryKeyType(tag), log);
  }

  for (Json::Member& member : node.Members()) {
    if (IsData(member)) CleanJsonInvalidEnumValues(member.value, log);
  }
}

void JsonCleanPassMissingEnums::CleanEnumList(Json& list, const Type& itemType) {
  // Removes without a warning, and leaves an emptied list in place.
  if (list.IsList()) std::erase_if(list.Items(), [&](const Json& item) { return IsUndefinedName(item, itemType); });
}

void JsonCleanPassMissingEnums::CleanEnumDictionary(Json& dictionary, const Type& keyType, CleanLog log) {
  if (keyType.kind != TypeKind::Enum) return;
  RemoveInvalidEntries(dictionary, &keyType, log);
  for (Json::Member& entry : dictionary.Members()) {
    if (IsData(entry)) CleanJsonInvalidEnumValues(entry.value, log);
  }
}

void JsonCleanPassMissingTypes::CleanJsonMissingTypes(Json& node, CleanLog log) {
  if (node.IsList()) {
    for (Json& item : node.Items()) CleanJsonMissingTypes(item, log);
  }
  if (!node.IsObject()) return;

  if (const std::string* tag = MissingTag(node)) {
    Warn(log, "Missing type: " + *tag + ". Removing entire dictionary.");
    // A list item with a missing type ends here, so it stays as an empty object and the list keeps
    // its length.
    node.Members().clear();
    return;
  }
  KeepMembers(node, [&](Json::Member& member) {
    // Looked at from the parent, which can remove the member altogether. The call below would only
    // empty it.
    if (const std::string* tag = MissingTag(member.value)) {
      Warn(log, "Missing nested type: " + *tag + ". Removing field '" + member.name + "'.");
      return false;
    }
    CleanJsonMissingTypes(member.value, log);
    return true;
  });
}

}  // namespace Zorv::Save
