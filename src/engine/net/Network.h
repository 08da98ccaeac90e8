#pragma once
#include <optional>
#include <string>

/// The way to other machines.
struct Network {
  /// Whether there is one to this address. The server itself is not asked.
  static bool Reachable(const std::string& url);
  /// Fixes that answer: a start-up option sets it, for machines that play against themselves.
  static std::optional<bool> Answer;
  /// Tells the log why a server can't be reached: once for each reason, and not at each try. Without one it has
  /// answered.
  static void Note(const std::string& server, const std::string& reason);
  /// Nobody on the way can read or change what is sent there: https, or http to this machine. No web request goes
  /// elsewhere.
  static bool IsSafe(const std::string& url);
  /// https or http: no file of this machine, and no other program on it.
  static bool IsWeb(const std::string& url);
};

/// Shows a page in the system's browser. False where there is none.
bool OpenInBrowser(const std::string& url);
