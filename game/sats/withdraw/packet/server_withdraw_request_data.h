// What the backend is told of a withdrawal, inside the enciphered packet.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Game::Vuz {

struct ServerWithdrawRequestData {
  // For this player and this device.
  static ServerWithdrawRequestData Create(int sats, std::string transactionId);

  std::string ToJson() const;
  std::string ToJsonWithoutToken() const;

  int amount = 0;  // In millisats.
  std::string platform = "android";
  int withdrawCount = 1;
  int isDev = 0;
  std::string deviceId;
  std::string playfabId;
  std::string gamerTag;
  std::string gamerTagId;
  std::string description = "Quillbrook Withdrawal";
  std::string nonce;  // The transaction id.
  std::string appId;
  std::string versionNumber;
  std::string deviceInfo;
  std::string authToken;  // A secret: never log it.
  std::string timeZone;

  static void Describe(engine::TypeOf<ServerWithdrawRequestData>& type);
};

}  // namespace Game::Vuz
