#include "testing/game_fixture.h"

#include "engine/loop/loop.h"
#include "engine/platform/app_facts.h"
#include "services/outside.h"
#include "services/stand_ins.h"

GameFixture::GameFixture() { JoinTheWorld(); }

void GameFixture::JoinTheWorld() {
  if (!phone.empty()) engine::Platform::Get<engine::AppFacts>().deviceId = phone;
  services::Outside::KeepIn(outside);
  services::InstallStandIns();
}

void GameFixture::Start(std::string_view roots) {
  WriteAsset("scenes/Test.scene", roots);
  engine::Loop::Start({.firstScene = "Test"});
}

void GameFixture::Boot() { engine::Loop::Start(); }

void GameFixture::KillAndReopen(double secondsLater) {
  EngineFixture::KillAndReopen(secondsLater);
  JoinTheWorld();
}

void GameFixture::CloseAndReopen(double secondsLater) {
  engine::Loop::Quit();
  KillAndReopen(secondsLater);
}

void GameFixture::SwitchToPhone(const std::string& id) {
  phone = id;
  if (!phoneFolders.contains(id)) phoneFolders[id] = folder / "phones" / std::to_string(++foldersMade);
  dataFolder = phoneFolders[id];
  KillAndReopen();
}

void GameFixture::WipePhone() {
  // Nothing is deleted here: without its entry, the id gets a new folder, such as phones/3 after
  // phones/2.
  phoneFolders.erase(phone);
  SwitchToPhone(phone);
}
