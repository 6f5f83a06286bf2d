// The program: reads the command line and plays.
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "app/options.h"
#include "app/windowless_run.h"

namespace {

void Run(app::Options options) {
  if (options.help) {
    std::fputs(app::Usage(), stdout);
    return;
  }
  if (!options.minutes && options.script.empty()) {
    std::fputs("This build opens no window yet; playing one minute without.\n", stderr);
    options.minutes = 1;
  }
  app::RunWithoutWindow(options);
}

}  // namespace

int main(int count, char** arguments) {
  try {
    Run(app::ParseOptions({arguments + 1, arguments + count}));
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return EXIT_FAILURE;
  }
}
