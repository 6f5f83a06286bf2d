// Choosing the language, looking texts up, and labels that follow both.
#include "engine/draw/sprite_sheet.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/localisation/data_localization_fonts.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/localisation/labels/timer_display_localized.h"
#include "game/localisation/parts/localization_handler_graphic.h"
#include "loc_ids/loc_category.h"
#include "loc_ids/zorv_currency.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Localization {
namespace {

using Language = LocalizationLanguageManager;
using Texts = LocalizationManager;
using testing::ElementsAre;
using testing::HasSubstr;

// Checked while compiling, so a changed constant stops the build. The second check also fixes the
// order: CurrencyDenoteThousand has to be the second entry of AllValues.
static_assert(LocIdsZorvCurrency::CurrencyDenoteGeneric01 == "currency_denote_generic_01");
static_assert(LocIdsZorvCurrency::AllValues.at(1) == LocIdsZorvCurrency::CurrencyDenoteThousand);
static_assert(LocCategory::AgeGating == "Age Gating");

// Reports while it is set up, as one whose value is known from the start does.
struct EagerDepthParameter : General::Parameters::ParameterOf<int> {
  bool HasParameter() const override { return true; }
  int Value() override { return 12; }
  std::string GetKey() const override { return "depth"; }
  void OnInitialize(engine::Action<> report) override { report(); }
  void OnDispose() override {}
};
// Registration lets a label name the type in its formatParameterTypes, as
// ALabelShowsParametersAndManualTexts does.
const engine::Registered<EagerDepthParameter> registered;

class LocalizationTest : public GameFixture {
 protected:
  // The columns follow the languages line, English before German. A bracket holds an item and its
  // subcategory, and the blank in "pick /name" belongs to the item. The drips stand out of order,
  // with 10 before 1, so that a test can tell order by number from order by row. The last of them
  // has no number at all.
  LocalizationTest() {
    WriteAsset("data/texts/cellar.texts", R"(category Cellar
      languages en-US | de-DE
      cellar_hello | Hello, {0} | Hallo, {0}
      cellar_offer_header
        | ()x and ()% for ()t\n\|\s
        | ()x und ()% für ()t
      cellar_cart [cart/name] | Cart | Lore
      cellar_cart_hint [cart/hint] | It rolls | Sie rollt
      cellar_pick [pick /name] | Pick | Hacke
      wildcard cellar_drip
      cellar_drip10 | Ten | Zehn
      cellar_drip1 | One | Eins
      cellar_drip2 | Two | Zwei
      cellar_drip_all | All | Alle
    )");
  }

  // The language of a new player is chosen from this during Start, so it has to be set before.
  static void SetDeviceCulture(std::string name) {
    engine::Platform::Get<engine::AppFacts>().deviceCulture = std::move(name);
  }
  // Records what is announced after this call. To see the first language of a session, subscribe
  // before Start; to see later changes alone, subscribe after it.
  void NoteAnnouncements() {
    Language::LanguageChangedAction() += [this](const std::string& code) { announced.push_back(code); };
  }
  // Puts the object on a canvas of its own and runs one step, so that what happens on its first
  // frame is done when the caller reads it.
  static engine::Object& Show(std::string_view description) {
    engine::Object& object = Build(description, &Build(R"({ template: "ui/Canvas" })"));
    Step();
    return object;
  }
  static std::string TextOn(const engine::Object& object) { return object.Require<engine::Label>().Text(); }

