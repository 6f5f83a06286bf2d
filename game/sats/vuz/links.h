// Buttons that lead to our pages on the web, and the settings that say where those are.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/scene/component.h"

namespace Game::Vuz {

struct VuzLinkSettings : engine::Asset {
  static const VuzLinkSettings& Instance();

  std::string chatInviteUrl;
  std::string forumUrl;
  std::string referralUrl;
  std::string gamertagLookupBaseUrl;  // Ends in "/".

  static void Describe(engine::TypeOf<VuzLinkSettings>& type);
};

class DiscordOpen : public engine::Component {
 public:
  static void OpenDiscord();
  static void OpenReddit();

  static void Describe(engine::TypeOf<DiscordOpen>& type);
};

class QuillbrookReferralLink : public engine::Component {
 public:
  static void OpenQuillbrookStorePage();

  static void Describe(engine::TypeOf<QuillbrookReferralLink>& type);
};

}  // namespace Game::Vuz
