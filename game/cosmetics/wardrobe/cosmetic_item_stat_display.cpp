/*
 * Shows one buff on a row of labels and images: its words, its value and the value a level-up
 * would bring. SetStatDisplay fills the row and ObscureStats blanks it for a locked buff; either
 * can follow the other. TweenCurrentBuff then animates the value over several frames. All of them
 * go through ShowWords, HideWords and ValueText, which the pet ability overrides to use three
 * localised texts and a format of its own.
 */
#include "game/cosmetics/wardrobe/cosmetic_item_stat_display.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Zorv::Localization::LocalizationManager;

// The count takes one second, and the routine runs kPulseSeconds longer so that a pulse started at
// the very end can still fade.
constexpr float kSecondsToCount = 1;
// The share by which the text grows: a fresh pulse draws it at 1.25 times its size.
constexpr float kPulse = 0.25f;
constexpr float kPulseSeconds = 0.1f;

void CosmeticItemStatDisplay::SetStatDisplay(const CosmeticBuff& current, const NextBuff& next, bool levelUpReady) {
  ShowWords(current);
  statValueDisplay->Owner().SetActive(true);
  if (lockedImage) lockedImage->SetEnabled(false);
  statValueDisplay->SetText(ValueText(current));
  // The next value shows only if the item can level up now and there is a next buff. Its text is
  // written below even while the holder stays hidden.
  nextStatHolder->SetActive(levelUpReady && next);
  if (next) nextStatValueDisplay->SetText(ValueText(*next));
}

void CosmeticItemStatDisplay::ShowWords(const CosmeticBuff& buff) const {
  statNameDisplay->Owner().SetActive(true);
  statNameDisplay->SetText(engine::Trim(buff.GetBuffDisplayName()));
}

void CosmeticItemStatDisplay::HideWords() const { statNameDisplay->Owner().SetActive(false); }

void CosmeticItemStatDisplay::SetBackingColor(engine::Color color) const {
  if (backing) backing->SetColor(color);
  if (lockedImage) lockedImage->SetColor(color.WithAlpha(0.9f));
  if (activeStatHighlight) activeStatHighlight->SetColor(color.WithAlpha(0.9f));
}

void CosmeticItemStatDisplay::SetStatActive(bool isActive) const {
  if (activeStatHighlight) activeStatHighlight->SetEnabled(isActive);
}

void CosmeticItemStatDisplay::HideNextStatValue() const { nextStatHolder->SetActive(false); }

// HideWords is virtual, so a pet ability also loses its description and subheader here.
// SetStatDisplay brings back whatever this hides.
void CosmeticItemStatDisplay::ObscureStats() const {
  HideWords();
  statValueDisplay->Owner().SetActive(false);
  HideNextStatValue();
  if (lockedImage) lockedImage->SetEnabled(true);
}

void CosmeticItemStatDisplay::TweenCurrentBuff(const CosmeticBuff& current, const NextBuff& previous) {
  // Without a previous buff there is nothing to count from, and the text stays as it is.
  if (previous) StartRoutine(CountUp(current, previous->BuffValue));
}

// The buff is taken by value because the routine outlives the call that starts it. The copy also
// carries the value of each frame into ValueText.
engine::Routine CosmeticItemStatDisplay::CountUp(CosmeticBuff buff, double from) const {
  const double to = buff.BuffValue;
  engine::Object& text = statValueDisplay->Owner();
  int lastPercent = static_cast<int>(from * 100);
  float pulse = 0;
  for (float passed = 0; passed < kSecondsToCount + kPulseSeconds; passed += engine::Time::Delta()) {
    buff.BuffValue = std::lerp(from, to, std::min(passed / kSecondsToCount, 1.0f));
    // Going from 0.25 to 0.5, half a second gives 0.375, so 37 beats 25 and a pulse starts.
    // Several percents passed in one frame make one pulse, and a falling value makes none.
    if (static_cast<int>(buff.BuffValue * 100) > lastPercent) {
      lastPercent = static_cast<int>(buff.BuffValue * 100);
      pulse = kPulse;
    }
    statValueDisplay->SetText(ValueText(buff));
    text.SetLocalScale(engine::Vec3::One() * (1 + pulse));
    // A frame of 0.02 seconds takes 0.05 off the pulse, so it is gone after five such frames.
    pulse = std::max(0.0f, pulse - kPulse * engine::Time::Delta() / kPulseSeconds);
    co_await engine::NextFrame{};
  }
  // The loop may stop with a pulse unfinished, so the exact value and the normal size are set once
  // more.
  buff.BuffValue = to;
  statValueDisplay->SetText(ValueText(buff));
  text.SetLocalScale(engine::Vec3::One());
}

void CosmeticItemStatDisplay::Describe(engine::TypeOf<CosmeticItemStatDisplay>& type) {
  using Self = CosmeticItemStatDisplay;
  type.Base<engine::Component>()
      .Field("statNameDisplay", &Self::statNameDisplay)
      .Field("statValueDisplay", &Self::statValueDisplay)
      .Field("nextStatHolder", &Self::nextStatHolder)
      .Field("nextStatValueDisplay", &Self::nextStatValueDisplay)
      .Field("backing", &Self::backing)
      .Field("lockedImage", &Self::lockedImage)
      .Field("activeStatHighlight", &Self::activeStatHighlight);
}
static const engine::Registered<CosmeticItemStatDisplay> registered;

// Switches the label on as well, which undoes HideWords.
static void Write(const engine::Ref<engine::Label>& label, std::string_view prefix, const CosmeticBuff& buff) {
  label->Owner().SetActive(true);
  label->SetText(LocalizationManager::GetText(std::string(prefix) + buff.BuffId));
}

void CosmeticPetAbilityDisplay::ShowWords(const CosmeticBuff& buff) const {
  Write(statNameDisplay, AbilityNamePrefix, buff);
  Write(abilityDescriptionDisplay, AbilityDescriptionPrefix, buff);
  Write(abilitySubheaderDisplay, AbilitySubheaderPrefix, buff);
}

void CosmeticPetAbilityDisplay::HideWords() const {
  for (const auto& label : {statNameDisplay, abilityDescriptionDisplay, abilitySubheaderDisplay})
    label->Owner().SetActive(false);
}

// The text found under the buff's id is itself the format, so each ability can set its own unit
// and wording. CountUp comes through here too.
std::string CosmeticPetAbilityDisplay::ValueText(const CosmeticBuff& buff) const {
  return engine::Format(LocalizationManager::GetText(std::string(AbilityValueFormatPrefix) + buff.BuffId),
                        buff.BuffValue);
}

void CosmeticPetAbilityDisplay::Describe(engine::TypeOf<CosmeticPetAbilityDisplay>& type) {
  type.Base<CosmeticItemStatDisplay>()
      .Field("abilityDescriptionDisplay", &CosmeticPetAbilityDisplay::abilityDescriptionDisplay)
      .Field("abilitySubheaderDisplay", &CosmeticPetAbilityDisplay::abilitySubheaderDisplay);
}
static const engine::Registered<CosmeticPetAbilityDisplay> registeredAbility;

}  // namespace Gameplay::Cosmetics
