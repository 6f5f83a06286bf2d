// Writes down what a run without a window would sound like, so that the mix can be measured.
#pragma once

#include <filesystem>
#include <vector>

namespace app {

class SoundRecorder {
 public:
  // Before each frame, with its length.
  void Listen(double seconds);
  // As a WAV file of 16 bits. Throws an Error when it can't be written.
  void Save(const std::filesystem::path& file) const;

 private:
  double secondsHeard = 0;
  std::vector<float> samples;
};

}  // namespace app
