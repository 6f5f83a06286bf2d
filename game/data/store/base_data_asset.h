// Base of the game's tables. Most derive from it through DataAsset, DataAssetSingleData or DataAssetGameEntity.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/event.h"
#include "engine/types/any.h"

namespace Zorv::Data {

struct ConnectionData;

// A broken rule of a table.
struct DataFlaw {
  static constexpr int kWholeTable = -1;

  int row = kWholeTable;
  std::string rule;
};

// The game finds every table below assets/data/ through the DataAccessor.
class BaseDataAsset : public engine::Asset, public engine::Trackable {
 public:
  // Tells apart the assets of one class.
  virtual std::string Variant() const { return ""; }
  // The class of its rows.
  virtual const engine::Type& GetDataType() const = 0;
  // Views of the rows in effect.
  virtual std::vector<engine::Any> GetData() const = 0;
  virtual std::string GetDataAsJson() const;

  void Initialize() { OnInitialize(); }
  // Called once, when every table can be found.
  virtual void OnInitialize() {}
  // After new rows arrived, and before anybody is told.
  virtual void OnPostDataDownloadedAndProcessed() {}
  virtual void RefreshData() { OnPostDataDownloadedAndProcessed(); }
  virtual void ResetData() = 0;

  // What the rows of its file get wrong: see data_rules.h.
  virtual std::vector<DataFlaw> FindFlaws() const;

  // After remote rows came, changed or went: those of this table, and those of any.
  engine::Event<> DetectedRemoteDataChangeAction;
  static inline engine::StaticEvent<BaseDataAsset*> StaticDetectedRemoteDataChangeAction;

  bool ExcludeDataFromDataStore() const { return excludeFromDataStore; }
  void ExcludeFromDataStore(bool exclude) { excludeFromDataStore = exclude; }

  // For tools that fill a table from a spreadsheet; the text is a list of rows.
  bool TryInitializeDataFromJson(std::string_view json, std::string& errorMessage) {
    return TryCreateDataFromJson(json, errorMessage);
  }
  virtual bool TryCreateDataFromJson(std::string_view json, std::string& errorMessage) = 0;
  bool EnableDownloadDataOptions = false;
  std::string TableName;
  // No file can hold these two, so they never ship with the game: the tool sets them.
  std::shared_ptr<Zorv::Data::ConnectionData> ConnectionData;
  std::string SpreadsheetUrl;

  // Logs the fields of a described record, for debugging.
  static void PrintProperties(const engine::Any& obj, int indent = 0);

  static void Describe(engine::TypeOf<BaseDataAsset>& type);

 protected:
  // The rules of the table as a whole. Whatever it throws is a flaw.
  virtual void CheckTable() const {}

  static void LogImportError(const std::string& message);

 private:
  bool excludeFromDataStore = false;
};

}  // namespace Zorv::Data
