// The view in which a pack opens and shows its cards.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/cosmetics/data/pack_contents.h"

namespace Gameplay::Cosmetics {

// The CosmeticPackHandler makes one of its template for each pack, whose cards the player owns already.
// TODO(cosmetics): nothing derives from it yet, so packs open unseen.
class PackAnimationHandler : public engine::Component {
 public:
  // At its end it calls back, with true when the player goes on and with false when they close it, and removes itself.
  virtual void ShowPackOpenAnimation(const std::string& packId, bool isBonus, const PackContents& contents,
                                     engine::Action<bool> onComplete) = 0;

  static void Describe(engine::TypeOf<PackAnimationHandler>& type);
};

}  // namespace Gameplay::Cosmetics
