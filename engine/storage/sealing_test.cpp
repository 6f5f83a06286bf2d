// Sealed texts, and the digests, encodings and identifiers beside them.
#include "engine/storage/sealing.h"

#include "engine/storage/digest.h"
#include "engine/storage/encoding.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/guid.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using SealingTest = EngineFixture;

TEST_F(SealingTest, OpensOnlyUnalteredAndUnderItsLabel) {
  const std::string sealed = Seal("a token", "login");
  EXPECT_EQ(Unseal(sealed, "login"), "a token");
  // An empty text comes back as an empty text, which is not the same as none.
  EXPECT_EQ(Unseal(Seal("")), "");
  // The same text and label give another result, because the nonce is new.
  EXPECT_NE(sealed, Seal("a token", "login"));
  EXPECT_EQ(Unseal(sealed, "receipt"), std::nullopt);
  // "a token" makes a packet of 12 + 7 + 16 = 35 bytes, so the last group of four Base64
  // characters carries only two bytes and has bits to spare. That group is left out; each
  // character before it must matter, the prefix included.
  for (std::size_t i = 0; i + 4 < sealed.size(); ++i) {
    std::string altered = sealed;
    // Always a different character, also where an "A" already stands.
    altered[i] = altered[i] == 'A' ? 'B' : 'A';
    EXPECT_EQ(Unseal(altered, "login"), std::nullopt) << i;
    EXPECT_EQ(Unseal(sealed.substr(0, i), "login"), std::nullopt) << i;
  }
}

TEST_F(SealingTest, TheKeyIsPrivateAndBelongsToOneInstallation) {
  using std::filesystem::perms;
  const std::string sealed = Seal("a token");
  EXPECT_EQ(std::filesystem::status(Folders::SealingKeyFile()).permissions(), perms::owner_read | perms::owner_write);

  KillAndReopen();
  EXPECT_EQ(Unseal(sealed), "a token");
  // Forgets the key in memory. Otherwise the other folder would go on with the first one's key.
  DropStatics();
  Folders::Open(folder / "other");
  EXPECT_EQ(Unseal(sealed), std::nullopt);
}

TEST(Digest, MatchesThePublishedVectors) {
  EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Md5Hex("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Base64, MatchesThePublishedVectorsAndRefusesTheRest) {
  // Endings with two, one and no padding signs; the last case needs both "+" and "/".
  const std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foobar", "Zm9vYmFy"}, {"\xfb\xff", "+/8="}};
  for (const auto& [plain, encoded] : cases) {
    EXPECT_EQ(ToBase64(AsBytes(plain)), encoded);
    EXPECT_EQ(AsText(FromBase64(encoded).value()), plain);
  }
  // Padding too short, a lone character that can't fill a byte, a character after the padding, and
  // a space.
  for (const char* bad : {"Zg=", "Z===", "Zg=a", "Zm 8"}) EXPECT_EQ(FromBase64(bad), std::nullopt) << bad;
}

TEST(Guid, IsEmptyOrRandomInTheStandardForm) {
  EXPECT_TRUE(Guid().IsEmpty());
  EXPECT_NE(Guid::New(), Guid::New());
  // The fixed 4 marks a random identifier, and 8, 9, a or b its variant.
  EXPECT_THAT(Guid::New().ToString(),
              testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
}

}  // namespace
}  // namespace engine
