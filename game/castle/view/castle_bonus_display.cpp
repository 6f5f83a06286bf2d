/*
 * Shows the bonus of one construction row by handing the row to the handlers of a display. Each
 * handler compares the row's bonus type with its own, switches its object on or off, and fills in
 * its content only on a match. The overlay over a building reuses the same display: it is anchored
 * to the section, shown or hidden by whether that is built, and then follows the section's state
 * changes.
 */
#include "game/castle/view/castle_bonus_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/castle/castle_section.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Castle {

using namespace engine;

// Its object is on for the rows of one kind of bonus.
class CastleBaseBonusRewardDisplayHandler : public Component {
 public:
  void Display(const DataCastleConstructionOrder& row) {
    // For a row whose bonus is a Buff, the buff handler gets true here and the gated content
    // handler false. As a mismatch also switches the object off, setting up a new row clears away
    // what the last one had shown.
    const bool fits = RewardType() == row.BonusType();
    OnSetActive(fits);
    if (fits) OnDisplay(row);
  }

  static void Describe(TypeOf<CastleBaseBonusRewardDisplayHandler>& type) {
    type.Base<Component>().Field("rewardType", &CastleBaseBonusRewardDisplayHandler::rewardType);
  }

 private:
  // The derived handlers override this with a constant, so the rewardType field that they inherit
  // has no effect on them.
  virtual CastleBonusRewardType RewardType() const { return rewardType; }
  virtual void OnSetActive(bool active) { Owner().SetActive(active); }
  virtual void OnDisplay(const DataCastleConstructionOrder& /*row*/) {}

  CastleBonusRewardType rewardType{};
};
static const Registered<CastleBaseBonusRewardDisplayHandler> baseHandler;

class CastleBuffBonusRewardDisplayHandler : public CastleBaseBonusRewardDisplayHandler {
 public:
  static void Describe(TypeOf<CastleBuffBonusRewardDisplayHandler>& type) {
    type.Base<CastleBaseBonusRewardDisplayHandler>().Field("buffDisplayText",
                                                           &CastleBuffBonusRewardDisplayHandler::buffDisplayText);
  }

 private:
  CastleBonusRewardType RewardType() const override { return CastleBonusRewardType::Buff; }

  void OnDisplay(const DataCastleConstructionOrder& row) override {
    const CastleSectionBuff& buff = row.BuffReward();
    // The label is set even when no formatted text comes back, so a display that is used again
    // doesn't keep the buff of an earlier row.
    buffDisplayText->SetText(CastleDataAccessor::TryGetFormattedBuffText(buff.BuffId(), buff.Magnitude()).value_or(""));
  }

  Ref<Label> buffDisplayText;
};
static const Registered<CastleBuffBonusRewardDisplayHandler> buffHandler;

class CastleGatedContentBonusRewardDisplayHandler : public CastleBaseBonusRewardDisplayHandler {
 public:
  static void Describe(TypeOf<CastleGatedContentBonusRewardDisplayHandler>& type) {
    type.Base<CastleBaseBonusRewardDisplayHandler>().Field(
        "gatedContentUnlockText", &CastleGatedContentBonusRewardDisplayHandler::gatedContentUnlockText);
  }

 private:
  CastleBonusRewardType RewardType() const override { return CastleBonusRewardType::GatedContent; }

  void OnDisplay(const DataCastleConstructionOrder& row) override {
    const std::optional<std::string> text = GatedContentManager::Instance().TryGetUnlockText(row.ContentUnlock());
    if (text) gatedContentUnlockText->SetText(*text);
  }

  Ref<Label> gatedContentUnlockText;
};
static const Registered<CastleGatedContentBonusRewardDisplayHandler> gatedContentHandler;

void CastleBonusRewardDisplay::SetupBonusDisplay(const DataCastleConstructionOrder& row) const {
  for (const auto& handler : displayHandlers) handler->Display(row);
}

void CastleBonusRewardDisplay::Describe(TypeOf<CastleBonusRewardDisplay>& type) {
  type.Base<Component>().Field("displayHandlers", &CastleBonusRewardDisplay::displayHandlers);
}
static const Registered<CastleBonusRewardDisplay> bonusDisplay;

void CastleDisplayBonusRewardComponent::SetupForSection(CastleSection& section) {
  SetupAnchor(section.DisplayAnchor());
  // The first state is set without raising onBuilt: a section that is already built when the
  // overlay arrives just shows its bonus, and the event is left to a change that happens later.
  rewardDisplay->Owner().SetActive(section.IsBuilt());
  const auto follow = [this](CastleSectionState state) {
    const bool isBuilt = state == CastleSectionState::Completed;
    rewardDisplay->Owner().SetActive(isBuilt);
    if (isBuilt) onBuilt.Raise();
  };
  section.onStateChange += {this, follow};
  // The handlers are filled in even while the section is unbuilt. The state listener then has
  // nothing to do but switch the display's object on.
  if (const auto* row = CastleDataAccessor::TryGetConstructionData(section.SectionId())) {
    rewardDisplay->SetupBonusDisplay(*row);
  }
}

void CastleDisplayBonusRewardComponent::Describe(TypeOf<CastleDisplayBonusRewardComponent>& type) {
  type.Base<CastleDisplayTrackingComponent>()
      .Field("rewardDisplay", &CastleDisplayBonusRewardComponent::rewardDisplay)
      .Field("onBuilt", &CastleDisplayBonusRewardComponent::onBuilt);
}
static const Registered<CastleDisplayBonusRewardComponent> bonusOverlay;

}  // namespace Gameplay::Castle
