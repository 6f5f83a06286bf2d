/*
 * Turns a record's JSON into the JSON of an enciphered packet, with one cipher that is built from
 * the deployment's settings and shared by all calls.
 */
#include "game/sats/withdraw/packet/post_data_encryption.h"

#include "engine/json/plain_record.h"
#include "engine/storage/aes_cbc.h"
#include "engine/storage/secure_random.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/withdraw/packet/simple_aes.h"

namespace Zorv::Security {
namespace {

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

struct State {
  // The settings are read when this state is built and not for each packet; empty means that one
  // was missing or malformed.
  std::optional<Quillbrook::SimpleAES> encryptor = Quillbrook::SimpleAES::FromSettings();
};
constinit engine::Static<State> state;

}  // namespace

const Quillbrook::SimpleAES* PostDataEncryption::EncryptorInstance() {
  return state->encryptor ? &*state->encryptor : nullptr;
}

std::optional<std::string> PostDataEncryption::EncryptPostData(std::string_view recordJson) {
  const Quillbrook::SimpleAES* encryptor = EncryptorInstance();
  if (!encryptor) {
    kLog.Error("Withdrawals need the cipher's two settings: see assets/deployment/README.md.");
    return std::nullopt;
  }
  // Each call draws a new iv of one block, so that equal records do not give equal cipher text.
  return engine::ToPlainJson(encryptor->Encrypt(recordJson, engine::SecureRandomBytes(engine::kAesBlockSize)));
}

}  // namespace Zorv::Security
