// The one switch between foreground and background, for the window, the stand-ins and tests.
#pragma once

namespace engine {

class Focus {
 public:
  static bool Has();
  // Between frames. Gains and losses strictly alternate: setting what holds already does nothing.
  static void Set(bool hasFocus);
  // From inside a frame: the loss comes once that frame is over.
  static void LoseAfterFrame();

 private:
  friend class Loop;
  static void CarryOutRequest();
};

}  // namespace engine
