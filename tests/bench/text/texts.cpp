#include <benchmark/benchmark.h>

#include "tests/bench/Limits.h"
#include "text/I18N.h"
#include "text/KeyWordFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

static const std::string key = "planeIntro_512";
static const LanguageDictionary& Texts() {
  static const LanguageDictionary texts = [] {
    LanguageDictionary made;
    for (int i = 0; i < 3000; i++) made["planeIntro_" + std::to_string(i)] = "A light, honest fighter.";
    return made;
  }();
  return texts;
}

static void FindInHashMap(benchmark::State& state) {
  const LanguageDictionary& texts = Texts();
  for (auto _ : state) {
    const std::string text = texts.find(key)->second;
    benchmark::DoNotOptimize(text.data());
  }
}
BENCHMARK(FindInHashMap);

static void LookUpText(benchmark::State& state) {
  I18N::LoadLanguage(Texts());
  for (auto _ : state) {
    const std::string text = LanguageManager::GetValue(key);
    benchmark::DoNotOptimize(text.data());
  }
}
BENCHMARK(LookUpText);

static const Limit lookup = Cost("LookUpText") <= 2 * Cost("FindInHashMap");

/// Pages and battles write numbers all the time.
static void WriteNumber(benchmark::State& state) {
  for (int i = 1'000'000; auto _ : state) benchmark::DoNotOptimize(Format("{0}", i++));
}
BENCHMARK(WriteNumber);
static void WriteLocalNumber(benchmark::State& state) {
  for (int i = 1'000'000; auto _ : state) benchmark::DoNotOptimize(LocalNumbers::Format("{0}", i++));
}
BENCHMARK(WriteLocalNumber);

static const Limit numbers = Cost("WriteLocalNumber") <= 2 * Cost("WriteNumber");

/// A line of 100 characters against 10,000 words, many of which begin as it does.
static void FilterChatLine(benchmark::State& state) {
  std::vector<std::string> words;
  for (int i = 0; i < 10000; i++) {
    std::string word = i % 2 ? "战" : "";
    for (int rest = i * 7919 % 456976; word.size() < 7; rest /= 26) word += static_cast<char>('a' + rest % 26);
    words.push_back(word);
  }
  const auto root = KeyWordFilter::Init(words);
  std::string line;
  for (int i = 0; i < 10; i++) line += "fly战ab.low";
  bool found;
  for (auto _ : state) benchmark::DoNotOptimize(KeyWordFilter::Replace(root, line, found));
}
BENCHMARK(FilterChatLine);

static const Limit filtering = Cost("FilterChatLine") <= Milliseconds(0.02);
