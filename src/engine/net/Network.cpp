#include "engine/net/Network.h"

#include <SDL2/SDL_misc.h>
#include <SDL2/SDL_video.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/object/Clock.h"
#include "engine/text/Pattern.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

std::optional<bool> Network::Answer;

/// Connecting a datagram socket sends nothing: the system only looks for a way.
static bool HasRoute(const std::string& address) {
  addrinfo numeric{};
  numeric.ai_flags = AI_NUMERICHOST;
  numeric.ai_socktype = SOCK_DGRAM;
  addrinfo* target = nullptr;
  if (getaddrinfo(address.c_str(), "9", &numeric, &target) != 0) return false;
  const int probe = socket(target->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  const bool found = connect(probe, target->ai_addr, target->ai_addrlen) == 0;
  close(probe);
  freeaddrinfo(target);
  return found;
}

/// The machine that an address names.
static std::string HostOf(const std::string& url) {
  const size_t scheme = url.find("://"), begin = scheme == url.npos ? 0 : scheme + 3;
  const bool isBracketed = url.find('[', begin) == begin;
  return url.substr(begin + isBracketed, url.find_first_of(isBracketed ? "]" : ":/", begin) - begin - isBracketed);
}

bool Network::Reachable(const std::string& url) {
  if (Answer) return *Answer;
  const std::string host = HostOf(url);
  // Without a network, names lead nowhere. The last two addresses are reserved for documentation, so they lie outside
  // every local network.
  return HasRoute(host == "localhost" ? "127.0.0.1" : host) || HasRoute("192.0.2.1") || HasRoute("2001:db8::1");
}

void Network::Note(const std::string& server, const std::string& reason) {
  static std::map<std::string, std::string> known;
  const std::string kind = reason.substr(0, reason.find(" after "));  // how long that took differs each time
  if (std::exchange(known[server], kind) != kind && !kind.empty()) Log::Warning("No way to " + server + ": " + reason);
}

bool Network::IsSafe(const std::string& url) {
  static const Pattern safe(R"(^(https://|http://(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(/|$)))", Pattern::AnyCase);
  return safe.Matches(url);
}
bool Network::IsWeb(const std::string& url) { return url.starts_with("https://") || url.starts_with("http://"); }

/// Whether there is the program that SDL opens pages with: SDL doesn't tell when it is missing.
static bool HasOpener() {
  const char* path = std::getenv("PATH");
  return path && std::ranges::any_of(Split(path, ':'), [](std::string_view folder) {
           return access((std::string(folder) + "/xdg-open").c_str(), X_OK) == 0;
         });
}

bool OpenInBrowser(const std::string& url) {
  constexpr double kPause = 1;  // seconds between two pages: a script could bury the screen
  static double next = 0;
  if (Clock::Real() < next) return true;
  next = Clock::Real() + kPause;
  if (!Network::IsWeb(url)) {
    Log::Warning("\"" + url + "\" is no web page.");
    return true;
  }
  // A client without a window plays by itself: nobody would look at it.
  const char* const screen = SDL_GetCurrentVideoDriver();
  if (!screen || std::string_view(screen) == "offscreen") {
    Log::Info("Opens " + url);
    return true;
  }
  if (HasOpener() && SDL_OpenURL(url.c_str()) == 0) return true;
  Log::Warning("\"" + url + "\" can't be opened: there is no browser.");
  return false;
}
