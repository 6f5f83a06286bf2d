#include "testing/game_fixture.h"

#include "engine/loop/loop.h"
#include "services/stand_ins.h"

GameFixture::GameFixture() { services::InstallStandIns(); }

void GameFixture::Start(std::string_view roots) {
  WriteAsset("scenes/Test.scene", roots);
  engine::Loop::Start({.firstScene = "Test"});
}

void GameFixture::Boot() { engine::Loop::Start(); }

void GameFixture::KillAndReopen(double secondsLater) {
  EngineFixture::KillAndReopen(secondsLater);
  services::InstallStandIns();
}

void GameFixture::CloseAndReopen(double secondsLater) {
  engine::Loop::Quit();
  KillAndReopen(secondsLater);
}
