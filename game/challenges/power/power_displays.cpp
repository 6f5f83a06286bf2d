// Show the player's power, and what it should be. All follow the PowerFeedbackManager.
#include <algorithm>
#include <cmath>
#include <map>

#include "engine/math/curve.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/power/power_feedback_data_accessor.h"
#include "game/challenges/power/power_feedback_manager.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::PowerFeedback {
namespace {

using engine::Ref;
using Manager = PowerFeedbackManager;
using Zorv::Helper::CurrencyHelper::CurrencyToString;

// CalculatePower leaves these sources out to find the power that lasts. The lasting and the
// temporary display share this list, so their figures split the same total.
constexpr PowerFeedbackSource kPassing[] = {PowerFeedbackSource::Boosters};

// Moves towards the power that the player has now. It is full at a multiple of the target.
class PowerFeedbackPowerIndicator : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PowerFeedbackPowerIndicator>& type) {
    using Self = PowerFeedbackPowerIndicator;
    type.Base<engine::Component>()
        .Field("targetMultiplier", &Self::targetMultiplier)
        .Field("visualUpdate", &Self::visualUpdate)
        .Field("visualUpdateTime", &Self::visualUpdateTime)
        .Field("updateRate", &Self::updateRate);
  }

 protected:
  // From 0 to 1.
  virtual void SetNormalisedPower(float power) = 0;

 private:
  // The first Update finds initialised false and shows the power at once, so an indicator starts
  // in place instead of sweeping up from 0.
  void WhenStarted() override {
    Manager::OnSetCurrentPower() += {this, &PowerFeedbackPowerIndicator::Update};
    Update(Manager::CurrentPower(), Manager::TargetPower());
  }
  // If its screen was closed while it moved, it moves on when the screen opens again.
  void WhenEnabled() override {
    // Until WhenStarted has made the first Update there is nothing to resume, so this does nothing
    // before then.
    if (initialised) Update(Manager::CurrentPower(), Manager::TargetPower());
  }

  // Shows the values at once on the first call, while the object is inactive or when visualUpdate
  // is off. Otherwise a routine moves the display from the power it shows now to the new one.
  void Update(double current, double target) {
    if (!std::exchange(initialised, true) || !Owner().IsActiveInHierarchy() || !visualUpdate) {
      updateRoutine.Stop();
      return Show(current, target);
    }
    if (std::abs(cachedCurrentPower - current) <= 0.0001) return;
    // An older routine has to end first, or two would write to the same display in turn. The new
    // one starts from cachedCurrentPower, so a change in mid-movement causes no jump.
    updateRoutine.Stop();
    updateRoutine = StartRoutine(MoveTo(current, target));
  }

  // Runs time from 0 to 1 over visualUpdateTime and lets the curve decide how much of the way is
  // covered. From 40 to 100 with the linear curve, time 0.5 shows 40 + 0.5 * 60 = 70.
  engine::Routine MoveTo(double current, double target) {
    const double from = cachedCurrentPower;
    for (float time = 0; time < 1; time += engine::Time::Delta() / visualUpdateTime) {
      Show(from + engine::Clamp01(updateRate.Evaluate(time)) * (current - from), target);
      co_await engine::NextFrame{};
    }
    // The loop ends without showing time 1, and the curve need not end at 1, so the exact power is
    // set here.
    Show(current, target);
  }

  // Remembers the power as shown and hands its share of the full scale to the subclass. With a
  // target of 100 and a multiplier of 1.5 the scale is full at 150: a power of 75 gives 0.5, and
  // 180 is held at 1.
  void Show(double power, double target) {
    cachedCurrentPower = power;
    const double full = targetMultiplier * target;
    // Without a positive full value there is nothing to divide by: any power above 0 then counts
    // as full, and 0 as empty.
    SetNormalisedPower(full > 0 ? static_cast<float>(std::clamp(power / full, 0.0, 1.0)) : power > 0);
  }

  // At 1.5, a player exactly on target fills two thirds of the scale, which leaves room to show
  // being ahead.
  float targetMultiplier = 1.5f;
  bool visualUpdate = true;
  float visualUpdateTime = 1;
  engine::Curve updateRate = engine::Curve::Linear(0, 0, 1, 1);
  engine::RoutineHandle updateRoutine;
  // The power last shown, which during a movement lies between the old and the new one.
  double cachedCurrentPower = 0;
  bool initialised = false;
};

// Looks the colour up again at each step of the movement, so it passes through the colours in
// between.
class PowerFeedbackColourIndicator : public PowerFeedbackPowerIndicator {
  void SetNormalisedPower(float power) override {
    onSetColour.Raise(PowerFeedbackDataAccessor::GetColourForPower(power));
  }
  engine::SceneEvent<engine::Color> onSetColour;

