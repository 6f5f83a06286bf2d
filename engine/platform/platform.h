// How the game reaches the phone and the outside parties.
#pragma once

#include <memory>
#include <type_traits>

#include "engine/base/errors.h"
#include "engine/base/static.h"

namespace engine {

// Holds one implementation of each interface for the length of a run.
//
//   engine::Platform::Get<engine::Clipboard>().Write(playerId);
class Platform {
 public:
  // An interface that nobody has installed is an error; a plain record such as AppFacts starts with its defaults.
  template <class Service>
  static Service& Get() {
    std::unique_ptr<Service>& service = *installed<Service>;
    if (service) return *service;
    if constexpr (std::is_abstract_v<Service>) {
      throw Error("No " + CodeName(typeid(Service)) + " is installed.");
    } else {
      service = std::make_unique<Service>();
      return *service;
    }
  }

  template <class Service>
  static void Install(std::unique_ptr<Service> service) {
    *installed<Service> = std::move(service);
  }

 private:
  template <class Service>
  static inline constinit Static<std::unique_ptr<Service>> installed;
};

}  // namespace engine
