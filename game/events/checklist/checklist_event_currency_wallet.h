// Holds what the player has of one of the checklist's currencies.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Events::ChecklistEvent {

// It is usable from its first frame on: what is earned before that waits, and applies in its order.
class ChecklistEventCurrencyWallet : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  using Categories = std::vector<std::string>;

  void Initialise(ChecklistEventCurrencyType newCurrency) { currency = newCurrency; }
  ChecklistEventCurrencyType CurrencyType() const { return currency; }
  std::string SaveValueVariant() const override;

  double CurrentAmount() const;
  bool CanAfford(double amount) const { return amount <= CurrentAmount(); }
  void AddCurrency(double amount, const Categories& categories);
  // False, and nothing changes, when the wallet holds less.
  bool SpendCurrency(double amount, const Categories& categories);
  // Counts as neither earned nor spent.
  void SetCurrentAmount(double amount);

  // When a balance was loaded or set outright.
  static inline engine::StaticEvent<ChecklistEventCurrencyType, double> OnCurrencyInitialised;
  engine::Event<double> onCurrencyTotalChange;
  engine::Event<double> onCurrencyChangeDelta;

  static void Describe(engine::TypeOf<ChecklistEventCurrencyWallet>& type);

 private:
  void WhenStarted() override;
  void ReadBalance();
  void WhenInitialised(std::function<void()> operation);
  void Change(double amount);

  ChecklistEventCurrencyType currency{};
  Zorv::Save::Saved<Zorv::Save::SaveValueDouble> saveCurrentAmount;
  bool initialised = false;
  std::vector<std::function<void()>> onInitialise;
};

}  // namespace Gameplay::Events::ChecklistEvent