 public:
  static void Describe(engine::TypeOf<PowerFeedbackColourIndicator>& type) {
    type.Base<PowerFeedbackPowerIndicator>().Field("onSetColour", &PowerFeedbackColourIndicator::onSetColour);
  }
};
const engine::Registered<PowerFeedbackColourIndicator> colourIndicator;

// Hands the share from 0 to 1 to whatever the scene has bound to onSetPower, so a new kind of
// gauge needs no class of its own.
class PowerFeedbackFloatEventIndicator : public PowerFeedbackPowerIndicator {
  void SetNormalisedPower(float power) override { onSetPower.Raise(power); }
  engine::SceneEvent<float> onSetPower;

 public:
  static void Describe(engine::TypeOf<PowerFeedbackFloatEventIndicator>& type) {
    type.Base<PowerFeedbackPowerIndicator>().Field("onSetPower", &PowerFeedbackFloatEventIndicator::onSetPower);
  }
};
const engine::Registered<PowerFeedbackFloatEventIndicator> floatIndicator;

// Blends the local Euler angles one by one, so a needle set from 90 to -90 degrees stands at 0 for
// a share of 0.5. It sweeps through the angles as given and does not look for a shorter way round.
class PowerFeedbackRotationIndicator : public PowerFeedbackPowerIndicator {
  void SetNormalisedPower(float power) override {
    Owner().SetLocalEuler(engine::Lerp(minRotation, maxRotation, engine::Clamp01(power)));
  }
  engine::Vec3 minRotation;
  engine::Vec3 maxRotation;

 public:
  static void Describe(engine::TypeOf<PowerFeedbackRotationIndicator>& type) {
    type.Base<PowerFeedbackPowerIndicator>()
        .Field("minRotation", &PowerFeedbackRotationIndicator::minRotation)
        .Field("maxRotation", &PowerFeedbackRotationIndicator::maxRotation);
  }
};
const engine::Registered<PowerFeedbackRotationIndicator> rotationIndicator;

// A text that is written anew at every change, also of the language.
class PowerText : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PowerText>& type) {
    type.Base<engine::Component>().Field("powerText", &PowerText::powerText);
  }

 protected:
  // The language event brings no powers, so it goes to Refresh, which asks the manager for them.
  // An override has to call this one too, or its text is neither filled nor kept up to date.
  void WhenStarted() override {
    Manager::OnSetCurrentPower() += {this, &PowerText::Show};
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &PowerText::Refresh};
    Refresh();
  }
  virtual void Show(double current, double target) = 0;
  // The power becomes text before it is put into the format, so {0} receives a finished string.
  void Write(const std::string& format, double power) const {
    powerText->SetText(engine::Format(format, CurrencyToString(power)));
  }

  Ref<engine::Label> powerText;

 private:
  void Refresh() { Show(Manager::CurrentPower(), Manager::TargetPower()); }
};

class PowerFeedbackCurrentPowerDisplay : public PowerText {
  void Show(double current, double /*target*/) override { Write(powerFormat, current); }
  std::string powerFormat = "{0}%";

 public:
  static void Describe(engine::TypeOf<PowerFeedbackCurrentPowerDisplay>& type) {
    type.Base<PowerText>().Field("powerFormat", &PowerFeedbackCurrentPowerDisplay::powerFormat);
  }
};
const engine::Registered<PowerFeedbackCurrentPowerDisplay> currentPowerDisplay;

// The same as the factor by which everything sells for more, once that can be seen.
class PowerFactorDisplay : public PowerText {
  // A power of 150 percent is a factor of 1 + 150 / 100 = 2.5. Below 1.05 the holder is hidden, as
  // one decimal would show no gain: 4 percent gives 1.04.
  void Show(double current, double /*target*/) override {
    const double factor = 1 + current / 100;
    holder->SetActive(factor >= 1.05);
    powerText->SetText(engine::Format("x{0:0.#}", factor));
    double boosts = 0;
    // A booster factor of 1 changes nothing, so it counts as no boost even though its module
    // exists.
    passing->SetActive(Manager::TryGetCurrentPowerFromSource(PowerFeedbackSource::Boosters, boosts) && boosts > 1);
  }
  Ref<engine::Object> holder;
  Ref<engine::Object> passing;  // While a boost is part of it.

 public:
  static void Describe(engine::TypeOf<PowerFactorDisplay>& type) {
    type.Base<PowerText>().Field("holder", &PowerFactorDisplay::holder).Field("passing", &PowerFactorDisplay::passing);
  }
};
const engine::Registered<PowerFactorDisplay> factorDisplay;

// Writes the target either through powerFormat or, by default, into a localised sentence, where
// the colour tags enclose the number alone.
class PowerFeedbackTargetPowerDisplay : public PowerText {
  static constexpr std::string_view LocId = "powerfeedback_mainpanel_description";

