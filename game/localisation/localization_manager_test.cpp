// Tests of looking texts up.
#include "game/localisation/localization_manager.h"

#include "testing/engine_fixture.h"

namespace Zorv::Localization {
namespace {

// The constructor writes the asset, so it is in place before a test body makes its first look-up.
class LocalizationManagerTest : public EngineFixture {
 protected:
  LocalizationManagerTest() {
    WriteAsset("localisation/Greetings.asset", R"({ $type: "DataAssetLocalization", data: [
      { locID: "greeting", languageToTextLookup: { "en-US": "Hello, {0}", "fr-FR": "Salut, {0}" } },
    ] })");
  }
};

// Neither id stands in Greetings.asset, so the look-up has to reach beyond the table written
// above.
TEST_F(LocalizationManagerTest, FindsTextsInEveryCategory) {
  EXPECT_EQ(LocalizationManager::GetText("vivuvovaze_timer_unit_hour"), "h");
  EXPECT_EQ(LocalizationManager::GetText("currency_denote_generic_40"), "NN");
}

// Without parameters the text comes back as written, with {0} still in it. A number such as 7
// fills a place as a string does.
TEST_F(LocalizationManagerTest, FillsPlacesOnlyWhenGivenParameters) {
  EXPECT_EQ(LocalizationManager::GetText("greeting"), "Hello, {0}");
  EXPECT_EQ(LocalizationManager::GetText("greeting", {"Ada"}), "Hello, Ada");
  EXPECT_EQ(LocalizationManager::GetTextForLanguage("greeting", "fr-FR", {7}), "Salut, 7");
}

// The text "greeting" exists but has no German, and the look-up throws instead of falling back to
// English.
TEST_F(LocalizationManagerTest, AMissingIdOrLanguageIsAnError) {
  EXPECT_THROW(LocalizationManager::GetText("farewell"), engine::Error);
  EXPECT_THROW(LocalizationManager::GetTextForLanguage("greeting", "de-DE"), engine::Error);
}

}  // namespace
}  // namespace Zorv::Localization
