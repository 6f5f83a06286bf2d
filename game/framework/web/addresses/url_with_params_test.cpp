// Addresses with parameters, from data and from remote configuration.
#include "game/framework/web/addresses/url_with_params.h"

#include "engine/assets/authored_reader.h"
#include "game/data/remote_config/remote_url_with_params.h"
#include "game/framework/web/addresses/url_container.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Web {

// Has a value once the test gives it one.
class ParameterTestLogin : public General::Parameters::ParameterOf<std::string> {
 public:
  // Stores the value before reporting, so a listener that reads it during the event gets the new
  // one. The callback arrives in OnInitialize, so the address must have made its parameters first.
  void LogIn(std::string value) {
    id = std::move(value);
    report();
  }
  // An empty string counts as no value, which keeps the address waiting.
  bool HasParameter() const override { return !id.empty(); }
  std::string Value() override { return id; }

 private:
  // The expected queries show the table's key instead, such as user or a.
  std::string GetKey() const override { return "login"; }
  void OnInitialize(engine::Action<> onUpdated) override { report = onUpdated; }
  void OnDispose() override {}

  std::string id;
  engine::Action<> report;
};
// Lets authored text name the class as Zorv.Web.ParameterTestLogin. An unregistered name would be
// left out like Zorv.Nobody below.
static const engine::Registered<ParameterTestLogin> registered;

namespace {

class UrlWithParamsTest : public GameFixture {
 protected:
  static UrlWithParams Authored(const std::string& text) {
    UrlWithParams url;
    engine::AuthoredReader().Read(engine::TypeFor<UrlWithParams>(), &url, engine::Json::ParseAuthored(text));
    return url;
  }

  // The place counts in the order in which the parameters were made. A place beyond the list or a
  // parameter of another class throws, which fails the test at once.
  static ParameterTestLogin& Login(const UrlWithParams& url, int place) {
    return dynamic_cast<ParameterTestLogin&>(*url.GetCachedParameters().at(place));
  }

  // Collects the events in one string, so a single comparison checks their number and their order.
  std::string heard;
  const engine::Action<> ready = [this] { heard += " ready"; };
  const engine::Action<> updated = [this] { heard += " updated"; };
};

TEST_F(UrlWithParamsTest, JoinsItsSourcesInOrderAndLeavesOutWhatDoesNotApply) {
  const std::string tables = R"(
    baseUrl: "https://hub.example/",
    parameterValueStrings: { game: "idle mine" },
    parameterValueClassTypes: { dev: "Zorv.General.Parameters.ParameterDevMode", lost: "Zorv.Nobody",
                                user: "Zorv.Web.ParameterTestLogin" },
    parameterValueInfoStrings: {
      store: { limitToPlatforms: true, limitedToPlatforms: ["IPhone", "Android"], parameterValue: "phone" },
      desk: { limitToPlatforms: true, limitedToPlatforms: ["Linux"], parameterValue: "1" } },
    parameterValueInfoClassTypes: {
      os: { parameterType: "Zorv.General.Parameters.ParameterAppPlatform" },
      never: { limitToPlatforms: true, parameterType: "Zorv.General.Parameters.ParameterOS" } })";
  // The extra tables are still switched off. The unknown class behind lost disappears, while user
  // stays with an empty value because its class exists but nobody has logged in.
  EXPECT_EQ(Authored("{" + tables + "}").GetQueryString(), "game=idle%20mine&dev=False&user=");

  UrlWithParams url = Authored("{ enableExtraParameterOptions: true," + tables + "}");
  url.AddRuntimeAddedParam("tab", "1");
  url.AddRuntimeAddedParam("tab", "2");
  // With the extra tables on, store applies because the platform is Android, and desk drops out as
  // it is limited to Linux. The entry never is limited too but lists no platform, so it applies
  // nowhere. The second value for tab has replaced the first.
  EXPECT_EQ(url.GetFormattedUrl(),
            "https://hub.example/?game=idle%20mine&store=phone&dev=False&user=&os=Android&tab=2");

  // Within the runtime table a repeated key just overwrites, but os already comes from a parameter
  // class, and a clash between two sources throws.
  url.AddRuntimeAddedParam("os", "again");
  EXPECT_THROW(url.GetFormattedUrl(), engine::Error);
}

