/*
 * Follows log entries from the call that writes them to the listeners and to a file, and checks
 * that a file stops growing at its limit. Entries of the calling thread are heard at once, while
 * those of other threads, or written by a listener, wait for DeliverFromWorkers. Filter, Enabled
 * and Terminal outlast a case, so the cases that change them set them back.
 */
#include <doctest/doctest.h>

#include <fstream>

#include "engine/type/Error.h"
#include "engine/type/Func.h"
#include "engine/type/Log.h"
#include "engine/type/LogFile.h"
#include "tests/Heard.h"

// Inlined into its caller, the function would have no frame of its own and its name could be
// absent from the trace.
[[gnu::noinline]] static void FailInside() { throw FormatError("broken"); }

TEST_CASE("an error names the functions that led to it") {
  Heard heard;
  try {
    const Func<void()> call = [] { FailInside(); };
    call();
  } catch (...) {
    Log::CurrentException("Test");
  }
  CHECK(heard.Texts == std::vector<std::string>{"Test: broken"});
  CHECK(heard.Trace.find("  at FailInside()\n") != std::string::npos);
  CHECK(heard.Trace.find("Func<void ()>::operator()() const\n") != std::string::npos);
}

TEST_CASE("entries pass the switch and the filter") {
  Heard heard;
  const auto writeAll = [&] {
    heard.Texts.clear();
    for (const LogType type : {LogType::Error, LogType::Assert, LogType::Warning, LogType::Log, LogType::Exception}) {
      Log::Write(type, std::to_string(static_cast<int>(type)));
    }
    return heard.Texts;
  };
  using Texts = std::vector<std::string>;
  // The digits are the values of the types. The filter is no plain threshold: exceptions have the
  // highest value, 4, yet pass with each filter here.
  const std::pair<LogType, Texts> cases[] = {
      {LogType::Log, {"0", "1", "2", "3", "4"}},
      {LogType::Warning, {"0", "1", "2", "4"}},
      {LogType::Error, {"0", "4"}},
      {LogType::Exception, {"4"}},
  };
  for (const auto& [filter, texts] : cases) {
    Log::Filter = filter;
    CHECK(writeAll() == texts);
  }
  Log::Filter = LogType::Log;
  Log::Enabled = false;
  CHECK(writeAll().empty());
  Log::Enabled = true;
}

TEST_CASE("listeners hear other threads and each other in the next frame") {
  Heard heard;
  // The length limit ends the echo: "worker" has 6 characters and is answered, "echo of worker"
  // has 14 and is not.
  const int echo = Log::Listen([](const Log::Entry& entry) {
    if (entry.Text.size() < 10) Log::Info("echo of " + entry.Text);
  });
  // Joining first makes sure that the entry is written, so an empty list means that it waits and
  // not that it is late.
  std::thread([] { Log::Info("worker"); }).join();
  CHECK(heard.Texts.empty());
  Log::DeliverFromWorkers();
  CHECK(heard.Texts == std::vector<std::string>{"worker"});
  Log::DeliverFromWorkers();
  CHECK(heard.Texts.back() == "echo of worker");
  Log::Unlisten(echo);
  Log::DeliverFromWorkers();
}

TEST_CASE("nothing waits for listeners that are not there yet") {
  // Nobody listens at this point, so the entry is not kept for the listener that comes next.
  std::thread([] { Log::Info("worker"); }).join();
  Heard heard;
  Log::DeliverFromWorkers();
  CHECK(heard.Texts.empty());
}

TEST_CASE("entries go to a file") {
  const auto path = std::filesystem::temp_directory_path() / ("log-" + std::to_string(getpid()) + ".txt");
  Log::OpenFile(path);
  Log::Terminal = LogType::Error;  // counts for the terminal alone
  Log::Warning("over there");
  Log::Terminal = LogType::Log;
  std::stringstream text;
  // The log has not been closed yet, so the entry must reach the file as soon as it is written.
  text << std::ifstream(path).rdbuf();
  std::filesystem::remove(path);
  CHECK(text.str() == "warning: over there\n");
}

TEST_CASE("a flood does not fill the disk, and what came before it stays") {
  const std::string path = std::filesystem::temp_directory_path() / ("flood-" + std::to_string(getpid()) + ".txt");
  const auto sizes = [&] {
    return std::pair(std::filesystem::file_size(path), std::filesystem::file_size(path + ".old"));
  };
  LogFile log(path);
  log.Write("how it began\n");
  const std::string line(LogFile::kLongest / 4, 'x');
  // Twelve quarters are three times the limit, more than two files may hold, so something has to
  // go; the old file must still begin with the first line.
  for (int i = 0; i < 12; i++) log.Write(line);
  CHECK(sizes() <= std::pair(LogFile::kLongest, LogFile::kLongest));
  std::string first;
  std::getline(std::ifstream(path + ".old"), first);
  CHECK(first == "how it began");

  LogFile(path, LogFile::GoesOn).Write(line);  // what it holds already counts
  CHECK(std::filesystem::file_size(path) <= LogFile::kLongest);
  // Without GoesOn a log starts afresh: it empties the file and removes the old one beside it.
  const LogFile next(path);
  CHECK(std::filesystem::file_size(path) == 0);
  CHECK(!std::filesystem::exists(path + ".old"));
  std::filesystem::remove(path);
}
