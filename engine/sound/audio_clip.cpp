/*
 * Turns notes and voices written as text into a list of tones, and mixes these into samples on
 * demand. Measure runs once the fields are read: it checks them, fills the list and settles the
 * length if none is given. Render then adds up the tones for whatever stretch is asked for and
 * treats the clip as an endless loop.
 */
#include "engine/sound/audio_clip.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// How long after its tone an echo comes: with bars of 2 seconds, 0.75 seconds.
constexpr double kEchoBars = 3.0 / 8;

double HertzOf(const std::string& pitch) {
  // The place of a letter is its number of semitones above C, with a space for each black key: E
  // is 4, F is 5, A is 9.
  constexpr std::string_view kScale = "C D EF G A B";
  const bool isSharp = pitch.size() == 3 && pitch[1] == '#';
  const bool isWellFormed = (pitch.size() == 2 || isSharp) && pitch[0] >= 'A' && pitch[0] <= 'G' &&
                            pitch.back() >= '0' && pitch.back() <= '9';
  if (!isWellFormed) throw Error("there is no pitch " + pitch);
  // C5 gives 0 - 9 + 12 = 3 semitones above A4, about 523 Hz; F#3 gives 5 + 1 - 9 - 12 = -15,
  // about 185 Hz.
  const int aboveA4 = static_cast<int>(kScale.find(pitch[0])) + isSharp - 9 + 12 * (pitch.back() - '4');
  return 440 * std::exp2(aboveA4 / 12.0);
}

// Rounds down. The time must not be negative, as the result has no sign; Measure sees to that for
// notes and voices.
std::size_t SampleAt(double seconds) { return static_cast<std::size_t>(seconds * AudioClip::kSamplesPerSecond); }

// Empty pieces are dropped, so extra spaces between steps don't count as steps.
std::vector<std::string> PiecesOf(const std::string& text, char separator) {
  std::vector<std::string> pieces;
  std::istringstream stream(text);
  for (std::string piece; std::getline(stream, piece, separator);) {
    if (!piece.empty()) pieces.push_back(piece);
  }
  return pieces;
}

// A step with those that hold it, counted in bars.
struct Chord {
  std::string pitches;
  double start = 0;
  double length = 0;
};

// The steps of a bar share it evenly, whatever their number. "C4 - . G4" gives C4 from 0 for half
// a bar, a rest of a quarter, and G4 from 0.75 for a quarter.
std::vector<Chord> ChordsOf(const std::vector<std::string>& bars) {
  std::vector<Chord> chords;
  for (std::size_t bar = 0; bar < bars.size(); ++bar) {
    const std::vector<std::string> steps = PiecesOf(bars[bar], ' ');
    const auto count = static_cast<double>(steps.size());
    for (std::size_t step = 0; step < steps.size(); ++step) {
      if (steps[step] != "-")
        chords.push_back({steps[step], static_cast<double>(bar) + static_cast<double>(step) / count});
      // A "-" also holds across a bar line. At the very beginning, with nothing to hold, it is
      // just silence.
      if (!chords.empty()) chords.back().length += 1 / count;
    }
  }
  // Rests go only now: until here they take up the "-" that follow them, which would otherwise
  // lengthen the note before.
  std::erase_if(chords, [](const Chord& chord) { return chord.pitches == "."; });
  return chords;
}

}  // namespace

// The extra sample keeps the count above zero, as Render divides by it.
std::size_t AudioClip::SampleCount() const { return SampleAt(length) + 1; }

void AudioClip::Render(std::size_t first, std::span<float> output) const {
  std::ranges::fill(output, 0.f);
  const std::size_t count = SampleCount();
  while (!output.empty()) {
    first %= count;
    // Goes no further than the end of the clip. With 100 samples, 30 asked for from 90 on come as
    // 10 from 90 and then 20 from 0.
    const std::span<float> stretch = output.first(std::min(output.size(), count - first));
    for (const Tone& tone : tones) {
      // What rings past the end is heard at the beginning, so that a loop has no seam.
      for (std::size_t at = first; at < tone.start + tone.samples; at += count) tone.AddTo(stretch, at);
    }
    first += stretch.size();
    output = output.subspan(stretch.size());
  }
}

std::vector<float> AudioClip::Samples() const {
  std::vector<float> samples(SampleCount());
  Render(0, samples);
  return samples;
}

void AudioClip::AddTones(const Voice& voice) {
  for (const Chord& chord : ChordsOf(voice.bars)) {
    for (const std::string& pitch : PiecesOf(chord.pitches, '+')) {
      const double hertz = HertzOf(pitch);
      Tone tone{SampleAt(chord.start * barSeconds),
                SampleAt(chord.length * barSeconds + voice.ring),
                hertz,
                hertz,
                voice.volume,
                voice.timbre};
      tones.push_back(tone);
      if (voice.echo <= 0) continue;
      // The tone is already in the list; this changes the local copy, which is added once more as
      // its single echo.
      tone.start += SampleAt(kEchoBars * barSeconds);
      tone.volume *= voice.echo;
      tones.push_back(tone);
    }
  }
}

void AudioClip::Measure() {
  // Reading the clip again must not double its tones.
  tones.clear();
  float end = 0;
  for (const Note& note : notes) {
    const double hertz = HertzOf(note.pitch);
    if (note.start < 0 || note.seconds <= 0) throw Error("a note needs a start from 0 up and some length");
    tones.push_back({SampleAt(note.start), SampleAt(note.seconds), hertz,
                     note.slideTo.empty() ? hertz : HertzOf(note.slideTo), note.volume, note.timbre});
    end = std::max(end, note.start + note.seconds);
  }
  for (const Voice& voice : voices) {
    // Checked before AddTones turns these times into sample counts.
    if (barSeconds <= 0 || voice.ring < 0) throw Error("a bar needs some length, and a ring one from 0 up");
    if (voice.bars.size() != voices.front().bars.size()) throw Error("all voices need the same number of bars");
    AddTones(voice);
    end = std::max(end, static_cast<float>(voice.bars.size()) * barSeconds);
  }
  // A length from the file wins, even if it is shorter than the music; what is left over then
  // sounds from the beginning.
  if (length <= 0) length = end;
}

void Note::Describe(TypeOf<Note>& type) {
  type.Field("start", &Note::start)
      .Field("seconds", &Note::seconds)
      .Field("pitch", &Note::pitch)
      .Field("volume", &Note::volume)
      .Field("timbre", &Note::timbre)
      .Field("slideTo", &Note::slideTo);
}

void Voice::Describe(TypeOf<Voice>& type) {
  type.Field("timbre", &Voice::timbre)
      .Field("volume", &Voice::volume)
      .Field("ring", &Voice::ring)
      .Field("echo", &Voice::echo)
      .Field("bars", &Voice::bars);
}

void AudioClip::Describe(TypeOf<AudioClip>& type) {
  type.Base<Asset>()
      .Field("length", &AudioClip::length)
      .Field("notes", &AudioClip::notes)
      .Field("barSeconds", &AudioClip::barSeconds)
      .Field("voices", &AudioClip::voices)
      .AfterRead(&AudioClip::Measure);
}
static const Registered<AudioClip> registered;

}  // namespace engine
