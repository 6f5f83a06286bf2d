/*
 * Opens a withdraw packet by undoing its layers in turn: JSON with a hash, an iv and a list of
 * numbers, then scrambled base64, then AES-256 in CBC mode, and inside that the record as JSON
 * again. The key and the text for unscrambling come from the deployment's settings. The helpers
 * throw at whatever doesn't fit, and OpenWithdrawPacket turns each such exception into an empty
 * result, so its callers don't learn which layer failed.
 */
#include "services/sats/withdraw_packet.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/assets/resources.h"
#include "engine/storage/digest.h"
#include "engine/storage/encoding.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"

namespace services {
namespace {

using engine::Bytes;
using engine::Json;

// A letter's place is its value in the arithmetic of Unscramble ('A' is 0, 'a' is 26, '0' is 52),
// so the order must match the sender's.
constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/=";
constexpr std::size_t kKeySize = 32;
constexpr std::size_t kBlockSize = 16;

void Require(bool holds) {
  if (!holds) throw engine::Error("The packet doesn't open.");
}

std::string Setting(std::string_view path) {
  const auto setting = engine::Resources::Load<engine::TextAsset>(path);
  Require(setting && !engine::Trim(setting->text).empty());
  return engine::Trim(setting->text);
}

std::string Member(const Json& packet, std::string_view name) {
  Require(packet.Find(name));
  return packet.Find(name)->AsText();
}

// The setting is 64 hex digits, two for each byte: "1f" becomes 31. The length has to be checked
// here, because OpenSSL reads 32 bytes from the pointer without knowing the size.
Bytes Key() {
  const std::string digits = Setting("deployment/withdraw_key");
  Require(digits.size() == 2 * kKeySize);
  Bytes key;
  for (std::size_t at = 0; at < digits.size(); at += 2) key.push_back(std::stoi(digits.substr(at, 2), nullptr, 16));
  return key;
}

// The hash is over the bytes written as decimal numbers, not over the bytes themselves: 1, 31 and
// 255 are hashed as "1,31,255".
std::string HashOf(const Bytes& key) {
  std::string list;
  for (const std::uint8_t byte : key) list += (list.empty() ? "" : ",") + std::to_string(byte);
  return engine::Md5Hex(list);
}

// Of "1,2,3", with or without a last comma.
std::vector<int> Numbers(std::string_view list) {
  std::vector<int> numbers;
  while (!list.empty()) {
    // Without a comma find gives npos, and the first min then takes the whole rest. The second
    // one, below, keeps the removal within the list when no comma follows.
    const std::size_t comma = std::min(list.find(','), list.size());
    numbers.push_back(engine::ParseInt(list.substr(0, comma)).value());
    list.remove_prefix(std::min(comma + 1, list.size()));
  }
  return numbers;
}

// The products may have wrapped around, so each letter is found by trying and not by dividing.
std::string Unscramble(const std::vector<int>& numbers, std::string_view keyText) {
  // A letter outside the alphabet counts as 2^32 - 1, which acts as -1 in these sums.
  const auto indexOf = [](char letter) { return static_cast<std::uint32_t>(kAlphabet.find(letter)); };
  std::uint32_t factor = 0;
  for (const char letter : keyText) factor += indexOf(letter);

  std::string text;
  for (const int number : numbers) {
    // The length of the text so far is the position of the letter, so the key's letters take
    // turns. With the key text "BC" the factor starts at 1 + 2 = 3; the number 12 is 3 * (1 + 3),
    // which gives index 3, a 'D'. Then the factor is 4 and the shift 2, so 8 gives an 'A'.
    const std::uint32_t shift = indexOf(keyText[text.size() % keyText.size()]);
    std::uint32_t index = 0;
    while (index < kAlphabet.size() && factor * (shift + index) != static_cast<std::uint32_t>(number)) ++index;
    // If no index fitted, it is now the alphabet's size, and at() throws.
    text += kAlphabet.at(index);
    ++factor;
  }
  return text;
}

std::string Decipher(const Bytes& enciphered, const Bytes& key, const Bytes& iv) {
  Require(iv.size() == kBlockSize);
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  // The extra block is room that OpenSSL may need while it deciphers. Of 48 bytes, body becomes 32
  // and tail at most 15, since the last block is held back until its padding is checked.
  Bytes plain(enciphered.size() + kBlockSize);
  int body = 0;
  int tail = 0;
  Require(cipher && EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data()) == 1);
  Require(EVP_DecryptUpdate(cipher.get(), plain.data(), &body, enciphered.data(),
                            static_cast<int>(enciphered.size())) == 1);
  Require(EVP_DecryptFinal_ex(cipher.get(), plain.data() + body, &tail) == 1);
  return {plain.begin(), plain.begin() + body + tail};
}

}  // namespace

std::optional<Json> OpenWithdrawPacket(std::string_view packet) {
  try {
    const Json fields = Json::Parse(packet);
    const Bytes key = Key();
    // Compared before anything is deciphered, so a packet made with another key stops here.
    Require(Member(fields, "hash") == HashOf(key));
    const std::vector<int> iv = Numbers(Member(fields, "iv"));
    const std::string base64 =
        Unscramble(Numbers(Member(fields, "data")), Setting("deployment/texture_encryption_caesar"));
    return Json::Parse(Decipher(engine::FromBase64(base64).value(), key, Bytes(iv.begin(), iv.end())));
  } catch (const std::exception&) {
    return std::nullopt;
  }
}

}  // namespace services
