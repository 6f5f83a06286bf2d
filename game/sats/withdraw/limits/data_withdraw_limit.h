// The tables of how many sats one withdrawal may take.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"

namespace Withdrawals {

struct DataWithdrawLimit {
  // The codes, or without any those of the comma-separated text.
  std::vector<std::string> CountryCodes() const;

  int limit = 0;
  std::vector<std::string> countryCodes;
  std::string countryCodesCsv;  // The form in which a spreadsheet has them: "us, ca".

  static void Describe(engine::TypeOf<DataWithdrawLimit>& type);
};

class DataAssetWithdrawLimit : public Zorv::Data::DataAsset<DataWithdrawLimit> {
 public:
  // The first row that lists it, if any.
  const DataWithdrawLimit* FindCountry(std::string_view countryCode) const;

 private:
  void CheckRow(const DataWithdrawLimit& row) const override;
};

struct DataWithdrawLimitGlobal {
  int defaultLimit = 0;  // For every country without a row.

  static void Describe(engine::TypeOf<DataWithdrawLimitGlobal>& type);
};

class DataAssetWithdrawLimitGlobal : public Zorv::Data::DataAssetSingleData<DataWithdrawLimitGlobal> {
  void CheckRow(const DataWithdrawLimitGlobal& row) const override;
};

}  // namespace Withdrawals
