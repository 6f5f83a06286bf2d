// A little cloud backend in the file "backend.sqlite" of the outside folder, shared by all games that are given it.
#pragma once

#include <functional>
#include <set>

#include "engine/base/event.h"
#include "engine/platform/backend.h"
#include "services/backend/accounts.h"
#include "services/stand_in.h"

namespace services {

// A request is one transaction, made in the frame of its answer; an "UpdateUserData" that isn't late, at once. Failing,
// silent or offline ("ConnectionError"), the backend does nothing. Told() lists the requests by name, and a server
// function by its own: "UpdateUserData", "addRequest". Subsystems add their functions with server_function.h.
class BackendStandIn : public engine::Backend, public StandIn {
 public:
  using Interface = engine::Backend;

  RequestId LoginWithAndroidDeviceID(const std::string& deviceId, const std::string& deviceModel, bool createAccount,
                                     engine::Action<> onResult, OnError onError) override;
  RequestId LoginWithCustomID(const std::string& customId, bool createAccount, engine::Action<> onResult,
                              OnError onError) override;
  RequestId LoginWithGooglePlayGamesServices(const std::string& serverAuthCode, bool createAccount,
                                             engine::Action<> onResult, OnError onError) override;
  RequestId LinkAndroidDeviceID(const std::string& deviceId, bool forceLink, engine::Action<> onResult,
                                OnError onError) override;
  RequestId LinkCustomID(const std::string& customId, bool forceLink, engine::Action<> onResult,
                         OnError onError) override;
  RequestId LinkGooglePlayGamesServicesAccount(const std::string& serverAuthCode, bool forceLink,
                                               engine::Action<> onResult, OnError onError) override;
  RequestId GetPlayerCombinedInfo(const InfoRequestParameters& wanted, engine::Action<PlayerCombinedInfo> onResult,
                                  OnError onError) override;
  RequestId GetUserData(const std::string& playerId, engine::Action<UserDataMap> onResult, OnError onError) override;
  RequestId UpdateUserData(const UserDataMap& data, engine::Action<> onResult, OnError onError) override;
  RequestId ExecuteFunction(const FunctionCall& call, engine::Action<FunctionAnswer> onResult,
                            OnError onError) override;
  void GiveUp(RequestId request) override { awaited.erase(request); }

  // Two more ways to misbehave: the backend acts, and the caller hears nothing, or of a "ConnectionError".
  void LoseAnswers() { loss = Loss::Unnoticed; }
  void BreakOffAnswers() { loss = Loss::Noticed; }
  // A server function acts, and then ends with the script error of that name in place of its result.
  void BreakOffFunctions(std::string errorName) { scriptError = std::move(errorName); }
  // Requests of any other name are answered normally, whatever the stand-in was told.
  void MisbehaveOnlyIn(std::string request) { misbehavesOnlyIn = std::move(request); }
  void AnswerNormally() override;

  // The games service vouches for its player with a code, which is good for one request.
  void ExpectServerAuthCode(const std::string& code, const std::string& gamesPlayerId);

  // For tests that look behind the scenes or prepare them: Accounts().UserDataOf(playerId).
  services::Database& Database();
  services::Accounts Accounts() { return services::Accounts(Database()); }
  // Empty before the first login.
  const std::string& SessionPlayerId() const { return session; }

  // As the call leaves the phone, whatever becomes of it.
  engine::Event<FunctionCall> FunctionCalled;

  std::vector<Location> locations{{"Denver", "US"}};

 private:
  enum class Loss { None, Unnoticed, Noticed };
  // Does a request's work for the player who sent it, and gives what tells the caller. It may throw a Refusal.
  using Work = std::function<engine::Action<>(const std::string& caller)>;

  bool MisbehavesIn(const std::string& request) const {
    return misbehavesOnlyIn.empty() || misbehavesOnlyIn == request;
  }
  RequestId Send(const std::string& name, Work work, OnError onError);
  RequestId SendInSession(const std::string& name, Work work, OnError onError);
  engine::Action<> Serve(const Work& work, const std::string& caller, const OnError& onError);

  RequestId LogIn(const std::string& name, const Identity& shown, bool createAccount, engine::Action<> onResult,
                  OnError onError);
  RequestId Link(const std::string& name, const Identity& shown, bool force, engine::Action<> onResult,
                 OnError onError);
  Identity Verified(const Identity& shown);
  FunctionAnswer RunFunction(const FunctionCall& call, const std::string& caller);

  std::optional<services::Database> database;
  std::string session;
  RequestId lastRequest = 0;
  std::set<RequestId> awaited;
  std::map<std::string, std::string> gamesPlayerByCode;
  Loss loss = Loss::None;
  std::optional<std::string> scriptError;
  std::string misbehavesOnlyIn;
};

}  // namespace services