  std::vector<std::string> announced;
};

// "de-AT" has no column of its own and gets German by its language. "den-CA" begins with the same
// two letters but is another language, so comparing prefixes would choose wrongly. French and an
// empty culture end at the default, English.
TEST_F(LocalizationTest, ANewPlayerGetsTheClosestLanguageAndOnlyThatIsAnnounced) {
  for (const auto& [device, chosen] :
       {std::pair{"de-DE", "de-DE"}, {"de-AT", "de-DE"}, {"den-CA", "en-US"}, {"fr-FR", "en-US"}, {"", "en-US"}}) {
    // Makes the player of this round a new one. Otherwise the language saved in the round before
    // would decide instead of the device.
    WipePhone();
    SetDeviceCulture(device);
    // The list belongs to the fixture and outlives a round, so the codes of earlier rounds have to
    // go.
    announced.clear();
    NoteAnnouncements();
    Start();
    EXPECT_THAT(announced, ElementsAre(chosen)) << device;
    EXPECT_TRUE(Language::IsNewUserThisSession());
  }
}

TEST_F(LocalizationTest, NumbersAreWrittenAsInTheGamesLanguage) {
  SetDeviceCulture("en-US");
  Start();
  EXPECT_EQ(engine::FormatNumber(1.5), "1.5");
  Language::SetCurrentLanguage("de-DE");
  EXPECT_EQ(engine::FormatNumber(1.5), "1,5");
  // The device still says "en-US" after reopening, so the comma can come only from the saved
  // choice of German.
  CloseAndReopen();
  Start();
  EXPECT_EQ(engine::FormatNumber(1.5), "1,5");

  // The saved language is still German, but the device now names a Swiss variant of it. The
  // variant decides how numbers are written, here with a point, without changing the language of
  // the texts.
  CloseAndReopen();
  SetDeviceCulture("de-CH");
  Start();
  EXPECT_EQ(engine::FormatNumber(1.5), "1.5") << "as the Swiss do who speak that language";
}

TEST_F(LocalizationTest, TheRemoteLanguageMovesOnlyANewPlayer) {
  auto remote = RemoteTable::Install();
  Start();
  Step();
  NoteAnnouncements();
  // Swiss German is not among the languages and the value has blanks around it, yet it leads to
  // "de-DE": it is trimmed and matched to the closest language.
  remote->Deliver({{"localization_initial_language", " de-CH "}});
  EXPECT_THAT(announced, ElementsAre("de-DE"));
  // A choice by the player ends the influence of the remote value, even within the session in
  // which the player is new.
  Language::SetCurrentLanguage("en-US");
  remote->Deliver({{"localization_initial_language", "de-DE"}});
  EXPECT_EQ(Language::CurrentLanguageCode(), "en-US") << "by the player's own choice";
  // Leaves German saved, so that the "en-US" delivered after reopening would show if it were
  // applied.
  Language::SetCurrentLanguage("de-DE");

  CloseAndReopen();
  remote = RemoteTable::Install();
  Start();
  Step();
  remote->Deliver({{"localization_initial_language", "en-US"}});
  EXPECT_EQ(Language::CurrentLanguageCode(), "de-DE");
  EXPECT_FALSE(Language::IsNewUserThisSession());
}

TEST_F(LocalizationTest, ARemoteTextCountsForItsLanguagesUntilItIsWithdrawn) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  // The override names German alone, so the English text still comes from the table.
  remote->Deliver({{"localization_remote_overrides",
                    R"([{"locID": "cellar_cart", "languageToTextLookup": [{"Key": "de-DE", "Value": "Hunt"}]}])"}});
  EXPECT_EQ(Texts::GetTextForLanguage("cellar_cart", "de-DE"), "Hunt");
  EXPECT_EQ(Texts::GetText("cellar_cart"), "Cart");
  // A delivery without the key withdraws the override, and the text of the table, "Lore", shows
  // again.
  remote->Deliver({});
  EXPECT_EQ(Texts::GetTextForLanguage("cellar_cart", "de-DE"), "Lore");
}

TEST_F(LocalizationTest, ARemoteTextThatCantBeFilledInIsLeftOut) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  // Two ways to fail: the first text asks for a second argument where the original "Hello, {0}"
  // takes one, and the second never closes its brace.
  for (const std::string text : {"Hi, {0} of {1}", "Hi, {0"}) {
    // The row of cellar_cart comes after the bad one and still has to count. Its "{Lorry" passes
    // because the original "Cart" has no numbered place, so the text is tried without arguments.
    // The single expected error therefore belongs to cellar_hello.
    remote->Deliver(
        {{"localization_remote_overrides",
          R"([{"locID": "cellar_hello", "languageToTextLookup": [{"Key": "en-US", "Value": ")" + text +
              R"("}]}, {"locID": "cellar_cart", "languageToTextLookup": [{"Key": "en-US", "Value": "{Lorry"}]}])"}});
    EXPECT_EQ(Texts::GetText("cellar_hello", {"Ada"}), "Hello, Ada");
    EXPECT_EQ(Texts::GetText("cellar_cart"), "{Lorry");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(text)));
  }
}

