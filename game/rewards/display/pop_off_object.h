// A small picture that flies from where something was earned to its counter, and the pool that it comes from.
#pragma once

#include "game/framework/objects/object_pool.h"
#include "game/ui/flights/bezier_moves.h"

namespace Gameplay::Stages {

// Take one from the pool, place it, give its mover a target and start it. Its template says when it returns.
class PopOffObject : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  Game::UI::LerpBezierToTarget& MovementControl() const { return *movementControl; }
  void StartMovement() { movementControl->StartLerp(); }
  void ReturnToPool() { LifespanEndAction().Raise(this); }
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<PopOffObject>& type);

 private:
  // With its screen: its flight ends there, and it would hang in the air at the next opening.
  void WhenDisabled() override { Owner().SetActive(false); }

  engine::Ref<Game::UI::LerpBezierToTarget> movementControl;
};

class PopOffObjectPool : public Zorv::Helper::ExpandingObjectPoolGeneric<PopOffObject> {
 public:
  static void Describe(engine::TypeOf<PopOffObjectPool>& type);

 private:
  PopOffObject& ObjectOriginal() const override { return *original; }

  engine::Ref<PopOffObject> original;  // Scenes write "template".
};

}  // namespace Gameplay::Stages
