// The fixture of tests of what waits for the player's consent.
#pragma once

#include "engine/input/input_feed.h"
#include "engine/ui/tap_point.h"
#include "game/device/privacy/privacy_manager.h"
#include "testing/game_fixture.h"

class ConsentingFixture : public GameFixture {
 protected:
  // With nothing in the scene but the consent screen.
  void Start() { GameFixture::Start(R"([{ template: "ui/Canvas", children: [{ template: "screens/Consent" }] }])"); }

  // A returning player isn't asked.
  static void Consent() {
    if (Zorv::Privacy::PrivacyManager::HasCompletedAllPrivacyRequests()) return;
    engine::InputFeed::Tap(engine::FindTapPoint("AcceptTerms"));
    Step(2);
  }

  // And lets the outside parties answer.
  void StartAndConsent() {
    Start();
    Play(1);
    Consent();
    Play(2);
  }
};
