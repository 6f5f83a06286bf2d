// A clock that stands still while the machine is busy with something else.
#pragma once

#include <ctime>

namespace app {

// What this thread has worked so far, in milliseconds.
inline double CpuMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

}  // namespace app
