#pragma once
#include <optional>
#include <string>

/// The way to other machines.
struct Network {
  /// Whether there is one. No server is asked.
  static bool Reachable();
  /// Fixes that answer: a start-up option sets it, for machines that play against themselves.
  static std::optional<bool> Answer;
};

/// The port of this machine's stand-ins for the live servers. Content always names the usual one, but that may belong
/// to another checkout's.
constexpr int kUsualServicesPort = 8300;
extern int ServicesPort;
/// The address with that port, if it leads to the stand-ins.
std::string PresentAddress(const std::string& url);

/// Shows a page in the system's browser.
void OpenInBrowser(const std::string& url);
