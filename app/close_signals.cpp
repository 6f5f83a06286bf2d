#include "app/close_signals.h"

namespace app {
namespace {

// No engine::Static: a signal handler may touch nothing else.
volatile sig_atomic_t hasOneCome = 0;

}  // namespace

CloseSignals::CloseSignals() {
  struct sigaction note{};
  note.sa_handler = [](int) { hasOneCome = 1; };
  note.sa_flags = SA_RESTART;
  for (std::size_t i = 0; i < kSignals.size(); ++i) {
    sigaction(kSignals[i], nullptr, &before[i]);
    if (before[i].sa_handler != SIG_IGN) sigaction(kSignals[i], &note, nullptr);  // As under nohup.
  }
}

CloseSignals::~CloseSignals() {
  for (std::size_t i = 0; i < kSignals.size(); ++i) sigaction(kSignals[i], &before[i], nullptr);
  hasOneCome = 0;
}

bool CloseSignals::HasOneCome() { return hasOneCome != 0; }

}  // namespace app
