/*
 * Checks, through the focus and the current overlay, what a player sees on leaving the game: a
 * bare page that closes by itself, a published page that stays until "Back", and no page for what
 * can't be opened.
 */
#include "services/device/system_links_stand_in.h"

#include "engine/loop/focus.h"
#include "services/outside.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using engine::Focus;
using testing::HasSubstr;

class SystemLinksTest : public GameFixture {
 protected:
  SystemLinksStandIn& links = Get<SystemLinksStandIn>();
};

TEST_F(SystemLinksTest, APageTakesTheFocusForTheTimeSet) {
  links.secondsAway = 10;
  links.OpenAddress("HTTPS://example.com/terms");
  // 9.9 and then 0.2 seconds lie on either side of the 10 set above.
  Play(9.9);
  EXPECT_FALSE(Focus::Has());
  EXPECT_EQ(engine::SystemOverlay::Current()->message, "HTTPS://example.com/terms");
  Play(0.2);
  EXPECT_TRUE(Focus::Has());
}

TEST_F(SystemLinksTest, TheBrowserShowsAPublishedPageUntilItIsRead) {
  const auto read = [&](const std::string& address) {
    links.OpenAddress(address);
    // Far longer than the 3 seconds of secondsAway, so a page that closed by itself would be gone
    // by now.
    Play(60);
    // Copied, because the press closes the page.
    const engine::Overlay page = *engine::SystemOverlay::Current();
    engine::SystemOverlay::Press("Back");
    Step(2);
    return page;
  };
  EXPECT_EQ(read("https://pages.mine.example/canary").title, "The smallest miner");
  const engine::Overlay german = read("https://pages.mine.example/canary?lang=de-DE");
  EXPECT_EQ(german.title, "Der kleinste Bergmann");
  EXPECT_THAT(german.message, HasSubstr("1986"));
  EXPECT_THAT(read("https://pages.mine.example/../remote_config").message, HasSubstr("can't be reached"));
  Outside::SetOnline(false);
  EXPECT_THAT(read("https://pages.mine.example/canary").message, HasSubstr("can't be reached"));
}

TEST_F(SystemLinksTest, OpensOnlyKnownSchemesAndInstalledApps) {
  // "http" lacks the colon, and the last has "https:" in its middle, where it doesn't count.
  for (const char* address : {"", "http", "file:///etc/passwd", "javascript:https://"}) {
    EXPECT_THROW(links.OpenAddress(address), engine::Error) << address;
  }
  EXPECT_FALSE(links.StartApp("com.example.other"));
  Step(2);
  // Two frames are enough for a page to take the focus, as the same Step(2) below shows, so none
  // was opened here.
  EXPECT_TRUE(Focus::Has());

  links.installedApps.insert("com.example.other");
  EXPECT_TRUE(links.StartApp("com.example.other"));
  Step(2);
  EXPECT_FALSE(Focus::Has());
}

}  // namespace
}  // namespace services
