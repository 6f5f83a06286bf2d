/*
 * Works out what a sequence says at a moment and how long it lasts. Once the asset is read,
 * Measure sorts the clips and settles the duration. MixAt adds up a track's spans by the weights
 * from WeightAt.
 */
#include "engine/animation/sequence.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace engine {

float ShaderControlAsset::WeightAt(float time) const {
  if (time < start || time > end) return 0;
  // The smallest of full weight and the two ramps. From 2 to 6 with fadeIn 1 and fadeOut 2, it is
  // 0.5 at 2.5, 1 at 4 and 0.5 at 5. A fade of 0 skips its division.
  return std::min({1.f, fadeIn > 0 ? (time - start) / fadeIn : 1, fadeOut > 0 ? (end - time) / fadeOut : 1});
}

std::optional<Vec4> ShaderTrack::MixAt(float time) const {
  float number = 0;
  Vec4 vector;
  Color color = Color::Black();
  float weights = 0;
  for (const ShaderControlAsset& span : spans) {
    const auto takesOver = [&](const ShaderControlAsset& next) { return &next != &span && next.start == time; };
    // Both ends of a span count, so two spans meeting at 2 would otherwise add up there.
    if (span.end == time && std::ranges::any_of(spans, takesOver)) continue;
    const float weight = span.WeightAt(time);
    number += span.FloatVal * weight;
    vector = vector + span.VectorVal * weight;
    color = color + span.ColorVal * weight;
    weights += weight;
  }
  // The sum isn't divided by the weights: a lone number of 10 gives 5 at weight 0.5, and nothing
  // below that.
  if (weights < 0.5f) return std::nullopt;
  if (VariableType == ShaderControlType::SetColor) return Vec4{color.r, color.g, color.b, color.a};
  return VariableType == ShaderControlType::SetVector ? vector : Vec4{number, 0, 0, 0};
}

void Sequence::Measure() {
  // Stable, so clips with the same start keep their written order, which decides what is laid on
  // top.
  std::ranges::stable_sort(clips, {}, &SequenceClip::start);
  float end = 0;
  for (const SequenceClip& placed : clips) {
    if (!placed.clip) throw Error("a clip is missing");
    end = std::max(end, placed.start + placed.clip->Length());
  }
  for (const ShaderTrack& track : materials) {
    for (const ShaderControlAsset& span : track.spans) end = std::max(end, span.end);
  }
  if (duration <= 0) duration = end;
}

void SequenceClip::Describe(TypeOf<SequenceClip>& type) {
  type.Field("start", &SequenceClip::start).Field("target", &SequenceClip::target).Field("clip", &SequenceClip::clip);
}

void ShaderControlAsset::Describe(TypeOf<ShaderControlAsset>& type) {
  type.Field("start", &ShaderControlAsset::start)
      .Field("end", &ShaderControlAsset::end)
      .Field("FloatVal", &ShaderControlAsset::FloatVal)
      .Field("VectorVal", &ShaderControlAsset::VectorVal)
      .Field("ColorVal", &ShaderControlAsset::ColorVal)
      .Field("fadeIn", &ShaderControlAsset::fadeIn)
      .Field("fadeOut", &ShaderControlAsset::fadeOut);
}

void ShaderTrack::Describe(TypeOf<ShaderTrack>& type) {
  type.Field("target", &ShaderTrack::target)
      .Field("ShaderVarName", &ShaderTrack::ShaderVarName)
      .Field("VariableType", &ShaderTrack::VariableType)
      .Field("spans", &ShaderTrack::spans);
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
