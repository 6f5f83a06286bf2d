/*
 * Writes a fresh Parcel, reads another from text and writes it again, and tries texts that must be
 * refused, so that inherited fields, an enumeration, bytes, an optional list and a pointer go
 * through the plain form.
 */
#include "engine/json/plain_record.h"

#include <gtest/gtest.h>

#include "engine/base/errors.h"

namespace engine {
namespace {

enum class Urgency { Low, High };

struct Letter {
  std::optional<std::string> sender;
  static void Describe(TypeOf<Letter>& type) { type.Field("sender", &Letter::sender); }
};

struct Parcel : Letter {
  Urgency urgency = Urgency::High;
  float weight = 0.1f;
  std::vector<std::uint8_t> bytes;
  std::optional<std::vector<int>> stops;
  std::shared_ptr<Letter> note;
  static void Describe(TypeOf<Parcel>& type) {
    type.Base<Letter>().Field("urgency", &Parcel::urgency).Field("weight", &Parcel::weight);
    type.Field("bytes", &Parcel::bytes).Field("stops", &Parcel::stops).Field("note", &Parcel::note);
  }
};

TEST(PlainRecordTest, WritesFieldsInOrderWithEmptyValuesForAbsentOnes) {
  EXPECT_EQ(ToPlainJson(Parcel()), R"({"sender":"","urgency":1,"weight":0.1,"bytes":[],"stops":[],"note":null})");
}

TEST(PlainRecordTest, ReadsWhatItKnowsAndFollowsNoTag) {
  const auto parcel = FromPlainJson<Parcel>(
      R"({"note":{"sender":"é","$type":"Parcel"},"bytes":[0,255],"urgency":0,"weight":null,"colour":1})");
  EXPECT_EQ(ToPlainJson(parcel),
            R"({"sender":"","urgency":0,"weight":0.1,"bytes":[0,255],"stops":[],"note":{"sender":"é"}})");
  // In turn: no JSON at all, a null and a list where the record belongs, a number too large for a
  // byte, and a number in place of a text.
  for (const char* text : {"", "null", "[]", R"({"bytes":[256]})", R"({"sender":5})"}) {
    EXPECT_THROW(FromPlainJson<Parcel>(text), Error) << text;
  }
}

}  // namespace
}  // namespace engine
