// The id and the token that Firebase gives this installation, fetched once analytics is ready.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"

namespace Zorv::Analytics {

enum class FirebaseInstallationValueType { Id, Token };

// Nothing is saved: every run fetches afresh. The token is a credential, and stays out of logs and reports.
class FirebaseInstallationValuesManager {
 public:
  // Tries three times, a second apart.
  static void RefreshValue(FirebaseInstallationValueType valueType, engine::Action<std::string> onComplete = {},
                           engine::Action<> onFail = {});
  static std::optional<std::string> TryGetValue(FirebaseInstallationValueType valueType);
  static bool HasValue(FirebaseInstallationValueType valueType) { return TryGetValue(valueType).has_value(); }

  // For both kinds of value.
  static inline engine::StaticEvent<FirebaseInstallationValueType, std::string> FetchedIdAction;
};

}  // namespace Zorv::Analytics