TEST_F(UrlWithParamsTest, IsReadyOnceWhenTheLastParameterHasItsValue) {
  // With no parameters there is nothing to wait for, so ready comes during the call and without an
  // update.
  UrlWithParams("page").InitializeCachedParameters(ready, updated);
  EXPECT_EQ(std::exchange(heard, ""), " ready");

  UrlWithParams url = Authored(
      R"({ parameterValueClassTypes: { a: "Zorv.Web.ParameterTestLogin", b: "Zorv.Web.ParameterTestLogin" } })");
  url.InitializeCachedParameters(ready, updated);
  Login(url, 0).LogIn("1");
  EXPECT_EQ(heard, " updated");
  Login(url, 1).LogIn("2");
  // The login before this one completed the set and so dropped both subscribers. This third one is
  // not heard, yet its value still reaches the query as b=3.
  Login(url, 1).LogIn("3");
  EXPECT_EQ(heard, " updated updated ready");
  EXPECT_EQ(url.GetQueryString(), "a=1&b=3");
}

TEST_F(UrlWithParamsTest, ItsOwnerMayLetGoOfItOnceItIsReady) {
  auto url = std::make_unique<UrlWithParams>(
      Authored(R"({ baseUrl: "page", parameterValueClassTypes: { a: "Zorv.Web.ParameterTestLogin" } })"));
  // The callback takes the address out of url and destroys it at the end of the statement, while
  // the ready event is still being raised. The update must therefore not touch the address after
  // that.
  url->InitializeCachedParameters([&] { heard = std::exchange(url, nullptr)->GetFormattedUrl(); }, {});
  Login(*url, 0).LogIn("1");
  EXPECT_EQ(heard, "page?a=1");
}

TEST_F(UrlWithParamsTest, ARemoteAddressCanStandInAnAsset) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  RemoteUrlWithParams url;
  engine::AuthoredReader().Read(engine::TypeFor<RemoteUrlWithParams>(), &url,
                                engine::Json::ParseAuthored(R"(["hub_url", { baseUrl: "old" }])"));
  url.AllParamsReadyAction() += ready;
  EXPECT_EQ(url.Value()->GetFormattedUrl(), "old");
  // The delivery alone is enough for ready to be heard; this test never calls
  // InitializeCachedParameters. The new address has no parameters to wait for.
  remote->Deliver({{"hub_url", R"({"baseUrl":"new"})"}});
  EXPECT_EQ(heard, " ready");
}

TEST_F(UrlWithParamsTest, ARemoteAddressIsPreparedAgainWhenItChanges) {
  const auto remote = RemoteTable::Install();
  Start();
  Step();
  RemoteUrlWithParams url("hub_url", UrlWithParams("old"));
  url.AllParamsReadyAction() += ready;
  url.ParamValueUpdatedAction() += updated;
  url.InitializeCachedParameters();
  EXPECT_EQ(std::exchange(heard, ""), " ready");

  // Remote JSON writes a table as a list of Key and Value pairs, with the class name wrapped in an
  // object.
  remote->Deliver({{"hub_url", R"({"baseUrl":"new","parameterValueClassTypes":
                                   [{"Key":"user","Value":{"value":"Zorv.Web.ParameterTestLogin"}}]})"}});
  EXPECT_FALSE(url.AllUrlParamsReady());
  Login(*url.Value(), 0).LogIn("7");
  // The subscriptions were made on the remote address before the delivery and still work for the
  // parameters of its replacement. The delivery itself raised nothing, since user had no value
  // yet.
  EXPECT_EQ(heard, " updated ready");
  EXPECT_EQ(url.Value()->GetFormattedUrl(), "new?user=7");
}

TEST_F(UrlWithParamsTest, OnlyADevelopmentBuildTakesTheDebugAddress) {
  EXPECT_EQ((UrlContainer{"live", "debug", false}.Url()), "live");
  engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
  EXPECT_EQ((UrlContainer{"live", "debug", false}.Url()), "debug");
  // The last field set to true keeps the live address even in a development build.
  EXPECT_EQ((UrlContainer{"live", "debug", true}.Url()), "live");
}

}  // namespace
}  // namespace Zorv::Web
