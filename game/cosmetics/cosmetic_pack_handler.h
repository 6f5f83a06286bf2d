// The packs of cosmetics that wait to be opened.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "game/cosmetics/cosmetic_pack_set.h"

namespace Gameplay::Cosmetics {

struct CardData {
  std::string id;
  int count = 0;
  CosmeticPackSet set{};
};

struct PackContents {
  void AddCard(const std::string& id, int count, CosmeticPackSet set) {
    contents.try_emplace(id, CardData{id, 0, set}).first->second.count += count;
  }

  engine::OrderedMap<std::string, CardData> contents;
};

// TODO(cosmetics): its queue isn't saved or shown, and a pack opens at once and is empty.
class CosmeticPackHandler : public engine::Component {
 public:
  bool IsPackOpening() const { return false; }
  const std::vector<std::string>& QueuedPacks() const { return queuedPacks; }
  void AddPackToQueue(const std::string& packId, const PackContents& = {}) { queuedPacks.push_back(packId); }
  void OpenPack(const std::string& packId, const PackContents& = {}) { OnPackOpened().Raise(packId); }

  static bool PacksWaiting() { return false; }
  // The id of the latest.
  std::optional<std::string> GetHasAnyPackWaiting() const { return std::nullopt; }

  static inline engine::StaticEvent<> OnPackAdded;
  static inline engine::StaticEvent<> onPackOpenStart;
  // With the pack's id.
  static inline engine::StaticEvent<std::string> OnPackOpened;
  static inline engine::StaticEvent<CosmeticPackSet> OnSetOpened;

  static void Describe(engine::TypeOf<CosmeticPackHandler>& type);

 private:
  std::vector<std::string> queuedPacks;
};

}  // namespace Gameplay::Cosmetics
