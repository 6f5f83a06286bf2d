// The links that open the game, taken apart and announced.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "engine/types/type_of.h"
#include "game/framework/web/addresses/url_helper.h"

namespace Zorv::DeepLinking {

enum class DeepLinkType {
  Direct,    // The system started or resumed the game with it.
  Deferred,  // The player followed it before installing, and the attribution partner kept it.
};

struct DeepLinkInfoRaw {
  std::string DeepLink;
  DeepLinkType LinkType = DeepLinkType::Direct;
};

// Anybody can send a link, and one may carry a login's code: neither trust nor log it.
struct DeepLinkInfo {
  std::string RawLink;
  std::string LinkBaseUrl;
  Web::QueryParameters LinkParameters;
  DeepLinkType LinkType = DeepLinkType::Direct;
  engine::DateTime TriggeredTime;  // UTC.
};

// A family: one of each member is made at the start, and is a source of links.
class DeepLinkListener : public engine::Trackable {
 public:
  virtual void Initialize(engine::Action<DeepLinkInfoRaw> receive) = 0;

  static void Describe(engine::TypeOf<DeepLinkListener>&) {}
};

class DeepLinkingManager {
 public:
  // The link that started the game may come before anybody has subscribed: ask for the last one too.
  static inline engine::StaticEvent<DeepLinkInfo> DeepLinkActivatedAction;
  // The latest link of that type in this run.
  static std::optional<DeepLinkInfo> TryGetLastTriggeredDeepLinkInfo(DeepLinkType type);

  static void RuntimeInitialize();

 private:
  static void OnReceiveDeepLinkRaw(const DeepLinkInfoRaw& raw);
};

}  // namespace Zorv::DeepLinking
