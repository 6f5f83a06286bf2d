#include "services/vuz/vuz_stand_in.h"

#include "engine/net/http.h"
#include "engine/platform/system_overlay.h"
#include "services/device/system_links_stand_in.h"
#include "services/vuz/vuz_accounts.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using namespace VuzAccounts;
using testing::HasSubstr;

// The example of RFC 7636.
constexpr const char* kVerifier = "dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk";
constexpr const char* kChallenge = "E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM";

class VuzStandInTest : public GameFixture {
 protected:
  static std::string Fetch(const std::string& address) { return engine::Http::GetBlocking(address).body; }
};

TEST_F(VuzStandInTest, ACodeWorksOnceSoonAndOnlyWithItsVerifier) {
  const std::string code = IssueCode("digger", kChallenge);
  EXPECT_EQ(OwnerOf(RedeemCode(code, kVerifier).value().accessToken)->gamerTag, "digger");
  EXPECT_FALSE(RedeemCode(code, kVerifier));

  const std::string stolen = IssueCode("digger", kChallenge);
  EXPECT_FALSE(RedeemCode(stolen, "a guess"));
  EXPECT_FALSE(RedeemCode(stolen, kVerifier));

  const std::string old = IssueCode("digger", kChallenge);
  KillAndReopen(kCodeMinutes * 60);
  EXPECT_FALSE(RedeemCode(old, kVerifier));
}

TEST_F(VuzStandInTest, TokensExpireAndNoneStandsInForAnother) {
  const Tokens tokens = IssueTokens("rookie");
  EXPECT_FALSE(OwnerOf("foreign") || OwnerOf(tokens.refreshToken) || Refresh(tokens.accessToken));
  KillAndReopen((kAccessTokenHours - 1) * 3600);
  EXPECT_TRUE(OwnerOf(tokens.accessToken));
  KillAndReopen(3600);
  EXPECT_FALSE(OwnerOf(tokens.accessToken));

  EXPECT_EQ(OwnerOf(Refresh(tokens.refreshToken).value().accessToken)->gamerTag, "rookie");
  EXPECT_FALSE(Refresh(tokens.refreshToken));
}

TEST_F(VuzStandInTest, ThePageLetsNobodyLogInForAnotherAddressOrWithoutAProofKey) {
  Start();
  const auto buttonsFor = [](const std::string& rest) {
    Get<SystemLinksStandIn>().OpenAddress(std::string(kVuzLoginPageAddress) +
                                          "?scope=user&client_id=lantern-hollow&response_type=code&state=s&" + rest);
    Step(2);
    const std::size_t count = engine::SystemOverlay::Current()->buttons.size();
    engine::SystemOverlay::Press("Cancel");
    return count;
  };
  const std::string proof = "&code_challenge_method=S256&code_challenge=" + std::string(kChallenge);
  EXPECT_EQ(buttonsFor("redirect_uri=lanternhollow://vuz-login" + proof), All().size() + 1);
  EXPECT_EQ(buttonsFor("redirect_uri=thief://login" + proof), 1);
  EXPECT_EQ(buttonsFor("redirect_uri=lanternhollow://vuz-login"), 1);
}

TEST_F(VuzStandInTest, AnAddressIsRegisteredUnlessItIsToldToRefuse) {
  const std::string address = std::string(kIpRegistrationAddress) + "A1B2";
  EXPECT_THAT(Fetch(address), HasSubstr(R"("data":{"success":true)"));
  Get<VuzStandIn>().refusesAddresses = true;
  EXPECT_THAT(Fetch(address), HasSubstr(R"("data":{"success":false)"));
}

}  // namespace
}  // namespace services
