/*
 * Gives the local server its built-in answers: fixed bodies, the time by WorldClock as JSON, gems
 * drawn as SVG and turned into PNG, and pages from the resources. AddStandardRoutes binds each
 * address to a ready reply or to a handler, and the addresses ending in '*' take a name after
 * them. The handlers share no state, so a reply follows from the request, the clock and the
 * resources.
 */
#include "services/web/standard_routes.h"

#include <SDL_image.h>

#include <memory>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/storage/digest.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "services/web/local_server.h"
#include "services/web/web_stand_in.h"
#include "services/world_clock.h"

namespace services {
namespace {

ServerReply TellTime(const ServerRequest&) {
  const engine::DateTime now = WorldClock::UtcNow();
  const auto seconds = (now - engine::DateTime::UnixEpoch()).Ticks() / engine::TimeSpan::kTicksPerSecond;
  return {.body = R"({"unixtime":)" + std::to_string(seconds) + R"(,"utc_datetime":")" + now.ToString() + R"("})"};
}

// The colour is six hex digits without "#". White layers lighten parts of the gem, and the last
// path, black for want of a fill, darkens its right side.
std::string GemSvg(const std::string& colour) {
  return R"(<svg width="128" height="128"><path d="M34 18h60l26 32-56 64L8 50z" fill="#)" + colour + R"("/>
    <path d="M34 18h60l26 32H8z" fill="#fff" opacity=".3"/><path d="M64 18l24 32-24 64-24-64z" fill="#fff" opacity=".3"/>
    <path d="M88 50h32l-56 64z" opacity=".2"/></svg>)";
}

std::string SvgToPng(const std::string& svg) {
  constexpr int kLargestPng = 1 << 17;
  // The 1 lets the loader close its source. The 0 in the save below keeps the output open, because
  // its position afterwards is the length of the PNG.
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture(
      IMG_LoadTyped_RW(SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())), 1, "SVG"), SDL_FreeSurface);
  std::string png(kLargestPng, '\0');
  const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> output(SDL_RWFromMem(png.data(), kLargestPng), SDL_RWclose);
  if (!picture || IMG_SavePNG_RW(picture.get(), output.get(), 0) != 0) throw engine::Error(IMG_GetError());
  png.resize(SDL_RWtell(output.get()));
  return png;
}

std::string GemColour(const std::string& address) {
  constexpr std::pair<std::string_view, const char*> kKnownGems[] = {
      {"/ruby.png", "E5384F"}, {"/jade.png", "45B553"}, {"/topaz.png", "FFB92E"}};
  for (const auto& [ending, colour] : kKnownGems) {
    if (address.ends_with(ending)) return colour;
  }
  // Six hex digits of the digest serve as red, green and blue, so an address has the same colour
  // in every run.
  return engine::Md5Hex(address).substr(0, 6);
}

ServerReply DrawPicture(const ServerRequest& request) { return {.body = SvgToPng(GemSvg(GemColour(request.address)))}; }

// A page has an <article lang="en"> for each language, English first.
std::string ArticleIn(const std::string& language, const std::string& page) {
  // "de-DE" looks for lang="de". An empty or unknown language falls back to the first article, and
  // a page without articles is returned whole.
  const std::string wanted = "<article lang=\"" + language.substr(0, 2) + "\">";
  const std::size_t start = page.find(engine::Contains(page, wanted) ? wanted : "<article");
  return start == page.npos ? page : page.substr(start, page.find("</article>", start) - start);
}

ServerReply Publish(const ServerRequest& request) {
  constexpr std::string_view kPicture = ".png";
  const std::string name = request.address.substr(std::string_view(kPagesAddress).size());
  // "canary.png" has the stem "canary" and is drawn from canary.svg, while plain "canary" is
  // loaded as text. A stem with anything but lower-case letters and "_" gets a 404.
  const std::string stem = name.substr(0, name.find('.'));
  if (stem.find_first_not_of("abcdefghijklmnopqrstuvwxyz_") != stem.npos) return {.status = 404};
  if (name == stem + std::string(kPicture)) {
    const auto file = engine::Resources::Locate("outside/pages/" + stem + ".svg");
    return file.empty() ? ServerReply{.status = 404} : ServerReply{.body = SvgToPng(engine::Files::ReadText(file))};
  }
  const auto page = engine::Resources::Load<engine::TextAsset>("outside/pages/" + name);
  return page ? ServerReply{.body = ArticleIn(QueryParameter(request.query, "lang"), page->text)}
              : ServerReply{.status = 404};
}

}  // namespace

void AddStandardRoutes(LocalServer& server) {
  server.Route(kPingAddress, {.body = "pong\n"});
  server.Route(kTimeAddress, TellTime);
  // From the ranges that are set aside for examples.
  server.Route(kIpv4EchoAddress, {.body = "203.0.113.7\n"});
  server.Route(kIpv6EchoAddress, {.body = "2001:db8::7\n"});
  server.Route(std::string(kPicturesAddress) + '*', DrawPicture);
  server.Route(std::string(kPagesAddress) + '*', Publish);
}

}  // namespace services
