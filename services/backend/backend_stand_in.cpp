/*
 * Plays the cloud backend for the client, keeping its data in an SQLite file. Each public request
 * wraps its job in a work function and hands it to Send, directly or through SendInSession. After
 * a short delay Serve runs the work in a transaction and returns an action that tells the caller.
 * Because work and telling are apart, an answer can be lost although the data is stored. Session
 * and misbehaviour are read when a request is sent, so changing them later doesn't touch requests
 * under way.
 */
#include "services/backend/backend_stand_in.h"

#include "engine/base/log.h"
#include "services/backend/server_function.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Action;
using engine::BackendError;
using RequestId = engine::Backend::RequestId;
using Kind = Identity::Kind;
using enum engine::BackendErrorCode;

// The least delay of an answer, so that no callback runs inside the call that sent the request.
constexpr double kAnswerSeconds = 0.1;

BackendError NoConnection() { return {ConnectionError, "The backend can't be reached."}; }

// Keeps the result by value, because the action runs after the work that made it has returned.
template <class Result>
Action<> Telling(Action<Result> callback, Result result) {
  return [callback, result = std::move(result)] { callback(result); };
}

}  // namespace

Database& BackendStandIn::Database() {
  if (database) return *database;
  // Opened as a local first: if making the tables throws, the member stays empty and the next call
  // tries again.
  services::Database opened(Outside::File("backend.sqlite"));
  BackendTables::MakeAll(opened);
  return database.emplace(std::move(opened));
}

void BackendStandIn::AnswerNormally() {
  StandIn::AnswerNormally();
  loss = Loss::None;
  scriptError.reset();
  misbehavesOnlyIn.clear();
}

// Every request gets a new id, even one that will never be answered.
RequestId BackendStandIn::Send(const std::string& name, Work work, OnError onError) {
  Note(name);
  const RequestId request = ++lastRequest;
  const bool misbehaves = MisbehavesIn(name);
  if (misbehaves && IsSilent()) return request;

  std::optional<BackendError> failure;
  if (misbehaves && Failure()) failure = {static_cast<engine::BackendErrorCode>(*Failure()), "The backend failed."};
  // Comes after the told failure and replaces it: offline, the caller hears "ConnectionError"
  // whatever else was set, even for a request that doesn't misbehave.
  if (!Outside::IsOnline()) failure = NoConnection();
  const Loss answerLoss = misbehaves ? loss : Loss::None;

  const double lateness = misbehaves ? Lateness() : 0;
  // The upload of a game that is being left must arrive, though no frame follows.
  const bool isUpload = name == "UpdateUserData" || name == "replaceSeenUserData";
  if (isUpload && !failure && lateness == 0) {
    // Does the upload now and keeps only its telling, success or refusal, for the delayed answer.
    // Serve then runs again below, but on a work that merely hands back this action, so nothing is
    // stored twice. Giving the request up afterwards silences the answer but doesn't undo the
    // upload.
    work = [tell = Serve(work, session, onError)](const std::string&) { return tell; };
  }

  awaited.insert(request);
  Later(kAnswerSeconds + lateness, [=, this, caller = session] {
    // GiveUp has taken the id out if the caller lost interest. Then the work isn't done either, so
    // a login that was given up makes no account.
    if (!awaited.erase(request)) return;
    if (failure) return onError(*failure);
    // The work comes before the look at the loss, so a lost answer still leaves its changes
    // behind. With Loss::Unnoticed neither line below applies and the caller hears nothing.
    const Action<> tell = Serve(work, caller, onError);
    if (answerLoss == Loss::None) tell();
    if (answerLoss == Loss::Noticed) onError(NoConnection());
  });
  return request;
}

RequestId BackendStandIn::SendInSession(const std::string& name, Work work, OnError onError) {
  // Swaps the work instead of calling onError here, so that the refusal is noted, delayed and able
  // to misbehave like any other answer.
  if (session.empty())
    work = [](const std::string&) -> Action<> { throw Refusal{{NotAuthenticated, "Log in first."}}; };
  return Send(name, std::move(work), std::move(onError));
}

