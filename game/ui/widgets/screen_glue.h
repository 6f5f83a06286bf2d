// One-purpose components that join a screen's buttons to the phone.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game::UI {

class QualitySetter : public engine::Component {
 public:
  void SetQuality(int index);

  static void Describe(engine::TypeOf<QualitySetter>& type);
};

class OpenTermsOfService : public engine::Component {
 public:
  void Open();

  static void Describe(engine::TypeOf<OpenTermsOfService>& type);

 private:
  std::string address;
};

}  // namespace Game::UI
