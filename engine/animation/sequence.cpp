#include "engine/animation/sequence.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace engine {

float MaterialSpan::WeightAt(float time) const {
  if (time < start || time > end) return 0;
  return std::min({1.f, fadeIn > 0 ? (time - start) / fadeIn : 1, fadeOut > 0 ? (end - time) / fadeOut : 1});
}

void Sequence::Measure() {
  std::ranges::stable_sort(clips, {}, &SequenceClip::start);
  float end = 0;
  for (const SequenceClip& placed : clips) {
    if (!placed.clip) throw Error("a clip is missing");
    end = std::max(end, placed.start + placed.clip->Length());
  }
  for (const MaterialTrack& track : materials) {
    for (const MaterialSpan& span : track.spans) end = std::max(end, span.end);
  }
  if (duration <= 0) duration = end;
}

void SequenceClip::Describe(TypeOf<SequenceClip>& type) {
  type.Field("start", &SequenceClip::start).Field("target", &SequenceClip::target).Field("clip", &SequenceClip::clip);
}

void MaterialSpan::Describe(TypeOf<MaterialSpan>& type) {
  type.Field("start", &MaterialSpan::start)
      .Field("end", &MaterialSpan::end)
      .Field("value", &MaterialSpan::value)
      .Field("fadeIn", &MaterialSpan::fadeIn)
      .Field("fadeOut", &MaterialSpan::fadeOut);
}

void MaterialTrack::Describe(TypeOf<MaterialTrack>& type) {
  type.Field("target", &MaterialTrack::target)
      .Field("property", &MaterialTrack::property)
      .Field("spans", &MaterialTrack::spans);
}

void Sequence::Describe(TypeOf<Sequence>& type) {
  type.Base<Asset>()
      .Field("duration", &Sequence::duration)
      .Field("clips", &Sequence::clips)
      .Field("materials", &Sequence::materials)
      .AfterRead(&Sequence::Measure);
}
static const Registered<Sequence> registered;

}  // namespace engine
