/*
 * Turns each waveform into a row of block characters, notes it, appends it to vibrations.jsonl and
 * then keeps it as the one that is playing. The three pattern calls meet in Play, whereas a
 * predefined effect is only noted and leaves the kept waveform as it is.
 */
#include "services/device/vibrator_stand_in.h"

#include <algorithm>

#include "services/journal.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

constexpr int kFullAmplitude = 255;
constexpr int kMillisecondsPerBar = 10;
// The first is for silence alone: Draw rounds up, so amplitudes 1 to 32 give the second bar and
// 225 to 255 the last.
constexpr std::string_view kBars[] = {"_", "▁", "▂", "▃", "▄", "▅", "▆", "▇", "█"};

// "▃██▅▂__▄▂"
std::string Draw(const VibratorStandIn::Waveform& waveform) {
  std::string drawing;
  std::int64_t drawn = 0;
  std::int64_t end = 0;
  for (std::size_t run = 0; run < waveform.timings.size(); ++run) {
    // Without amplitudes the runs alternate, beginning with a pause: run 0 has 0, run 1 has 255.
    const int amplitude = waveform.amplitudes.empty() ? int(run % 2) * kFullAmplitude : waveform.amplitudes[run];
    // Both counters carry on from run to run, so rounding doesn't add up: timings of 15 and 15
    // draw two bars and then one.
    for (end += waveform.timings[run]; drawn < end; drawn += kMillisecondsPerBar)
      drawing += kBars[(amplitude + 31) / 32];
  }
  return drawing;
}

}  // namespace

void VibratorStandIn::Cancel() {
  Note("Cancel");
  playing.reset();
}

void VibratorStandIn::PlayWaveform(const Milliseconds& timings, const std::vector<int>& amplitudes) {
  const auto isAmplitude = [](int amplitude) { return amplitude >= 0 && amplitude <= kFullAmplitude; };
  // Draw looks up amplitudes by run and bars by amplitude, so both checks have to come before
  // Play.
  if (timings.size() != amplitudes.size() || !std::ranges::all_of(amplitudes, isAmplitude)) {
    throw engine::Error("Each timing of a waveform has an amplitude from 0 to 255.");
  }
  Play("Waveform", {timings, amplitudes});
}

void VibratorStandIn::PlayPredefined(int effect) { Note("Predefined " + std::to_string(effect)); }

void VibratorStandIn::Play(std::string_view call, Waveform waveform) {
  const std::string drawing = Draw(waveform);
  Note(std::string(call) + " " + drawing);
  Journal::Append(Outside::File("vibrations.jsonl"), {{"waveform", drawing}});
  playing = std::move(waveform);
}

static const Installed<VibratorStandIn> installed;

}  // namespace services
