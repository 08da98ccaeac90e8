#pragma once
#include <set>
#include <string>

#include "engine/type/Log.h"
#include "platform/sdk/CrashReporter.h"

/// Keeps the reports in "crashes.log" in the writable folder, one JSON object a line. Each error stands there once.
class DesktopCrashReporter : public CrashReporter {
 public:
  void Start(const Settings& settings, Func<Dictionary()> extras) override;

 private:
  void Report(const Log::Entry& entry);

  Settings _settings;
  Func<Dictionary()> _extras;
  std::set<std::string> _reported;
};
