/*
 * Opens a desktop window through SDL and shows finished pictures in it. SDL's video starts first
 * and ends last; between them come the window, its renderer and a texture that is made when a
 * picture first needs it. The window stays hidden until it has its icon, and then the engine's
 * Screen takes on the size it really got. Failures in setting it up are thrown as engine::Error
 * with SDL's own message.
 */
#include "app/window/window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/draw/painter.h"
#include "engine/draw/surface.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/platform/app_facts.h"

namespace app {
namespace {

using engine::Screen;

// Both the least height at the start and the least width and height to which the player can shrink
// the window.
constexpr int kSmallestSide = 160;
// The size given to SDL is without the frame, so this much of the desktop's height is kept free
// for it.
constexpr int kRoomForTitleBar = 48;
constexpr int kIconSide = 128;

[[noreturn]] void Fail() { throw engine::Error(std::string("The window has failed: ") + SDL_GetError()); }

template <class T>
T* Made(T* thing) {
  // SDL tells of a failure with null. Passing the pointer through lets the constructor check it
  // right where a member takes it over.
  if (!thing) Fail();
  return thing;
}

// Asked where there can be no Wayland session, its library complains on standard error. SDL_VIDEODRIVER still holds.
bool StartVideo() {
  // An absolute path in either variable can lead to a Wayland socket. A bare name such as
  // wayland-0 in WAYLAND_DISPLAY needs the runtime folder as well.
  const auto isPath = [](const char* value) { return value && *value == '/'; };
  if (!isPath(std::getenv("XDG_RUNTIME_DIR")) && !isPath(std::getenv("WAYLAND_DISPLAY"))) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,kmsdrm");
  }
  return SDL_Init(SDL_INIT_VIDEO) == 0;
}

// The screen's size so far, or as much of it as the desktop has room for.
SDL_Point FirstSize() {
  SDL_Rect desktop{};
  int height = Screen::Height();
  if (SDL_GetDisplayUsableBounds(0, &desktop) == 0) {
    // The height at which the width just fills the desktop. For a Screen of 1080 x 1920 on a
    // usable 1920 x 1040 that is 3413; the least of 1920, 992 and 3413 is 992, which makes the
    // window 558 x 992. If the desktop can't be asked, the Screen's height stands.
    const int heightThatFitsAcross = desktop.w * Screen::Height() / Screen::Width();
    height = std::max(std::min({height, desktop.h - kRoomForTitleBar, heightThatFitsAcross}), kSmallestSide);
  }
  return {height * Screen::Width() / Screen::Height(), height};
}

SDL_Window* OpenHidden() {
  const SDL_Point size = FirstSize();
  return Made(SDL_CreateWindow(engine::Platform::Get<engine::AppFacts>().productName.c_str(), SDL_WINDOWPOS_CENTERED,
                               SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
}

}  // namespace

Window::Video::Video() {
  // The desktop keeps its effects, and its screen saver until the game asks otherwise.
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  // Otherwise SDL would also report a touch as a mouse click, and one tap would press twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  if (!StartVideo()) Fail();
}

// The video is the first member of the Window, so it goes last, after the texture, renderer and
// window that need it.
Window::Video::~Video() { SDL_Quit(); }

// Starts and ends the video just to ask, so it must not be called while a Window exists: SDL_Quit
// would end that one's video too. The driver's name is compared before quitting.
bool Window::HasDisplay() {
  // Without a display SDL falls back on a driver that shows nothing.
  const std::string_view driver = StartVideo() ? SDL_GetCurrentVideoDriver() : "dummy";
  const bool shows = driver != "offscreen" && driver != "dummy" && driver != "evdev";
  SDL_Quit();
  return shows;
}

Window::Window()
    : window(OpenHidden(), &SDL_DestroyWindow),
      renderer(Made(SDL_CreateRenderer(window.get(), -1, 0)), &SDL_DestroyRenderer),
      texture(nullptr, &SDL_DestroyTexture) {
  SDL_SetWindowMinimumSize(window.get(), kSmallestSide, kSmallestSide);
  SetIcon();
  SDL_ShowWindow(window.get());
  if (float density = 0; SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window.get()), &density, nullptr, nullptr) == 0) {
    engine::InputFeed::SetDensity(density);
  }
  // The desktop may have given another size than was asked for, and a dense display has more
  // pixels than points.
  FitScreen();
}

void Window::SetIcon() {
  // Without the picture the window keeps the desktop's usual icon.
  const auto gem = engine::Resources::Load<engine::Sprite>("sprites/icons/gem");
  if (!gem) return;
  engine::Texture icon(kIconSide, kIconSide);
  engine::Painter(icon).DrawSprite(*gem, {0, 0, kIconSide, kIconSide}, {});
  // The surface only borrows these pixels, so they are declared before it and outlive it. SDL
  // keeps its own copy for the icon, and both can go at the end.
  std::vector<engine::Pixel> pixels(icon.Data().begin(), icon.Data().end());
  const engine::Surface surface(Made(SDL_CreateRGBSurfaceWithFormatFrom(
      pixels.data(), kIconSide, kIconSide, 32, kIconSide * sizeof(engine::Pixel), SDL_PIXELFORMAT_RGBA32)));
  SDL_SetWindowIcon(window.get(), surface.get());
}

void Window::FitScreen() {
  SDL_Point size{};
  if (SDL_GetRendererOutputSize(renderer.get(), &size.x, &size.y) != 0) Fail();
  // Compared first, so that calling this again with an unchanged size resizes nothing.
  if (size.x != Screen::Width() || size.y != Screen::Height()) engine::InputFeed::Resize(size.x, size.y);
}

engine::Vec2 Window::SizeInPoints() const {
  SDL_Point size{};
  SDL_GetWindowSize(window.get(), &size.x, &size.y);
  return {static_cast<float>(size.x), static_cast<float>(size.y)};
}

void Window::Show(const engine::Texture& picture) {
  SDL_Point size{};
  if (texture) SDL_QueryTexture(texture.get(), nullptr, nullptr, &size.x, &size.y);
  // With no texture yet the size is 0 x 0, so the first picture makes one. Later it is made anew
  // only when the picture's size changes.
  if (size.x != picture.Width() || size.y != picture.Height()) {
    texture.reset(Made(SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STREAMING,
                                         picture.Width(), picture.Height())));
  }
  // The last argument is the length of a row in bytes: at 4 bytes a pixel, 1080 pixels make 4320.
  SDL_UpdateTexture(texture.get(), nullptr, picture.Data().data(), picture.Width() * int{sizeof(engine::Pixel)});
  SDL_RenderCopy(renderer.get(), texture.get(), nullptr, nullptr);
  SDL_RenderPresent(renderer.get());
}

void Window::SetScreenSleep(engine::ScreenSleep sleep) {
  sleep == engine::ScreenSleep::Never ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace app
