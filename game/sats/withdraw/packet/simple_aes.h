// The cipher of the withdraw packet.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/bytes.h"
#include "engine/types/type_of.h"

namespace Zorv::Security::Quillbrook {

struct WithdrawRequestPacket {
  std::string data;  // The scrambled cipher text: numbers, each followed by a comma.
  std::string iv;    // "0,17,255,..."
  std::string hash;  // The MD5 digest of the key, written like the iv.

  static void Describe(engine::TypeOf<WithdrawRequestPacket>& type);
};

// The backend undoes each step, so none can change on this side alone.
class SimpleAES {
 public:
  SimpleAES(engine::Bytes key, std::string keyText) : key(std::move(key)), keyText(std::move(keyText)) {}
  // With the settings of assets/deployment/; none when one is missing or malformed.
  static std::optional<SimpleAES> FromSettings();

  // What is not ASCII becomes "?".
  WithdrawRequestPacket Encrypt(std::string_view text, engine::ByteView iv) const;
  std::string Scramble(std::string_view base64) const;

 private:
  engine::Bytes key;
  std::string keyText;
};

}  // namespace Zorv::Security::Quillbrook
