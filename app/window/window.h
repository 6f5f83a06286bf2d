// The game's window on the desktop.
#pragma once

#include <memory>

#include "engine/math/vector.h"
#include "engine/platform/device_settings.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace engine {
class Texture;
}

namespace app {

// It gives the Screen its size and shows pictures. What the player does in it is for WindowInput.
class Window {
 public:
  static bool HasDisplay();

  // What goes wrong is an engine::Error.
  Window();

  // Gives the Screen the window's size in pixels, if that has changed.
  void FitScreen();
  // Of the desktop's points, in which the mouse is told: a dense display has several pixels to each.
  engine::Vec2 SizeInPoints() const;
  void Show(const engine::Texture& picture);
  void SetScreenSleep(engine::ScreenSleep sleep);

 private:
  struct Video {
    Video();
    Video(const Video&) = delete;
    Video& operator=(const Video&) = delete;
    ~Video();
  };
  template <class T>
  using Owned = std::unique_ptr<T, void (*)(T*)>;

  void SetIcon();

  Video video;
  Owned<SDL_Window> window;
  Owned<SDL_Renderer> renderer;
  Owned<SDL_Texture> texture;
};

}  // namespace app