// Turns whatever the work throws into a call of onError. The returned action must run after the
// commit: a callback may send an upload, which opens a transaction at once, and SQLite doesn't
// nest them.
Action<> BackendStandIn::Serve(const Work& work, const std::string& caller, const OnError& onError) try {
  Action<> tell;
  Database().InTransaction([&] { tell = work(caller); });
  return tell;
} catch (const Refusal& refusal) {
  return Telling(onError, refusal.error);
} catch (const std::exception& error) {
  return Telling(onError, BackendError{InternalServerError, error.what()});
}

void BackendStandIn::ExpectServerAuthCode(const std::string& code, const std::string& gamesPlayerId) {
  gamesPlayerByCode[code] = gamesPlayerId;
}

// For a games player the client shows a code in place of the id.
Identity BackendStandIn::Verified(const Identity& shown) {
  if (shown.kind != Kind::Games) return shown;
  // Taking the code out of the map is what makes it good for one request. The map isn't part of
  // the transaction, so a request that is refused later has still used up its code.
  const auto vouched = gamesPlayerByCode.extract(shown.id);
  if (!vouched) throw Refusal{{InvalidServerAuthCode, "The server auth code is unknown or used."}};
  return {Kind::Games, vouched.mapped()};
}

RequestId BackendStandIn::LogIn(const std::string& name, const Identity& shown, bool createAccount, Action<> onResult,
                                OnError onError) {
  const auto work = [=, this](const std::string&) -> Action<> {
    // The account is found or made while this action is being built, inside the transaction. The
    // session changes only when the action runs, so a login whose answer is lost leaves the old
    // session in place. It changes before onResult, which may already send requests as the new
    // player.
    return [this, onResult, playerId = Accounts().LogIn(Verified(shown), createAccount)] {
      session = playerId;
      onResult();
    };
  };
  return Send(name, work, std::move(onError));
}

RequestId BackendStandIn::Link(const std::string& name, const Identity& shown, bool force, Action<> onResult,
                               OnError onError) {
  const auto work = [=, this](const std::string& caller) {
    Accounts().Link(caller, Verified(shown), force);
    return onResult;
  };
  return SendInSession(name, work, std::move(onError));
}

RequestId BackendStandIn::LoginWithAndroidDeviceID(const std::string& deviceId, const std::string& /*deviceModel*/,
                                                   bool createAccount, Action<> onResult, OnError onError) {
  return LogIn("LoginWithAndroidDeviceID", {Kind::AndroidDevice, deviceId}, createAccount, onResult, onError);
}

RequestId BackendStandIn::LoginWithCustomID(const std::string& customId, bool createAccount, Action<> onResult,
                                            OnError onError) {
  return LogIn("LoginWithCustomID", {Kind::Custom, customId}, createAccount, onResult, onError);
}

RequestId BackendStandIn::LoginWithGooglePlayGamesServices(const std::string& serverAuthCode, bool createAccount,
                                                           Action<> onResult, OnError onError) {
  return LogIn("LoginWithGooglePlayGamesServices", {Kind::Games, serverAuthCode}, createAccount, onResult, onError);
}

RequestId BackendStandIn::LinkAndroidDeviceID(const std::string& deviceId, bool forceLink, Action<> onResult,
                                              OnError onError) {
  return Link("LinkAndroidDeviceID", {Kind::AndroidDevice, deviceId}, forceLink, onResult, onError);
}

RequestId BackendStandIn::LinkCustomID(const std::string& customId, bool forceLink, Action<> onResult,
                                       OnError onError) {
  return Link("LinkCustomID", {Kind::Custom, customId}, forceLink, onResult, onError);
}

