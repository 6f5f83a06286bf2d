// Ids and tokens of installations, made from the phone's id.
#pragma once

#include "engine/platform/installations.h"
#include "services/stand_in.h"

namespace services {

// Offline it fails.
class InstallationsStandIn : public engine::Installations, public StandIn {
 public:
  using Interface = engine::Installations;

  static std::string Token();

  void GetId(Installations::Answer onAnswer) override;
  void GetToken(Installations::Answer onAnswer) override;

 private:
  void AnswerWith(std::string value, const Installations::Answer& onAnswer) const;
};

}  // namespace services
