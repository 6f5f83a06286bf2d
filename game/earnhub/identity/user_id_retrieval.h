// One way of learning the id by which offerwalls know the player.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Zorv::EarningHub {

// A family, of which the hub's settings name one. A member needs no Describe of its own, only its Registered line.
class UserIdRetrieval : public engine::Trackable {
 public:
  // Starts watching for the id, and reports whenever it becomes known or changes.
  virtual void Initialize() = 0;
  virtual bool HasUserId() const = 0;
  virtual std::string UserId() const = 0;
  // Whether the player has to do something for it.
  virtual bool GameplayDependant() const = 0;
  // Asks the player to provide it, and calls one of the two with the answer.
  virtual void OnUserLinkRequested(const engine::Action<>& /*onAccept*/, const engine::Action<>& /*onReject*/) {}

  engine::Event<> UserIdStateChangedAction;

  static void Describe(engine::TypeOf<UserIdRetrieval>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<UserIdRetrieval>();
  }

 protected:
  void OnUserIdStateChange() { UserIdStateChangedAction.Raise(); }
};

}  // namespace Zorv::EarningHub
