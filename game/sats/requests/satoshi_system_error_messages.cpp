/*
 * Finds the table row for an error code and derives title, message, display code and resolve flow
 * from it. Each of these getters looks the row up anew through GetSatoshiSystemErrorData(). Titles
 * and messages then pass through Words(), which swaps a loc id for its text at that moment.
 */
#include "game/sats/requests/satoshi_system_error_messages.h"

#include <algorithm>

#include "game/data/store/data_accessor.h"
#include "game/localisation/localization_manager.h"

namespace Zorv::Security {

void DataSatoshiSystemError::Describe(engine::TypeOf<DataSatoshiSystemError>& type) {
  using Self = DataSatoshiSystemError;
  // The order counts: a row written as a plain list fills the fields in this order, not in that of
  // the struct. In ["", 30, "ConfirmPopup"] the third value is the resolve flow.
  type.Field("displayName", &Self::displayName)
      .Field("errorCode", &Self::errorCode)
      .Field("resolveFlow", &Self::resolveFlow)
      .Field("customTitle", &Self::customTitle)
      .Field("customMessage", &Self::customMessage)
      .Field("hasDifferentDisplayErrorCode", &Self::hasDifferentDisplayErrorCode)
      .Field("displayErrorCode", &Self::displayErrorCode);
}

void DataAssetSatoshiSystemError::Describe(engine::TypeOf<DataAssetSatoshiSystemError>& type) {
  using Self = DataAssetSatoshiSystemError;
  DataAsset::Describe(type);
  type.Field("defaultErrorTitle", &Self::defaultErrorTitle)
      .Field("defaultErrorMessage", &Self::defaultErrorMessage)
      .Field("flowMessages", &Self::flowMessages);
}
static const engine::Registered<DataAssetSatoshiSystemError> registered;

namespace SatoshiSystemErrorMessageHandler {

constexpr int kUndefined = static_cast<int>(SatoshiSystemErrorCode::UndefinedError);

static std::string Words(const std::string& locId) {
  using Localization::LocalizationManager;
  return LocalizationManager::HasText(locId) ? LocalizationManager::GetText(locId) : locId;
}

const DataAssetSatoshiSystemError& ErrorDataAsset() {
  return Data::DataAccessor::GetData<DataAssetSatoshiSystemError>("");
}

const DataSatoshiSystemError& GetSatoshiSystemErrorData(int code) {
  const auto& rows = ErrorDataAsset().Data();
  // Tries the code itself, then 502. The row that 999 gets this way still has 502 as its
  // errorCode, and GetDisplayErrorCodeString() relies on that.
  for (const int wanted : {code, kUndefined}) {
    const auto row = std::ranges::find(rows, wanted, &DataSatoshiSystemError::errorCode);
    if (row != rows.end()) return *row;
  }
  throw engine::Error("The table of sats errors has no row 502.");
}

std::string GetErrorTitle(int code) {
  const std::string& custom = GetSatoshiSystemErrorData(code).customTitle;
  return Words(custom.empty() ? ErrorDataAsset().defaultErrorTitle : custom);
}

std::string GetErrorMessage(int code) {
  const DataSatoshiSystemError& row = GetSatoshiSystemErrorData(code);
  // Returned without formatting, so a {0} in a custom message stays as it is.
  if (!row.customMessage.empty()) return Words(row.customMessage);
  const DataAssetSatoshiSystemError& table = ErrorDataAsset();
  const auto format = table.flowMessages.find(row.resolveFlow);
  return engine::Format(Words(format == table.flowMessages.end() ? table.defaultErrorMessage : format->second),
                        GetDisplayErrorCodeString(code));
}

std::string GetDisplayErrorCodeString(int code) {
  const DataSatoshiSystemError& row = GetSatoshiSystemErrorData(code);
  // Row 502 doesn't lend its display code to the codes that borrow it: 999 shows "999" whatever
  // that row says. Code 30 with a display code of 7 in its own row shows "7".
  return std::to_string(row.errorCode != kUndefined && row.hasDifferentDisplayErrorCode ? row.displayErrorCode : code);
}

SatoshiSystemResolveFlow GetResolveFlow(int code) { return GetSatoshiSystemErrorData(code).resolveFlow; }

}  // namespace SatoshiSystemErrorMessageHandler

}  // namespace Zorv::Security
