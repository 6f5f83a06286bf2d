// What a designer's tool needs to download a table from a spreadsheet. The game itself never does.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Zorv::Data {

// The web app in front of the spreadsheets. It is no asset, so that its password can't ship with the game.
struct ConnectionData {
  // From MINE_SHEETS_URL and MINE_SHEETS_PASSWORD; what isn't set is empty.
  static ConnectionData FromEnvironment();

  std::string webServiceUrl;
  std::string servicePassword;
};

enum class QueryType { getObjectsByField, getCellValue, getTable, getAllTables };

// A request to the web app, or its answer.
struct DownloadDataContainer {
  // A query that names none is an error.
  Zorv::Data::QueryType QueryType() const;

  static void Describe(engine::TypeOf<DownloadDataContainer>& type);

  std::string query;
  std::string result;
  std::string msg;
  std::string payload;
  std::string objType;
  std::string column;
  std::string row;
  std::string searchField;
  std::string searchValue;
  std::string value;
};

// A mark of a row's field whose value a tool converts from another field.
struct DataFieldConversionLink {
  std::string LinkedFieldName;
};

}  // namespace Zorv::Data
