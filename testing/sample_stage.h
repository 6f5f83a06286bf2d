// A crowded stage under a screen, made of nothing but drawing: for the renderer's picture and its benchmark.
#pragma once

#include <string>

#include "engine/assets/resources.h"
#include "engine/draw/camera.h"
#include "engine/draw/painter.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/scene_file.h"

inline void PaintSampleScreen(engine::Painter& painter) {
  using namespace engine;
  const auto sprite = [](const std::string& path) { return Resources::Load<Sprite>("sprites/" + path); };
  const Color ink = Color::FromBytes(43, 33, 64);
  const TextEffects dressed{0.07F, ink, {0, -0.06F}, ink};
  // The layout is 540 by 960 units and scales by height alone: at a height of 1920 the factor is
  // 2, and the vignette covers 1080 by 1920. The width isn't asked for, so at another aspect ratio
  // the vignette no longer matches the picture's sides.
  const Affine screen = Affine::At({}, 0, Vec2::One() * (static_cast<float>(painter.Height()) / 960));
  const SpriteStyle sliced{.borderScale = 1};

  painter.DrawSprite(*sprite("stage/vignette"), {0, 0, 540, 960}, screen);
  painter.DrawSprite(*sprite("ui/panel"), {12, 12, 516, 270}, screen, sliced);
  for (int row = 0; row < 3; ++row) {
    // The screen transform stands on the left, so a row's offset is in layout units and gets
    // scaled too: row 2 moves by 156 units, which is 312 at a factor of 2.
    const auto at = [&](float x, float y) { return screen * Affine::At({x, y + 78 * static_cast<float>(row)}); };
    painter.DrawSprite(*sprite("ui/card"), {0, 0, 480, 72}, at(30, 36), sliced);
    painter.DrawSprite(*sprite("icons/pickaxe"), {0, 0, 48, 48}, at(42, 50));
    painter.DrawText(*Font::Bold(), U"Sharper pickaxes", 22, at(102, 77), ink);
    painter.DrawText(*Font::Medium(), U"Miners work 25% faster", 16, at(102, 55), ink);
    painter.DrawSprite(*sprite("ui/button_green"), {0, 0, 120, 54}, at(380, 47), sliced);
    painter.DrawText(*Font::Bold(), U"12.5K", 24, at(410, 69), Color::White(), dressed);
  }
  painter.FillRect({180, 896, 180, 48}, screen, ink.WithAlpha(0.8F), 24);
  painter.DrawSprite(*sprite("icons/coin"), {184, 900, 40, 40}, screen);
  painter.DrawText(*Font::Bold(), U"1,234.5M", 26, screen * Affine::At({232, 911}), Color::White());
}

// 63 people with their shadows and 14 props, among boxes on a tiled floor.
inline engine::Camera& BuildSampleStage() {
  using namespace engine;
  Object& stage = BuildObject(Json::ParseAuthored(R"({ name: "Stage", children: [
    { name: "Eye", position: [0, 15.3, -14.5], rotation: [50, 0, 0], Camera: { orthographicSize: 7, fieldOfView: 40 } },
    { name: "Floor", MeshRenderer: { shape: "Floor", size: [60, 0, 60], materials: [{ sprite: "sprites/stage/floor_earth" }] } },
    { name: "Paving", position: [0, 0.01, -3], MeshRenderer: { shape: "Floor", size: [6, 0, 6],
                                                              materials: [{ sprite: "sprites/stage/floor_paving" }] } },
    { name: "Counter", position: [0, 0, 0.55], MeshRenderer: { size: [6, 0.6, 0.5], materials: [{ color: "woodLight" }] } },
    { name: "Belt", position: [-1, 0, 3.85], MeshRenderer: { size: [4, 0.3, 0.5], materials: [{ color: "rockLight" }] } },
    { name: "Wall", position: [0, 0, 5.6], SpriteRenderer: { sprite: "sprites/stage/cave_wall" } },
  ] })"));
  // The path serves as the object's name too. The renderer is returned so that the caller can go
  // on to lay it flat or mirror it.
  const auto place = [&](const std::string& sprite, Vec3 position) -> SpriteRenderer& {
    auto& renderer = Object::Create(sprite, &stage).Add<SpriteRenderer>();
    renderer.Owner().SetPosition(position);
    renderer.SetSprite(Resources::Load<Sprite>("sprites/" + sprite));
    return renderer;
  };
  // Nine rows of seven, the odd ones shifted by 0.3 so that neighbouring rows don't line up. For i
  // = 9, row 1 and column 2 give x = 1.86 - 2.9 + 0.3 = -0.74 and z = -3.3. Rows 5 to 8 are the 28
  // miners, the others the 35 customers.
  for (int i = 0; i < 63; ++i) {
    const int row = i / 7;
    const auto column = static_cast<float>(i % 7);
    const Vec3 position{column * 0.93F - 2.9F + static_cast<float>(row % 2) * 0.3F, 0,
                        static_cast<float>(row - 4) * 1.1F};
    place("characters/shadow", position).SetFlat(true);
    const std::string who = row > 4 ? std::string("miner_") + "ab"[i % 2] : std::string("customer_") + "abcdef"[i % 6];
    place("characters/" + who, position).SetFlipX(i % 3 == 0);
  }
  for (int i = 0; i < 14; ++i) {
    const std::array props{"crystal_blue", "barrel", "rock_large", "crate", "crystal_purple"};
    const int row = i / 2;
    // Seven pairs from z = -4 to z = 5, even i at x = -3.8 and odd i at 3.8: i = 13 is a crate at
    // z = 5.
    place(std::string("stage/") + props.at(i % 5), {i % 2 ? 3.8F : -3.8F, 0, static_cast<float>(row) * 1.5F - 4});
  }
  Renderer::WorldDrawn() += &PaintSampleScreen;
  return *stage.GetBelow<Camera>();
}

// The costliest way to look at it.
inline void TurnSampleCamera(engine::Camera& camera) {
  camera.SetOrthographic(false);
  camera.Owner().SetEuler({50, 35, 0});
  // Forward() follows from the rotation, so SetEuler has to come first. Stepping back 20 units
  // along the view from (-1, 0, -1) keeps that point in the middle of the picture.
  camera.Owner().SetPosition(camera.Owner().Forward() * -20 + engine::Vec3{-1, 0, -1});
}
