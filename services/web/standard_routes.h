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

void AddStandardRoutes(LocalServer& server);

}  // namespace services
