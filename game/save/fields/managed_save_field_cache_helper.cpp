/*
 * Goes through the registered types once and builds lookup tables of their save fields: by
 * attribute and type, by save key, and between related types. The tables are built when they are
 * first accessed, and the getters then return references to them. PopulateCaches does nothing but
 * force that moment. A type registered later isn't in the tables, so registration has to be
 * finished by then.
 */
#include "game/save/fields/managed_save_field_cache_helper.h"

#include <algorithm>

#include "game/save/fields/declared_field.h"

namespace Zorv::Save {

struct ManagedSaveFieldCacheHelper::Tables {
  Tables() {
    Scan<ManagedSaveValueAttribute, SaveValueClass>();
    Scan<ManagedMultiSaveValueAttribute, MultiSaveValueClass>();
    // Needs the full list of types, so it has to follow both scans.
    for (const engine::Type* type : allTypesWithManagedSaveFields) FindAncestors(*type);
  }

  template <class Attribute, class Class>
  void Scan() {
    ManagedSaveFieldLookup lookup{typeid(Attribute)};
    for (const engine::Type* type : engine::TypeRegistry::All()) {
      FieldInfos fields;
      for (const engine::Field& field : type->Fields()) {
        const Attribute* attribute = field.marks.Find<Attribute>();
        // A mark counts only on a Saved of the matching family; on another field it is passed
        // over.
        if (!attribute || !ClassOfField<Class>(field)) continue;
        // A value finds its marks by its declared key, so this one would be stored in the clear.
        if (attribute->saveKey.empty() && field.marks.Find<ProtectedSaveValueAttribute>()) {
          throw engine::Error("The protected field " + type->name + "." + std::string(field.name) + " needs a key.");
        }
        // Keeps pointers to the registry's own field descriptions, which must therefore stay where
        // they are for as long as the tables are used.
        fields.push_back(&field);
        // Several fields may share a key, hence a list. Those without a declared key are gathered
        // under the empty one.
        saveKeyToFieldInfoLookup[attribute->saveKey].push_back(&field);
      }
      // Types without such fields get no entry, so a missing key in the lookup means that there
      // are none.
      if (fields.empty()) continue;
      lookup.typeToManagedSaveValueFieldInfoLookup[type] = std::move(fields);
      // A type with both kinds of fields is met in both scans but must be listed once, or its
      // relations would be recorded twice.
      if (std::ranges::count(allTypesWithManagedSaveFields, type) == 0) allTypesWithManagedSaveFields.push_back(type);
    }
    attributeToTypeToFieldLookup.insert({typeid(Attribute), std::move(lookup)});
  }

  void FindAncestors(const engine::Type& type) {
    for (const engine::Type* ancestor : allTypesWithManagedSaveFields) {
      // Skips the type itself, then those it doesn't derive from. If B derives from A, both have
      // save fields and A has variants, B gets A as a parent and A gets B as a variant child. An
      // ancestor without save fields appears in neither table.
      if (ancestor == &type || !type.IsA(*ancestor)) continue;
      childToParentLookup[&type].push_back(ancestor);
      if (IsVariantOwner(*ancestor)) variantToChildLookup[ancestor].push_back(&type);
    }
  }

  TypeList allTypesWithManagedSaveFields;
  AttributeToLookup attributeToTypeToFieldLookup;
  KeyToFields saveKeyToFieldInfoLookup;
  TypeToTypes childToParentLookup;
  TypeToTypes variantToChildLookup;
};

using Helper = ManagedSaveFieldCacheHelper;
// Defined here because Tables is complete only in this file. Being constinit, it is ready before
// any start-up code that might ask for it.
constinit engine::Static<Helper::Tables> Helper::tables;

void Helper::PopulateCaches() { *tables; }

const TypeList& Helper::GetAllTypesWithManagedSaveFields() { return tables->allTypesWithManagedSaveFields; }

const Helper::AttributeToLookup& Helper::GetSaveFieldAttributeToTypeFieldInfoLookup() {
  return tables->attributeToTypeToFieldLookup;
}

const Helper::KeyToFields& Helper::GetSaveKeyToDeclaredFieldInfosLookup() { return tables->saveKeyToFieldInfoLookup; }

const Helper::TypeToTypes& Helper::GetChildWithSaveFieldsToParentWithSaveFieldsLookup() {
  return tables->childToParentLookup;
}

const Helper::TypeToTypes& Helper::GetParentToChildVariants() { return tables->variantToChildLookup; }

}  // namespace Zorv::Save
