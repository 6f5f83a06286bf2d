// For a button that leads to a web page.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Zorv::Web {

class OpenWebAddress : public engine::Component {
 public:
  void Open();

  static void Describe(engine::TypeOf<OpenWebAddress>& type);

 private:
  std::string webAddress;
};

}  // namespace Zorv::Web
