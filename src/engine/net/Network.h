#pragma once
#include <optional>
#include <string>

/// Whether this machine has a way to other networks. No server is asked.
bool NetworkReachable();

/// Fixes that answer: a start-up option sets it, for machines that play against themselves.
extern std::optional<bool> NetworkAnswer;

/// The port of this machine's stand-ins for the live servers. Content always names the usual one, but that may belong
/// to another checkout's.
constexpr int kUsualServicesPort = 8300;
extern int ServicesPort;
/// The address with that port, if it leads to the stand-ins.
std::string PresentAddress(const std::string& url);

/// Shows a page in the system's browser.
void OpenInBrowser(const std::string& url);
