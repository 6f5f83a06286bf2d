// The player's login to VUZ, the payment service.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace VUZZorv {

// TODO(sats): nobody can log in.
class VUZZorvAuthLogin : public engine::Component {
 public:
  // Whether anybody has ever logged in on this device; a logout leaves the tags.
  static bool HasAnyGamerTags();

  // After every successful login.
  static inline engine::StaticEvent<> AuthCompleteAction;
  // After that, when nobody was logged in before.
  static inline engine::StaticEvent<> NewLoginAction;

  static void Describe(engine::TypeOf<VUZZorvAuthLogin>& type);
};

}  // namespace VUZZorv
