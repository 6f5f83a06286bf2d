// The program: reads the command line and plays.
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "app/level_trial_folder.h"
#include "app/options.h"
#include "app/window/window.h"
#include "app/window/window_run.h"
#include "app/windowless_run.h"

namespace {

void Run(app::Options options) {
  if (options.help) {
    std::fputs(app::Usage(), stdout);
    return;
  }
  // Comes before the choice of a run, so both kinds work on the copy. The name needs no "app::"
  // because the argument's type lies in that namespace.
  if (!options.level.empty()) options = OnCopyOfTheSave(std::move(options));
  // A length or a script means no window, even where there is a display.
  if (options.minutes || !options.script.empty()) return app::RunWithoutWindow(options);
  if (app::Window::HasDisplay()) return app::RunInWindow(options);

  options.minutes = 1;
  // A picture path from the command line is kept.
  if (options.picture.empty()) options.picture = options.DataFolder() / "last_frame.png";
  std::fprintf(stderr, "There is no display. Playing one minute without a window; its last frame goes to %s\n",
               options.picture.c_str());
  app::RunWithoutWindow(options);
}

}  // namespace

// Whatever is thrown as a std::exception, in parsing or in play, ends as a message on stderr and a
// failing exit code.
int main(int count, char** arguments) {
  try {
    Run(app::ParseOptions({arguments + 1, arguments + count}));
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return EXIT_FAILURE;
  }
}
