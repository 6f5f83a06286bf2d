// Texts that are stored encrypted: AES-256-GCM, under a key of this installation that has a file of its own.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Gives "sealed:" and Base64, different each time. A sealed text opens only under the label it was sealed with (the key
// of its entry, say), so it can't be passed off as another.
std::string Seal(std::string_view text, std::string_view label = "");

// Writes the key's file anew if somebody has deleted it during the run.
void KeepSealingKey();

// Tells a sealed text from one that was stored plain. No JSON text looks sealed.
bool IsSealed(std::string_view stored);

// None when the text was altered, or sealed under another label or by another installation.
std::optional<std::string> Unseal(std::string_view stored, std::string_view label = "");

}  // namespace engine
