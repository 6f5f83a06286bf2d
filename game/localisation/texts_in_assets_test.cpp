// The game's texts keep their rules, every id that an asset names exists, and no screen has a word in its template.
#include "engine/assets/resources.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_file.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"
#include "engine/ui/label.h"
#include "game/data/store/base_data_asset.h"
#include "game/data/store/data_accessor.h"
#include "game/localisation/global_lookup.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"
#include "game/localisation/supported_languages.h"
#include "testing/game_fixture.h"

namespace Zorv::Localization {
namespace {

using engine::Resources;
using engine::TypeKind;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Goes through the scenes, templates and tables of a folder.
class Proofreader {
 public:
  // The path is set before its assets are read, since the flaws quote it and IsForDevelopers
  // judges by it.
  static std::vector<std::string> FlawsBelow(std::string_view folder) {
    Proofreader reader;
    for (const std::string& path : Resources::List(folder)) {
      reader.file = path;
      for (const auto& asset : Resources::LoadEveryKind(path)) reader.ReadAsset(*asset);
    }
    return reader.flaws;
  }

 private:
  // Scenes and templates are walked object by object, and other assets as plain values. An asset
  // that is neither and whose type isn't registered is passed over.
  void ReadAsset(const engine::Asset& asset) {
    if (const auto* scene = dynamic_cast<const engine::SceneFile*>(&asset)) {
      // A scene file holds no objects to look at until it is built, so it gets a scene of its own
      // with a trunk to build below, which lives until this method returns.
      const auto home = std::make_shared<engine::SceneData>();
      home->trunk = engine::Object::MakeTrunk(home.get());
      scene->BuildBelow(*home->trunk);
      ReadObject(*home->trunk);
    } else if (const auto* made = dynamic_cast<const engine::Template*>(&asset)) {
      ReadObject(made->Root());
    } else if (const engine::Type* type = engine::TypeRegistry::Find(typeid(asset))) {
      // The cast to void gives the address of the whole object, which belongs to the type found by
      // typeid. The address of the base part could differ, and the fields would then be read from
      // the wrong place.
      ReadValue(*type, dynamic_cast<const void*>(&asset), nullptr);
    }
  }

  void ReadObject(const engine::Object& object) {
    const auto* label = object.Get<engine::Label>();
    // Tags give way to a blank and not to nothing, so that letters on both sides of one don't join
    // into a word: "x<b>y" becomes "x y", which passes.
    if (label && !IsForDevelopers() && word.FirstMatch(tag.ReplaceAll(label->Text(), " "))) {
      flaws.push_back(file + ": " + object.Path() + " has words of its own: " + label->Text());
    }
    for (const auto& component : object.Components()) {
      if (component->GetType()) ReadValue(*component->GetType(), dynamic_cast<const void*>(component.get()), nullptr);
    }
    for (const engine::Object* child : object.Children()) ReadObject(*child);
  }

  // Walks a value by the description of its type until it comes to ids. The field is the one that
  // the value was found in, and null for a whole asset or component, whose text would have neither
  // marks nor a name to judge it by.
  void ReadValue(const engine::Type& type, const void* value, const engine::Field* field) {
    // The two id types are asked for before the general kinds, or else they would be walked like
    // other values and their ids would miss these checks.
    if (type.id && *type.id == typeid(WildcardDropdown)) {
      const std::string& id = static_cast<const WildcardDropdown*>(value)->Value();
      Expect(lookup.WildcardLookup().contains(id), "wildcard", id);
    } else if (type.id && *type.id == typeid(DropdownLocalizationIdentifier)) {
      ExpectText(static_cast<const DropdownLocalizationIdentifier*>(value)->Value());
    } else if (type.kind == TypeKind::Text && field) {
      ReadText(*static_cast<const std::string*>(value), *field);
    } else if (type.kind == TypeKind::Record) {
      for (const engine::Field& inner : type.Fields()) {
        if (inner.isSerialized) ReadValue(*inner.type, inner.In(value), &inner);
      }
    } else if (type.kind == TypeKind::Pointer && !type.setAsset) {
      // What a pointer holds is judged by the pointer's own field, and an empty one is skipped.
      // Pointers with a setAsset aren't followed.
      if (const engine::Any held = type.getPointee(value)) ReadValue(*held.GetType(), held.Address(), field);
    } else if (type.forEach) {
      // Items keep the field of their list, so a list of strings whose name ends in "LocId" is
      // checked id by id.
      type.forEach(value, [&](const void*, const void* item) { ReadValue(*type.item, item, field); });
    }
  }

