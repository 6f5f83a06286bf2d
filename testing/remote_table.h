// A remote-configuration service for tests of a started game, whose answers the test gives by hand. Without it the
// game fetches from the stand-in, whose values a test sets with services::RemoteConfigTable.
//
//   const auto remote = RemoteTable::Install();
//   Start();
//   Step();
//   remote->Deliver({{"starter_event_enabled", "true"}});
#pragma once

#include <utility>

#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_config_platform.h"

class RemoteTable : public Zorv::RemoteConfig::RemoteConfigPlatform {
  using Manager = Zorv::RemoteConfig::RemoteConfigManager;
  using Info = Zorv::RemoteConfig::RemoteFetchInfo;

 public:
  static std::shared_ptr<RemoteTable> Install() {
    const auto table = std::make_shared<RemoteTable>();
    Manager::InitializeSystem(table);
    return table;
  }

  // Both answer the fetch that is under way, or a new one.
  void Deliver(engine::OrderedMap<std::string, std::string> parameters) {
    TakeRequest().onComplete(Info{std::move(parameters)});
    fetchCompleteAction.Raise();
  }
  void Fail() { TakeRequest().onFail(); }

  std::string ABVariant() const override { return "unassigned"; }

  int fetches = 0;

 private:
  struct Request {
    engine::Action<Info> onComplete;
    engine::Action<> onFail;
  };

  void ProcessInitialize(engine::Action<> onComplete, engine::Action<>) override { onComplete(); }
  void ProcessFetchValues(engine::Action<Info> onComplete, engine::Action<> onFail) override {
    ++fetches;
    request = {std::move(onComplete), std::move(onFail)};
  }

  Request TakeRequest() {
    if (!request) Manager::FetchValues();
    if (!request) throw engine::Error("No fetch can start before the first frame, or while a retry waits.");
    return *std::exchange(request, std::nullopt);
  }

  std::optional<Request> request;
};
