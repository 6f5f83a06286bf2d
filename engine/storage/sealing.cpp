/*
 * Turns texts into packets of nonce, encrypted text and tag, and back, with OpenSSL's AES-256-GCM.
 * Seal builds a packet around a fresh nonce and Unseal decodes one; both hand it to TurnPacket,
 * which cuts it into its parts for RunCipher to work on in place. The key is read or made when
 * `state` is first used and stays in memory, which lets KeepSealingKey write its file again.
 */
#include "engine/storage/sealing.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/base/log.h"
#include "engine/storage/encoding.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/secure_random.h"

namespace engine {
namespace {

// After the prefix come, in Base64: nonce, encrypted text, tag.
constexpr std::string_view kPrefix = "sealed:";
constexpr std::size_t kKeySize = 32;
// The length that OpenSSL assumes for GCM. Another one would have to be set on the cipher first.
constexpr std::size_t kNonceSize = 12;
constexpr std::size_t kTagSize = 16;

// A file of the wrong length is set aside and a new key made. What was sealed under the old key
// can't be opened with the new one.
Bytes ReadOrMakeKey() {
  const Files::Path file = Folders::SealingKeyFile();
  if (Files::Exists(file)) {
    Bytes key = Files::ReadBytes(file);
    if (key.size() == kKeySize) return key;
    Log::Error("The sealing key is damaged, and was set aside as " + Files::SetAside(file).string());
  }
  Bytes key = SecureRandomBytes(kKeySize);
  Files::WriteSecret(file, key);
  return key;
}

struct State {
  Bytes key = ReadOrMakeKey();
};
constinit Static<State> state;

enum class Direction { Decrypt, Encrypt };

// Turns `text` in place. Encrypting fills the tag in; decrypting checks it.
bool RunCipher(Direction direction, ByteView nonce, std::string_view label, std::span<std::uint8_t> text,
               std::span<std::uint8_t> tag) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> owner(EVP_CIPHER_CTX_new(),
                                                                              EVP_CIPHER_CTX_free);
  EVP_CIPHER_CTX* cipher = owner.get();
  const bool encrypt = direction == Direction::Encrypt;
  int count = 0;
  // Empty input is skipped, as its pointer may be null. Input without an output is the label: GCM
  // covers it with the tag but doesn't encrypt it.
  const auto feed = [&](std::uint8_t* output, ByteView input) {
    return input.empty() || EVP_CipherUpdate(cipher, output, &count, input.data(), static_cast<int>(input.size())) == 1;
  };
  const auto passTag = [&](int way) { return EVP_CIPHER_CTX_ctrl(cipher, way, kTagSize, tag.data()) == 1; };

  if (!cipher || EVP_CipherInit(cipher, EVP_aes_256_gcm(), state->key.data(), nonce.data(), encrypt) != 1) return false;
  // GCM takes the label before any of the text.
  if (!feed(nullptr, AsBytes(label)) || !feed(text.data(), text)) return false;
  // The tag must be known before the final call, which compares it. By then the text is already
  // decrypted in place, so a caller must discard it on false.
  if (!encrypt && !passTag(EVP_CTRL_GCM_SET_TAG)) return false;
  if (EVP_CipherFinal(cipher, text.data() + text.size(), &count) != 1) return false;
  // When encrypting, the tag exists only after the final call.
  return !encrypt || passTag(EVP_CTRL_GCM_GET_TAG);
}

// The packet must have at least 28 bytes, or the length would wrap around. For "gold" it has 32:
// nonce 0 to 11, text 12 to 15, tag 16 to 31.
std::span<std::uint8_t> TextOf(Bytes& packet) {
  return std::span(packet).subspan(kNonceSize, packet.size() - kNonceSize - kTagSize);
}

bool TurnPacket(Direction direction, Bytes& packet, std::string_view label) {
  const std::span whole(packet);
  return RunCipher(direction, whole.first(kNonceSize), label, TextOf(packet), whole.last(kTagSize));
}

}  // namespace

std::string Seal(std::string_view text, std::string_view label) {
  // Drawn anew for each text: GCM loses its protection if a nonce is used twice under one key.
  Bytes packet = SecureRandomBytes(kNonceSize);
  packet.resize(kNonceSize + text.size() + kTagSize);
  std::copy(text.begin(), text.end(), TextOf(packet).begin());
  if (!TurnPacket(Direction::Encrypt, packet, label)) throw Error("The system can't encrypt.");
  return std::string(kPrefix) + ToBase64(packet);
}

void KeepSealingKey() {
  const Files::Path file = Folders::SealingKeyFile();
  // Does nothing if this run hasn't used the key, so no key is made just to be kept.
  if (state.IfMade() && !Files::Exists(file)) Files::WriteSecret(file, state->key);
}

bool IsSealed(std::string_view stored) { return stored.starts_with(kPrefix); }

std::optional<std::string> Unseal(std::string_view stored, std::string_view label) {
  if (!IsSealed(stored)) return std::nullopt;
  std::optional<Bytes> packet = FromBase64(stored.substr(kPrefix.size()));
  // Makes sure that TextOf can cut the packet.
  if (!packet || packet->size() < kNonceSize + kTagSize) return std::nullopt;
  if (!TurnPacket(Direction::Decrypt, *packet, label)) return std::nullopt;
  return std::string(AsText(TextOf(*packet)));
}

}  // namespace engine
