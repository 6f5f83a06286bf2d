/*
 * Builds the withdraw packet from a text in fixed steps: ASCII, AES in CBC mode, Base64, and then
 * a scramble into decimal numbers. FromSettings reads the AES key and the scramble's key text and
 * gives a cipher only when both are usable. The iv travels in the packet as plain decimals, beside
 * a digest of the key.
 */
#include "game/sats/withdraw/packet/simple_aes.h"

#include <charconv>

#include "engine/assets/resources.h"
#include "engine/storage/aes_cbc.h"
#include "engine/storage/digest.h"
#include "engine/storage/encoding.h"
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"

namespace Zorv::Security::Quillbrook {
namespace {

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

constexpr std::string_view base64Characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=";

std::string Setting(std::string_view path) {
  const auto setting = engine::Resources::Load<engine::TextAsset>(path);
  // A missing file and an empty one both give "". Trimming keeps a line break at the end of the
  // file from spoiling the key's length.
  return setting ? engine::Trim(setting->text) : "";
}

std::optional<engine::Bytes> ParseKey(std::string_view digits) {
  // Two hex digits for each byte. The exact length also keeps the pointer in the loop within the
  // text.
  if (digits.size() != 2 * engine::kAesKeySize) return std::nullopt;
  engine::Bytes key(engine::kAesKeySize);
  const char* pair = digits.data();
  for (std::uint8_t& byte : key) {
    // from_chars stops at the first character that is no hex digit, so comparing the end catches
    // "x7" as well as "7x", which would otherwise pass as 7.
    if (std::from_chars(pair, pair + 2, byte, 16).ptr != pair + 2) return std::nullopt;
    pair += 2;
  }
  return key;
}

std::string ToAscii(std::string_view text) {
  std::string ascii;
  for (std::size_t position = 0; position < text.size();) {
    const char32_t character = engine::NextCodePoint(text, position);
    // Works by code point and not by byte: a letter of two bytes in UTF-8 gives one "?".
    ascii += character < 0x80 ? static_cast<char>(character) : '?';
  }
  return ascii;
}

std::string DecimalList(engine::ByteView bytes) {
  std::vector<std::string> numbers;
  for (const std::uint8_t byte : bytes) numbers.push_back(std::to_string(byte));
  return engine::Join(numbers, ",");
}

// Unsigned, so that the scramble's sums and products wrap around as the backend's 32-bit integers do.
std::uint32_t IndexOf(char character) {
  const std::size_t index = base64Characters.find(character);
  if (index == base64Characters.npos) {
    kLog.Info(std::string("Not a Base64 character: ") + character);
  }
  // A character that is not found turns from npos into 2^32 - 1, which acts as -1 in the wrapping
  // sums; it is logged but does not stop the scramble.
  return static_cast<std::uint32_t>(index);
}

}  // namespace

void WithdrawRequestPacket::Describe(engine::TypeOf<WithdrawRequestPacket>& type) {
  type.Field("data", &WithdrawRequestPacket::data)
      .Field("iv", &WithdrawRequestPacket::iv)
      .Field("hash", &WithdrawRequestPacket::hash);
}

std::optional<SimpleAES> SimpleAES::FromSettings() {
  std::optional<engine::Bytes> key = ParseKey(Setting("deployment/withdraw_key"));
  std::string keyText = Setting("deployment/texture_encryption_caesar");
  // An empty key text has to be refused here, because Scramble takes a remainder by its length.
  if (!key || keyText.empty()) return std::nullopt;
  return SimpleAES(std::move(*key), std::move(keyText));
}

WithdrawRequestPacket SimpleAES::Encrypt(std::string_view text, engine::ByteView iv) const {
  const engine::Bytes encrypted = engine::EncryptAesCbc(engine::AsBytes(ToAscii(text)), key, iv);
  // The digest is of the key's decimal list, such as "0,1,2", and not of its raw bytes.
  return {
      .data = Scramble(engine::ToBase64(encrypted)), .iv = DecimalList(iv), .hash = engine::Md5Hex(DecimalList(key))};
}

std::string SimpleAES::Scramble(std::string_view base64) const {
  std::uint32_t total = 0;
  // The sum over the whole key text is the weight of the first place; each later place weighs one
  // more.
  for (const char character : keyText) total += IndexOf(character);

  std::string scrambled;
  for (std::uint32_t i = 0; i < base64.size(); ++i) {
    // With key text "D" (3) and input "BC" (1, 2) the total is 3: 3 * (3 + 1) = 12 and 4 * (3 + 2)
    // = 20, giving "12,20,". A short key text starts over by the remainder.
    const std::uint32_t value = (total + i) * (IndexOf(keyText[i % keyText.size()]) + IndexOf(base64[i]));
    // Printed as signed, so a value of 2^31 or more comes out negative.
    scrambled += std::to_string(static_cast<std::int32_t>(value)) + ",";
  }
  return scrambled;
}

}  // namespace Zorv::Security::Quillbrook
