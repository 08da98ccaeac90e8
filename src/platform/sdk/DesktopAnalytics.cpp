#include "platform/sdk/DesktopAnalytics.h"

#include <condition_variable>

#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/net/Threads.h"
#include "engine/type/Log.h"
#include "engine/type/LogFile.h"

Ref<Analytics>& Analytics::Inst() {
  static auto& analytics = *new Ref<Analytics>(New<DesktopAnalytics>());
  return analytics;
}

/// Lines on their way to the disk, which may be slow.
struct DesktopAnalytics::Lines {
  std::mutex Lock;
  std::condition_variable_any News;
  std::string Waiting;

  void Add(const std::string& line) {
    {
      const std::lock_guard guard(Lock);
      Waiting += line + "\n";
    }
    News.notify_one();
  }
  /// Writes lines until the program ends.
  void WriteAll(const std::string& path, std::stop_token stop) {
    LogFile file(path);
    if (!file.IsOpen()) Log::Warning("The file " + path + " can't be written.");
    std::unique_lock lock(Lock);
    while (News.wait(lock, stop, [this] { return !Waiting.empty(); })) {
      const std::string lines = std::exchange(Waiting, {});
      lock.unlock();
      file.Write(lines);
      lock.lock();
    }
  }
};

void DesktopAnalytics::Send(const Dictionary& message) {
  if (!_lines) {
    _lines = std::make_shared<Lines>();
    StartWorker("analytics", [lines = _lines, path = Folders::Writable + "/analytics.log"](std::stop_token stop) {
      lines->WriteAll(path, std::move(stop));
    });
  }
  _lines->Add(Json::Write(message));
}
