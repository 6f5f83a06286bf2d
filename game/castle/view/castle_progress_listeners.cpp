// Components that tell a scene how the castle grows.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/castle/castle_manager.h"
#include "game/castle/parts/gated_content_components.h"

namespace Gameplay::Castle {

using namespace engine;

// Announces each building as it is built.
class CastleSectionCompleteListener : public Component {
 public:
  // An id that has no name comes back unchanged, so the caller gets some text either way.
  static std::string GetSectionName(const std::string& id) {
    return CastleManager::TryGetCastleSectionName(id).value_or(id);
  }

  static void Describe(TypeOf<CastleSectionCompleteListener>& type) {
    using Self = CastleSectionCompleteListener;
    type.Base<Component>()
        .Field("onSetSectionName", &Self::onSetSectionName)
        .Field("onSetSectionCompleted", &Self::onSetSectionCompleted)
        .Field("displayGatedContent", &Self::displayGatedContent)
        .Field("gatedContentUnlockedText", &Self::gatedContentUnlockedText);
  }

 private:
  // The event is static and speaks for all sections, so this hears of each building completed from
  // here on; what stood before is not announced.
  void WhenStarted() override {
    CastleSection::OnSectionCompleted() += {this, &CastleSectionCompleteListener::SectionCompleted};
  }

  // The name goes out before the completion, so that whatever answers the second event already
  // finds the first one's text in place.
  void SectionCompleted(const Ref<CastleSection>& section) const {
    onSetSectionName.Raise(CastleManager::GetDisplayText(section->SectionId()));
    onSetSectionCompleted.Raise();
    // Both the flag and the text are needed. If either is missing, the text is left as it was.
    if (!displayGatedContent || !gatedContentUnlockedText) return;
    // Despite its name this yields the content itself, or nothing. The return keeps the line below
    // for a building that gates nothing, whose text is switched off.
    if (const auto content = section->HasGatedContent()) return gatedContentUnlockedText->SetDisplayText(*content);
    gatedContentUnlockedText->SetActive(false);
  }

  SceneEvent<std::string> onSetSectionName;
  SceneEvent<> onSetSectionCompleted;
  bool displayGatedContent = false;
  Ref<GatedContentUnlockedDisplayText> gatedContentUnlockedText;
};
static const Registered<CastleSectionCompleteListener> completeListener;

// Tells at its start whether all of a group stand, and later when the last of them is built.
class CastleSectionMultipleCompletionListener : public Component {
 public:
  static void Describe(TypeOf<CastleSectionMultipleCompletionListener>& type) {
    using Self = CastleSectionMultipleCompletionListener;
    type.Base<Component>()
        .Field("onAllUnlocked", &Self::onAllUnlocked)
        .Field("onSetUnlocked", &Self::onSetUnlocked)
        .Field("useIdReferences", &Self::useIdReferences)
        .Field("idReferences", &Self::idReferences)
        .Field("targetSections", &Self::targetSections);
  }

 private:
  // The manager may or may not be set up by now. Initialise does nothing in the second case, and
  // the subscription calls it again once the setup is complete.
  void WhenStarted() override {
    Initialise();
    CastleManager::Instance()->onSetupComplete += {this, &CastleSectionMultipleCompletionListener::Initialise};
  }

  void Initialise() {
    if (!CastleManager::Instance()->Setup()) return;
    if (useIdReferences) FindTargets();
    // An empty group counts as complete, since all_of is true for an empty list.
    completed = AllSectionsCompleted();
    onSetUnlocked.Raise(completed);
    // A group that already stands is told through onSetUnlocked alone: without subscriptions,
    // onAllUnlocked is not raised for it.
    if (completed) return;
    for (const auto& section : targetSections) {
      // The section is captured by value, so that each subscription can tell RefreshStatus whose
      // state is not stored yet.
      section->OnUnlock() += {this, [this, section] { RefreshStatus(section); }};
    }
  }

  // An id that the manager doesn't know is dropped, and the rest decide: of three ids with one
  // unknown, the two that were found make up the group.
  void FindTargets() {
    targetSections.clear();
    for (const std::string& id : idReferences) {
      if (CastleSection* section = CastleManager::Instance()->TryGetSection(id)) targetSections.emplace_back(section);
    }
  }

  // A section that is being built stores its state only after it has told its listeners.
  bool AllSectionsCompleted(const Ref<CastleSection>& beingBuilt = {}) const {
    // The comparison lets states beyond Unlocked count too. The section being built passes by
    // identity, whatever state it still holds.
    return std::ranges::all_of(targetSections, [&](const Ref<CastleSection>& section) {
      return section == beingBuilt || section->CurrentState() >= CastleSectionState::Unlocked;
    });
  }

  // With A and B unlocked and C just being built, C passes as beingBuilt, the other two by their
  // state, and the event goes out. Had B still been locked, nothing would happen until B's own
  // turn. Once completed is set, later calls end at the first check.
  void RefreshStatus(const Ref<CastleSection>& beingBuilt) {
    if (completed || !AllSectionsCompleted(beingBuilt)) return;
    completed = true;
    onAllUnlocked.Raise();
  }

  SceneEvent<> onAllUnlocked;
  SceneEvent<bool> onSetUnlocked;
  bool useIdReferences = false;
  std::vector<std::string> idReferences;
  // Set by the scene, or replaced by FindTargets when useIdReferences is on.
  std::vector<Ref<CastleSection>> targetSections;
  bool completed = false;
};
static const Registered<CastleSectionMultipleCompletionListener> multipleCompletionListener;

// For what follows the fade into the castle's scene.
class CastleInitialRevealCompleteListener : public Component {
 public:
  static void Describe(TypeOf<CastleInitialRevealCompleteListener>& type) {
    type.Base<Component>().Field("onTriggerPostReveal", &CastleInitialRevealCompleteListener::onTriggerPostReveal);
  }

 private:
  void WhenStarted() override {
    // Only a transition that ends after this start is passed on.
    CastleManager::OnCompleteInitialTransition() += {this, [this] { onTriggerPostReveal.Raise(); }};
  }

  SceneEvent<> onTriggerPostReveal;
};
static const Registered<CastleInitialRevealCompleteListener> initialRevealListener;

}  // namespace Gameplay::Castle
