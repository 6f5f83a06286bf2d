/*
 * Reads, copies and sets fields by name at run time, using the engine's type descriptions. Values
 * travel as Any; Resolved unwraps them and follows references, so later steps see the object
 * itself or an empty Any. Copying and lookup by name both take their fields from
 * GetFieldInfosIncludingBaseClasses. Reading walks a path member by member, while writing goes
 * through Assign, which fits the value to the field's declared type.
 */
#include "game/framework/types/reflection_helper.h"

#include "engine/base/errors.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"

namespace Zorv::Helper::ReflectionHelper {
namespace {

using engine::Any;
using engine::Error;
using engine::Field;
using engine::Type;
using engine::TypeKind;

Any Present(const Any& value, const std::string& argument) {
  Any object = detail::Resolved(value);
  if (!object) throw Error("Value cannot be null. (" + argument + ")");
  return object;
}

// Uses the type's own assignment where there is one. Other types must be records, which are copied
// field by field, bases included, and then finished with FinishReading once all the fields are in
// place.
void Copy(const Type& type, void* to, const void* from) {
  if (type.assign) return type.assign(to, from);
  if (type.kind != TypeKind::Record) throw Error("A " + type.fullName + " can't be copied.");
  for (const Field* field : GetFieldInfosIncludingBaseClasses(type)) Copy(*field->type, field->In(to), field->In(from));
  type.FinishReading(to);
}

// Gives the form in which a reference field stores its target, or null if the object is neither a
// component nor a scene object.
engine::Trackable* AsReferent(const Any& object) {
  if (auto* component = object.As<engine::Component>()) return component;
  return object.As<engine::Object>();
}

// `step` is what follows a "[": "2]".
Any ElementAt(const Any& collection, std::string_view step) {
  // "2]" gives 2. A missing bracket or a text that is no number becomes -1, which fails the range
  // check below just as an index past the end does.
  const int index = step.ends_with(']') ? engine::ParseInt(step.substr(0, step.size() - 1)).value_or(-1) : -1;
  const bool isList = collection.GetType()->kind == TypeKind::List;
  const std::vector<Any> elements = isList ? detail::ElementsOf(collection) : std::vector<Any>();
  if (index < 0 || index >= std::ssize(elements)) throw Error("There is no element [" + std::string(step) + ".");
  return elements[index];
}

}  // namespace

// Stopping at the direct base leaves only the fields that the type declares itself. With a filter,
// the result is grouped in the order of the wanted types, and a field must have exactly that type.
FieldList GetImmediateFieldInfos(const Type& containingType, const TypeList& filterByTypes) {
  const FieldList declared =
      GetFieldInfosIncludingBaseClasses(containingType, BindingFlags::Instance, containingType.base.type);
  if (filterByTypes.empty()) return declared;
  FieldList fields;
  for (const Type* wanted : filterByTypes) {
    std::ranges::copy_if(declared, std::back_inserter(fields),
                         [&](const Field* field) { return field->type == wanted; });
  }
  return fields;
}

FieldList GetFieldInfosIncludingBaseClasses(const Type& type, BindingFlags bindingFlags,
                                            const Type* stopSearchingAtParentType) {
  FieldList fields;
  // One pointer runs through the whole list while the levels count off their shares. This relies
  // on Fields() holding the type's own fields first, then those of each base in turn.
  const Field* field = type.Fields().data();
  for (const Type* level = &type; level; level = level->base.type) {
    for (const Field* end = field + level->ownFields.size(); field != end; ++field) {
      // Instance leaves out static fields and Static leaves out the others; any other flag value
      // takes both.
      if (bindingFlags != (field->IsStatic() ? BindingFlags::Instance : BindingFlags::Static)) fields.push_back(field);
    }
    // The stop type's fields are left out, unless the search starts at that very type: then its
    // own fields are the whole result.
    if (level == stopSearchingAtParentType || level->base.type == stopSearchingAtParentType) break;
  }
  return fields;
}

const Field* GetPrivateField(const Type& type, std::string_view fieldName) {
  // The list begins with the most derived level, so a field there hides one of the same name in a
  // base.
  const FieldList fields = GetFieldInfosIncludingBaseClasses(type);
  const auto found = std::ranges::find(fields, fieldName, &Field::name);
  return found == fields.end() ? nullptr : *found;
}

Any GetFieldValue(const Any& src, std::string_view fieldName) {
  const bool hasIndex = fieldName.find('[') != std::string_view::npos;
  // "rows.Array.data[2].price" becomes "rows[2].price". Splitting at the dots, then at "[", gives
  // the field "rows", the step "2]" and the field "price".
  const std::string path = hasIndex ? engine::Replace(fieldName, ".Array.data", "") : std::string(fieldName);
  Any value = src;
  for (const std::string& member : engine::Split(path, '.')) {
    const std::vector<std::string> steps = engine::Split(member, '[');
    const Any object = Present(value, "src");
    const Field* field = object.GetType()->FindField(steps.front());
    // An unknown field yields an empty value. At the end of the path that is the result; if more
    // steps follow, Present throws.
    value = field ? detail::ValueOf(object, *field) : Any();
    for (std::size_t at = 1; at < steps.size(); ++at) value = ElementAt(Present(value, "src"), steps[at]);
  }
  return value;
}

void CopyAndPasteFieldValues(const Any& from, const Any& to, bool copyNullValues,
                             const std::vector<std::string>& excludeFieldNames) {
  const Any source = Present(from, "from");
  const Any target = Present(to, "to");
  const Type& type = *source.GetType();
  // The target may be of a derived type in which the source's type doesn't begin at the first
  // byte. The fields are described relative to the source's type, so the offset is added to the
  // target's address.
  const auto offset = target.GetType()->OffsetOf(type);
  if (!offset) throw Error("A " + target.GetType()->fullName + " is no " + type.fullName + ".");

  for (const Field* field : GetFieldInfosIncludingBaseClasses(type)) {
    if (std::ranges::count(excludeFieldNames, field->name) > 0) continue;
    // A reference without a referent counts as null here, since ValueOf resolves it to an empty
    // value.
    if (!copyNullValues && !detail::ValueOf(source, *field)) continue;
    Copy(*field->type, field->In(static_cast<char*>(target.Address()) + *offset), field->In(source.Address()));
  }
}

TypeList GetBaseTypesThatImplementInterface(const Type& targetType, const Type& interfaceType) {
  TypeList bases;
  // Starts above the target itself and lists the nearest base first.
  for (const Type* base = targetType.base.type; base; base = base->base.type) {
    if (base != &interfaceType && base->IsA(interfaceType)) bases.push_back(base);
  }
  return bases;
}

LazySequence<const Type*> GetTypesInNamespace(std::string targetNamespace) {
  return LazySequence<const Type*>([targetNamespace] {
    // Each walk gets its own position and its own copy of the name, as the sequence is read after
    // this call has returned. The position moves past a match before it is returned, so the next
    // step resumes behind it.
    return [targetNamespace, next = std::size_t{0}]() mutable -> std::optional<const Type*> {
      while (next < engine::TypeRegistry::All().size()) {
        const Type* type = engine::TypeRegistry::All()[next++];
        if (type->nameSpace == targetNamespace) return type;
      }
      return std::nullopt;
    };
  });
}

// Afterwards a missing referent looks the same as no value, so callers need just one test for
// null.
Any detail::Resolved(const Any& value) {
  const Any held = value.Unwrapped();
  if (!held || held.GetType()->kind != TypeKind::Reference) return held;
  const engine::Trackable* referent = held.GetType()->getReferent(held.Address());
  return referent ? Any::Viewing(*referent) : Any();
}

Any detail::ValueOf(const Any& object, const Field& field) {
  return Resolved(object.Part(field.In(object.Address()), *field.type));
}

std::vector<Any> detail::ElementsOf(const Any& collection) {
  const Type& type = *collection.GetType();
  std::vector<Any> elements;
  type.forEach(collection.Address(), [&](const void*, const void* item) {
    // The truth values of a list have no address that lasts.
    const bool isBool = type.item->kind == TypeKind::Bool;
    elements.push_back(isBool ? Any::Of(*static_cast<const bool*>(item)) : Resolved(collection.Part(item, *type.item)));
  });
  return elements;
}

void detail::Assign(const Type& declared, void* place, const Any& value) {
  // A value of exactly the declared type is copied as it is, before any unwrapping, so a reference
  // is copied as a reference.
  if (value.GetType() == &declared) return Copy(declared, place, value.Address());
  const Any object = Resolved(value);
  const auto require = [&](bool fits) {
    if (!fits) throw Error("The value is no " + declared.fullName + ".");
  };
  switch (declared.kind) {
    case TypeKind::Any:
      *static_cast<Any*>(place) = object;
      return;
    case TypeKind::Pointer:
      // An empty value passes the check and is handed on to clear the pointer. The reference case
      // does the same.
      require(!object || object.GetType()->IsA(*declared.item));
      declared.setPointee(place, object);
      return;
    case TypeKind::Reference:
      require(!object || (AsReferent(object) && object.GetType()->IsA(*declared.item)));
      declared.setReferent(place, AsReferent(object));
      return;
    case TypeKind::Optional: {
      // The new value is built in a separate optional first, so if the inner Assign throws, the
      // field keeps its old content. An empty value yields an empty optional.
      const Any optional = declared.Make();
      if (object) declared.add(optional.Address(), [&](void*, void* item) { Assign(*declared.item, item, object); });
      return Copy(declared, place, optional.Address());
    }
    default:
      // Nothing is converted: an int for a float field is an error.
      require(object.GetType() == &declared);
      Copy(declared, place, object.Address());
  }
}

void detail::SetInstance(const Any& obj, std::string_view fieldName, const Any& value) {
  const Any object = Present(obj, "obj");
  const Field* field = GetPrivateField(*object.GetType(), fieldName);
  // Unlike GetFieldValue, which returns an empty value for an unknown name, setting one is an
  // error.
  if (!field) {
    throw Error("Field or property with name " + std::string(fieldName) + " not found in type " +
                object.GetType()->fullName);
  }
  Assign(*field->type, field->In(object.Address()), value);
}

}  // namespace Zorv::Helper::ReflectionHelper
