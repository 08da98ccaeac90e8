#include <benchmark/benchmark.h>

#include "engine/net/PacketSeal.h"
#include "engine/net/RoomCodec.h"
#include "tests/bench/Limits.h"

/// As a room's server tells of a unit.
static Dictionary NewRecord() {
  Dictionary record;
  for (int key = 0; key < 20; key++) record.Set(static_cast<uint8_t>(key), key % 2 ? Value(key) : Value(key * 0.5f));
  return record;
}

static void WriteEvent(benchmark::State& state) {
  const Value record = NewRecord();
  for (auto _ : state) benchmark::DoNotOptimize(DecodeValue(EncodeValue(record)));
}
BENCHMARK(WriteEvent);

/// On both sides.
static void SealEvent(benchmark::State& state) {
  const auto known = std::make_shared<Ticket>(Ticket{"eve", std::string(SealKey::Size, 'e')});
  PacketSeal client(std::make_shared<Ticket>(*known)), server([&](const std::string&) { return known; });
  server.Greet(client.Greet(""));
  const std::string event = EncodeValue(NewRecord());
  for (auto _ : state) benchmark::DoNotOptimize(server.Open(client.Close(event, true), true));
}
BENCHMARK(SealEvent);

static const Limit sealing = Cost("SealEvent") <= Cost("WriteEvent");
