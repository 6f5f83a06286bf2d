/*
 * Gives tables their shared defaults: the JSON text of the rows in effect, a check that turns a
 * thrown rule into a DataFlaw, and a debug print. PrintProperties hands a described value to
 * Print, which passes each serialized field to PrintField; that calls Print again for nested
 * values, so the indent grows with the depth.
 */
#include "game/data/store/base_data_asset.h"

#include "engine/base/log.h"
#include "engine/json/saved_form.h"
#include "engine/types/describe.h"
#include "game/data/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Data {
namespace {

using engine::TypeKind;

constexpr Debugging::CategoryLog<Debugging::DataLogs> kLog;

void Print(const engine::Type& type, const void* value, int indent);

void PrintField(const engine::Field& field, const void* value, int indent) {
  const engine::Type& type = *field.type;
  const std::string label = std::string(indent, ' ').append(field.name) + ":";
  if (type.kind == TypeKind::List) {
    // A list logs no label of its own: from indent 0, the fields of its records start after 3
    // spaces, those of a single nested record after 2.
    type.forEach(value, [&](const void*, const void* item) { Print(*type.item, item, indent + 3); });
  } else if (type.kind == TypeKind::Pointer || (type.kind == TypeKind::Record && !type.toText)) {
    engine::Log::Info(label);
    Print(type, value, indent + 2);
  } else {
    engine::Log::Info(label + " " + engine::WriteSavedForm(type, value).ToText());
  }
}

void Print(const engine::Type& type, const void* value, int indent) {
  if (type.kind == TypeKind::Pointer) return BaseDataAsset::PrintProperties(type.getPointee(value), indent);
  for (const engine::Field& field : type.Fields()) {
    if (field.isSerialized) PrintField(field, field.In(value), indent);
  }
}

}  // namespace

std::string BaseDataAsset::GetDataAsJson() const { return Serialization::Serializer::Serialize(GetData()); }

std::vector<DataFlaw> BaseDataAsset::FindFlaws() const {
  try {
    // The first throw ends CheckTable, so at most one flaw comes back, with row -1 for the whole
    // table.
    CheckTable();
    return {};
  } catch (const std::exception& error) {
    return {{DataFlaw::kWholeTable, error.what()}};
  }
}

void BaseDataAsset::PrintProperties(const engine::Any& obj, int indent) {
  // An empty Any has no type to walk, so it logs nothing.
  if (obj) Print(*obj.GetType(), obj.Address(), indent);
}

void BaseDataAsset::LogImportError(const std::string& message) { kLog.Error(message); }

void BaseDataAsset::Describe(engine::TypeOf<BaseDataAsset>& type) {
  // These names are the keys of a saved table and needn't match the members:
  // EnableDownloadDataOptions is kept as enableDownloadOptions.
  type.Base<engine::Asset>()
      .Abstract()
      .Field("enableDownloadOptions", &BaseDataAsset::EnableDownloadDataOptions)
      .Field("excludeFromDataStore", &BaseDataAsset::excludeFromDataStore)
      .Field("tableName", &BaseDataAsset::TableName);
}
static const engine::Registered<BaseDataAsset> registered;

}  // namespace Zorv::Data