TEST_F(LocalizationTest, FillsPlaceholders) {
  EXPECT_EQ(Texts::GetText("cellar_hello"), "Hello, {0}");
  EXPECT_EQ(Texts::GetTextForLanguage("cellar_hello", "de-DE", {7}), "Hallo, 7");
  Helper::TextFormatter formatter = Texts::GetMultiplierValueTextFormatter(2);
  // The formatter already holds the entry for ()x. These two add ()% and ()t, so that one header
  // text uses all three.
  formatter.AddTextReplaceEntries(
      {Texts::GetPercentageValueReplaceEntry(0.255), Texts::GetDurationValueReplaceEntry(59)});
  // The look-up adds "_header" to the id. In the table \n, \| and \s stand for a line break, a bar
  // and a blank, which is why the result ends in "\n| ".
  EXPECT_EQ(Texts::GetHeaderText("cellar_offer", formatter), "x2 and 25.5% for 0m 59s\n| ");
  // Two neighbouring units are shown and the rest is dropped: 90061 seconds are 1 day, 1 hour, 1
  // minute and 1 second, of which day and hour remain. Below an hour it is minutes and seconds,
  // even at zero, and a negative time keeps its sign on the seconds.
  for (const auto& [seconds, text] : {std::pair{90061, "1d 1h"}, {3661, "1h 1m"}, {0, "0m 0s"}, {-30, "0m -30s"}}) {
    EXPECT_EQ(Texts::GetDurationValueReplaceEntry(seconds).ReplaceWith(), text);
  }
  EXPECT_THROW(Texts::GetText("cellar_farewell"), engine::Error);
  EXPECT_THROW(Texts::GetTextForLanguage("cellar_hello", "fr-FR"), engine::Error);
}

TEST_F(LocalizationTest, FindsTheTextsOfItems) {
  // The item is asked for with its trailing blank, just as it stands in the table.
  EXPECT_EQ(Texts::GetFirstItemEntryText("Cellar", "pick "), "Pick");
  EXPECT_EQ(Texts::GetItemSubcategoryText("cart", "hint"), "It rolls");
  // The texts come in the order of the rows. "It rolls" is left out because its subcategory is
  // "hint".
  EXPECT_THAT(Texts::GetAllItemSubcategoryTexts("Cellar", "name"), ElementsAre("Cart", "Pick"));
  // An unknown item is logged, not thrown, and its place is filled with nothing.
  EXPECT_EQ(Texts::GetProductFormatter("cheese").FormatText("[(station)]"), "[]");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Could not find itemID entry: 'cheese'")));
}

TEST_F(LocalizationTest, AWildcardsPickIsKeptWhileItIsInRange) {
  Start();
  // The index counts from zero through the ids sorted by number: 1, 2, 10. So index 1 is "Two",
  // and index 7, past the end, gives the last, "Ten".
  EXPECT_EQ(Texts::GetTextForWildcard("cellar_drip", 1), "Two");
  EXPECT_EQ(Texts::GetTextForWildcard("cellar_drip", 7), "Ten");

  const WildcardInfo kept("cellar_drip", "ceiling");
  // A saved pick of 5 is out of range for three texts, so the next look-up has to roll again and
  // save the new pick under "ceiling".
  Texts::PersistWildcardSelections()["ceiling"] = 5;
  const std::string first = Texts::GetLocIdForWildcard(kept);
  CloseAndReopen();
  Start();
  EXPECT_TRUE(Texts::PersistWildcardSelections().contains("ceiling"));
  std::set<std::string> rolled;
  for (int call = 0; call < 30; ++call) {
    EXPECT_EQ(Texts::GetLocIdForWildcard(kept), first);
    // Without a key no pick is kept, so this one rolls anew beside the kept one.
    rolled.insert(Texts::GetLocIdForWildcard(WildcardInfo("cellar_drip")));
  }
  // Three and not four, because cellar_drip_all has no number and does not take part.
  EXPECT_EQ(rolled.size(), 3);
  Texts::ResetSavedPersistWildcardSelection(kept);
  EXPECT_FALSE(Texts::PersistWildcardSelections().contains("ceiling"));
}

