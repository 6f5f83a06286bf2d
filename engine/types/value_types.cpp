/*
 * Describes the plain value types to the type registry by naming their members, and adds shorter
 * ways to write some of them. A short form gets the raw JSON, picks a case by its kind and hands
 * the nested parts to Authored, which runs the ordinary reader on them. Dates and time spans list
 * no fields and travel as text instead.
 */
#include "engine/types/value_types.h"

#include "engine/assets/authored_reader.h"
#include "engine/assets/palette.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "engine/math/rect.h"
#include "engine/math/vector.h"
#include "engine/scene/object.h"
#include "engine/time/date_time.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

template <class T>
T Authored(const Json& json) {
  // The braces matter for plain numbers, which would otherwise start out indeterminate.
  T value{};
  AuthoredReader().Read(TypeFor<T>(), &value, json);
  return value;
}

void ReadCurve(Curve& curve, const Json& json) {
  if (json.IsNumber()) {
    curve = Curve::Constant(Authored<float>(json));
  } else if (json == Json("linear")) {
    curve = Curve::Linear(0, 0, 1, 1);
  } else if (json == Json("ease")) {
    curve = Curve::EaseInOut(0, 0, 1, 1);
  } else {
    // Whatever is neither a number nor one of the two words is read as a list of keys, an unknown
    // word included.
    curve.keys = Authored<std::vector<CurveKey>>(json);
  }
}

}  // namespace

// Explicit instantiations emit these functions here. A file that declares one of them extern links
// to this copy, so dropping a line can break the linking elsewhere.
template const Type& TypeFor<bool>();
template const Type& TypeFor<int>();
template const Type& TypeFor<float>();
template const Type& TypeFor<double>();
template const Type& TypeFor<std::string>();
template const Type& TypeFor<std::vector<std::string>>();
template const Type& TypeFor<Vec2>();
template const Type& TypeFor<Vec3>();
template const Type& TypeFor<Color>();
template const Type& TypeFor<Curve>();
template const Type& TypeFor<Asset>();
template const Type& TypeFor<Component>();
template const Type& TypeFor<Object>();
template const Type& TypeFor<Ref<Object>>();

void Describe(TypeOf<Vec2>& type) { type.Field("x", &Vec2::x).Field("y", &Vec2::y); }

void Describe(TypeOf<Vec3>& type) { type.Field("x", &Vec3::x).Field("y", &Vec3::y).Field("z", &Vec3::z); }

void Describe(TypeOf<Vec4>& type) {
  type.Field("x", &Vec4::x).Field("y", &Vec4::y).Field("z", &Vec4::z).Field("w", &Vec4::w);
}

void Describe(TypeOf<Rect>& type) {
  type.Field("x", &Rect::x).Field("y", &Rect::y).Field("width", &Rect::width).Field("height", &Rect::height);
}

void Describe(TypeOf<Color>& type) {
  type.Field("r", &Color::r).Field("g", &Color::g).Field("b", &Color::b).Field("a", &Color::a);
  // Text takes the place of the four channels; Palette turns it into a color.
  type.ShortForm([](Color& color, const Json& json) { color = Palette::Parse(json.AsText()); });
}

void Describe(TypeOf<GradientKey>& type) { type.Field("time", &GradientKey::time).Field("color", &GradientKey::color); }

void Describe(TypeOf<Gradient>& type) {
  type.Field("keys", &Gradient::keys).ShortForm([](Gradient& gradient, const Json& json) {
    // Text stands for a gradient of a single color: one key at time 0. It goes through Authored so
    // that the short form of Color applies here too.
    gradient.keys =
        json.IsText() ? std::vector<GradientKey>{{0, Authored<Color>(json)}} : Authored<std::vector<GradientKey>>(json);
  });
}

void Describe(TypeOf<CurveKey>& type) {
  type.Field("time", &CurveKey::time)
      .Field("value", &CurveKey::value)
      .Field("inTangent", &CurveKey::inTangent)
      .Field("outTangent", &CurveKey::outTangent);
}

void Describe(TypeOf<Curve>& type) { type.Field("keys", &Curve::keys).ShortForm(&ReadCurve); }

void Describe(TypeOf<MinMaxCurve>& type) { type.Field("min", &MinMaxCurve::min).Field("max", &MinMaxCurve::max); }

void Describe(TypeOf<DateTime>& type) {
  // The given name replaces the C++ one in tags. Its "System." prefix also makes GenericTag write
  // Core as the module rather than Game.
  type.Name("System.DateTime").AsText([](const DateTime& date) { return date.ToString(); }, &DateTime::Parse);
}

void Describe(TypeOf<TimeSpan>& type) {
  type.Name("System.TimeSpan").AsText([](const TimeSpan& span) { return span.ToString(); }, &TimeSpan::Parse);
}

}  // namespace engine
