#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/type/Log.h"

/// Keeps what the log tells, as long as it lives.
struct Heard {
  Heard() = default;
  Heard(const Heard&) = delete;
  ~Heard() { Log::Unlisten(Listener); }

  /// What the log has told since the last call.
  std::vector<std::string> Take() { return std::exchange(Texts, {}); }

  std::vector<std::string> Texts;
  std::string Trace;  // of the last entry
  int Listener = Log::Listen([this](const Log::Entry& entry) {
    Texts.push_back(entry.Text);
    Trace = entry.Trace;
  });
};
