/*
 * Pins down the packet's format with worked values, then the behaviour of the whole path from
 * settings to JSON. The first two tests build a cipher directly, with a known key and iv, so their
 * results are exact. The other two go through EncryptPostData, where the iv is random and the key
 * comes from an asset.
 */
#include "game/sats/withdraw/packet/post_data_encryption.h"

#include <numeric>

#include "engine/json/plain_record.h"
#include "game/sats/withdraw/packet/simple_aes.h"
#include "testing/engine_fixture.h"

namespace Zorv::Security {
namespace {

using Quillbrook::SimpleAES;
using Quillbrook::WithdrawRequestPacket;
using PostDataEncryptionTest = EngineFixture;

// Gives 0, 1, 2 and so on, a key or iv that is easy to repeat in another tool.
engine::Bytes CountingUp(std::size_t size) {
  engine::Bytes bytes(size);
  std::iota(bytes.begin(), bytes.end(), 0);
  return bytes;
}

TEST_F(PostDataEncryptionTest, TheScrambleMultipliesPlaceAndLettersIn32Bits) {
  // "BC" totals 3, so the places weigh 3, 4 and 5.
  EXPECT_EQ(SimpleAES({}, "BC").Scramble("Aa="), "3,112,325,");
  // 64 * 300000 * 128 is beyond 2^31.
  EXPECT_EQ(SimpleAES({}, std::string(300'000, '=')).Scramble("="), "-1837367296,");
}

TEST_F(PostDataEncryptionTest, ThePacketIsWhatTheOpensslCommandMakesOfTheRecordInAscii) {
  const SimpleAES cipher(CountingUp(32), "lantern");
  // The "ö" becomes one "?", which makes 14 characters; padded they fill one block of 16 bytes, or
  // 24 characters of Base64.
  const WithdrawRequestPacket packet = cipher.Encrypt(R"({"tag":"Jörg"})", CountingUp(16));
  EXPECT_EQ(packet.data, cipher.Scramble("hkaDGfQFn0FSMYDukr6EWA=="));
  EXPECT_EQ(packet.iv, "0,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15");
  EXPECT_EQ(packet.hash, "80b9091f6738872e567d12683d6d1482");
}

TEST_F(PostDataEncryptionTest, TwoPacketsOfOneRecordShareOnlyTheHash) {
  const auto packet = [] {
    return engine::FromPlainJson<WithdrawRequestPacket>(PostDataEncryption::EncryptPostData("{}").value());
  };
  const WithdrawRequestPacket first = packet();
  const WithdrawRequestPacket second = packet();
  EXPECT_NE(first.data, second.data);
  EXPECT_NE(first.iv, second.iv);
  // The hash is taken from the key alone, so neither the iv nor the record changes it.
  EXPECT_EQ(first.hash, second.hash);
}

TEST_F(PostDataEncryptionTest, WithoutAProperKeyThereIsNoPacket) {
  // No key at all, one that is two digits short, and one of the right length whose last character
  // is no hex digit.
  for (const std::string& key : {std::string(), std::string(62, 'a'), std::string(63, 'a') + "x"}) {
    // The cipher is kept once built, so each key needs a fresh start before it is written.
    KillAndReopen();
    WriteAsset("deployment/withdraw_key.txt", key);
    EXPECT_EQ(PostDataEncryption::EncryptPostData("{}"), std::nullopt) << key;
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
  }
}

}  // namespace
}  // namespace Zorv::Security
