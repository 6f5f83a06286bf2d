// Takes each tour on each device, and looks at what every screen says.
#include <algorithm>
#include <cmath>
#include <set>

#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/assets/resources.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "game/localisation/data_localization.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "services/device/permissions_stand_in.h"
#include "testing/lacking_in.h"

namespace app {
namespace {

using namespace testing;

// The lists are functions since tours register themselves before main().
const std::vector<Device>& Devices() {
  // Each tour runs once for each entry. The name becomes part of the test's name and of the
  // picture's file name, so it must be unique.
  static const std::vector<Device> devices = {{"en_phone", "en-US", 540, 960},
                                              {"de_phone", "de-DE", 540, 960},
                                              {"en_tablet", "en-US", 768, 1024},
                                              {"de_tablet", "de-DE", 768, 1024}};
  return devices;
}

using MakeTour = ScreenTour* (*)();
// Filled while the static objects of the tour files are built. Their order across files is not
// fixed, so nothing may rest on the order of this list.
std::vector<MakeTour>& Tours() {
  static std::vector<MakeTour> tours;
  return tours;
}

// What no table of texts has: names, two abbreviations, and the stand-in's banner.
const std::string kUntranslated = "Player English Deutsch digger Google Play Games Ver min Your ad could be here";

// Of three letters or more. An id is one word, and what has a digit in it is none.
std::vector<std::string> WordsOf(const std::string& text) {
  std::vector<std::string> words;
  // Letters such as ü are several bytes above 127 in UTF-8, and counting those as letters keeps
  // the word whole. The unsigned type also keeps negative values away from isalnum.
  const auto isInWord = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter > 127; };
  // "Buy 12 eggs" gives "Buy" and "eggs". A text that begins with a sign first gives an empty
  // word, which the size check drops.
  for (auto start = text.begin(); start != text.end();) {
    const auto end = std::find_if_not(start, text.end(), isInWord);
    const std::string word(start, end);
    // "150k" is a number and is dropped, while "pack_01" has an underscore and stays, so that an
    // id shown by mistake is noticed.
    const bool isNumber = word.find_first_of("0123456789") != word.npos && word.find('_') == word.npos;
    if (word.size() >= 3 && !isNumber) words.push_back(word);
    start = std::find_if(end, text.end(), isInWord);
  }
  return words;
}

// Holds the words of one language as they are written, capitals included. A German screen that
// still shows an English word fails, unless the German texts use that word too.
std::set<std::string> VocabularyOf(const std::string& language, const std::string& untranslated) {
  std::set<std::string> vocabulary;
  const auto learn = [&](const std::string& text) {
    for (const std::string& word : WordsOf(text)) vocabulary.insert(word);
  };
  learn(kUntranslated);
  learn(untranslated);
  for (const auto& table : engine::Resources::LoadAll<Zorv::Localization::DataAssetLocalization>("data/texts")) {
    for (const auto& row : table->Data()) learn(row.languageToTextLookup.Item(language));
  }
  return vocabulary;
}

// How light a colour is to the eye, from 0 to 1.
float LightnessOf(engine::Color color) {
  // Undoes the sRGB curve, since the weights below hold for linear light. A part of 0.5 becomes
  // about 0.21. The weights add up to 1, so white gives 1 and black gives 0.
  const auto linear = [](float part) {
    return part <= 0.04045F ? part / 12.92F : std::pow((part + 0.055F) / 1.055F, 2.4F);
  };
  return 0.2126F * linear(color.r) + 0.7152F * linear(color.g) + 0.0722F * linear(color.b);
}

// Runs from 1 for equal lightness to 21 for black on white, which is 1.05 / 0.05. The order of the
// two does not matter.
float ContrastOf(float one, float other) { return (std::max(one, other) + 0.05F) / (std::min(one, other) + 0.05F); }

// The usual lightness just outside the text.
float LightnessAround(const engine::Rect& text, const engine::Texture& picture) {
  std::vector<float> around;
  const auto look = [&](float x, float y) {
    // A text may reach over the edge of the picture. The nearest pixel inside stands in for those
    // beyond it.
    const engine::Vec2 pixel{std::clamp(x, 0.F, picture.Width() - 1.F), std::clamp(y, 0.F, picture.Height() - 1.F)};
    around.push_back(LightnessOf(picture.GetPixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y))));
  };
  // Walks along the upper and lower edge of the text's box, and not along its sides.
  for (float x = text.Min().x; x <= text.Max().x; ++x) {
    look(x, text.Min().y);
    look(x, text.Max().y);
  }
  // The median, so that a few odd pixels, such as a star behind the text, do not count: 0.1, 0.1,
  // 0.1 and 0.9 give 0.1. Only the middle element has to be in its place, so nothing is sorted
  // fully.
  std::ranges::nth_element(around, around.begin() + std::ssize(around) / 2);
  return around.at(around.size() / 2);
}

