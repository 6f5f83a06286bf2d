// Which offer of a subscription a player gets.
#include "engine/text/culture.h"
#include "game/store/subscriptions/subscription_groups_manager.h"
#include "game/store/subscriptions/subscription_offer_helper.h"
#include "game/store/subscriptions/subscription_offer_manager.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/condition_fixture.h"

namespace Zorv::Purchasing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// One offer group with a base offer of two plans and two sub offers, each behind a lever of its
// own, so that a test decides by pulling levers which sub offers are available. Assets and remote
// tables have to be written before StartWithStore, which starts the game.
class SubscriptionOffersTest : public Conditions::ConditionFixture {
 protected:
  SubscriptionOffersTest() {
    WriteAsset("data/store/Subscriptions.asset",
               R"({ $type: "SubscriptionsSettings", remoteJsonData: "subscriptions", data: {
      groupsSettings: { groups: [
        ["Base", [["Extended", "com.quillworks.sub01extended"], ["Regular", "com.quillworks.sub01"]]],
        ["ResubOffer", [["Regular", "com.quillworks.resub01"]]]] },
      offerSettings: { subscriptionOfferGroups: [{ groupId: "DavizedePass",
        baseOffer: ["com.quillworks.sub01", ["com.quillworks.sub01extended"]],
        subOffers: [
          { subscriptionProductId: "com.quillworks.resub01", otherOfferProductIds: ["com.quillworks.resub01extended"], offerConditionId: "First" },
          { subscriptionProductId: "com.quillworks.freetrialsub01", offerConditionId: "Second" }] }] } } })");
    // Each condition hangs on one lever, and the sub offers name these conditions by id.
    WriteConditions(
        R"(["First", "ALL", { CriterionLever: "first" }], ["Second", "ALL", { CriterionLever: "second" }])");
  }

  // The terms are appended to the line of sub01 alone: " free P1W" makes it "5 every P1M free
  // P1W". Of the others, resub01 has a lower first price and freetrialsub01 a free week; the two
  // extended plans have neither.
  void StartWithStore(const std::string& baseTerms = "") {
    WriteAsset(
        "outside/store_products.txt",
        "com.quillworks.sub01 = 5 every P1M" + baseTerms +
            "\ncom.quillworks.sub01extended = 30 every P1Y\ncom.quillworks.resub01 = 5 every P1M first 2 P1M 1\n"
            "com.quillworks.resub01extended = 30 every P1Y\ncom.quillworks.freetrialsub01 = 5 every P1M free P1W");
    Start();
    Play(1);
  }
  // No offer and an offer without products both become an empty list, so IsEmpty doesn't tell them
  // apart.
  static std::vector<std::string> IdsOf(const std::optional<SubscriptionOfferInfo>& offer) {
    std::vector<std::string> ids;
    if (offer) {
      for (const auto& info : offer->AvailableSubscriptionDetailedInfos) ids.push_back(info.ProductId);
    }
    return ids;
  }
  static std::vector<std::string> Special() {
    return IdsOf(SubscriptionOfferManager::TryGetSpecialOffer("DavizedePass"));
  }
};

TEST_F(SubscriptionOffersTest, TheFirstIsChosenWhoseProductsAllCostLessAtFirst) {
  StartWithStore();
  // No lever is pulled, so no sub offer is available, and neither base plan has a free or
  // introductory period.
  EXPECT_THAT(Special(), IsEmpty());
  Pull("first", true);
  EXPECT_THAT(Special(), IsEmpty()) << "One of the two plans costs what it always does.";
  // The first sub offer is still tried first and still fails on its extended plan, so the choice
  // passes to the second.
  Pull("second", true);
  EXPECT_THAT(Special(), ElementsAre("com.quillworks.freetrialsub01"));
  // The product belongs to a sub offer, yet it leads to the group and from there to the base
  // offer.
  EXPECT_THAT(IdsOf(SubscriptionOfferManager::TryGetBaseOfferFromProductId("com.quillworks.resub01")),
              ElementsAre("com.quillworks.sub01", "com.quillworks.sub01extended"));
  // This product is in no group, so there is nothing to return.
  EXPECT_FALSE(SubscriptionOfferManager::TryGetSpecialFromBaseProductId("com.quillworks.gempack1"));
}

TEST_F(SubscriptionOffersTest, ElseThosePlansOfTheBaseOfferThatDo) {
  // Only sub01 gets the free week. The extended plan drops out of the base offer, and the rest is
  // still offered.
  StartWithStore(" free P1W");
  EXPECT_THAT(Special(), ElementsAre("com.quillworks.sub01"));
}

