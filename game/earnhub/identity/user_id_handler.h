// The id by which offerwalls know the player, for the whole hub.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::EarningHub {

// The class name of a UserIdRetrieval.
struct DropdownUserIdRetrieval : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Before the hub starts there is no id, and no way of asking for one.
class UserIdHandler {
 public:
  // Makes the retrieval that the settings name. A call while one is still waiting for its id does nothing.
  static void InitializeUserIdRetrieval();

  static bool HasRetrievalMethod();
  static bool HasUserId();
  static std::string UserId();
  // The class of the retrieval, for logs; empty when there is none.
  static std::string UserGetMethodType();
  static bool RequiresUserActions();
  // Asks the player for the id, where that takes the player.
  static void RunUserLinkLogic();

  static inline engine::StaticEvent<> UserIdLinkRequestAction;
  static inline engine::StaticEvent<> UserIdStateChangeAction;
  static inline engine::StaticEvent<> UserAcceptsLinkRequestAction;
  static inline engine::StaticEvent<> UserRejectsLinkRequestAction;
};

}  // namespace Zorv::EarningHub
