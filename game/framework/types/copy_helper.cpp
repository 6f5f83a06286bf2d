/*
 * Passes text to and from the clipboard that the platform provides, without keeping a copy.
 */
#include "game/framework/types/copy_helper.h"

#include "engine/platform/clipboard.h"

namespace Zorv::Helper::CopyHelper {

void CopyTextToClipboard(std::string_view text) { engine::Platform::Get<engine::Clipboard>().Write(text); }

std::string GetClipboardContents() { return engine::Platform::Get<engine::Clipboard>().Read(); }

}  // namespace Zorv::Helper::CopyHelper