// Below 4.5 to 1 a text is hard to read in sunlight. What fades in or out is left out, and so is a digit on its badge,
// which has no room around it.
std::vector<std::string> PaleTexts(const engine::Texture& picture) {
  std::vector<std::string> pale;
  const std::vector<SeenText> texts = TextsInSight();
  for (auto text = texts.begin(); text != texts.end(); ++text) {
    if (text->color.a < 0.95F || text->words.size() < 2) continue;
    // It lies under a hint, whose words come later.
    if (std::any_of(text + 1, texts.end(), [&](const SeenText& later) { return later.pixels.Overlaps(text->pixels); }))
      continue;
    // An outline is what the letters border on, so it takes the place of the background.
    const float behind = text->outline ? LightnessOf(*text->outline) : LightnessAround(text->pixels, picture);
    const float contrast = ContrastOf(LightnessOf(text->color), behind);
    if (contrast < 4.5F) pale.push_back(engine::Format("{0} ({1:0.0})", text->words, contrast));
  }
  return pale;
}

}  // namespace

void RegisterTour(const std::string& name, MakeTour make, const char* file, int line) {
  Tours().push_back(make);
  for (const Device& device : Devices()) {
    RegisterTest("ScreensTest", (name + "/" + device.name).c_str(), nullptr, nullptr, file, line, [make, device] {
      // Returns the base type for each tour, since GoogleTest wants one fixture class for all
      // tests of a suite. The tour is made when its test runs, not when it is registered.
      ScreenTour* tour = make();
      tour->device = device;
      return tour;
    });
  }
}

// The control may be a name or the end of a path. The slash in front makes the first part match as
// a whole: "Close" finds "Panel/Close" but not "Panel/AutoClose".
bool ScreenTour::IsInReach(const std::string& control) {
  return std::ranges::any_of(TapTargets(), [&](engine::Object* target) {
    return target->Path().ends_with("/" + control) && TapPointIfInReach(*target);
  });
}

void ScreenTour::CloseIfShown(const std::string& landmark) {
  if (IsInReach(landmark)) PressBack();
}

// Running out of time is not reported here. In a stop it shows when the landmark is looked for.
void ScreenTour::WaitFor(const std::string& control) {
  for (int second = 0; second < 300 && !IsInReach(control); ++second) Play(1);
  Play(0.5);
}

void ScreenTour::WaitForWords(const std::string& locId) {
  const std::string words = engine::Replace(Zorv::Localization::LocalizationManager::GetText(locId), "\n", " ");
  for (int second = 0; second < 200 && !Shows(words); ++second) Play(1);
  EXPECT_TRUE(Shows(words)) << Look().ToString();
}

void ScreenTour::PickUpTheDevice() const {
  engine::Platform::Get<engine::AppFacts>().deviceCulture = device.language;
  engine::InputFeed::Resize(device.width, device.height);
}

// Walks the stops in order within one game. At each it goes the way, takes the picture, looks for
// the landmark, checks the texts, and tries the back key where the stop allows that.
void ScreenTour::TestBody() {
  services::PermissionsStandIn::AllowNotifications(true);
  PickUpTheDevice();
  const std::set<std::string> vocabulary = VocabularyOf(device.language, Untranslated());
  for (const Stop& stop : Stops()) {
    SCOPED_TRACE(stop.name);
    // A way that throws is noted but does not end the test yet, so the picture below still shows
    // where it got stuck. The landmark is asserted after that, because later stops build on this
    // one.
    EXPECT_NO_THROW(stop.way()) << Look().ToString();
    Photograph("screen_" + device.name + "_" + stop.name);
    ASSERT_TRUE(IsInReach(stop.landmark)) << Look().ToString();
    if (AsksForContrast()) EXPECT_THAT(PaleTexts(engine::Renderer::DrawFrame()), IsEmpty());
    for (const std::string& text : Look().texts) {
      // Signs of a placeholder that was not filled in, of brackets left empty, or of a tag shown
      // as text.
      EXPECT_THAT(text, Not(AnyOf(HasSubstr("{"), HasSubstr("()"), HasSubstr("<"))));
      for (const std::string& word : WordsOf(text)) EXPECT_TRUE(vocabulary.contains(word)) << word << " in " << text;
    }
    if (stop.backKey == BackKey::IsNotTried) continue;
    PressBack();
    // One comparison serves both kinds: after the press the landmark must be gone for Closes and
    // still in reach for IsRefused.
    ASSERT_EQ(IsInReach(stop.landmark), stop.backKey == BackKey::IsRefused) << Look().ToString();
  }
}

TEST(ScreenToursTest, LeaveOutNoScreenWithoutAReason) {
  std::vector<std::string> known;
  // The tours are made but not played. Stops() must therefore do no more than build its list, and
  // leave whatever needs a running game to the ways.
  for (const MakeTour make : Tours()) {
    const std::unique_ptr<ScreenTour> tour(make());
    for (const auto& [name, reason] : tour->Excused()) known.push_back("screens/" + name);
    for (const Stop& stop : tour->Stops()) {
      // A capital marks the name of a template. Pages and states begin in lower case and are not
      // looked for among the assets.
      if (std::isupper(stop.name.front())) known.push_back("screens/" + stop.name);
    }
  }
  const std::vector<std::string> screens = engine::Resources::List("screens");
  EXPECT_THAT(LackingIn(known, screens), IsEmpty()) << "A screen has a stop in a tour, or is excused by one.";
  EXPECT_THAT(LackingIn(screens, known), IsEmpty()) << "There is no such screen, or two tours know it.";
}

}  // namespace app
