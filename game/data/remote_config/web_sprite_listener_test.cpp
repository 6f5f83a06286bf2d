// Pictures from the local server, on an image and in the caches.
#include "game/data/remote_config/web_sprite_listener.h"

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/storage/digest.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/ui/image.h"
#include "game/framework/web/pictures/web_image_manager.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"
#include "testing/remote_table.h"

namespace Zorv::Web {
namespace {

const std::string kRuby = services::kPicturesAddress + std::string("ruby.png");
const std::string kOpal = services::kPicturesAddress + std::string("opal.png");

class WebSpriteListenerTest : public GameFixture {
 protected:
  WebSpriteListenerTest() { Start(); }

  static services::LocalServer& Server() { return services::Get<services::LocalServer>(); }

  // Its child "Spinner" shows from the beginning of a download, and "Broken" after a failure.
  static engine::Object& Picture(const std::string& url, const std::string& moreFields = "") {
    // The further fields are placed between two others, so they must end in a comma. The events do
    // the showing: the listener itself knows nothing of the image or the two children.
    return Build(R"({ name: "Picture", Image: {}, WebSpriteListener: { url: ")" + url + R"(", )" + moreFields + R"(
        fetchingSpriteEvent: { target: "Spinner", call: "Object.SetActive", value: true },
        gotSpriteEvent: { call: "Image.SetSprite" },
        failedToGetSpriteEvent: { target: "Broken", call: "Object.SetActive", value: true } },
      children: [{ name: "Spinner", active: false }, { name: "Broken", active: false }] })");
  }

  // Compares with the texture cached for the address, so a picture from another address doesn't
  // count. The sprite is checked first, since an image may have none yet.
  static bool Shows(engine::Object& picture, const std::string& url) {
    const auto& shown = picture.Get<engine::Image>()->Sprite();
    return shown && shown->Texture() == WebImageManager::TryGetCachedTexture(url);
  }

  // Ends the run but keeps the files, so what is found afterwards without a download came from
  // disk.
  void Restart() {
    KillAndReopen();
    Start();
  }
};

TEST_F(WebSpriteListenerTest, APictureAppearsAndIsShownFromDiskNextTime) {
  engine::Object& first = Picture(kRuby);
  // The first step starts the component and its download; the answer comes with the second.
  Step();
  EXPECT_TRUE(first.FindChild("Spinner")->IsActiveSelf());
  EXPECT_FALSE(Shows(first, kRuby));
  Step();
  ASSERT_TRUE(Shows(first, kRuby));
  SavePicture(*WebImageManager::TryGetCachedTexture(kRuby), "web_picture");
  // The file is named after the hash of the address, not after the picture.
  EXPECT_TRUE(engine::Files::Exists(engine::Folders::PersistentData() / (engine::Sha256Hex(kRuby) + ".png")));

  Restart();
  engine::Object& second = Picture(kRuby);
  // One step is enough from disk, and the spinner never shows.
  Step();
  EXPECT_TRUE(Shows(second, kRuby));
  EXPECT_FALSE(second.FindChild("Spinner")->IsActiveSelf());
  // Gives a stray request time to reach the server before the requests are counted.
  Play(1);
  EXPECT_EQ(Server().TimesAsked(kRuby), 0);
}

TEST_F(WebSpriteListenerTest, ADamagedFileIsLoggedAndDownloadedAgain) {
  // Begins like a PNG but breaks off, and lies just where the cache looks for ruby's file.
  engine::Files::WriteText(WebImageManager::GetTextureFilePath(kRuby), "\x89PNG torn");
  engine::Object& picture = Picture(kRuby);
  Step(2);
  EXPECT_TRUE(Shows(picture, kRuby));
  EXPECT_THAT(TakeErrors(), testing::Contains("Failed to load cached texture from persistent data. Filename: " +
                                              engine::Sha256Hex(kRuby)));
  Restart();
  // Found without a download after the restart, so a whole file has replaced the torn one.
  EXPECT_TRUE(WebImageManager::TryGetCachedSprite(kRuby));
}

TEST_F(WebSpriteListenerTest, APictureThatCannotBeKeptIsShownAllTheSame) {
  // A folder in the file's place makes saving fail. That costs one logged error, but the picture
  // still reaches the screen from memory.
  engine::Files::MakeFolders(WebImageManager::GetTextureFilePath(kRuby));
  engine::Object& picture = Picture(kRuby);
  Step(2);
  EXPECT_TRUE(Shows(picture, kRuby));
  EXPECT_EQ(TakeErrors().size(), 1);
}

TEST_F(WebSpriteListenerTest, WhatIsNoPictureFailsAndIsNotCached) {
  // The request itself succeeds here; it is the content that can't be read as a picture.
  Server().Route(kRuby, {.body = "<html>"});
  engine::Object& picture = Picture(kRuby);
  Step(2);
  EXPECT_TRUE(picture.FindChild("Broken")->IsActiveSelf());
  EXPECT_FALSE(WebImageManager::HasImage(kRuby));
}

TEST_F(WebSpriteListenerTest, AnAddressThatChangesDuringTheDownloadWins) {
  Server().AnswerLate(1);
  engine::Object& picture = Picture(kRuby);
  // Half of the one-second delay has passed, so ruby's answer is still on its way when the address
  // changes.
  Play(0.5);
  picture.Get<WebSpriteListener>()->ManuallySetUrl(kOpal);
  // Long enough for ruby's late answer and then for opal's own delayed download.
  Play(3);
  EXPECT_TRUE(Shows(picture, kOpal));

  // The empty text brings back the scene's address. Ruby's answer was cached although it came too
  // late to be shown, so no step is needed.
  picture.Get<WebSpriteListener>()->ManuallySetUrl("");
  EXPECT_TRUE(Shows(picture, kRuby));
}

// Both downloads wait while the line is cut. Destroying one picture withdraws its request, so once
// the line is mended only ruby is asked for.
TEST_F(WebSpriteListenerTest, WaitsForTheLineUnlessItIsDestroyed) {
  Server().CutTheLine();
  engine::Object& patient = Picture(kRuby);
  engine::Object& gone = Picture(kOpal);
  Play(1);
  gone.Destroy();
  Play(1);
  Server().MendTheLine();
  Play(1);
  EXPECT_TRUE(Shows(patient, kRuby));
  EXPECT_EQ(Server().TimesAsked(kOpal), 0);
}

TEST_F(WebSpriteListenerTest, FollowsARemoteAddress) {
  // The fixture has already started a game, so this one is ended first and the table installed
  // before the next start.
  KillAndReopen();
  const auto remote = RemoteTable::Install();
  Start();
  engine::Object& picture = Picture("unused", R"(useRemoteUrl: true, remoteUrl: ["banner", ")" + kRuby + R"("],)");
  // Nothing has been delivered yet, so the address shown is the default of the remote value, not
  // the scene's "unused".
  Step(2);
  EXPECT_TRUE(Shows(picture, kRuby));
  remote->Deliver({{"banner", kOpal}});
  Step();
  EXPECT_TRUE(Shows(picture, kOpal));
}

}  // namespace
}  // namespace Zorv::Web
