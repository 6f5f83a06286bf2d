// Switches its object off in any frame in which the SequencePlayer beside it isn't playing.
#pragma once

namespace Game::UI {

class SetSequenceInactiveOnComplete : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SetSequenceInactiveOnComplete>& type);

 private:
  void EachFrame() override;
};

}  // namespace Game::UI
