// Turns a withdraw record into the packet that travels as its request's post data.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorv::Security {

namespace Quillbrook {
class SimpleAES;
}

class PostDataEncryption {
 public:
  // The packet's JSON, different each time. A deployment without a key gives none, and an error in the log.
  static std::optional<std::string> EncryptPostData(std::string_view recordJson);

 private:
  static const Quillbrook::SimpleAES* EncryptorInstance();
};

}  // namespace Zorv::Security
