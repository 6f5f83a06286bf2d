// Pictures that are taken once, such as a portrait: what only they have shown is forgotten with them.
#pragma once

namespace engine {

class PictureTaking {
 public:
  // Around each picture.
  static void Begin();
  static void End();
  // After the last of several: a sprite is drawn only once for all of them.
  static void ForgetDrawings();
};

}  // namespace engine