TEST_F(SubscriptionOffersTest, PlansAreRankedByTheStoresNumberAndNotByItsText) {
  // Turkish writes decimals with a comma, so prices as text look different here. Ranked as text,
  // "5" would also come after "30"; as numbers 30 is the dearest.
  engine::Culture::SetCurrent("tr-TR");
  StartWithStore();
  const auto offer = SubscriptionOfferManager::TryGetBaseOfferFromGroup("DavizedePass");
  EXPECT_EQ(offer->GetMostValuableProductInfo().ProductId, "com.quillworks.sub01extended");
  EXPECT_EQ(offer->GetLeastValuableProductInfo().ProductId, "com.quillworks.sub01");
}

TEST_F(SubscriptionOffersTest, GroupsKnowTheirPlansInOrder) {
  StartWithStore();
  // The extended plan comes first because the settings list it first, not because of its price.
  EXPECT_EQ(SubscriptionGroupsManager::TryGetFirstProductInGroup("Base"), "com.quillworks.sub01extended");
  EXPECT_THAT(*SubscriptionGroupsManager::TryGetAllProductsInGroupContainingProductId("com.quillworks.sub01"),
              ElementsAre("com.quillworks.sub01extended", "com.quillworks.sub01"));
  EXPECT_EQ(SubscriptionGroupsManager::TryGetProductTier("com.quillworks.sub01")->tierId, "Regular");
  EXPECT_EQ(SubscriptionGroupsManager::TryGetGroup("freetrial"), nullptr);
}

TEST_F(SubscriptionOffersTest, ARemoteTableMayWriteIdsAsPlainTextsAndHaveAPlanInSeveralOffers) {
  // One sub offer gives its id as a plain text and the other as an object with a value; both have
  // to be read alike.
  services::RemoteConfigTable::Set(
      "subscriptions",
      R"({ "offerSettings": { "subscriptionOfferGroups": [{ "groupId": "DavizedePass", )"
      R"("baseOffer": { "subscriptionProductId": "com.quillworks.sub01", "otherOfferProductIds": ["com.quillworks.sub01extended"] }, )"
      R"("subOffers": [{ "subscriptionProductId": "com.quillworks.freetrialsub01", "alwaysAvailable": true, "offerConditionId": "", )"
      R"("otherOfferProductIds": ["com.quillworks.sub01extended"] }, )"
      R"({ "subscriptionProductId": { "value": "com.quillworks.resub01" }, "alwaysAvailable": true }] }] } })");
  StartWithStore();
  // Both sub offers are always available, so no lever is needed. The first contains the extended
  // plan, which has no introductory period, and is passed over for the second.
  EXPECT_THAT(Special(), ElementsAre("com.quillworks.resub01"));
  // The extended plan is in the base offer and in a sub offer but is listed once, at its first
  // place.
  EXPECT_THAT(*SubscriptionOfferManager::TryGetAllProductsInGroupContainingProduct("com.quillworks.sub01"),
              ElementsAre("com.quillworks.sub01", "com.quillworks.sub01extended", "com.quillworks.freetrialsub01",
                          "com.quillworks.resub01"));
}

TEST_F(SubscriptionOffersTest, AGroupOfOffersWithoutItsIdHasNoProducts) {
  // Takes the place of the constructor's asset and leaves out groupId.
  WriteAsset("data/store/Subscriptions.asset", R"({ $type: "SubscriptionsSettings", data: {
    offerSettings: { subscriptionOfferGroups: [{ baseOffer: ["com.quillworks.sub01", []] }] } } })");
  StartWithStore();
  // The search goes by the products of the groups and not by their ids, so it must cope with a
  // missing id. Nothing was bought, so nothing is owned.
  EXPECT_FALSE(SubscriptionOfferManager::TryGetOwnedProduct("com.quillworks.sub01"));
}

TEST_F(SubscriptionOffersTest, AnOfferThatWasSeenStaysForEightHours) {
  StartWithStore();
  // The helper doesn't ask the store about an id, so any text will do as a product.
  EXPECT_TRUE(SubscriptionOfferHelper::IsOfferValid("a"));
  SubscriptionOfferHelper::StartOfferTimer("a");
  CloseAndReopen(3600);
  Start();
  // This second start must change nothing: eight hours less the 3600 seconds away leave seven,
  // where a new timer would show eight again.
  SubscriptionOfferHelper::StartOfferTimer("a");
  EXPECT_NEAR(SubscriptionOfferHelper::GetTimeRemaining("a"), 7 * 3600, 10) << "It is started once.";
  // Uses up the seven hours that are left.
  Leave(7 * 3600);
  Play(1);
  EXPECT_FALSE(SubscriptionOfferHelper::IsOfferValid("a"));
  CloseAndReopen();
  Start();
  // By now only the saved list can tell that the offer had its time, and it has to outlast the
  // restart to prevent a new timer.
  SubscriptionOfferHelper::StartOfferTimer("a");
  EXPECT_FALSE(SubscriptionOfferHelper::IsOfferValid("a")) << "Once its time has run out it doesn't come back.";
}

}  // namespace
}  // namespace Zorv::Purchasing
