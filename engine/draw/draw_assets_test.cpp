// Textures, sprites, sheets, fonts and materials, from bytes and from files.
#include <SDL_image.h>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/draw/font.h"
#include "engine/draw/picture_taking.h"
#include "engine/draw/sprite_sheet.h"
#include "engine/draw/surface.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"

namespace engine {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

class DrawAssetsTest : public EngineFixture {
 protected:
  // Reads through AssetFile rather than Resources, so the raw bytes of a file just saved can go to
  // Texture::Decode or, under another name, to WriteAsset.
  std::string BytesOf(const std::string& file) const {
    std::shared_ptr<Asset> unused;
    return AssetFile(file, folder / file, unused).Contents();
  }
};

TEST_F(DrawAssetsTest, ABackdropIsNotDrawnLargerThanItSays) {
  const auto backdrop = Sprite::FromSvg(R"(<svg width="100" height="10" data-largest-side="800"></svg>)");
  // Asked for 2000 texels across, the drawing stops at the 800 of its data-largest-side.
  EXPECT_EQ(backdrop->TexelsFor({2000, 200}).width, 800);
}

TEST_F(DrawAssetsTest, ADrawingIsForgottenOnlyWhenOutOfSightAndRoomIsShort) {
  const auto shown = Sprite::FromSvg(R"(<svg width="10" height="10"/>)");
  const auto hidden = Sprite::FromSvg(R"(<svg width="10" height="10"/>)");
  // Asking for texels also counts as showing the sprite, so each look at a mark keeps that drawing
  // in use. The cast allows a mark to be painted straight into the kept pixels.
  const auto pixelsOf = [](const Sprite& sprite) { return const_cast<Pixel*>(sprite.TexelsFor({32, 32}).Row(0)); };
  // A mark lasts until the sprite is drawn anew.
  *pixelsOf(*shown) = *pixelsOf(*hidden) = kWhitePixel;

  // With ample room, three frames out of sight don't cost the hidden drawing its mark.
  for (int frame = 0; frame < 3; ++frame) Sprite::ForgetDrawingsBeyond(1'000'000);
  EXPECT_EQ(*pixelsOf(*hidden), kWhitePixel);
  for (int frame = 0; frame < 3; ++frame) {
    // This look is what keeps `shown` in sight in each frame; without it the sprite would be as
    // forgettable as `hidden`, even though there is no room at all.
    EXPECT_EQ(*pixelsOf(*shown), kWhitePixel);
    Sprite::ForgetDrawingsBeyond(0);
  }
  // The drawing has no content, so a fresh one is clear: 0 means that the marked pixels were
  // dropped.
  EXPECT_EQ(*pixelsOf(*hidden), 0U);
}

TEST_F(DrawAssetsTest, WhatOnlyAPictureHasShownIsForgottenWithIt) {
  const auto hat = Sprite::FromSvg(R"(<svg width="10" height="10"/>)");
  const auto coat = Sprite::FromSvg(R"(<svg width="10" height="10"/>)");
  const auto pixelsOf = [](const Sprite& sprite) { return const_cast<Pixel*>(sprite.TexelsFor({32, 32}).Row(0)); };
  // Both sprites are first shown between Begin and End, which ties their drawings to the picture
  // until something else shows them.
  PictureTaking::Begin();
  *pixelsOf(*hat) = *pixelsOf(*coat) = kWhitePixel;
  PictureTaking::End();
  pixelsOf(*coat);  // The floor shows it too.
  PictureTaking::ForgetDrawings();
  // The coat is checked for its old mark, the hat for a fresh and therefore clear drawing.
  EXPECT_EQ(*pixelsOf(*coat), kWhitePixel);
  EXPECT_EQ(*pixelsOf(*hat), 0U);
}

TEST_F(DrawAssetsTest, APictureComesBackFromItsPngTheRightWayUp) {
  const Color glass{1, 0.5F, 0, 0.5F};
  Texture written(3, 2);
  // Paints (1, 0) and (2, 0) only. Row 1 stays clear, so a picture read upside down would fail at
  // the very first pixel compared.
  written.SetPixels(1, 0, std::array{glass, Color::White()});
  written.SavePng(folder / "a.png");
  WriteAsset("pictures/a.png", BytesOf("a.png"));

  const auto read = Resources::Load<Texture>("pictures/a");
  EXPECT_THAT(read->GetPixel(1, 0), LooksLike(glass));
  EXPECT_THAT(read->GetPixel(2, 0), LooksLike(Color::White()));
  EXPECT_THAT(read->GetPixel(2, 1), LooksLike(Color::Clear()));
  EXPECT_EQ(Resources::Load<Sprite>("pictures/a")->Size(), (Vec2{3, 2}));

  // The width is 3, so x = 3 is the first column outside, and two pixels from x = 2 would run one
  // past the end.
  EXPECT_THROW(read->GetPixel(3, 0), Error);
  EXPECT_THROW(read->SetPixels(2, 0, std::array{glass, glass}), Error);
  EXPECT_THROW(read->SavePng(folder / "no/such/folder.png"), Error);
}

TEST_F(DrawAssetsTest, JpegIsReadAndOtherBytesAreRefusedWithAReason) {
  Texture(16, 8, {0, 0.5F, 1, 1}).SavePng(folder / "a.png");
  IMG_SaveJPG(Surface(IMG_Load((folder / "a.png").c_str())).get(), (folder / "a.jpg").c_str(), 95);
  EXPECT_THAT(Texture::Decode(BytesOf("a.jpg"))->GetPixel(15, 7), LooksLike(Color{0, 0.5F, 1, 1}));

  // No bytes, a drawing instead of a picture, and two files cut short. A PNG's signature and
  // header take 33 bytes, so 40 leave its size readable but not its pixels.
  for (const std::string& bytes : {std::string(), std::string("<svg width='1' height='1'/>"),
                                   BytesOf("a.png").substr(0, 40), BytesOf("a.jpg").substr(0, 40)}) {
    EXPECT_THAT([&] { Texture::Decode(bytes); }, ThrowsMessage<Error>(HasSubstr("The picture")));
  }
}

// Both decoders would take gigabytes for these, and fill them.
TEST_F(DrawAssetsTest, APictureThatClaimsAHugeSizeIsRefusedBeforeItIsDecoded) {
  // Both formats put the high byte first: 0x75 * 256 + 0x30 = 30000.
  const std::string huge("\x75\x30", 2);  // 30000
  Texture(16, 8).SavePng(folder / "a.png");
  IMG_SaveJPG(Surface(IMG_Load((folder / "a.png").c_str())).get(), (folder / "a.jpg").c_str(), 95);
  std::string png = BytesOf("a.png");
  // A PNG keeps its width in bytes 16 to 19 and its height in 20 to 23. The upper two bytes of
  // each are zero for a 16 by 8 picture, so replacing the lower two is enough. The header's
  // checksum no longer fits, so the size must be judged before that is.
  png.replace(18, 2, huge).replace(22, 2, huge);
  std::string jpeg = BytesOf("a.jpg");
  // After the two bytes of the frame marker come two of length and one of precision, then height
  // and width with two bytes each: hence 5 and 4.
  jpeg.replace(jpeg.find("\xff\xc0") + 5, 4, huge + huge);
  for (const std::string& bytes : {png, jpeg}) {
    EXPECT_THAT([&] { Texture::Decode(bytes); }, ThrowsMessage<Error>(HasSubstr("too large: 900000000 pixels")));
  }
}

TEST_F(DrawAssetsTest, ASpriteShowsItsRectangleOfATextureAsThatIsNow) {
  const auto texture = std::make_shared<Texture>(8, 8);
  const auto sprite = Sprite::FromTexture(texture, {4, 2, 2, 3});
  // Painted after the sprite was made, to show that the sprite holds no earlier copy. Texture
  // pixel (5, 4) is column 5 - 4 = 1 and row 4 - 2 = 2 of the rectangle.
  texture->SetPixel(5, 4, Color::White());
  const Texels texels = sprite->TexelsFor({20, 30});
  // Unlike a drawing, a texture isn't scaled to the size asked for: 2 by 3 texels come back for 20
  // by 30.
  EXPECT_EQ(std::pair(texels.width, texels.height), std::pair(2, 3));
  EXPECT_EQ(texels.Row(2)[1], kWhitePixel);
  // 4 + 5 = 9 reaches past the texture's width of 8.
  EXPECT_THROW(Sprite::FromTexture(texture, {4, 2, 5, 3}), Error);
}

TEST_F(DrawAssetsTest, ADrawingStatesItsBorderPivotAndSizeInTheWorld) {
  // `stroke-width` stands before `width` and must not be taken for it; a unit and single quotes
  // have to be understood too.
  WriteAsset("a.svg", R"(<?xml version="1.0"?><svg stroke-width="3" width="40px" height='20' data-border="1 2 3 4"
      data-pivot="0.25 0" data-pixels-per-unit="10"/>)");
  const auto sprite = Resources::Load<Sprite>("a");
  // 40 by 20 at 10 pixels per unit is 4 by 2, and a pivot at a quarter of the width puts the left
  // side at -1.
  EXPECT_EQ(sprite->Bounds(), (Rect{-1, 0, 4, 2}));
  EXPECT_EQ(sprite->Border().top, 2);
  EXPECT_EQ(sprite->Border().right, 3);
  EXPECT_GE(sprite->TexelsFor({400, 200}).width, 400);

  // In turn: another element, no size, a size in percent, a pivot with one number, and borders
  // that need 5 + 5 = 10 of a width of 9.
  for (const char* flawed :
       {"<g/>", "<svg/>", R"(<svg width="100%" height="9"/>)", R"(<svg viewBox="0 0 9 9" data-pivot="1"/>)",
        R"(<svg viewBox="0 0 9 9" data-border="5 0 5 0"/>)"}) {
    EXPECT_THROW(Sprite::FromSvg(flawed), Error) << flawed;
  }
}

TEST_F(DrawAssetsTest, ASheetFindsSpritesByNumberAndName) {
  WriteAsset("icons/ore.svg", R"(<svg viewBox="0 0 9 9"/>)");
  // The empty first place still counts, so "icons/ore" has number 1; its name is the last part of
  // its path.
  WriteAsset("sheet.asset", R"({ $type: "SpriteSheet", sprites: [null, "icons/ore"] })");
  const auto sheet = Resources::Load<SpriteSheet>("sheet");
  ASSERT_NE(sheet->At(1), nullptr);
  EXPECT_EQ(sheet->Find("ore"), sheet->At(1));
  EXPECT_EQ(sheet->At(2), nullptr);
  EXPECT_EQ(sheet->Find("gem"), nullptr);
}

TEST_F(DrawAssetsTest, FontsMeasureWithKerning) {
  const Font& font = *Font::Bold();
  EXPECT_LT(font.Kerning('A', 'V'), -0.01F);
  // Measures are whole thousandths of the font size, so two of them are allowed for rounding.
  EXPECT_NEAR(font.Kerning('H', 'H'), 0, 0.002F);
  EXPECT_FLOAT_EQ(font.Width(U"AV"), font.Advance('A') + font.Kerning('A', 'V') + font.Advance('V'));
  EXPECT_GT(font.Width(U"Mine"), Font::Medium()->Width(U"Mine"));
  EXPECT_NEAR(font.Ascent() + font.Descent(), font.LineHeight(), 0.01F);
  EXPECT_FALSE(font.Has(U'鉱'));
  EXPECT_FALSE(font.Shape(U'鉱').Empty());

  WriteAsset("lost.asset", R"({ $type: "Font", file: "lost.ttf" })");
  // Loading alone doesn't open the file; the first measurement does, and the error names it.
  EXPECT_THAT([] { Resources::Load<Font>("lost")->Ascent(); }, ThrowsMessage<Error>(HasSubstr("lost.ttf")));
}

TEST_F(DrawAssetsTest, MaterialsKnowTheirPropertiesByTheNumberOfTheName) {
  WriteAsset("title.asset", R"({ $type: "Material", color: "#00ff00",
      properties: { _OutlineWidth: 0.125, _OutlineColor: "#ff0000", _ShadowOffset: [1, -2] } })");
  const auto material = Resources::Load<Material>("title");
  // The asset's `color` field and the property `_Color` are one and the same value.
  EXPECT_EQ(material->GetColor(PropertyId("_Color")), (Color{0, 1, 0, 1}));
  EXPECT_EQ(material->Effects().outlineWidth, 0.125F);
  EXPECT_EQ(material->Effects().outlineColor, (Color{1, 0, 0, 1}));
  EXPECT_EQ(material->Effects().shadowOffset, (Vec2{1, -2}));
  EXPECT_EQ(material->GetFloat(PropertyId("_Unset")), 0);

  const auto copy = material->Copy();
  // Changing the copy must leave the material it came from as it was.
  copy->SetColor(PropertyId("_Color"), Color::Black());
  EXPECT_EQ(copy->MainColor(), Color::Black());
  EXPECT_EQ(material->MainColor(), (Color{0, 1, 0, 1}));
}

}  // namespace
}  // namespace engine
