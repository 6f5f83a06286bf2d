/*
 * Carries requests to the store over static events, so that sender and store needn't know each
 * other. An open request reaches the listener on the store, which passes it on as scene events; a
 * scroll request reaches the section helper, which looks up the id and hands on the rect that
 * belongs to it. The helper puts the sections in order before it starts to listen for scroll
 * requests.
 */
#include "game/store/store_requests.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Game::UI {

void StoreOpenRequestBehaviour::Describe(engine::TypeOf<StoreOpenRequestBehaviour>& type) {
  using Self = StoreOpenRequestBehaviour;
  // RequestOpen is overloaded, so each cast picks one form, and each form needs a name of its own
  // for scenes to call.
  type.Base<engine::Component>()
      .Operation("RequestOpen", static_cast<void (Self::*)()>(&Self::RequestOpen))
      .Operation("RequestOpenSection", static_cast<void (Self::*)(const std::string&)>(&Self::RequestOpen));
}
static const engine::Registered<StoreOpenRequestBehaviour> storeOpenRequestBehaviour;

// Runs on scene load and again when the component starts. Resubscribe keeps that to one
// subscription; a plain += could make the store hear each request twice.
void StoreOpenRequestListener::Initialise() {
  StoreOpenRequestBehaviour::OnRequestOpen().Resubscribe({this, &StoreOpenRequestListener::OnRequestOpen});
}

// Runs on scene unload and on destruction, so the second call may find the subscription already
// gone.
void StoreOpenRequestListener::HandleDestroy() {
  StoreOpenRequestBehaviour::OnRequestOpen() -= {this, &StoreOpenRequestListener::OnRequestOpen};
}

// The store is told to open before it is told the section: "eggs" raises onRequestOpen and then
// onRequestSection, an empty section only the first.
void StoreOpenRequestListener::OnRequestOpen(const std::string& section) const {
  onRequestOpen.Raise();
  if (!section.empty()) onRequestSection.Raise(section);
}

void StoreOpenRequestListener::Describe(engine::TypeOf<StoreOpenRequestListener>& type) {
  type.Base<engine::Component>()
      .Field("onRequestOpen", &StoreOpenRequestListener::onRequestOpen)
      .Field("onRequestSection", &StoreOpenRequestListener::onRequestSection);
}
static const engine::Registered<StoreOpenRequestListener> storeOpenRequestListener;

void StoreScrollToSectionRequest::Describe(engine::TypeOf<StoreScrollToSectionRequest>& type) {
  type.Base<engine::Component>().Operation("RequestScroll", &StoreScrollToSectionRequest::RequestScroll);
}
static const engine::Registered<StoreScrollToSectionRequest> storeScrollToSectionRequest;

void StoreSectionId::Describe(engine::TypeOf<StoreSectionId>& type) {
  type.Field("Id", &StoreSectionId::Id).Field("rect", &StoreSectionId::rect);
}

void StoreSectionHelper::WhenStarted() {
  int place = 0;
  for (const std::string& sectionId : remoteSectionOrder.Value()) {
    const StoreSectionId* section = FindSection(sectionId);
    if (section && section->rect) section->rect->Owner().SetSiblingIndex(place);
    // An id without a section still uses up its place: for c, unknown, a the indices are 0 for c
    // and 2 for a.
    ++place;
  }
  StoreScrollToSectionRequest::OnRequestScroll() += {this, &StoreSectionHelper::ScrollToSection};
}

void StoreSectionHelper::ScrollToSection(const std::string& sectionId) {
  if (const StoreSectionId* section = FindSection(sectionId)) onSelectId.Raise(section->rect);
}

// With duplicate ids the first entry wins. The pointer leads into sectionIds, so it lasts only as
// long as that vector is left unchanged.
const StoreSectionId* StoreSectionHelper::FindSection(const std::string& sectionId) const {
  const auto found = std::ranges::find(sectionIds, sectionId, &StoreSectionId::Id);
  return found == sectionIds.end() ? nullptr : &*found;
}

void StoreSectionHelper::Describe(engine::TypeOf<StoreSectionHelper>& type) {
  type.Base<engine::Component>()
      .Field("sectionIds", &StoreSectionHelper::sectionIds)
      .Field("remoteSectionOrder", &StoreSectionHelper::remoteSectionOrder)
      .Field("onSelectId", &StoreSectionHelper::onSelectId)
      .Operation("ScrollToSection", &StoreSectionHelper::ScrollToSection);
}
static const engine::Registered<StoreSectionHelper> storeSectionHelper;

}  // namespace Game::UI
