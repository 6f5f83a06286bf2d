// The icons of the seven kinds of global unlock.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/draw/sprite.h"

namespace Gameplay::Economy {

class GlobalUnlockIcon {
 public:
  GlobalUnlockIcon() = default;
  explicit GlobalUnlockIcon(std::string_view id) : globalUnlockId(id) {}

  const std::string& GlobalUnlockId() const { return globalUnlockId; }
  const std::shared_ptr<engine::Sprite>& GetIcon() const { return defaultIcon; }
  // The badge that lies over a product's own picture.
  const std::shared_ptr<engine::Sprite>& GetOverlayIcon() const { return productOverlayIcon; }
  bool CheckShouldIncludeOverlay(bool hasProduct) const {
    return hasProduct || shouldIncludeOverlayWhenNoProductPresent;
  }

  static void Describe(engine::TypeOf<GlobalUnlockIcon>& type);

 private:
  std::string globalUnlockId;
  std::shared_ptr<engine::Sprite> defaultIcon;
  std::shared_ptr<engine::Sprite> productOverlayIcon;
  bool shouldIncludeOverlayWhenNoProductPresent = false;
};

// "Runtime/GlobalUnlockIconData". An id without an entry has no icons.
class GlobalUnlockIconData : public engine::Asset {
 public:
  std::shared_ptr<engine::Sprite> GetIconForUnlock(std::string_view unlockId) const;
  std::shared_ptr<engine::Sprite> GetOverlayIconForUnlock(std::string_view unlockId, bool hasProduct) const;
  // For tools: one entry for each kind, without sprites.
  void Reset();

  static void Describe(engine::TypeOf<GlobalUnlockIconData>& type);

 private:
  std::vector<GlobalUnlockIcon> icons;
};

}  // namespace Gameplay::Economy
