// The pictures of offers, each downloaded once a run.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"

namespace engine {
class Texture;
}

namespace Zorv::EarningHub::V3 {

struct EarnHubTextureDownloadResult {
  static EarnHubTextureDownloadResult Success(std::shared_ptr<engine::Texture> texture) { return {std::move(texture)}; }
  static EarnHubTextureDownloadResult Failure(std::string message) { return {nullptr, std::move(message)}; }

  bool WasSuccessful() const { return Data != nullptr; }

  std::shared_ptr<engine::Texture> Data;
  std::string ErrorMessage;
};

// A picture is kept by its id, whatever address it has later. A download that failed is tried again when next asked
// for.
class EarnHubRemoteTextureHandler {
 public:
  using OnResult = engine::Action<EarnHubTextureDownloadResult>;

  // Calls nobody for an offer that isn't in the catalogue.
  static void GetTextureForOffer(const std::string& uid, const OnResult& onResult = {});
  // What is kept already is given inside the call.
  static void GetTextureFromUrl(const std::string& id, const std::string& url, const OnResult& onResult = {});
  // At the end of each download.
  static inline engine::StaticEvent<std::string, EarnHubTextureDownloadResult> DataReceived;
};

}  // namespace Zorv::EarningHub::V3
