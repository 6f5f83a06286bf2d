/*
 * Feeds argument lists straight to ParseOptions: one that must be read in full, and several with a
 * single mistake each, which must throw.
 */
#include "app/options.h"

#include <gmock/gmock.h>

#include "engine/base/errors.h"

namespace app {
namespace {

TEST(OptionsTest, ReadsValuesAndSwitches) {
  // The -7 shows that a value may begin with one dash.
  const Options options = ParseOptions({"--minutes", "0.5", "--log", "--seed", "-7", "--scene", "Gallery"});
  EXPECT_EQ(options.minutes, 0.5);
  EXPECT_EQ(options.seed, -7);
  EXPECT_EQ(options.scene, "Gallery");
  EXPECT_TRUE(options.log);
}

TEST(OptionsTest, NamesWhatItCannotUnderstand) {
  for (const std::vector<std::string>& arguments : std::vector<std::vector<std::string>>{
           {"--minutes"},
           {"--minutes", "0"},
           {"--minutes", "inf"},
           {"--minutes", "3x"},
           {"--seed", "1.5"},
           {"--data", "--log"},
           {"--data", ""},
           {"--size", "768"},
           {"--size", "0x1024"},
           {"--fast"},
       }) {
    // Each message must contain the option's name, which stands first in every list.
    EXPECT_THAT([&] { ParseOptions(arguments); },
                testing::ThrowsMessage<engine::Error>(testing::HasSubstr(arguments[0])));
  }
}

}  // namespace
}  // namespace app
