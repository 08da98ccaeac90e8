#include "engine/type/Value.h"

#include <benchmark/benchmark.h>
#pragma GCC visibility push(hidden)
#include <rapidjson/document.h>
#pragma GCC visibility pop

#include "engine/asset/Json.h"
#include "tests/bench/Limits.h"

static std::vector<std::string> Keys(int count) {
  std::vector<std::string> keys;
  for (int i = 0; i < count; i++) keys.push_back("plane" + std::to_string(i * 7919 % 10007));
  return keys;
}

static void TextKey(benchmark::State& state) {
  const std::vector<std::string> keys = Keys(static_cast<int>(state.range(0)));
  Dictionary table;
  for (const std::string& key : keys) table.Add(key, 1);
  size_t i = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(table.Find(keys[i]));
    i = (i + 7) % keys.size();
  }
}
BENCHMARK(TextKey)->Arg(10)->Arg(5000);
static const Limit manyKeys = Cost("TextKey/5000") <= 4 * Cost("TextKey/10");

/// Chosen by somebody who knows how the standard library places keys.
static void HostileKey(benchmark::State& state) {
  constexpr size_t kKeys = 1000, kPlaces = 4096;
  Dictionary table;
  for (int i = 0; table.Size() < kKeys; i++) {
    const std::string key = std::to_string(i);
    if (std::hash<std::string>()(key) % kPlaces == 0) table.Add(key, 1);
  }
  size_t i = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(table.Find((table.begin() + i)->Key));
    i = (i + 7) % kKeys;
  }
}
BENCHMARK(HostileKey);
static const Limit hostileKeys = Cost("HostileKey") <= 4 * Cost("TextKey/10");

static void MakeDictionary(benchmark::State& state) {
  const std::vector<std::string> keys = Keys(6);
  for (auto _ : state) {
    Dictionary record;
    for (const std::string& key : keys) record.Add(key, 1);
    benchmark::DoNotOptimize(record);
  }
}
BENCHMARK(MakeDictionary);

static void MakeVector(benchmark::State& state) {
  const std::vector<std::string> keys = Keys(6);
  for (auto _ : state) {
    std::vector<std::pair<std::string, Value>> record;
    for (const std::string& key : keys) record.emplace_back(key, 1);
    benchmark::DoNotOptimize(record);
  }
}
BENCHMARK(MakeVector);
static const Limit smallDictionary = Cost("MakeDictionary") <= 3 * Cost("MakeVector");

/// 1 MB of rows as the game's tables have them.
static const std::string& DesignData() {
  static const std::string data = [] {
    constexpr std::string_view rows[] = {
        R"({"cat":"B","ord":2,"ulkt":"level","ulka":2,"priTyp":"gold","pri":5000,"advPri":50})",
        R"({"minHeight":"min","maxHeight":"max","minDis":"0","maxDis":"2500","area":"0","rotFlag":1,
            "rotAtFwd":"-10,150,0","speedScale":"1","sustain":"3,4,5","disFlag":2,"trend":0,"dirFlag":1})",
        R"([{"time":0,"value":0,"inTangent":0,"outTangent":0},{"time":0.85,"value":1,"inTangent":0,"outTangent":2}])",
        R"("101,21,11,31,41,10100,1500,1500,30,60,130,1,2000,25,2,15,450,2000,20,30")",
        R"({"name":"armor","value":100,"start":0,"end":400,"frequency":10,"planeAdd":"None","coatAdd":"Add"})",
        "0.25",
    };
    std::string text = "{";
    for (int i = 0; text.size() < 1'000'000; i++) {
      text.append("\n  \"").append(std::to_string(i)).append("\": ").append(rows[i % std::size(rows)]).append(",");
    }
    text.back() = '}';
    return text;
  }();
  return data;
}

static void ParseJson(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(DesignData()));
}
BENCHMARK(ParseJson);

static void ParseLibraryDocument(benchmark::State& state) {
  for (auto _ : state) {
    rapidjson::Document document;
    document.Parse(DesignData().data(), DesignData().size());
    benchmark::DoNotOptimize(document);
  }
}
BENCHMARK(ParseLibraryDocument);
static const Limit json = Cost("ParseJson") <= 4 * Cost("ParseLibraryDocument");
