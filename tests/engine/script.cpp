#include "tests/engine/script.h"

#include <doctest/doctest.h>

#include <numeric>

#include "engine/script/LuaState.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

namespace Tarn {
int Plane::Built = 0;
static int alive = 0;
Plane::Plane() { ++Built, ++alive; }
Plane::~Plane() { --alive; }
Ref<Plane> Plane::Newest() { return New<FastPlane>(); }

int Plane::Climb(int metres) { return Height += metres; }
int Plane::ClimbTwice(int metres) { return Climb(metres), Climb(metres); }
int FastPlane::Climb(int metres) { return Plane::Climb(2 * metres); }
void Plane::Hit(int damage) { OnHit(damage); }
void Plane::Destroy() { MarkDestroyed(); }
std::string Plane::Tell(int number) { return "int " + std::to_string(number); }
std::string Plane::Tell(float fraction) { return "float " + Value(fraction).Text(); }
std::string Plane::Tell(const std::string& text) { return "text " + text; }
std::string Plane::Tell(Ref<Plane> other) { return "plane " + other->Name; }
std::string Plane::Tell(int number, Weather sky) { return std::to_string(number) + EnumName(sky); }
bool Plane::Refuel(float& tank, int litres) {
  tank += static_cast<float>(litres);
  return tank > 15;
}
int Plane::CountIf(Func<bool(int)> wanted) {
  return static_cast<int>(std::ranges::count_if(Scores, [&](int score) { return wanted(score); }));
}
void Plane::SortScores(Func<bool(int, int)> before) {
  std::ranges::sort(Scores, [&](int a, int b) { return before(a, b); });
}
void Plane::Fail(std::string text) { throw FormatError(std::move(text)); }
Value Plane::Echo(Value value) { return value; }
int Plane::Sum(std::vector<int> numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
int Plane::Secret(int x) { return _hidden * x; }
}  // namespace Tarn
int Tower::Height() { return 30; }

/// What a script returns, in the text form of scripts; or its error.
static std::string Result(const std::string& script) {
  try {
    std::string text;
    const auto state = LuaState::Create();
    for (const Value& value : state->Run("p = Tarn.Plane() return " + script)) text += (text.empty() ? "" : " ") + value.Text();
    return text;
  } catch (const LuaError& error) {
    return error.what();
  }
}

TEST_CASE("scripts see the members of described classes") {
  const std::pair<const char*, const char*> cases[] = {
      {"p.Height, p.Fuel, p.Name, p.Sky, p.Seats", "100 0.5 Falke 0 2"},
      {"p.Place, p.Place.y, (p.Place - Vector(1, 0, 3)).Length", "(1.0, 2.0, 3.0) 2 2"},
      {"2 * p.Place, -p.Place / 2, p.Place == Vector(1, 2, 3)", "(2.0, 4.0, 6.0) (-0.5, -1.0, -1.5) True"},
      {"Quaternion() * Vector(0, 0, 1), Color(1, 0, 0), p.Paint.a", "(0.0, 0.0, 1.0) (1.0, 0.0, 0.0, 1.0) 1"},
      {"Weather.Storm, Weather[4], Plane.Built > 0, Tarn.Plane.Sum({1, 2, 3})", "4 Storm True 6"},
      {"(function() p.Sky = Weather.Storm p.Lives = 255 p.Fuel = 2 p.Name = 5 return p.Sky, p.Lives, p.Fuel, p.Name .. 'x' end)()", "4 255 2 5x"},
      {"p:Climb(20), p.Height, Tarn.Plane.Climb(p, 1)", "120 120 121"},
      {"p:Tell(1), p:Tell(1.5), p:Tell('a'), p:Tell(p), p:Tell(1, 4)", "int 1 float 1.5 text a plane Falke 1Storm"},
      {"p:Refuel(4), p:Refuel(6, 1)", ""},
      {"p:CountIf(function(score) return score > 1 end)", "2"},
      {"p.Scores[1], #p.Scores, table.concat(p.Scores, ',')", "3 3 3,1,2"},
      {"(function() table.insert(p.Scores, 9) table.sort(p.Scores) p.Scores[1] = 0 return table.unpack(p.Scores) end)()", "0 2 3 9"},
      {"(function() p.Params.Main.Ammo = 8 p.Params.Spare = {{Name = 'gun'}} p.Params.Spare[1].Ammo = 1 local s = p.Params.Spare[1] return p.Params.Main.Ammo, s.Name, s.Ammo end)()", "8 gun 1"},
      {"(function() p.Parts.wing = 2 p.Notes.a = {1, 2} p.Notes[3] = 'b' local n = '' for k, v in pairs(p.Parts) do n = n .. k .. v end for k, v in pairs(p.Notes) do n = n .. k .. #v end return n, p.Parts.tail end)()", "wing2a231 "},
      {"p.Nose", "chunk:1: Tarn.Plane has no member Nose."},
      {"p.Lives == nil or (function() p.Lives = 256 end)()", ""},
      {"p.Place == nil or (function() p.Place.x = 256 end)()", ""},
      {"p:Climb()", ""},
      {"p.Climb(3)", ""},
      {"p.Climb(Tower(), 3)", ""},
      {"p:Secret(3)", ""},
      {"Tarn.Nothing", ""},
      {"Weather.Rain", ""},
      {"p:Fail('broken {}')", ""},
      {"Tower().Height", ""},
  };
  for (const auto& [script, expected] : cases) CHECK_MESSAGE(Result(script) == expected, script);
}
