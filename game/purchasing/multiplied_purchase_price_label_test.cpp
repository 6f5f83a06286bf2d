// Prices times a factor, in the ways in which stores write them.
#include "game/purchasing/multiplied_purchase_price_label.h"

#include "engine/platform/app_facts.h"
#include "engine/ui/label.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using MultipliedPriceTest = GameFixture;

// The same text is tried under both cultures: "$4.99" doubles in one and is refused in the other,
// where the point separates groups. The doubled 1,099.50 comes back without a group sign.
TEST_F(MultipliedPriceTest, OnlyANumberThatIsSureToBeReadRightIsMultiplied) {
  const struct {
    const char* culture;
    const char* price;
    std::optional<std::string> doubled;
  } cases[] = {{"en-US", "$4.99", "$9.98"},       {"en-US", "$1,099.50", "$2199.00"},
               {"de-DE", "4,99 €", "9,98 €"},     {"de-DE", "1.099,50 €", "2199,00 €"},
               {"en-US", "4,99 €", std::nullopt}, {"de-DE", "$4.99", std::nullopt},
               {"en-US", "Free", std::nullopt},   {"en-US", "$4.99 for 3 months", std::nullopt}};
  for (const auto& [culture, price, doubled] : cases) {
    engine::Platform::Get<engine::AppFacts>().deviceCulture = culture;
    EXPECT_EQ(MultipliedPurchasePriceLabel::TryMultiplyPrice(price, 2), doubled) << price;
    // A factor of 1 gives back even the texts that can't be read.
    EXPECT_EQ(MultipliedPurchasePriceLabel::TryMultiplyPrice(price, 1), price);
  }
}

TEST_F(MultipliedPriceTest, TheLabelGetsItsPriceWithTheCatalogue) {
  WriteAsset("outside/store_products.txt", "lamp = 4.99");
  Start();
  const auto& label = Build(R"({ name: "Was", Label: {}, MultipliedPurchasePriceLabel: {
    productId: "lamp", multiplier: 2, onSetLabel: { call: "Label.SetText" } } })")
                          .Require<engine::Label>();
  Step();
  // The label has started, but the catalogue hasn't come, so the product is still unknown.
  EXPECT_EQ(label.Text(), "####");
  // Gives the catalogue time to come. The label must then change by itself, through its
  // subscription.
  Play(1);
  EXPECT_EQ(label.Text(), "$9.98");
}

TEST_F(MultipliedPriceTest, ALabelThatCannotReadThePriceShowsItAsTheStoreWroteIt) {
  WriteAsset("outside/store_products.txt", "lamp = 4,99");
  Start();
  // Here the catalogue comes before the label is built, so the refresh at its start has to find
  // the price.
  Play(1);
  const auto& label = Build(R"({ name: "Was", Label: {}, MultipliedPurchasePriceLabel: {
    productId: "lamp", multiplier: 2, onSetLabel: { call: "Label.SetText" } } })")
                          .Require<engine::Label>();
  Step();
  // Two digits after the comma are no group of thousands, so nothing is multiplied.
  EXPECT_EQ(label.Text(), "$4,99");
}

}  // namespace
}  // namespace Game::UI
