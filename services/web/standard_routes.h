// What the local server answers from the start, at the addresses that the game's settings hold.
#pragma once

namespace services {

class LocalServer;

inline constexpr const char* kPingAddress = "https://ping.mine.example/";
// {"unixtime": ..., "utc_datetime": ...} by the trusted clock.
inline constexpr const char* kTimeAddress = "https://time.mine.example/utc";
inline constexpr const char* kIpv4EchoAddress = "https://ipv4.mine.example/";
inline constexpr const char* kIpv6EchoAddress = "https://ipv6.mine.example/";
// Any name may follow: each is a PNG of a gem, 128 pixels square, in a colour of its own. "ruby.png",
// "jade.png" and "topaz.png" look like their names.
inline constexpr const char* kPicturesAddress = "https://pictures.mine.example/";
// What our partners publish: "canary" is the page of assets/outside/pages/canary.txt, in the language that
// "?lang=de-DE" asks for, and "canary.png" its picture.
inline constexpr const char* kPagesAddress = "https://pages.mine.example/";

void AddStandardRoutes(LocalServer& server);

}  // namespace services
