// The table that gives each sats error its words, and the way in which the player resolves it.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "game/data/store/data_asset.h"
#include "game/sats/requests/satoshi_system_error.h"

namespace Zorv::Security {

// Titles, messages and formats are loc ids. One that the texts lack is shown as it is, so that remote rows can bring
// words of their own.
struct DataSatoshiSystemError {
  static void Describe(engine::TypeOf<DataSatoshiSystemError>& type);

  std::string displayName;
  int errorCode = 0;
  bool hasDifferentDisplayErrorCode = false;
  int displayErrorCode = 0;
  std::string customTitle;
  std::string customMessage;
  SatoshiSystemResolveFlow resolveFlow = SatoshiSystemResolveFlow::DoNothing;
};

class DataAssetSatoshiSystemError : public Data::DataAsset<DataSatoshiSystemError> {
 public:
  static void Describe(engine::TypeOf<DataAssetSatoshiSystemError>& type);

  std::string defaultErrorTitle;
  // In these {0} is the display code.
  std::string defaultErrorMessage;
  engine::OrderedMap<SatoshiSystemResolveFlow, std::string> flowMessages;
};

// A code without a row takes that of UndefinedError, but shows its own number.
namespace SatoshiSystemErrorMessageHandler {

const DataAssetSatoshiSystemError& ErrorDataAsset();
const DataSatoshiSystemError& GetSatoshiSystemErrorData(int code);
std::string GetErrorTitle(int code);
std::string GetErrorMessage(int code);
std::string GetDisplayErrorCodeString(int code);
SatoshiSystemResolveFlow GetResolveFlow(int code);

}  // namespace SatoshiSystemErrorMessageHandler

}  // namespace Zorv::Security
