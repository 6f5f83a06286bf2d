// Pictures from the web: each is downloaded once, and from then on shown from memory or from disk.
#pragma once

#include <filesystem>

#include "game/framework/web/requests/web_request.h"

namespace Zorv::Web {

// Neither cache is ever pruned, so a picture that changes needs a new address.
class WebImageManager {
 public:
  // For a cached address the callback is called inside the call.
  static void DownloadTexture(RequestInfo requestInfo, engine::Action<ResponseWithTexture> onResponse);
  static void DownloadSprite(RequestInfo requestInfo, engine::Action<ResponseWithSprite> onResponse);
  static void UnsubscribeFromRequest(const std::string& requesterId) {
    WebRequest::UnsubscribeFromRequest(requesterId);
  }

  // From memory, else from disk. A file that can't be decoded is logged and counts as absent.
  static std::shared_ptr<engine::Texture> TryGetCachedTexture(const std::string& url);
  static std::shared_ptr<engine::Sprite> TryGetCachedSprite(const std::string& url);
  // In memory the first texture and the first sprite of an address stay; its file is replaced.
  static void CacheTexture(const ResponseWithTexture& response);
  static std::shared_ptr<engine::Sprite> AddSpriteToCache(const std::string& url,
                                                          const std::shared_ptr<engine::Texture>& texture);

  // On disk.
  static bool HasImage(std::string_view url);
  // Without folder and ending.
  static std::string GetFileName(std::string_view url);
  static std::filesystem::path GetTextureFilePath(std::string_view url);
};

}  // namespace Zorv::Web
