#include "tests/bench/engine/type.h"

#include <benchmark/benchmark.h>

#include "engine/type/Type.h"
#include "tests/bench/Limits.h"

constexpr uint8_t RecordSize = 20;

static void RecordKey(benchmark::State& state) {
  Dictionary record;
  for (uint8_t key = 0; key < RecordSize; ++key) record.Add(key, int{key});
  uint8_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(record.Find(key));
    key = (key + 7) % RecordSize;
  }
}
BENCHMARK(RecordKey);

static void SortedKey(benchmark::State& state) {
  std::vector<std::pair<uint8_t, Value>> record;
  for (uint8_t key = 0; key < RecordSize; ++key) record.emplace_back(key, int{key});
  uint8_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(std::ranges::lower_bound(record, key, {}, &std::pair<uint8_t, Value>::first));
    key = (key + 7) % RecordSize;
  }
}
BENCHMARK(SortedKey);

static const Limit recordKey = Cost("RecordKey") <= 3 * Cost("SortedKey");

/// The same method with and without the idle bytes where a script may replace it.
struct Counter {
  int Count = 0;
  void Add(int more);
  __attribute__((patchable_function_entry(0))) void AddPlainly(int more);
};
void Counter::Add(int more) { Count += more; }
void Counter::AddPlainly(int more) { Count += more; }

static void CallWithSlot(benchmark::State& state) {
  Counter counter;
  for (auto _ : state) counter.Add(3);
}
BENCHMARK(CallWithSlot);

static void PlainCall(benchmark::State& state) {
  Counter counter;
  for (auto _ : state) counter.AddPlainly(3);
}
BENCHMARK(PlainCall);

static const Limit slot = Cost("CallWithSlot") <= Cost("PlainCall") + 1;

// ---------------------------------------------------------------- classes by name

int BenchUnit::Add(int a, int b) { return a + b; }
int Tarn::BenchReplaced::Add(int a, int b) { return a + b; }

static void HashLookup(benchmark::State& state) {
  std::unordered_map<std::string, int> names;
  for (int i = 0; i < 100; i++) names["Field" + std::to_string(i)] = i;
  const std::string name = "Field50";
  for (auto _ : state) benchmark::DoNotOptimize(names.find(name));
}
BENCHMARK(HashLookup);

static void TypeOfObject(benchmark::State& state) {
  const auto plane = New<BenchPlane>();
  for (auto _ : state) benchmark::DoNotOptimize(&TypeOf(*plane));
}
BENCHMARK(TypeOfObject);
static const Limit typeOf = Cost("TypeOfObject") <= Cost("HashLookup");

static void FindFields(benchmark::State& state) {
  const auto plane = New<BenchPlane>();
  const Type& type = TypeOf(*plane);
  for (auto _ : state) benchmark::DoNotOptimize(FindField(type, plane.Get(), "Speed"));
}
BENCHMARK(FindFields);
static void FindMethods(benchmark::State& state) {
  const auto plane = New<BenchPlane>();
  const Type& type = TypeOf(*plane);
  for (auto _ : state) benchmark::DoNotOptimize(FindMethod(type, plane.Get(), "Add", 2));
}
BENCHMARK(FindMethods);
static const Limit findField = Cost("FindFields") <= 2 * Cost("HashLookup");
static const Limit findMethod = Cost("FindMethods") <= 2 * Cost("HashLookup");

void BenchPlane::AssignFrom(const BenchPlane& other) {
  Code = other.Code;
  Speed = other.Speed;
  Place = other.Place;
  Rotation = other.Rotation;
  Name = other.Name;
  Target = other.Target;
  Alive = other.Alive;
  Weapons = other.Weapons;
  Missiles = other.Missiles;
  Flares = other.Flares;
  Energy = other.Energy;
}
static void AssignFields(benchmark::State& state) {
  const auto from = New<BenchPlane>(), to = New<BenchPlane>();
  for (auto _ : state) to->AssignFrom(*from);
}
BENCHMARK(AssignFields);
static void CopyFields(benchmark::State& state) {
  const auto from = New<BenchPlane>(), to = New<BenchPlane>();
  const Type& type = TypeOf(*from);
  for (auto _ : state) type.CopyFields(from.Get(), to.Get());
}
BENCHMARK(CopyFields);
static const Limit copyFields = Cost("CopyFields") <= 2 * Cost("AssignFields");

static void CallByName(benchmark::State& state) {
  const auto plane = New<BenchPlane>();
  const auto add = FindMethod(TypeOf(*plane), plane.Get(), "Add");
  for (auto _ : state) {
    Value arguments[] = {1, 2};
    benchmark::DoNotOptimize(add.Member->Call(add.Member->Entry, add.Object, arguments));
  }
}
BENCHMARK(CallByName);
static void CallReplaced(benchmark::State& state) {
  const Method& add = *FindMethod(TypeOf<Tarn::BenchReplaced>(), nullptr, "Add").Member;
  Replace(add, [](void*, std::span<Value> given, Value& result) { return result = given[0], true; });
  for (auto _ : state) benchmark::DoNotOptimize(Tarn::BenchReplaced::Add(1, 2));
  Replace(add, {});
}
BENCHMARK(CallReplaced);
