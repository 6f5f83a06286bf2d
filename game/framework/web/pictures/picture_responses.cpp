#include "game/framework/web/pictures/picture_responses.h"

#include "engine/base/errors.h"
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"

namespace Zorv::Web {

std::shared_ptr<engine::Texture> ResponseWithPicture::DecodePayload() {
  try {
    return engine::Texture::Decode(engine::AsText(PayloadData()));
  } catch (const engine::Error& failure) {
    Reject(std::string("Failed to load texture from payload data. Error: ") + failure.what());
    return nullptr;
  }
}

void ResponseWithTexture::Initialize(std::shared_ptr<engine::Texture> given) {
  texture = std::move(given);
  initializedWithTexture = true;
  InitializeAsSuccess();
}

void ResponseWithTexture::OnInitialize() {
  if (Success() && !initializedWithTexture) texture = DecodePayload();
}

void ResponseWithTexture::Describe(engine::TypeOf<ResponseWithTexture>& type) { type.Base<Response>(); }
static const engine::Registered<ResponseWithTexture> registeredWithTexture;

void ResponseWithSprite::Initialize(std::shared_ptr<engine::Sprite> given) {
  sprite = std::move(given);
  hasInitializedWithSprite = true;
  InitializeAsSuccess();
}

void ResponseWithSprite::Initialize(const std::shared_ptr<engine::Texture>& texture) {
  Initialize(engine::Sprite::FromTexture(texture));
}

void ResponseWithSprite::OnInitialize() {
  if (!Success() || hasInitializedWithSprite) return;
  if (const auto texture = DecodePayload()) sprite = engine::Sprite::FromTexture(texture);
}

void ResponseWithSprite::Describe(engine::TypeOf<ResponseWithSprite>& type) { type.Base<Response>(); }
static const engine::Registered<ResponseWithSprite> registeredWithSprite;

}  // namespace Zorv::Web