  void Show(double /*current*/, double target) override {
    if (!shouldLocalise) return Write(powerFormat, target);
    const Zorv::Helper::TextFormatter formatter(
        Zorv::Helper::TextFormatter::Entries{{"{}", "<color=#2BFF00>" + CurrencyToString(target) + "</color>"}});
    powerText->SetText(Zorv::Localization::LocalizationManager::GetText(LocId, formatter));
  }
  std::string powerFormat = "{0}%";
  bool shouldLocalise = true;

 public:
  static void Describe(engine::TypeOf<PowerFeedbackTargetPowerDisplay>& type) {
    type.Base<PowerText>()
        .Field("powerFormat", &PowerFeedbackTargetPowerDisplay::powerFormat)
        .Field("shouldLocalise", &PowerFeedbackTargetPowerDisplay::shouldLocalise);
  }
};
const engine::Registered<PowerFeedbackTargetPowerDisplay> targetPowerDisplay;

// What lasts of the power, while a boost makes it look larger.
class PowerFeedbackAdditionalValueHandler : public PowerText {
  // Neither argument holds the lasting power, so it is calculated anew without the boosters. With
  // a lasting factor of 3 and a boost of 2 the total is 500 percent, and 200 is written here.
  // Without a boost the parts are hidden and the text keeps its last value.
  void Show(double /*current*/, double /*target*/) override {
    double boosts = 0;
    const bool isBoosted = Manager::TryGetCurrentPowerFromSource(PowerFeedbackSource::Boosters, boosts) && boosts > 1;
    for (const auto& part : boostsBreakdownDisplays) part->SetActive(isBoosted);
    if (isBoosted) Write(format, Manager::CalculatePower(kPassing));
  }
  std::vector<Ref<engine::Object>> boostsBreakdownDisplays;
  std::string format = "{0}%";

 public:
  static void Describe(engine::TypeOf<PowerFeedbackAdditionalValueHandler>& type) {
    type.Base<PowerText>()
        .Field("boostsBreakdownDisplays", &PowerFeedbackAdditionalValueHandler::boostsBreakdownDisplays)
        .Field("format", &PowerFeedbackAdditionalValueHandler::format);
  }
};
const engine::Registered<PowerFeedbackAdditionalValueHandler> lastingPowerDisplay;

// What the timed boosts add, and how long the first to end still runs: either, or both.
class PowerFeedbackTemporaryBoostDisplay : public PowerText {
  using Boost = Economy::TimedBoostHandler;

  // Follows the boosts of the scene whose ID is listed in buffSources. They are looked up once, so
  // a boost that enters the scene later is not followed.
  void WhenStarted() override {
    for (Boost* boost : Zorv::Lifecycle::SceneHelper::GetComponentsInScene<Boost>()) {
      if (std::ranges::count(buffSources, boost->BoostID()) == 0) continue;
      const std::string& id = boost->BoostID();
      // The lambda holds its own copy of the ID, because it outlives this loop.
      boost->OnSecondsRemainingUpdated += {this, [this, id](int seconds) { Follow(id, seconds); }};
      // Takes over the time already running, so that the label need not wait for the boost's next
      // update.
      Follow(id, boost->CachedSecondsRemaining());
    }
    PowerText::WhenStarted();
  }
  void Show(double current, double /*target*/) override {
    // Of what the other two texts show, so that the three add up.
    if (powerText) Write(format, std::round(current) - std::round(Manager::CalculatePower(kPassing)));
  }

  void Follow(const std::string& boostId, int seconds) {
    currentSecondsRemaining[boostId] = seconds;
    if (durationLabel) durationLabel->UpdateDisplay(MinSecondsRemaining());
  }
  // Boosts at 0 are not running and are passed over: of 0, 300 and 120 seconds the result is 120.
  // It is 0 when none runs.
  int MinSecondsRemaining() const {
    int least = 0;
    for (const auto& [boost, seconds] : currentSecondsRemaining) {
      if (seconds > 0 && (least == 0 || seconds < least)) least = seconds;
    }
    return least;
  }

  Ref<Zorv::Timing::TimerDisplay> durationLabel;  // Optional.
  std::string format = "+{0}%";
  // Compared with BoostID as whole strings, so an entry has to match exactly.
  std::vector<std::string> buffSources{"IncomeBoost_x5", "IncomeBoost_x2"};
  // The last time reported by each followed boost, by its ID; a boost that has ended stays in it
  // with 0.
  std::map<std::string, int> currentSecondsRemaining;

 public:
  static void Describe(engine::TypeOf<PowerFeedbackTemporaryBoostDisplay>& type) {
    type.Base<PowerText>()
        .Field("durationLabel", &PowerFeedbackTemporaryBoostDisplay::durationLabel)
        .Field("format", &PowerFeedbackTemporaryBoostDisplay::format)
        .Field("buffSources", &PowerFeedbackTemporaryBoostDisplay::buffSources);
  }
};
const engine::Registered<PowerFeedbackTemporaryBoostDisplay> temporaryPowerDisplay;

}  // namespace
}  // namespace Gameplay::PowerFeedback
