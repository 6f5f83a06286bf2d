/*
 * Checks that DeepCopy behaves like a save followed by a load, in what it keeps and in what it
 * loses, and that text survives a trip through the clipboard.
 */
#include "game/framework/types/copy_helper.h"

#include "testing/game_fixture.h"

namespace Zorv::Helper::CopyHelper {
namespace {

struct Row {
  virtual ~Row() = default;
  int price = 1;
  static void Describe(engine::TypeOf<Row>& type) { type.Field("price", &Row::price); }
};

struct SaleRow : Row {
  static void Describe(engine::TypeOf<SaleRow>& type) { type.Base<Row>(); }
};
const engine::Registered<SaleRow> registered;

using CopyHelperTest = GameFixture;

TEST_F(CopyHelperTest, ACopyHasTheShapeOfItsSourceAndSharesNothingWithIt) {
  const std::shared_ptr<Row> row = std::make_shared<SaleRow>();
  row->price = 5;
  const auto copy = DeepCopy(std::vector{row, row});
  EXPECT_NE(copy.at(0), row);
  // The source held one object twice, and so does the copy: shared pointers stay shared among
  // themselves.
  EXPECT_EQ(copy.at(0), copy.at(1));
  EXPECT_EQ(dynamic_cast<SaleRow&>(*copy.at(0)).price, 5);
}

TEST_F(CopyHelperTest, ACopyHoldsOnlyWhatASaveWould) {
  // The source is the next float above 1, about 1.00000012, which seven digits round to 1.
  EXPECT_EQ(DeepCopy(1 + 0x1p-23f), 1.0f);
  // Here the pointer is the outermost value, so it comes back as a plain Row; inside the vector
  // above, the derived type was kept.
  EXPECT_EQ(std::dynamic_pointer_cast<SaleRow>(DeepCopy<std::shared_ptr<Row>>(std::make_shared<SaleRow>())), nullptr);
  EXPECT_THROW(DeepCopy(std::shared_ptr<Row>()), engine::Error);
}

TEST_F(CopyHelperTest, TextGoesThroughTheClipboard) {
  CopyTextToClipboard("player-7");
  EXPECT_EQ(GetClipboardContents(), "player-7");
}

}  // namespace
}  // namespace Zorv::Helper::CopyHelper
