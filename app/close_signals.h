// Lets a signal close the game properly: Ctrl+C, a plain kill, or the terminal going away.
#pragma once

#include <signal.h>

#include <array>

namespace app {

// While it lives, these signals only leave a note for whoever feeds the frames.
class CloseSignals {
 public:
  CloseSignals();
  CloseSignals(const CloseSignals&) = delete;
  CloseSignals& operator=(const CloseSignals&) = delete;
  ~CloseSignals();

  static bool HasOneCome();

 private:
  static constexpr std::array kSignals{SIGINT, SIGTERM, SIGHUP};

  std::array<struct sigaction, kSignals.size()> before{};
};

}  // namespace app
