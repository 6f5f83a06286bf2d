// The player's language as a parameter of addresses and reports.
#include "engine/types/describe.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::General::Parameters {

class ParameterLanguage : public ReadyParameter<std::string> {
 public:
  std::string Value() override { return Localization::LocalizationLanguageManager::CurrentLanguageCode(); }

 protected:
  std::string GetKey() const override { return "language"; }
};
static const engine::Registered<ParameterLanguage> registered;

}  // namespace Zorv::General::Parameters
