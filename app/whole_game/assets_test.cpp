// Every file below assets/ loads. The test stands here because only the whole program knows every type.
#include "engine/assets/resources.h"
#include "engine/draw/font.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_file.h"
#include "game/data/store/data_rules.h"
#include "testing/game_fixture.h"

namespace app {
namespace {

namespace fs = std::filesystem;
using engine::Resources;
using testing::HasSubstr;

// Does what an asset otherwise puts off until its first use.
void Use(const engine::Asset& asset) {
  if (const auto* scene = dynamic_cast<const engine::SceneFile*>(&asset)) {
    // In a scene, so that one root finds another.
    const auto home = std::make_shared<engine::SceneData>();
    home->trunk = engine::Object::MakeTrunk(home.get());
    scene->BuildBelow(*home->trunk);
  } else if (const auto* sprite = dynamic_cast<const engine::Sprite*>(&asset)) {
    sprite->TexelsFor({16, 16});
  } else if (const auto* font = dynamic_cast<const engine::Font*>(&asset)) {
    font->Shape('A');
  }
}

class AssetsTest : public GameFixture {
 protected:
  std::vector<std::string> FlawsBelow(const fs::path& root) {
    std::vector<std::string> flaws;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root)) {
      const fs::path file = entry.path().lexically_relative(root);
      if (entry.is_directory() || file.filename() == "README.md") continue;
      try {
        if (!HasFormat(file.extension())) throw engine::Error("no format reads it");
        for (const auto& asset : Resources::LoadEveryKind(fs::path(file).replace_extension().string())) Use(*asset);
      } catch (const std::exception& error) {
        flaws.push_back(file.string() + ": " + error.what());
      }
    }
    return flaws;
  }

 private:
  // Asked of an empty file that stands alone, since a stray file may share its path with a sound one.
  bool HasFormat(const std::string& ending) {
    const std::string path = "probes/" + ending + "/empty";
    WriteAsset(path + ending, "");
    try {
      return !Resources::LoadEveryKind(path).empty();
    } catch (const engine::Error&) {
      return true;
    }
  }
};

TEST_F(AssetsTest, EveryFileLoadsAndEverySceneBuilds) {
  EXPECT_THAT(FlawsBelow(Resources::Locate("palette.asset").parent_path()), testing::IsEmpty());
}

TEST_F(AssetsTest, EveryTableKeepsItsRules) {
  Start();
  EXPECT_THAT(Zorv::Data::FindFlawsInTables(), testing::IsEmpty());
}

TEST_F(AssetsTest, FlawsAndStrayFilesAreFound) {
  WriteAsset("Cellar.scene", R"([{ name: "Door", Button: { onKlick: [] } }])");
  WriteAsset("Door.template", R"({ name: "Door", Image: { sprite: "sprites/nothing" } })");
  WriteAsset("note.txt", "Sound.");
  WriteAsset("note.text", "Stray.");
  WriteAsset("README.md", "");
  fs::copy(folder / "overlay", folder / "written");
  EXPECT_THAT(FlawsBelow(folder / "written"),
              testing::UnorderedElementsAre(HasSubstr("onKlick"), HasSubstr("sprites/nothing"),
                                            "note.text: no format reads it"));
}

}  // namespace
}  // namespace app
