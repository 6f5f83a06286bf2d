// The picture files that load as assets. A PNG or JPEG file is both a texture and a sprite of all of it.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"

namespace engine {
namespace {

std::shared_ptr<Asset> ReadDrawing(const AssetFile& file) { return Sprite::FromSvg(file.Contents()); }
std::shared_ptr<Asset> ReadTexture(const AssetFile& file) { return Texture::Decode(file.Contents()); }
std::shared_ptr<Asset> ReadSprite(const AssetFile& file) {
  return Sprite::FromTexture(Texture::Decode(file.Contents()));
}

const AssetFormat formats[] = {{".svg", &ReadDrawing},
                               {".png", &ReadTexture},
                               {".png", &ReadSprite},
                               {".jpg", &ReadTexture},
                               {".jpg", &ReadSprite}};

}  // namespace
}  // namespace engine
