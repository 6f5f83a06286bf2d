/*
 * Collects links from its listeners, splits each into base and parameters, remembers the latest of
 * each type and announces it. RuntimeInitialize creates the listeners and gives them
 * OnReceiveDeepLinkRaw as their receiver, so direct and deferred links take the same path from
 * there. The direct listener hears the system, the deferred one hears Adjust.
 */
#include "game/attribution/deep_links/deep_linking_manager.h"

#include <map>

#include "engine/base/log.h"
#include "engine/loop/hooks.h"
#include "engine/platform/system_links.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/attribution/adjust_manager.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::DeepLinking {

class DeepLinkListenerDirect : public DeepLinkListener {
 public:
  void Initialize(engine::Action<DeepLinkInfoRaw> receive) override {
    const auto deliver = [receive](const std::string& link) { receive({link, DeepLinkType::Direct}); };
    auto& links = engine::Platform::Get<engine::SystemLinks>();
    // The link that started the game is read here and not received through the event, so it is
    // delivered by hand. An empty one means that there was none.
    if (!links.StartLink().empty()) deliver(links.StartLink());
    links.linkReceived += {this, deliver};
  }

  static void Describe(engine::TypeOf<DeepLinkListenerDirect>& type) { type.Base<DeepLinkListener>(); }
};
static const engine::Registered<DeepLinkListenerDirect> direct;

class DeepLinkListenerDeferredAdjust : public DeepLinkListener {
 public:
  void Initialize(engine::Action<DeepLinkInfoRaw> receive) override {
    const engine::Action<std::string> deliver(this, [receive](const std::string& link) {
      receive({link, DeepLinkType::Deferred});
    });
    // The delegate travels in the configuration that InitSdk gets, so this subscription must be in
    // place before Adjust raises the event. Listeners are set up at startup, and Adjust waits for
    // the first valid scene.
    Adjust::AdjustManager::AdjustPreInitializationAction() +=
        {this, [deliver](Adjust::AdjustConfig& config) { config.DeferredDeeplinkDelegate += deliver; }};
  }

  static void Describe(engine::TypeOf<DeepLinkListenerDeferredAdjust>& type) { type.Base<DeepLinkListener>(); }
};
static const engine::Registered<DeepLinkListenerDeferredAdjust> deferred;

namespace {

struct State {
  // Both types have an entry from the start, so the at() in TryGetLastTriggeredDeepLinkInfo
  // doesn't throw before a link has come. A new DeepLinkType needs an entry here too.
  std::map<DeepLinkType, std::optional<DeepLinkInfo>> LastTriggeredLinks{{DeepLinkType::Direct, std::nullopt},
                                                                         {DeepLinkType::Deferred, std::nullopt}};
  // Keeps the listeners alive, as the subscriptions made in their Initialize refer to them.
  std::vector<std::shared_ptr<DeepLinkListener>> listeners;
};
constinit engine::Static<State> state;

// Only says that something is amiss: the link itself stays out of the log.
void WarnIfMalformed(std::string_view link) {
  const std::size_t mark = link.find('?');
  bool isSound = link.substr(0, mark).find(':') != std::string_view::npos;
  if (mark != std::string_view::npos) {
    for (const std::string& piece : engine::Split(link.substr(mark + 1), '&')) {
      isSound &= engine::IsBlank(piece) || std::ranges::count(piece, '=') == 1;
    }
  }
  if (!isSound) engine::Log::Warning("A deep link is malformed; what can't be read of it is ignored.");
}

}  // namespace

void DeepLinkingManager::RuntimeInitialize() {
  state->listeners = Helper::AssemblyHelper::CreateInstancesOf<DeepLinkListener>();
  for (const auto& listener : state->listeners) listener->Initialize(&OnReceiveDeepLinkRaw);
}
static const engine::StartupHook hook(&DeepLinkingManager::RuntimeInitialize);

void DeepLinkingManager::OnReceiveDeepLinkRaw(const DeepLinkInfoRaw& raw) {
  WarnIfMalformed(raw.DeepLink);
  const DeepLinkInfo info{.RawLink = raw.DeepLink,
                          .LinkBaseUrl = Web::UrlHelper::GetBaseUrl(raw.DeepLink),
                          .LinkParameters = Web::UrlHelper::ParseParameters(raw.DeepLink),
                          .LinkType = raw.LinkType,
                          .TriggeredTime = engine::Time::UtcNow()};
  // Stored before it is announced, so a handler that asks for the last link of this type gets this
  // one.
  state->LastTriggeredLinks[raw.LinkType] = info;
  DeepLinkActivatedAction().RaiseGuarded(info);
}

std::optional<DeepLinkInfo> DeepLinkingManager::TryGetLastTriggeredDeepLinkInfo(DeepLinkType type) {
  return state->LastTriggeredLinks.at(type);
}

}  // namespace Zorv::DeepLinking
