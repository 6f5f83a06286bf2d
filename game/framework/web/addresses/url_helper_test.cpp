// Building and reading queries.
#include "game/framework/web/addresses/url_helper.h"

#include <gmock/gmock.h>

namespace Zorv::Web {
namespace {

TEST(UrlHelper, BuildsAnEscapedQueryInTheMapsOrder) {
  EXPECT_EQ(UrlHelper::BuildUrl("page/", {}), "page/");
  EXPECT_EQ(UrlHelper::BuildUrl("page", {{"", "x"}, {"z", "b c"}, {"a&", ""}, {"u", "é+/-._~"}}),
            "page?z=b%20c&a%26=&u=%C3%A9%2B%2F-._~");
}

TEST(UrlHelper, ReadsOnlyProperPairsAndTheFirstOfAKey) {
  const std::pair<const char*, QueryParameters> cases[] = {
      {"a=1", {}},
      {"page?", {}},
      {"page?a=1&& &a=2&b=1=2&c&d=", {{"a", "1"}, {"d", ""}}},
      {"?%c3%A9=a+b%20%3D?&odd=%zz%4", {{"é", "a+b =?"}, {"odd", "%zz%4"}}},
  };
  for (const auto& [url, read] : cases) EXPECT_EQ(UrlHelper::ParseParameters(url), read) << url;
}

TEST(UrlHelper, TheBaseEndsAtAQuestionMarkThatIsNotTheFirstCharacter) {
  EXPECT_EQ(UrlHelper::GetBaseUrl("page?a=1?b"), "page");
  for (const char* whole : {"", "page", "?a=1"}) EXPECT_EQ(UrlHelper::GetBaseUrl(whole), whole);
}

}  // namespace
}  // namespace Zorv::Web