TEST_F(LocalizationTest, TheLanguageRowChangesLabelsAndTimersAtOnce) {
  Start();
  const engine::Object& button = Build(R"({ template: "ui/Button", text: "cellar_cart" })");
  EXPECT_EQ(TextOn(*button.FindBelow("Caption")), "Cart") << "before its first frame is drawn";
  const engine::Object& timer = Show(R"({ template: "ui/Text", TimerDisplayLocalizedText: {} })");
  // 400 days are more than a year, so the display needs the unit for years, which is "J" in
  // German.
  timer.Require<TimerDisplayLocalizedText>().UpdateDisplay(engine::TimeSpan::FromDays(400));
  auto& languages = Show(R"({ template: "ui/LanguageRow" })").FindBelow("Languages")->Require<engine::Dropdown>();
  EXPECT_THAT(languages.Options(), ElementsAre("English", "Deutsch"));

  // Index 1 is "Deutsch" in the options checked above. No step follows, so label and timer have to
  // change within this call.
  languages.SetValue(1);
  EXPECT_EQ(TextOn(*button.FindBelow("Caption")), "Lore");
  EXPECT_THAT(TextOn(timer), HasSubstr("1J"));
}

TEST_F(LocalizationTest, ALabelShowsParametersAndManualTexts) {
  Start();
  const engine::Object& share = Show(R"({ template: "ui/Text", LocalizationHandlerText: { baseFormat: "{0}/{1}" } })");
  auto& handler = share.Require<LocalizationHandlerText>();
  handler.AssignTextWithParametersOnly({5, 10});
  EXPECT_EQ(TextOn(share), "5/10");
  // A manual text covers whatever is assigned after it. The assignment is still remembered: once
  // the manual text is removed, the id and "Ada" appear in the language chosen by then.
  handler.AssignTextManually("Closed");
  handler.AssignText("cellar_hello", {"Ada"});
  EXPECT_EQ(TextOn(share), "Closed");
  handler.RemoveManuallySetText();
  Language::SetCurrentLanguage("de-DE");
  EXPECT_EQ(TextOn(share), "Hallo, Ada");

  // The unknown type is logged and takes no place, so the 12 of the second type fills {0} rather
  // than {1}.
  EXPECT_EQ(TextOn(Show(R"({ template: "ui/Text", text: "cellar_hello",
    LocalizationHandlerText: { formatParameterTypes: ["No.Such", "Test.EagerDepthParameter"] } })")),
            "Hallo, 12");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Could not create localization parameter No.Such")));
}

TEST_F(LocalizationTest, FontsSheetsAndGraphicsGoThereAndBack) {
  WriteAsset("ui/GermanIcons.asset", R"({ $type: "SpriteSheet" })");
  WriteAsset("data/localisation/Fonts.asset", R"({ $type: "DataAssetLocalizationFonts",
    data: [{ data: [["en-US", "fonts/bold"], ["de-DE", "fonts/medium"]] }] })");
  WriteAsset("data/localisation/SpriteAssets.asset", R"({ $type: "DataAssetLocalizationSpriteAssets",
    data: [{ data: [["en-US", "ui/Icons"], ["de-DE", "ui/GermanIcons"]] }] })");
  WriteAsset("data/localisation/Cellar.asset", R"({ $type: "DataAssetLocalizationGraphics", tableName: "Cellar", data: [
    { locID: "flag", languageToGraphicLookup: { "en-US": "sprites/flags/en_us", "de-DE": "sprites/flags/de_de" } }] })");
  Start();
  const auto& label = Show(R"({ template: "ui/Text", text: "cellar_cart" })").Require<engine::Label>();
  const engine::Object& flag =
      Show(R"({ name: "Flag", Image: {}, LocalizationHandlerScreenImage: { locId: "flag", targetImage: "." } })");
  // Reads the objects afresh at each call, so the same lambda serves before and after a change.
  // The names are the last parts of the paths written above.
  const auto shown = [&] {
    return std::vector{label.Font()->Name(), label.SpriteSheet()->Name(),
                       flag.Require<engine::Image>().Sprite()->Name()};
  };

  Language::SetCurrentLanguage("de-DE");
  EXPECT_THAT(shown(), ElementsAre("medium", "GermanIcons", "de_de"));
  // GetGraphic answers in the current language, so this pins the German flag. After the change to
  // English, font and sheet follow while the flag stays "de_de".
  flag.Require<LocalizationHandlerScreenImage>().AssignGraphicManually(Texts::GetGraphic("flag"));
  Language::SetCurrentLanguage("en-US");
  EXPECT_THAT(shown(), ElementsAre("bold", "Icons", "de_de"));
  // Assigning without a sprite drops the one set by hand and takes the flag of the current
  // language.
  flag.Require<LocalizationHandlerScreenImage>().AssignGraphic();
  EXPECT_THAT(shown(), ElementsAre("bold", "Icons", "en_us"));
}

}  // namespace
}  // namespace Zorv::Localization
