#pragma once
#include <optional>
#include <string>

/// Whether this machine has a way to other networks. No server is asked.
bool NetworkReachable();

/// Fixes that answer: a start-up option sets it, for machines that play against themselves.
extern std::optional<bool> NetworkAnswer;

/// Shows a page in the system's browser.
void OpenInBrowser(const std::string& url);
