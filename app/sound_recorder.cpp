/*
 * Collects the sound of a run in memory and writes it out as a WAV file. Listen is called once per
 * frame and appends that frame's mix; Save can then put everything heard so far behind a header.
 */
#include "app/sound_recorder.h"

#include <bit>
#include <cstdint>
#include <string>

#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"
#include "engine/storage/files.h"

namespace app {
namespace {

static_assert(std::endian::native == std::endian::little, "a WAV file has its numbers so");

template <class Number>
void Append(std::string& bytes, Number number) {
  bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

}  // namespace

void SoundRecorder::Listen(double seconds) {
  secondsHeard += seconds;
  const std::size_t heard = samples.size();
  // The length comes from the total time, so that fractions aren't lost frame by frame. At 1000
  // samples a second, 60 frames cut to 16 samples each would give 960 instead of 1000.
  samples.resize(static_cast<std::size_t>(secondsHeard * engine::AudioClip::kSamplesPerSecond));
  engine::Mixer::Mix(std::span(samples).subspan(heard));
}

void SoundRecorder::Save(const std::filesystem::path& file) const {
  constexpr std::uint16_t kPlain = 1, kChannels = 1, kBytesPerSample = 2;
  constexpr std::uint32_t kRate = engine::AudioClip::kSamplesPerSecond;
  // What follows the size field besides the samples: 4 bytes for WAVE, 8 + 16 for the format and 8
  // for the head of the data.
  constexpr std::uint32_t kHeaderAfterSize = 36;
  const auto dataSize = static_cast<std::uint32_t>(samples.size() * kBytesPerSample);

  std::string bytes = "RIFF";
  Append(bytes, kHeaderAfterSize + dataSize);
  bytes += "WAVEfmt ";
  Append(bytes, std::uint32_t{16});
  Append(bytes, kPlain);
  Append(bytes, kChannels);
  Append(bytes, kRate);
  Append(bytes, kRate * kBytesPerSample);
  Append(bytes, kBytesPerSample);
  Append(bytes, std::uint16_t{8 * kBytesPerSample});
  bytes += "data";
  Append(bytes, dataSize);
  // Maps -1 to 1 onto -32767 to 32767. A sample has to lie in that range to fit 16 bits.
  for (const float sample : samples) Append(bytes, static_cast<std::int16_t>(sample * INT16_MAX));
  engine::Files::WriteText(file, bytes);
}

}  // namespace app
