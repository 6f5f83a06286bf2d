// Tells a crash report whether a cosmetic pack was opened in this run.
#include "engine/types/describe.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"

using Zorv::Crashlytics::CrashlyticsCustomKeyHandler;

// The key is requested once at the start and again after each opened pack.
class CrashlyticsKeyHandlerHasOpenedCosmeticPack : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "has_opened_pack"; }
  std::string Value() const override { return packOpened ? "True" : "False"; }

  void OnInitialize() override {
    Gameplay::Cosmetics::CosmeticPackHandler::OnPackOpened() +=
        {this, &CrashlyticsKeyHandlerHasOpenedCosmeticPack::OnPackOpened};
    // Asks for "False" right away, so the key doesn't have to wait for a first pack.
    RequestSetCrashlyticsKey();
  }

  void OnPackOpened(const std::string& /*packId*/) {
    packOpened = true;
    RequestSetCrashlyticsKey();
  }

  // Goes to true once and never back. It isn't saved, so each run starts with false.
  bool packOpened = false;
};
static const engine::Registered<CrashlyticsKeyHandlerHasOpenedCosmeticPack> hasOpenedPack;
