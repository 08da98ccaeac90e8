#pragma once
#include <optional>
#include <string>

/// The way to other machines and to the web.
struct Network {
  /// Whether the system knows a way to this address. The server itself is not asked.
  static bool Reachable(const std::string& url);
  /// Fixes that answer. A start-up option sets it, for machines that run the servers themselves.
  static std::optional<bool> Answer;
  /// Writes to the log why a server can't be reached: once for each reason, and not at each try. An empty reason means
  /// that it has answered.
  static void Note(const std::string& server, const std::string& reason);
  /// Whether nobody on the way can read or change what is sent to this address: https, or http to this machine. Web
  /// requests go to no other address.
  static bool IsSafe(const std::string& url);
  /// Whether the address is https or http, so that it opens no file of this machine, and no other program on it.
  static bool IsWeb(const std::string& url);
};

/// Shows a page in the system's browser. False where there is none.
bool OpenInBrowser(const std::string& url);
