#include <doctest/doctest.h>

#include "core/Debugger.h"
#include "engine/asset/Folders.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"

using Tarn::Debugger;

namespace {

/// The lengths of the entries that are written during a call, in characters.
std::vector<size_t> Written(const std::function<void()>& call) {
  std::vector<size_t> lengths;
  const int listener = Log::Listen([&](const Log::Entry& entry) { lengths.push_back(ToUtf16(entry.Text).size()); });
  call();
  Log::Unlisten(listener);
  return lengths;
}

}  // namespace

TEST_CASE("the mask decides what features write") {
  const struct {
    int level;
    std::function<void()> call;
  } cases[] = {
      {Debugger::LOGLEVEL_LOG, [] { Debugger::Log("x"); }},
      {Debugger::LOGLEVEL_LOG, [] { Debugger::LogFormat("{0}", {"x"}); }},
      {Debugger::LOGLEVEL_WARNING, [] { Debugger::LogWarning("x"); }},
      {Debugger::LOGLEVEL_WARNING, [] { Debugger::LogWarningFormat("{0}", {"x"}); }},
      {Debugger::LOGLEVEL_ERROR, [] { Debugger::LogError("x"); }},
      {Debugger::LOGLEVEL_ERROR, [] { Debugger::LogErrorFormat("{0}", {"x"}); }},
      {Debugger::LOGLEVEL_EXCEPTION, [] { Debugger::LogException(FormatError("x")); }},
  };
  CHECK(Debugger::LogLevel == Debugger::LOGLEVEL_ERROR);
  for (const auto& [level, call] : cases) {
    CAPTURE(level);
    Debugger::SetLogLevel(level);
    CHECK(Written(call) == std::vector<size_t>{1});
    Debugger::SetLogLevel(Debugger::LOGLEVEL_ALL & ~level);
    CHECK(Written(call).empty());
  }
  Debugger::SetLogLevel(Debugger::LOGLEVEL_NONE);
  CHECK(Written([] { Debugger::LogForever(nullptr); }) == std::vector<size_t>{0});
  CHECK(Written([] { Debugger::LogErrorFormat("{1}", {}); }).empty());
  Debugger::SetLogLevel(Debugger::LOGLEVEL_ERROR);
  CHECK_THROWS_AS(Debugger::LogErrorFormat("{1}", {}), FormatError);
}

TEST_CASE("on Android long entries are split") {
  const std::string platform = std::exchange(Folders::Platform, "Android");
  const struct {
    size_t length;
    std::vector<size_t> pieces;
  } cases[] = {{0, {0}}, {899, {899}}, {900, {900, 0}}, {1000, {900, 100}}, {1800, {900, 900, 0}}};
  for (const auto& [length, pieces] : cases) {
    std::string text;
    for (size_t i = 0; i < length; i++) text += "机";
    CHECK(Written([&] { Debugger::LogError(text); }) == pieces);
    CHECK(Written([&] { Debugger::EO_LogError(text); }) == std::vector{length});
  }
  Folders::Platform = platform;
  CHECK(Written([] { Debugger::LogError(std::string(5000, 'x')); }) == std::vector<size_t>{5000});
}
