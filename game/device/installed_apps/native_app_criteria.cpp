// Criteria on the other apps of the phone.
#include "engine/types/describe.h"
#include "game/device/installed_apps/native_app_installed_handler.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

using namespace NativeAppInstalled;

// What the two criteria below share: the uid of the app they ask about, their search group and the
// wording of their summary. They differ in where the answer comes from, the latest check or the
// stored first one.
class CriterionNativeApp : public Criterion {
 public:
  std::string CriterionSearchGroupCategory() const override { return "Native App Installed"; }

  static void Describe(engine::TypeOf<CriterionNativeApp>& type) {
    type.Base<Criterion>().Field("uid", &CriterionNativeApp::uid);
  }
  // Serves the derived criteria, which add no fields of their own. For CriterionNativeApp itself
  // the plain overload above wins, so the base isn't described as its own base.
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<CriterionNativeApp>();
  }

 protected:
  std::string Summary(const std::string& when) const {
    return uid.Value() + " " + (InvertCondition() ? "not" : "") + " installed " + when;
  }

  DropdownNativeAppIdentityId uid;
};

// Holds what the latest check of this run found; it makes none itself.
class CriterionNativeAppInstalledCurrentState : public CriterionNativeApp {
 public:
  // False until a check of this uid is announced, even if the app is there.
  bool IsEnabled() const override { return isInstalled; }
  std::string CriterionSummaryDisplayString() const override { return Summary("currently"); }

 private:
  void OnInitialize(const engine::Action<>&) override {
    NativeAppInstalledHandler::CheckedForInstallStateAction() +=
        {this, &CriterionNativeAppInstalledCurrentState::OnChecked};
  }

  void OnChecked(const std::string& checkedUid, bool isThere) {
    // The handler announces checks of every app, with the uid as the settings spell it, so the
    // comparison is exact.
    if (checkedUid != uid.Value()) return;
    isInstalled = isThere;
    OnRefreshState();
  }

  bool isInstalled = false;
};
static const engine::Registered<CriterionNativeAppInstalledCurrentState> currentState;

class CriterionNativeAppInstalledInitialState : public CriterionNativeApp {
 public:
  bool IsEnabled() const override {
    // The stored answer comes first and needs no new look at the phone. HasInitialResult has just
    // held, so value() can't throw.
    if (NativeAppInstalledSave::HasInitialResult(uid)) return NativeAppInstalledSave::TryGetResult(uid).value();
    // This check also stores its answer, so later calls take the branch above. A uid that the
    // settings lack gives false and stores nothing, so it is looked up again each time.
    return NativeAppInstalledHandler::IsInstalled(uid.Value(), /*saveResult=*/true);
  }
  std::string CriterionSummaryDisplayString() const override { return Summary("initially"); }

 private:
  void OnInitialize(const engine::Action<>&) override {
    NativeAppInstalledSave::InitialResultUpdatedAction() += {this, &CriterionNativeAppInstalledInitialState::OnStored};
  }

  void OnStored(const std::string& storedUid) {
    if (storedUid == uid.Value()) OnRefreshState();
  }
};
static const engine::Registered<CriterionNativeAppInstalledInitialState> initialState;

}  // namespace Zorv::Conditions
