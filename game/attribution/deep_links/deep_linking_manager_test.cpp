#include "game/attribution/deep_links/deep_linking_manager.h"

#include "services/analytics/attribution_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Zorv::DeepLinking {
namespace {

using services::SystemLinksStandIn;
using testing::ElementsAre;
using testing::HasSubstr;

class DeepLinkTest : public ConsentingFixture {
 protected:
  static std::optional<DeepLinkInfo> Last(DeepLinkType type) {
    return DeepLinkingManager::TryGetLastTriggeredDeepLinkInfo(type);
  }

  // The base, and then each parameter.
  static std::string Follow(const std::string& link) {
    services::Get<SystemLinksStandIn>().SendLink(link);
    Step(2);
    const DeepLinkInfo info = Last(DeepLinkType::Direct).value();
    std::string text = info.LinkBaseUrl;
    for (const auto& [name, value] : info.LinkParameters) text += " [" + name + ":" + value + "]";
    return text;
  }
};

TEST_F(DeepLinkTest, ALinkIsTakenApartAndWhatCannotBeReadIsSkipped) {
  Start();
  // A repeated name keeps its first value, a piece without exactly one '=' is dropped, and an
  // escape that can't be decoded stays as written. Even an empty link is stored.
  const std::pair<const char*, const char*> cases[] = {
      {"mine://shop?a=1&b=x%20y", "mine://shop [a:1] [b:x y]"},
      {"mine://shop?a=1&a=2", "mine://shop [a:1]"},
      {"mine://shop?flag&& &c=3&x=1=2", "mine://shop [c:3]"},
      {"mine://shop?", "mine://shop"},
      {"?a=%zz", "?a=%zz [a:%zz]"},
      {"", ""},
      {"mine://map", "mine://map"},
  };
  for (const auto& [link, pieces] : cases) EXPECT_EQ(Follow(link), pieces);
  // A warning is given for a link, not for a piece: "flag" and "x=1=2" share one, and the two
  // links without a colon give the others.
  EXPECT_THAT(Logged(engine::LogLevel::Warning), testing::Contains(HasSubstr("deep link is malformed")).Times(3));
}

TEST_F(DeepLinkTest, TheLinkThatStartedTheGameIsKeptForThisRunOnly) {
  // Set before Start, because the direct listener reads it once, while it is initialised.
  services::Get<SystemLinksStandIn>().startLink = "mine://shop";
  Start();
  EXPECT_EQ(Last(DeepLinkType::Direct).value().RawLink, "mine://shop");
  EXPECT_FALSE(Last(DeepLinkType::Deferred));

  KillAndReopen();
  Start();
  // The last links are held in memory and not saved, so a new run begins without them.
  EXPECT_FALSE(Last(DeepLinkType::Direct));
}

TEST_F(DeepLinkTest, ALinkFromBeforeTheInstallationIsAnnouncedAsDeferred) {
  services::Get<services::AttributionStandIn>().deferredLink = "mine://gift?from=ada";
  std::vector<std::string> heard;
  DeepLinkingManager::DeepLinkActivatedAction() += [&](const DeepLinkInfo& info) { heard.push_back(info.RawLink); };
  // Adjust starts only after consent, and the deferred link comes through it. That puts the gift
  // ahead of the shop link in the list.
  StartAndConsent();
  Follow("mine://shop");

  EXPECT_THAT(heard, ElementsAre("mine://gift?from=ada", "mine://shop"));
  // The direct link that came later hasn't displaced this one, since each type has its own entry.
  EXPECT_EQ(Last(DeepLinkType::Deferred).value().LinkParameters.at("from"), "ada");
}

}  // namespace
}  // namespace Zorv::DeepLinking
