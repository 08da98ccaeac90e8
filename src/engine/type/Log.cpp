#include "engine/type/Log.h"

#include <cstdio>

#include "engine/type/During.h"
#include "engine/type/Error.h"
#include "engine/type/LogFile.h"

std::atomic<bool> Log::Enabled = true;
std::atomic<LogType> Log::Filter = LogType::Log;
std::atomic<LogType> Log::Terminal = LogType::Log;

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

struct Sinks {
  std::mutex lock;  // guards the file and the waiting entries
  std::unique_ptr<LogFile> file;
  size_t told = 0;  // bytes written to the terminal, which may be a file, too
  std::vector<Log::Entry> waiting;
  std::vector<std::pair<int, Log::Listener>> listeners;  // main thread only
  std::atomic<bool> isHeard = false;                     // for other threads: whether there are listeners
  int lastListener = 0;
  bool telling = false;
};

Sinks& AllSinks() {
  static Sinks* sinks = new Sinks;  // never destroyed: the last entries come from destructors
  return *sinks;
}

const char* Label(LogType type) {
  switch (type) {
    case LogType::Error:
      return "error: ";
    case LogType::Assert:
      return "assertion: ";
    case LogType::Warning:
      return "warning: ";
    case LogType::Exception:
      return "exception: ";
    case LogType::Log:
      break;
  }
  return "";
}

/// Importance follows the numbers, except that exceptions come first.
bool Passes(LogType type, LogType least) {
  return type == LogType::Exception || (least != LogType::Exception && type <= least);
}

void Tell(const Log::Entry& entry) {
  Sinks& sinks = AllSinks();
  const During telling(sinks.telling);
  const auto listeners = sinks.listeners;
  for (const auto& [number, listener] : listeners) {
    // One listener may have ended another, or itself.
    if (std::ranges::find(sinks.listeners, number, &std::pair<int, Log::Listener>::first) == sinks.listeners.end())
      continue;
    try {
      listener(entry);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "error: a log listener failed: %s\n", error.what());
    }
  }
}

}  // namespace

void Log::Write(LogType type, std::string_view text, std::string_view trace) {
  constexpr size_t kLongestText = 50'000;
  if (!Enabled || !Passes(type, Filter)) return;
  Sinks& sinks = AllSinks();
  Entry entry{type, std::string(text.substr(0, kLongestText)), std::string(trace.substr(0, kLongestText))};
  std::string line = Label(type) + entry.Text + "\n";
  if (!trace.empty()) line.append(entry.Trace).append(entry.Trace.back() == '\n' ? "" : "\n");
  // What a listener itself logs waits as well: delivered at once, it could go on forever.
  const bool now = std::this_thread::get_id() == mainThread && !sinks.telling;
  {
    std::lock_guard guard(sinks.lock);
    if (Passes(type, Terminal) && (sinks.told += line.size()) < LogFile::kLongest) {
      std::FILE* terminal = type == LogType::Log ? stdout : stderr;
      std::fwrite(line.data(), 1, line.size(), terminal);
      std::fflush(terminal);
    }
    if (sinks.file) sinks.file->Write(line);
    if (!now && sinks.isHeard) sinks.waiting.push_back(entry);
  }
  if (now) Tell(entry);
}

void Log::Exception(const std::exception& error, std::string_view where) {
  std::string text = where.empty() ? "" : std::string(where) + ": ";
  text += error.what();
  const auto* own = dynamic_cast<const ::Error*>(&error);
  Write(LogType::Exception, text, own ? own->Trace() : "");
}

void Log::CurrentException(std::string_view where) {
  if (!std::current_exception()) return Write(LogType::Exception, where);
  try {
    throw;
  } catch (const std::exception& error) {
    Exception(error, where);
  } catch (...) {
    Write(LogType::Exception, std::string(where) + ": something was thrown that is not an error");
  }
}

int Log::Listen(Listener listener) {
  Sinks& sinks = AllSinks();
  sinks.listeners.emplace_back(++sinks.lastListener, std::move(listener));
  sinks.isHeard = true;
  return sinks.lastListener;
}

void Log::Unlisten(int listener) {
  Sinks& sinks = AllSinks();
  std::erase_if(sinks.listeners, [=](const auto& entry) { return entry.first == listener; });
  sinks.isHeard = !sinks.listeners.empty();
}

void Log::DeliverFromWorkers() {
  std::vector<Entry> entries;
  {
    std::lock_guard guard(AllSinks().lock);
    entries.swap(AllSinks().waiting);
  }
  for (const Entry& entry : entries) Tell(entry);
}

void Log::OpenFile(const std::string& path) {
  auto file = std::make_unique<LogFile>(path);
  if (!file->IsOpen()) Warning("The log file " + path + " can't be written.");
  std::lock_guard guard(AllSinks().lock);
  AllSinks().file = std::move(file);
}
