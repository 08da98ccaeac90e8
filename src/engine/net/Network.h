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

/// Shows a page in the system's browser.
void OpenInBrowser(const std::string& url);
