/*
 * Starts a set of handlers by priority and gathers their answers in one shared Progress. An answer
 * may come within the call or long after it, so the count and the two final actions live in the
 * callbacks and not on the stack. The last answer picks the action: onComplete when no handler
 * failed, otherwise onFail with the names.
 */
#include "game/save/reset/reset_persistent_data_manager.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Save {
namespace {

// One reset under way. The callbacks share it.
struct Progress {
  void OnFinished() {
    if (--unfinished > 0) return;
    if (failed.empty()) {
      onComplete();
    } else {
      onFail(failed);
    }
  }

  // Holds the full number before the first handler starts. Counted up along the way, it would
  // reach 0 at the first immediate answer and end the reset early.
  std::size_t unfinished;
  engine::Action<> onComplete;
  ResetPersistentDataManager::OnFail onFail;
  std::vector<std::string> failed;
};

}  // namespace

void ResetPersistentDataManager::ResetData(engine::Action<> onComplete, OnFail onFail) {
  ResetData(Helper::AssemblyHelper::CreateInstancesOf<ResetPersistentDataHandler>(), std::move(onComplete),
            std::move(onFail));
}

void ResetPersistentDataManager::ResetData(Handlers handlers, engine::Action<> onComplete, OnFail onFail) {
  // With no handler there is no answer to wait for, so nothing else would call onComplete.
  if (handlers.empty()) return onComplete();
  // Stable, so handlers of equal priority keep the order in which they were given.
  std::ranges::stable_sort(handlers, {}, &ResetPersistentDataHandler::Priority);

  const auto progress = std::make_shared<Progress>(Progress{handlers.size(), std::move(onComplete), std::move(onFail)});
  // Priority orders the starts alone: the next handler begins without waiting for the answer of
  // the one before.
  for (const auto& handler : handlers) {
    // Its callbacks keep a handler alive until it has answered.
    handler->ResetData([progress, handler] { progress->OnFinished(); },
                       [progress, handler](const ResetPersistentDataHandler* failed) {
                         // Noted before OnFinished, since the last answer reports the list at
                         // once.
                         progress->failed.push_back(engine::SimpleName(typeid(*failed)));
                         progress->OnFinished();
                       });
  }
}

}  // namespace Zorv::Save
