// The fixture of tests of what waits for the player's consent.
#pragma once

#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "engine/ui/tap_point.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/ui/screens/privacy_consent_screen.h"
#include "testing/game_fixture.h"

class ConsentingFixture : public GameFixture {
 protected:
  // With nothing in the scene but the consent screen.
  void Start() { GameFixture::Start(R"([{ template: "ui/Canvas", children: [{ template: "screens/Consent" }] }])"); }

  // A returning player isn't asked.
  static void Consent() {
    using Zorv::Privacy::PrivacyManager;
    const auto isDone = &PrivacyManager::HasCompletedAllPrivacyRequests;
    const auto isAsked = [] { return engine::Scenes::Get<Zorv::UI::PrivacyConsentScreen>()->IsDisplaying(); };
    // The consent platform answers first.
    for (int frame = 0; frame < 60 && !isDone() && !isAsked(); ++frame) Step();
    if (isDone()) return;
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
