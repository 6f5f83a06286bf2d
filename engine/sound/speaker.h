// The machine's sound output, fed from the main loop.
#pragma once

#include <cstdint>

namespace engine {

// Without a device it stays silent. Nothing feeds it in the background, so it falls silent there too.
class Speaker {
 public:
  Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;
  ~Speaker();

  // Once a frame: tops up what the device has yet to play.
  void Feed() const;
  // After a device came or went: takes the default one anew and tells the game.
  void FollowDevices();

 private:
  void Open();

  std::uint32_t device = 0;
};

}  // namespace engine
