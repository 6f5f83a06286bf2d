// Where mails to the support go.
#pragma once

#include <string>

#include "engine/assets/asset.h"

namespace Zorv::Support {

class SupportSettings : public engine::Asset {
 public:
  static const SupportSettings& Instance();

  const std::string& SupportEmail() const { return supportEmail; }

  static void Describe(engine::TypeOf<SupportSettings>& type);

 private:
  // The address that holds when the asset gives none. Nothing in this class changes it except by
  // way of Describe.
  std::string supportEmail = "support@mine.example";
};

}  // namespace Zorv::Support