  void ReadText(const std::string& text, const engine::Field& field) {
    // The marks go before the name: a field "signLocId" that is marked as a graphic is looked up
    // among the graphics and not among the texts. Text without a fitting mark or name is left
    // alone.
    if (field.marks.Find<SearchLocalizationGraphicLocId>()) {
      Expect(lookup.LocalizationGraphicLookup().contains(text), "graphic", text);
    } else if (field.marks.Find<SearchSupportedLanguageCode>()) {
      Expect(Data::DataAccessor::GetData<DataAssetLocalizationSupportedLanguages>()->GetInfoFromCode(text), "language",
             text);
    } else if (field.marks.Find<SearchLocalizationLocId>() || field.name == "locId" || field.name.ends_with("LocId")) {
      ExpectText(text);
    }
  }

  void ExpectText(const std::string& locId) { Expect(LocalizationManager::HasText(locId), "text", locId); }

  // An empty id means that nothing was chosen, which is no flaw.
  void Expect(bool exists, const std::string& kind, const std::string& id) {
    if (!exists && !id.empty()) flaws.push_back(file + ": there is no " + kind + " " + id);
  }

  // Spares these files only the search for words in labels. Their ids are still checked.
  bool IsForDevelopers() const {
    const std::string path = engine::ToLower(file);
    return engine::Contains(path, "gallery") || engine::Contains(path, "samples");
  }

  const DataAssetLocalizationGlobalLookup& lookup = *Data::DataAccessor::GetData<DataAssetLocalizationGlobalLookup>();
  const engine::Regex tag{"<[^>]*>"};
  // Two letters in a row, of any script, make a word. So "x2" passes, and so does a single letter.
  const engine::Regex word{R"(\p{L}\p{L})"};
  std::string file;
  std::vector<std::string> flaws;
};

using TextsInAssets = GameFixture;

TEST_F(TextsInAssets, TheGamesAreSound) {
  Start();
  EXPECT_THAT(Data::FindFlawsInTables(), IsEmpty());
  EXPECT_THAT(Proofreader::FlawsBelow(""), IsEmpty());
}

TEST_F(TextsInAssets, WordsAndUnknownIdsInTemplatesAreFound) {
  // Three of the four children are flawed. The price passes, since only "x2" is left of it without
  // its tag, and the matcher below allows no fourth flaw.
  WriteAsset("cellar/Door.template", R"({ name: "Door", children: [
    { template: "ui/Button", text: "door_opne" },
    { template: "ui/Text", name: "Sign", Label: { text: "Keep out" } },
    { template: "ui/Text", name: "Price", Label: { text: "<color=#FFAA00>x2" } },
    { template: "ui/Text", LocalizationHandlerText: { useWildcard: true, wildcardInfo: "door_creak" } },
  ] })");
  EXPECT_THAT(Proofreader::FlawsBelow("cellar"),
              UnorderedElementsAre(HasSubstr("no text door_opne"), HasSubstr("Keep out"), HasSubstr("door_creak")));
}

TEST_F(TextsInAssets, FlawedTextsAreFoundByLine) {
  WriteAsset("data/texts/cellar.texts", R"(category Cellar
    languages en-US | de-DE
    cellar_sound | {0:N0} for ()t, {{free}} | ()t lang {0}, Größe „1“ …
    cellar_price | {0} coins | {1} Münzen
    cellar_share | ()% more | () mehr
    cellar_sign | Door | 扉
    cellar_forgotten | Later |
    wildcard cellar_drip
    consent_accept | Accept | Jawohl
  )");
  // This table names only en-US, so its row can be read, but it lacks the German that the other
  // table has.
  WriteAsset("data/texts/attic.texts", "category Attic\nlanguages en-US\nattic_dust | Dust");
  // The files are written before the start, so that the tables take them in.
  Start();
  EXPECT_THAT(Data::FindFlawsInTables(),
              UnorderedElementsAre(
                  HasSubstr("attic: line 3: attic_dust lacks de-DE"), HasSubstr("line 4: cellar_price"),
                  HasSubstr("line 5: cellar_share"), HasSubstr("font lacks: 扉"), HasSubstr("line 7: cellar_forgotten"),
                  HasSubstr("line 8: no id is cellar_drip"), HasSubstr("consent_accept stands in another place")));

  WriteAsset("loft.texts", "category Loft\nlanguages en-US | de-DE\n\nloft_beam | Beam");
  EXPECT_THAT(
      [] { Resources::LoadEveryKind("loft"); },
      testing::ThrowsMessage<engine::Error>(HasSubstr("loft.texts: line 4: loft_beam needs one text for each")));
}

}  // namespace
}  // namespace Zorv::Localization
