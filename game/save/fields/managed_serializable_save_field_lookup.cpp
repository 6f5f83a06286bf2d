/*
 * Carries a table of field names by type name into a dictionary that can be stored, and back. The
 * constructor converts the plain map with FromDictionary, the getter returns it with ToDictionary,
 * and Describe names both members for the type system. The attribute is kept as text and turned
 * into a type when asked for.
 */
#include "game/save/fields/managed_serializable_save_field_lookup.h"

#include "engine/base/static.h"
#include "engine/types/describe.h"
#include "game/save/fields/attributes.h"

namespace Zorv::Save {
namespace {

using Lookup = ManagedSerializableSaveFieldLookup;

struct State {
  bool isInitialized = false;
};
constinit engine::Static<State> state;

}  // namespace

Lookup::ManagedSerializableSaveFieldLookup(std::string attributeTypeName, const FieldNamesByTypeName& lookup)
    : attributeTypeName(std::move(attributeTypeName)),
      typeToManagedSaveValueFieldLookup(StoredLookup::FromDictionary(lookup)) {}

// Accepts the full name as well as the short one, and tries ManagedSaveValueAttribute before
// ManagedMultiSaveValueAttribute.
const engine::Type* Lookup::AttributeType() const {
  for (const engine::Type* type :
       {&engine::TypeFor<ManagedSaveValueAttribute>(), &engine::TypeFor<ManagedMultiSaveValueAttribute>()}) {
    if (type->fullName == attributeTypeName || type->name == attributeTypeName) return type;
  }
  return nullptr;
}

Lookup::FieldNamesByTypeName Lookup::GetTypeToManagedSaveValueFieldLookup() const {
  return StoredLookup::ToDictionary(typeToManagedSaveValueFieldLookup);
}

void Lookup::Describe(engine::TypeOf<Lookup>& type) {
  type.Field("attributeTypeName", &Lookup::attributeTypeName)
      .Field("typeToManagedSaveValueFieldLookup", &Lookup::typeToManagedSaveValueFieldLookup);
}

bool SaveFieldCacheManager::IsInitialized() { return state->isInitialized; }

}  // namespace Zorv::Save
