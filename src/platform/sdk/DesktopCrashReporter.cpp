#include "platform/sdk/DesktopCrashReporter.h"

#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/type/LogFile.h"

Ref<CrashReporter>& CrashReporter::Inst() {
  static auto& reporter = *new Ref<CrashReporter>(New<DesktopCrashReporter>());
  return reporter;
}

void DesktopCrashReporter::Start(const Settings& settings, Func<Dictionary()> extras) {
  _settings = settings;
  _extras = std::move(extras);
  Log::Listen([this](const Log::Entry& entry) {
    if (entry.Type != LogType::Warning && entry.Type != LogType::Log) Report(entry);
  });
}

void DesktopCrashReporter::Report(const Log::Entry& entry) {
  constexpr size_t kMost = 100;  // an error in each frame must not fill the disk
  if (_reported.size() >= kMost || !_reported.insert(entry.Text).second) return;
  const Dictionary report{{"app", _settings.AppId}, {"channel", _settings.Channel}, {"version", _settings.Version},
                          {"user", _settings.User}, {"error", entry.Text},          {"trace", entry.Trace},
                          {"extras", _extras()}};
  LogFile(Folders::Writable + "/crashes.log", LogFile::GoesOn).Write(Json::Write(report) + "\n");
}
