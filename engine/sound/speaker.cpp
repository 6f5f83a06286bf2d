/*
 * Opens an SDL device without a callback and keeps its queue filled to 3528 samples, or 80
 * milliseconds. Feed mixes just what is lacking, so the mixer moves on only as fast as the device
 * plays. A device of 0 means that there is none, and Feed then does nothing.
 */
#include "engine/sound/speaker.h"

#include <SDL.h>

#include <vector>

#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"

namespace engine {
namespace {

// Enough to bridge two slow frames, little enough that a tap sounds at once.
constexpr std::size_t kSamplesAhead = AudioClip::kSamplesPerSecond * 8 / 100;

}  // namespace

Speaker::Speaker() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) Open();
}

Speaker::~Speaker() { SDL_QuitSubSystem(SDL_INIT_AUDIO); }

void Speaker::Open() {
  const SDL_AudioSpec wanted{
      .freq = AudioClip::kSamplesPerSecond, .format = AUDIO_F32SYS, .channels = 1, .samples = 512};
  // No changes to the format are allowed, so SDL converts where it must and Feed can count on one
  // float a sample.
  device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device != 0) SDL_PauseAudioDevice(device, 0);
}

void Speaker::Feed() const {
  if (device == 0) return;
  const std::size_t queued = SDL_GetQueuedAudioSize(device) / sizeof(float);
  if (queued >= kSamplesAhead) return;
  std::vector<float> samples(kSamplesAhead - queued);
  Mixer::Mix(samples);
  SDL_QueueAudio(device, samples.data(), static_cast<Uint32>(samples.size() * sizeof(float)));
}

void Speaker::FollowDevices() {
  if (device != 0) SDL_CloseAudioDevice(device);
  Open();
  Mixer::OutputChanged().RaiseGuarded();
}

}  // namespace engine
