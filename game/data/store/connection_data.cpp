/*
 * Reads the web app's address and password from the environment, and describes the message
 * exchanged with it so that it can be saved and loaded by field name. The query travels as text
 * and becomes a QueryType only when asked for.
 */
#include "game/data/store/connection_data.h"

#include <cstdlib>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace Zorv::Data {
namespace {

std::string Variable(const char* name) {
  const char* value = std::getenv(name);
  // getenv gives null for an unset variable, and a std::string can't be made from null.
  return value ? value : "";
}

}  // namespace

ConnectionData ConnectionData::FromEnvironment() {
  return {Variable("MINE_SHEETS_URL"), Variable("MINE_SHEETS_PASSWORD")};
}

QueryType DownloadDataContainer::QueryType() const {
  // The enum needs its full name here, because inside the class QueryType means this method.
  const engine::EnumValue* named = engine::TypeFor<Zorv::Data::QueryType>().FindValue(query);
  if (!named) throw engine::Error("There is no query \"" + query + "\".");
  return static_cast<Zorv::Data::QueryType>(named->value);
}

void DownloadDataContainer::Describe(engine::TypeOf<DownloadDataContainer>& type) {
  type.Field("query", &DownloadDataContainer::query)
      .Field("result", &DownloadDataContainer::result)
      .Field("msg", &DownloadDataContainer::msg)
      .Field("payload", &DownloadDataContainer::payload)
      .Field("objType", &DownloadDataContainer::objType)
      .Field("column", &DownloadDataContainer::column)
      .Field("row", &DownloadDataContainer::row)
      .Field("searchField", &DownloadDataContainer::searchField)
      .Field("searchValue", &DownloadDataContainer::searchValue)
      .Field("value", &DownloadDataContainer::value);
}

}  // namespace Zorv::Data
