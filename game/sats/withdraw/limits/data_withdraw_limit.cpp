/*
 * Reads and checks the rows behind the withdraw limit: one table by country and a single default.
 * The lookup and the row check both take a row's codes from CountryCodes, so they see the same
 * list whichever way the row was written.
 */
#include "game/sats/withdraw/limits/data_withdraw_limit.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/types/describe.h"

namespace Withdrawals {

using Zorv::Data::Require;

std::vector<std::string> DataWithdrawLimit::CountryCodes() const {
  // The list wins outright: the text is not merged into it. From the text, "us, ca," becomes
  // "us,ca," and then "us" and "ca", as the empty piece after the last comma is dropped.
  if (!countryCodes.empty()) return countryCodes;
  return engine::Split(engine::Replace(countryCodesCsv, " ", ""), ',', engine::EmptyPieces::Drop);
}

void DataWithdrawLimit::Describe(engine::TypeOf<DataWithdrawLimit>& type) {
  type.Field("limit", &DataWithdrawLimit::limit)
      .Field("countryCodes", &DataWithdrawLimit::countryCodes)
      .Field("countryCodesCsv", &DataWithdrawLimit::countryCodesCsv);
}

const DataWithdrawLimit* DataAssetWithdrawLimit::FindCountry(std::string_view countryCode) const {
  for (const DataWithdrawLimit& row : Data()) {
    // Compares letter for letter. The result points at the table's own row, so use it at once and
    // do not keep it across a data change.
    if (std::ranges::count(row.CountryCodes(), countryCode) > 0) return &row;
  }
  return nullptr;
}

void DataAssetWithdrawLimit::CheckRow(const DataWithdrawLimit& row) const {
  // 0 passes here, unlike in the default below.
  Require(row.limit >= 0, "a limit is not negative");
  for (const std::string& code : row.CountryCodes()) {
    Require(code.size() == 2 && code == engine::ToLower(code), "a country's code is two small letters");
  }
}
static const engine::Registered<DataAssetWithdrawLimit> byCountry;

void DataWithdrawLimitGlobal::Describe(engine::TypeOf<DataWithdrawLimitGlobal>& type) {
  type.Field("defaultLimit", &DataWithdrawLimitGlobal::defaultLimit);
}

void DataAssetWithdrawLimitGlobal::CheckRow(const DataWithdrawLimitGlobal& row) const {
  Require(row.defaultLimit > 0, "the default limit is above 0");
}
static const engine::Registered<DataAssetWithdrawLimitGlobal> global;

}  // namespace Withdrawals
