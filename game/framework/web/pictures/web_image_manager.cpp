#include "game/framework/web/pictures/web_image_manager.h"

#include <map>

#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/storage/digest.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"

namespace Zorv::Web {
namespace {

struct State {
  std::map<std::string, std::shared_ptr<engine::Texture>> textureCache;
  std::map<std::string, std::shared_ptr<engine::Sprite>> spriteCache;
};
constinit engine::Static<State> state;

template <class Typed, class Picture>
Typed ResponseWith(const Picture& picture) {
  Typed response;
  response.Initialize(picture);
  return response;
}

}  // namespace

void WebImageManager::DownloadTexture(RequestInfo requestInfo, engine::Action<ResponseWithTexture> onResponse) {
  if (const auto texture = TryGetCachedTexture(requestInfo.url)) {
    return onResponse(ResponseWith<ResponseWithTexture>(texture));
  }
  const auto cacheAndPassOn = [onResponse](const ResponseWithTexture& response) {
    // A full disk doesn't keep the picture from being shown.
    if (response.Success()) engine::Guarded("WebImageManager", [&] { CacheTexture(response); });
    onResponse(response);
  };
  WebRequest::GetTexture(std::move(requestInfo), {onResponse.Owner(), cacheAndPassOn});
}

void WebImageManager::DownloadSprite(RequestInfo requestInfo, engine::Action<ResponseWithSprite> onResponse) {
  const std::string url = requestInfo.url;
  if (const auto sprite = TryGetCachedSprite(url)) return onResponse(ResponseWith<ResponseWithSprite>(sprite));

  const auto passOnAsSprite = [url, onResponse](const ResponseWithTexture& downloaded) {
    ResponseWithSprite response;
    if (downloaded.Success()) {
      response.Initialize(AddSpriteToCache(url, downloaded.Texture()));
    } else {
      response.Initialize(url, downloaded.Code(), downloaded.Error());
    }
    onResponse(response);
  };
  DownloadTexture(std::move(requestInfo), {onResponse.Owner(), passOnAsSprite});
}

std::shared_ptr<engine::Texture> WebImageManager::TryGetCachedTexture(const std::string& url) {
  if (state->textureCache.contains(url)) return state->textureCache.at(url);
  if (!HasImage(url)) return nullptr;
  try {
    const auto texture = engine::Texture::Decode(engine::Files::ReadText(GetTextureFilePath(url)));
    state->textureCache.emplace(url, texture);
    return texture;
  } catch (const engine::Error&) {
    engine::Log::Error("Failed to load cached texture from persistent data. Filename: " + GetFileName(url));
    return nullptr;
  }
}

std::shared_ptr<engine::Sprite> WebImageManager::TryGetCachedSprite(const std::string& url) {
  if (state->spriteCache.contains(url)) return state->spriteCache.at(url);
  const auto texture = TryGetCachedTexture(url);
  return texture ? AddSpriteToCache(url, texture) : nullptr;
}

void WebImageManager::CacheTexture(const ResponseWithTexture& response) {
  state->textureCache.try_emplace(response.RequestUrl(), response.Texture());
  engine::Files::WriteBytes(GetTextureFilePath(response.RequestUrl()), response.PayloadData());
}

std::shared_ptr<engine::Sprite> WebImageManager::AddSpriteToCache(const std::string& url,
                                                                  const std::shared_ptr<engine::Texture>& texture) {
  auto sprite = engine::Sprite::FromTexture(texture);
  state->spriteCache.try_emplace(url, sprite);
  return sprite;
}

bool WebImageManager::HasImage(std::string_view url) { return engine::Files::Exists(GetTextureFilePath(url)); }

std::string WebImageManager::GetFileName(std::string_view url) { return engine::Sha256Hex(url); }

std::filesystem::path WebImageManager::GetTextureFilePath(std::string_view url) {
  return engine::Folders::PersistentData() / (GetFileName(url) + ".png");
}

}  // namespace Zorv::Web
