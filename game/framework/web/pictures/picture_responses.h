// Answers whose bytes are a PNG or JPEG picture.
#pragma once

#include <memory>

#include "game/framework/web/requests/response.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace Zorv::Web {

class ResponseWithPicture : public Response {
 protected:
  // Bytes that are no picture give none, and turn the answer into a failure.
  std::shared_ptr<engine::Texture> DecodePayload();
};

class ResponseWithTexture : public ResponseWithPicture {
 public:
  using Response::Initialize;
  void Initialize(std::shared_ptr<engine::Texture> given);

  const std::shared_ptr<engine::Texture>& Texture() const { return texture; }

  static void Describe(engine::TypeOf<ResponseWithTexture>& type);

 private:
  void OnInitialize() override;

  std::shared_ptr<engine::Texture> texture;
  bool initializedWithTexture = false;
};

class ResponseWithSprite : public ResponseWithPicture {
 public:
  using Response::Initialize;
  void Initialize(std::shared_ptr<engine::Sprite> given);
  // A sprite of the whole texture, with its pivot at the centre.
  void Initialize(const std::shared_ptr<engine::Texture>& texture);

  const std::shared_ptr<engine::Sprite>& Sprite() const { return sprite; }

  static void Describe(engine::TypeOf<ResponseWithSprite>& type);

 private:
  void OnInitialize() override;

  std::shared_ptr<engine::Sprite> sprite;
  bool hasInitializedWithSprite = false;
};

}  // namespace Zorv::Web
