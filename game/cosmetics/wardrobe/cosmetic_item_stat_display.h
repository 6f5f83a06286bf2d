// One buff of an item: its name, its value, and what a level-up would make of it.
#pragma once

#include <optional>
#include <string>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "game/cosmetics/data/cosmetic_buff.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

class CosmeticItemStatDisplay : public engine::Component {
 public:
  using NextBuff = std::optional<CosmeticBuff>;

  void SetStatDisplay(const CosmeticBuff& current, const NextBuff& next, bool levelUpReady);
  void SetBackingColor(engine::Color color) const;
  // Lights it up: the buff counts now.
  void SetStatActive(bool isActive) const;
  void HideNextStatValue() const;
  void ObscureStats() const;
  // Counts up to the current value, with a pulse for each whole percent.
  void TweenCurrentBuff(const CosmeticBuff& current, const NextBuff& previous);

  static void Describe(engine::TypeOf<CosmeticItemStatDisplay>& type);

 protected:
  virtual void ShowWords(const CosmeticBuff& buff) const;
  virtual void HideWords() const;
  virtual std::string ValueText(const CosmeticBuff& buff) const { return buff.GetBuffDisplayValue(); }

  engine::Ref<engine::Label> statNameDisplay;

 private:
  engine::Routine CountUp(CosmeticBuff buff, double from) const;

  engine::Ref<engine::Label> statValueDisplay;
  engine::Ref<engine::Object> nextStatHolder;
  engine::Ref<engine::Label> nextStatValueDisplay;
  engine::Ref<engine::Image> backing;
  engine::Ref<engine::Image> lockedImage;
  engine::Ref<engine::Image> activeStatHighlight;
};

// A pet's ability, whose value may be a share, a chance or a time.
class CosmeticPetAbilityDisplay : public CosmeticItemStatDisplay {
 public:
  // With a buff's id behind it, the text on what a pet does.
  static constexpr std::string_view AbilityDescriptionPrefix = "cosmetic_pets_skill_description_";

  static void Describe(engine::TypeOf<CosmeticPetAbilityDisplay>& type);

 private:
  // Each with the buff's id behind it. The last text formats the value.
  static constexpr std::string_view AbilityNamePrefix = "cosmetic_pets_skill_name_";
  static constexpr std::string_view AbilitySubheaderPrefix = "cosmetic_pets_skill_subheader_";
  static constexpr std::string_view AbilityValueFormatPrefix = "cosmetic_pets_skill_value_format_";

  void ShowWords(const CosmeticBuff& buff) const override;
  void HideWords() const override;
  std::string ValueText(const CosmeticBuff& buff) const override;

  engine::Ref<engine::Label> abilityDescriptionDisplay;
  engine::Ref<engine::Label> abilitySubheaderDisplay;
};

}  // namespace Gameplay::Cosmetics