RequestId BackendStandIn::LinkGooglePlayGamesServicesAccount(const std::string& serverAuthCode, bool forceLink,
                                                             Action<> onResult, OnError onError) {
  return Link("LinkGooglePlayGamesServicesAccount", {Kind::Games, serverAuthCode}, forceLink, onResult, onError);
}

RequestId BackendStandIn::GetPlayerCombinedInfo(const InfoRequestParameters& wanted,
                                                Action<PlayerCombinedInfo> onResult, OnError onError) {
  const auto work = [=, this](const std::string& caller) {
    PlayerCombinedInfo info;
    if (wanted.GetUserAccountInfo) info.AccountInfo = Accounts().InfoOf(caller);
    if (wanted.GetUserData) info.UserData = Accounts().UserDataOf(caller);
    if (wanted.GetPlayerProfile && wanted.ShowLocations) info.PlayerProfile.Locations = locations;
    return Telling(onResult, std::move(info));
  };
  return SendInSession("GetPlayerCombinedInfo", work, std::move(onError));
}

RequestId BackendStandIn::GetUserData(const std::string& playerId, Action<UserDataMap> onResult, OnError onError) {
  const auto work = [=, this](const std::string& caller) {
    // Checked when the work runs, against the player whose session sent the request.
    if (playerId != caller) throw Refusal{{NotAuthenticated, "This data is another player's."}};
    return Telling(onResult, Accounts().UserDataOf(playerId));
  };
  return SendInSession("GetUserData", work, std::move(onError));
}

RequestId BackendStandIn::UpdateUserData(const UserDataMap& data, Action<> onResult, OnError onError) {
  const auto work = [=, this](const std::string& caller) {
    // All keys share the request's transaction: if the third of five fails, the first two aren't
    // kept.
    for (const auto& [key, text] : data) Accounts().SetUserData(caller, key, text);
    return onResult;
  };
  return SendInSession("UpdateUserData", work, std::move(onError));
}

RequestId BackendStandIn::ExecuteFunction(const FunctionCall& call, Action<FunctionAnswer> onResult, OnError onError) {
  FunctionCalled.Raise(call);
  // Read at the call, like the other misbehaviour. The function still runs and its changes stay;
  // only its answer is replaced.
  const std::optional<std::string> breakOff = MisbehavesIn(call.FunctionName) ? scriptError : std::nullopt;
  const auto work = [=, this](const std::string& caller) {
    const FunctionAnswer answer = RunFunction(call, caller);
    return Telling(onResult, breakOff ? FunctionAnswer{.ScriptError = breakOff} : answer);
  };
  return SendInSession(call.FunctionName, work, std::move(onError));
}

// A script error is part of an ordinary answer and reaches onResult, not onError. An unknown name
// is told the same way.
engine::Backend::FunctionAnswer BackendStandIn::RunFunction(const FunctionCall& call, const std::string& caller) {
  const ServerFunction::Body body = ServerFunction::Find(call.FunctionName);
  if (!body) return {.ScriptError = "CloudScriptNotFound"};

  FunctionAnswer answer;
  ServerCall running{caller, call.FunctionParameter, Database()};
  // The savepoint lies inside the transaction that Serve has begun. Rolling back to it drops the
  // function's changes but leaves that transaction open, so that the request can still commit and
  // answer. A Refusal isn't a std::exception: it passes the catch below and undoes the whole
  // request.
  Database().RunScript("SAVEPOINT function");
  try {
    if (engine::Json result = body(running); !result.IsNull()) answer.FunctionResult = std::move(result);
  } catch (const std::exception& error) {
    Database().RunScript("ROLLBACK TO function");
    engine::Log::Warning("The server function " + call.FunctionName + " broke off: " + error.what());
    answer.ScriptError = "JavascriptException";
  }
  // Also told when the function broke off: the requests counted up to then.
  answer.APIRequestsIssued = running.requestsIssued;
  return answer;
}

static const Installed<BackendStandIn> installed;

}  // namespace services
