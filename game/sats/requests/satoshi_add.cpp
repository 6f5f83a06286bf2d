#include "game/sats/requests/satoshi_add.h"

#include "engine/types/enums.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Zorv::Security {

static constinit engine::Static<ServerAddHandler> handler;

ISatAddHandler& SatoshiAdd::Handler() { return *handler; }

void ServerAddHandler::Add(int amount, Game::Vuz::SatoshiSourceType source, const std::string& creditId) {
  // The balance has it already.
  if (amount < 1 || AddBatchManager::IsUnsent(creditId)) return;
  // The saved balance itself: UserClientData reads 0 between two scenes' wallets.
  UserClientData::SetSatoshi(Game::Vuz::VuzManager::Satoshis() + amount);
  ServerRequestManager::Add(amount, engine::EnumName(source), creditId);
}

}  // namespace Zorv::Security
