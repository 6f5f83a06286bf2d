/*
 * Tells the player about a damaged save in a native dialog: TextOf picks the message's
 * localisation id, and TellPlayer looks up that text and the common title.
 */
#include "game/accounts/cloudsave/damage_news.h"

#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/accounts.h"

namespace Zorv::CloudSave {
namespace {

std::string_view TextOf(DamageNews news) {
  switch (news) {
    case DamageNews::WaitsForCloud:
      return LocIdsAccounts::DamagedSaveWaits;
    case DamageNews::IsRepaired:
      return LocIdsAccounts::DamagedSaveRepaired;
    case DamageNews::IsBeyondRepair:
      return LocIdsAccounts::DamagedSaveLost;
  }
  // Reached only by a value outside the enumeration, as each named one returns above.
  throw engine::Error("There is no such news.");
}

}  // namespace

void TellPlayer(DamageNews news) {
  using Localization::LocalizationManager;
  NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText(LocIdsAccounts::DamagedSaveTitle),
                                   LocalizationManager::GetText(TextOf(news)));
}

}  // namespace Zorv::CloudSave
