#include "tests/engine/script.h"

#include <doctest/doctest.h>

#include <numeric>

#include "app/lua/GivenRights.h"
#include "engine/object/Frame.h"
#include "engine/object/Routine.h"
#include "engine/script/LuaState.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"
#include "tests/Heard.h"

namespace Tarn {
int Plane::Alive = 0;
Plane::Plane() { ++Alive; }
Plane::~Plane() {
  Climb(1);
  --Alive;
}
int Plane::Climb(int metres) { return Height += metres; }
void Plane::SetCallSign(const std::string& sign) { Name = sign; }
void Plane::SetCrowd(int planes) { Alive = planes; }
void Plane::SetRank(int rank) { Lives = static_cast<uint8_t>(Rank = rank); }
int Plane::ClimbTwice(int metres) {
  Climb(metres);
  return Climb(metres);
}
int FastPlane::Climb(int metres) { return Plane::Climb(2 * metres); }
std::string Plane::Tell(int number) { return "int " + Value(number).Text(); }
std::string Plane::Tell(float fraction) { return "float " + Value(fraction).Text(); }
std::string Plane::Tell(std::string_view text) { return "text " + std::string(text); }
std::string Plane::Tell(const Ref<Plane>& other) { return "plane " + other->Name; }
std::string Plane::Tell(int number, Weather sky) { return Value(number).Text() + " " + EnumName(sky); }
bool Plane::Refuel(float& tank, int litres) {
  tank += static_cast<float>(litres);
  return tank > 15;
}
int Plane::CountScores(const Func<bool(int)>& wanted) {
  return static_cast<int>(std::ranges::count_if(Scores, [&](int score) { return wanted(score); }));
}
Value Plane::Echo(Value value) { return value; }
void Plane::Fail(const std::string& text) { throw FormatError(text); }
void Plane::Destroy() { MarkDestroyed(); }
int Plane::Sum(const std::vector<int>& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
bool Plane::Divide(int number, int by, int& rest) {
  rest = number % by;
  return rest == 0;
}
int Plane::Secret(int x) { return _hidden * x; }

Routine Pilot::Fly(std::string where) {
  co_await NextFrame;
  Owner().Name = where;
}
int Pilot::TurnBack() { return Turn(180); }
int Pilot::Turn(int degrees) { return degrees; }
}  // namespace Tarn
int Tower::Height() { return 30; }

namespace {

/// What a script returns, or its error.
std::string Run(LuaState& state, std::string_view script) {
  try {
    std::string text;
    for (const Value& value : state.Run(script)) text += (text.empty() ? "" : " ") + value.Text();
    return text;
  } catch (const LuaError& error) {
    return error.what();
  }
}

struct Case {
  const char* Script;
  const char* Answer;
};

/// Each case has a state and a plane `p` of its own.
void Check(std::initializer_list<Case> cases) {
  for (const auto& [script, answer] : cases) {
    CAPTURE(script);
    CHECK(Run(*LuaState::Create(), std::string("p = Tarn.Plane() ") + script) == answer);
  }
  CHECK(Tarn::Plane::Alive == 0);
}

}  // namespace

TEST_CASE("scripts use the members of described classes") {
  Check({
      {"return p.Height, p.Fuel, p.Name, p.Sky, p.Seats", "100 0.5 Falke 0 2"},
      {"p.Sky = Weather.Storm p.Lives = 255 p.Fuel = 2 p.Name = 5 return p.Sky, p.Lives, p.Fuel, p.Name", "4 255 2 5"},
      {"p.Leader = Tarn.FastPlane() p.Leader.Name = 'Adler' return p.Leader.Name, p.Leader == p.Leader", "Adler True"},
      {"return ({[p] = 1})[p:Echo(p)], p:Echo(p) == p, p == Tarn.Plane()", "1 True False"},
      {"return p:Climb(20), p.Height, Tarn.Plane.Climb(p, 1), Tarn.FastPlane():Climb(1)", "120 120 121 102"},
      {"p.CallSign = 'Adler' Tarn.Plane.Crowd = 1 return p.Name", "Adler"},
      {"local before = p.Rank p.Rank = 5 return before, p.Rank, p.Lives", "0 5 5"},
      {"return p:Tell(1), p:Tell(1.5), p:Tell('a'), p:Tell(p), p:Tell(1, 4)",
       "int 1 float 1.5 text a plane Falke 1 Storm"},
      {"return p:Refuel(6, 1)", "False 7"},
      {"return p:Refuel(6)", "True 16"},
      {"return p:Refuel()", "False 10"},
      {"local a, b = p:Divide(7, 4) return a, b, Tarn.Plane.Divide(8, 4)", "False 3 True 0"},
      {"return Tarn.Plane.Sum({1, 2, 3}), p:Sum({4, 5}), Tarn.Plane.Alive, Plane.Alive", "6 9 1 1"},
      {"return Weather.Storm, Weather[4], Weather.Clear", "4 Storm 0"},
      {"private(Tarn.Plane) p._hidden = 5 return p:Secret(3)", "15"},
      {"p:Destroy() return live(p) == nil, p:Echo(p) == nil, p.Name", "True True Falke"},
      {"local o = SceneObject.Create('a') local c = Instantiate(o) DestroyNow(o) DestroyNow(c) return live(o) == nil, "
       "c.Name",
       "True a"},
      {"local o = SceneObject.Create('a') return Instantiate(o, o):Parent() == o", "True"},
  });
}

TEST_CASE("what lies inside an object is changed there") {
  Check({
      {"p.Params.Speed = 1 p.Params.Main.Ammo = 8 return p.Params.Speed, p.Params.Main.Ammo", "1 8"},
      {"p.Params.Spare = {{Ammo = 1}, {}} local g = p.Params.Spare[1] g.Ammo = 9 return p.Params.Spare[1].Ammo, g.Name",
       "9 gun"},
      {"local g = p.Params.Main p = nil collectgarbage() return g.Ammo", "5"},
      {"p.Scores[1] = 7 table.insert(p.Scores, 4) table.sort(p.Scores) return #p.Scores, table.unpack(p.Scores)",
       "4 1 2 4 7"},
      {"p.Scores[#p.Scores] = nil return #p.Scores, p.Scores[3]", "2 "},
      {"p.Parts.wing = 2 p.Parts.tail = 1 p.Parts.wing = nil for k, v in pairs(p.Parts) do return k, v, #p.Parts end",
       "tail 1 1"},
      {"p.Notes = {a = 1, [3] = 'b'} local n = p.Notes n.c = {2} return p.Notes.a, p.Notes[3], p.Notes.c[1], #n",
       "1 b 2 3"},
      {"local sum = 0 for i, score in ipairs(p.Scores) do sum = sum + i * score end return sum", "11"},
  });
}

TEST_CASE("vectors, rotations and colours calculate") {
  Check({
      {"return p.Place.y, p.Place - Vector(1, 0, 3), (p.Place - Vector(1, 0, 3)).Length", "2 (0.0, 2.0, 0.0) 2"},
      {"return 2 * p.Place, -p.Place / 2, p.Place == Vector(1, 2, 3)", "(2.0, 4.0, 6.0) (-0.5, -1.0, -1.5) True"},
      {"p.Place = p.Place + Vector(1, 1, 1) return p.Place", "(2.0, 3.0, 4.0)"},
      {"return Quaternion(0, 1, 0, 0) * Vector(0, 0, 1), (Color(1, 0.5) * 0.5).g", "(0.0, 0.0, -1.0) 0.25"},
  });
}

TEST_CASE("a script's mistake is an error that says what and where") {
  Check({
      {"\nreturn p.Nose", "chunk:2: Tarn.Plane has no member Nose."},
      {"return Tarn.Nothing", "chunk:1: There is no Tarn.Nothing."},
      {"return Weather.Rain", "chunk:1: Weather has no member Rain."},
      {"return p:Secret(3)", "chunk:1: Tarn.Plane.Secret is private: private(Tarn.Plane) opens it."},
      {"p.Lives = 256", "chunk:1: Tarn.Plane.Lives takes unsigned char, not \"256\"."},
      {"p.Seats = 3", "chunk:1: Tarn.Plane.Seats can't be set."},
      {"p.Climb = 3", "chunk:1: Tarn.Plane.Climb is no field, so it can't be set."},
      {"p.Place.x = 3", "chunk:1: A Vector never changes: put a new one in its place."},
      {"p.Scores[5] = 3", "chunk:1: A list of 3 items has no such place."},
      {"p:Climb()", "chunk:1: These arguments don't suit Tarn.Plane.Climb(int)."},
      {"p.Climb(3)", "chunk:1: Tarn.Plane.Climb needs its object first; a colon in the call passes it."},
      {"p.Climb(Tower(), 3)", "chunk:1: Tarn.Plane.Climb needs its object first; a colon in the call passes it."},
      {"p:Climb('high')", "chunk:1: Tarn::Plane::Climb(int) takes int as argument 1, not \"high\"."},
      {"p:Fail('broken {}')", "chunk:1: broken {}"},
      {"p:Refuel(1, 2, 3)", "chunk:1: These arguments don't suit Tarn.Plane.Refuel(float,int)."},
      {"return nothing.Name", "chunk:1: attempt to index a nil value (global 'nothing')"},
      {"x = = 1", "chunk:1: unexpected symbol near '='"},
      {"return require 'nothing'", "chunk:1: There is no script \"nothing\"."},
  });
}

TEST_CASE("no script brings the client down") {
  Check({
      {"local function f() return 1 + f() end f()", "chunk:1: stack overflow"},
      {"local function f() return p:CountScores(f) end f()", "The client and its scripts call each other too deeply."},
      {"error({})", "a table was thrown as an error"},
      {"error(setmetatable({}, {__tostring = function() error('twice') end}))", "chunk:1: twice"},
      {"setmetatable({}, {__gc = function() error('late') end}) collectgarbage() return 1", "1"},
      {"local t = setmetatable({}, {__gc = function(t) print(pcall(function() return t.p.Name end)) end}) t.p = "
       "Tarn.Plane() t = nil collectgarbage()",
       ""},
      {"coroutine.wrap(function() p:CountScores(coroutine.yield) end)()",
       "chunk:1: attempt to yield across a C-call boundary"},
      {"return getmetatable(p), getmetatable(p.Scores), getmetatable(Tarn.Plane)", "False False False"},
      {"return getmetatable(_G), getmetatable(Tarn), getmetatable(Weather), getmetatable('')",
       "False False False False"},
      {"local following = pairs(p.Scores) following(0x414141414140)", "chunk:1: This can't be done with a number."},
      {"local following = pairs(p.Scores) following(p)", "chunk:1: This can't be done with a userdata."},
      {"local following = pairs(p.Scores) following(p.Params)", "chunk:1: This list or dictionary is gone."},
      {"local t = {} for i = 1, 100 do t[i] = ('x'):rep(1 << 21) end p:Echo(t)",
       "chunk:1: This is too large to be handed over."},
      {"return ('x'):rep(1 << 30)", "not enough memory"},
      {"local t = {} t.t = t p:Echo(t)", "chunk:1: The table contains itself, or is too deep."},
      {"return load, dofile, io, debug, package, os.execute, string ~= nil", "True"},
      {"local t = {} for i = 1, 40 do t = {t, t} end p:Echo(t)", "chunk:1: This is too large to be handed over."},
      {"local t = {} for i = 1, 1e5 do t = p:Echo({t}) end", "chunk:1: The table contains itself, or is too deep."},
      {"p.Notes = {} for i = 1, 1e5 do local n = p:Echo({x = 1}) n.x = p.Notes p.Notes = n end",
       "chunk:1: The table contains itself, or is too deep."},
      {"p.Notes = {} local n = p.Notes n.n = {n}", "chunk:1: A list or dictionary can't contain itself."},
      {"pcall(original, Tarn.Plane, 'Loop') return original(Tarn.Plane, 'Loop')()",
       "chunk:1: Tarn.Plane has no method Loop."},
      {"private(Object)", "chunk:1: How objects are counted is no matter for scripts."},
      {"return coroutine.create(print) == nil, p:Echo(coroutine.create(print))",
       "chunk:1: A coroutine can't be handed over: give its function."},
  });
  const Case limited[] = {
      {"while true do pcall(function() while true do end end) end", "chunk:1: The script has run for too long."},
      {"local function f(n) while true do pcall(coroutine.wrap(function() f(n - 1) end)) end end f(5)",
       "chunk:1: The script has run for too long."},
      {"setmetatable({}, {__gc = function() while true do end end})",
       "chunk:1: A limited script can't have finalizers."},
  };
  for (const auto& [script, answer] : limited) {
    CHECK_THROWS_WITH_AS(LuaState::Create()->Run(script, "chunk", 1e5), answer, LuaError);
  }
}

TEST_CASE("scripts from outside have Lua's own functions, whose steps are counted") {
  const std::string same[] = {
      "return ('  key = some value '):match('^%s*(.-)%s*=%s*(.-)%s*$')",
      "return ('a,b;;c'):gsub('[,;]', '<%0>', 2)",
      "return ('$name is $what'):gsub('%$(%w+)', {name = 'Lua'})",
      "return ('abc'):gsub('', '-'), ('abc'):gsub('%w', '%0%0'), ('hello'):gsub('l+', string.upper)",
      "return ('f(a(b)c) THE (quick) fox'):find('%b()', 5), ('THE (quick) fox'):find('%f[%a]%a+%f[%A]', 2)",
      "return ('a.b'):find('.', 1, true), ('a\\0b'):find('\\0'), ('x'):find('', 10), string.find(1.5, '5'), "
      "('\\'hi\\''):match('([\\'\"])(.-)%1')",
      "local t = {} for k, at in ('k1=v1, k2'):gmatch('(%w+)()') do t[#t + 1] = k .. at end return table.concat(t, ' "
      "')",
      "local t = {3, 1, 2} table.insert(t, 1, 9) table.insert(t, 0) table.remove(t, 2) table.sort(t) return "
      "table.unpack(t)",
      "local t = table.move({1, 2, 3}, 1, 3, 2) table.move(t, 2, 4, 1) return table.remove(t), table.unpack(t)",
      "return ('ab'):rep(3, '-'), ('x'):rep(0), (''):rep(5), coroutine.wrap(function(a) return a, 2 end)(1)",
      "return xpcall(function(a) return a end, print, 1), xpcall(error, function(why) return why .. '!' end, 'no')",
  };
  for (const std::string& script : same) {
    CAPTURE(script);
    const std::string answer = Run(*LuaState::Create(), script);
    CHECK(answer.find("chunk:") == answer.npos);
    CHECK(Run(*LuaState::Create(GivenRights::GameServer), script) == answer);
  }

  const std::string endless[] = {
      "table.insert(setmetatable({}, {__len = function() return 1 << 30 end}), 1, 1)",
      "('a'):rep(200):find(('a-'):rep(30) .. 'b')",
      "coroutine.wrap(function() local last <close> = setmetatable({}, {__close = loop}) loop() end)()",
      "xpcall(loop, loop)",
      "table.sort({3, 2, 1}, function() loop() end)",
  };
  for (const std::string& script : endless) {
    CAPTURE(script);
    const auto state = LuaState::Create(GivenRights::GameServer);
    const std::string said = Run(*state, "function loop() while true do end end " + script);
    CHECK(said.find("The script has run for too long.") != said.npos);
    CHECK(state->Ended());
  }

  // A function that does not take long, but is called again and again.
  const auto state = LuaState::Create(GivenRights::GameServer);
  state->Run("function Work() for i = 1, 1000000 do end end");
  const auto work = state->Global<void()>("Work");
  CHECK_NOTHROW(work());
  CHECK_THROWS_AS(
      [&] {
        for (int frame = 0; frame < 1000; ++frame) work();
      }(),
      LuaError);
  CHECK(state->Ended());

  // The next state begins with the time that this one has left.
  const auto next = LuaState::Create(GivenRights::GameServer, state);
  CHECK(Run(*next, "return 1") == "1");
  CHECK(Run(*next, "for i = 1, 9000000 do end") == "chunk:1: The script has run for too long.");
}

TEST_CASE("a script's functions serve as callbacks") {
  auto state = LuaState::Create();
  const auto plane = New<Tarn::Plane>();
  state->Run("function Use(plane) p = plane end");
  state->Global<void(Ref<Tarn::Plane>)>("Use")(plane);
  CHECK(Run(*state, "return p:CountScores(function(score) return score > 1 end)") == "2");

  // The same function is the same listener, whoever has held it meanwhile.
  CHECK(Run(*state, "hits = 0 function Hit(damage) hits = hits + damage end p.OnHit:Add(Hit) p.OnHit:Add(print)") ==
        "");
  plane->OnHit(3);
  CHECK(Run(*state, "p.OnHit:Remove(print)") == "");
  CHECK(Run(*state, "p.OnHit:Remove(Hit) return hits") == "3");
  CHECK(plane->OnHit.Empty());

  const auto medal = state->Global<int(int, float, float)>("CalcMedal");
  CHECK_THROWS_AS(medal(1, 2, 3), NullReference);
  state->Run("function CalcMedal(result, mine, other) return result * (mine + other) // 1 | 0 end");
  const auto bound = state->Global<int(int, float, float)>("CalcMedal");
  CHECK(bound(2, 10, 5.5f) == 31);
  CHECK_THROWS_AS(bound(2, 1e30f, 5), LuaError);

  // It keeps its state open.
  state = nullptr;
  CHECK(bound(1, 1, 1) == 2);
}

TEST_CASE("scripts replace methods") {
  Heard log;
  const auto state = LuaState::Create();
  const auto plane = New<Tarn::Plane>();
  const auto fast = New<Tarn::FastPlane>();
  const auto climb = [&](std::string_view function) {
    CHECK(Run(*state, "override(Tarn.Plane, 'Climb', " + std::string(function) + ")") == "");
    plane->Height = 100;
    return plane->ClimbTwice(10);
  };

  CHECK(climb("function(self, metres) self.Height = self.Height + 1 return metres end") == 10);
  CHECK(plane->Height == 102);
  CHECK(fast->Climb(10) == 20);  // its own body calls the replaced one
  CHECK(climb("function(self, metres) return 2 * original(Tarn.Plane, 'Climb')(self, metres) end") == 240);
  CHECK(log.Texts.empty());

  // Whatever goes wrong is logged, and the method's own body runs.
  CHECK(climb("function(self) self.Nose = 1 end") == 120);
  CHECK(climb("function() return 'high' end") == 120);
  CHECK(climb("function(self, metres) return self:Climb(metres) end") == 120);
  REQUIRE(log.Texts.size() == 6);
  CHECK(log.Texts[0] == "A script in place of Tarn.Plane.Climb: chunk:1: Tarn.Plane has no member Nose.");
  CHECK(climb("nil") == 120);

  CHECK(Run(*state, "override(Tarn.Plane, 'SetRank', function(self, rank) self.Rank = rank + 1 end)") == "");
  plane->SetRank(5);
  CHECK(plane->Rank == 6);
  CHECK(Run(*state, "override(Tarn.Plane, 'SetRank', nil)") == "");

  // One overload of several, and arguments that come back.
  CHECK(Run(*state, "override(Tarn.Plane, 'Tell(string)', function(self, text) return text .. '!' end)") == "");
  CHECK(plane->Tell("up") == "up!");
  CHECK(plane->Tell(1) == "int 1");
  CHECK(Run(*state, "override(Tarn.Plane, 'Refuel', function(self, tank) return true, tank + 1 end)") == "");
  float tank = 4;
  CHECK(plane->Refuel(tank));
  CHECK(tank == 5);
  CHECK(Run(*state, "override(Tarn.Plane, 'Tell', nil) override(Tarn.Plane, 'Refuel', nil)") == "");
  CHECK(plane->Tell("up") == "text up");

  // Inherited methods are replaced for objects of one class; of several, the nearest class counts.
  const auto climbs = [&](std::string_view overrides) {
    CHECK(Run(*state, overrides) == "");
    return std::pair(plane->ClimbTwice(0), fast->ClimbTwice(0));
  };
  const int low = plane->Height, high = fast->Height;
  CHECK(climbs("override(Tarn.FastPlane, 'ClimbTwice', function() return 1 end)") == std::pair(low, 1));
  CHECK(climbs("override(Tarn.Plane, 'ClimbTwice', function() return 2 end)") == std::pair(2, 1));
  CHECK(climbs(
            "override(Tarn.FastPlane, 'ClimbTwice', function(...) return original(Tarn.FastPlane, 'ClimbTwice')(...) + "
            "1 end)") == std::pair(2, high + 1));
  CHECK(climbs("override(Tarn.FastPlane, 'ClimbTwice', nil)") == std::pair(2, 2));
  CHECK(climbs("override(Tarn.Plane, 'ClimbTwice', nil)") == std::pair(low, high));

  log.Texts.clear();
  CHECK(Run(*state, "override(Tower, 'Height', print)") == "chunk:1: Tower.Height has no override slot.");
  REQUIRE(log.Texts.size() == 1);
  CHECK(log.Texts[0].find("LuaException") != std::string::npos);
  CHECK(log.Texts[0].find("no override slot") != std::string::npos);
}

TEST_CASE("what scripts hold ends with them, or with the object") {
  {
    auto state = LuaState::Create();
    state->Run("p = Tarn.Plane() list = {Tarn.Plane(), Tarn.Plane()} scores = list[2].Scores");
    CHECK(Tarn::Plane::Alive == 3);
    state->Run("list = nil collectgarbage() collectgarbage()");
    CHECK(Tarn::Plane::Alive == 2);
    // An object with a listener that refers to it would stay for ever, if nobody destroyed it.
    state->Run("local q = Tarn.Plane() q.OnHit:Add(function() return q end) q:Destroy() p = nil scores = nil");
    state->Tick();
    for (int i = 0; i < 100 && Tarn::Plane::Alive; ++i) state->Tick();
    CHECK(Tarn::Plane::Alive == 0);
    // While a method is replaced, its state is there; the destructor still runs the method's own body.
    state->Run("override(Tarn.Plane, 'Climb', function(self) kept = self return 1 end) p = Tarn.Plane()");
  }
  CHECK(Tarn::Plane::Alive == 1);
  const auto climb = FindMethod(TypeOf<Tarn::Plane>(), nullptr, "Climb");
  Replace(*climb.Member, nullptr);
  CHECK(Tarn::Plane::Alive == 0);
}

TEST_CASE("scripts wait in tasks") {
  const auto state = LuaState::Create();
  const auto object = SceneObject::Create("hangar");
  object->Add<Tarn::Pilot>();
  const auto name = [&] { return std::exchange(object->Name, ""); };
  state->Run(R"(
    function Use(object) pilot = object:Get(Tarn.Pilot) end
    function Start()
      task = pilot:Run(function()
        local last <close> = setmetatable({}, {__close = function() pilot:Owner().Name = "closed" end})
        pilot:Owner().Name = "begins"
        wait()
        pilot:Owner().Name = "goes on"
        wait(pilot:Fly("flies"))
        wait(task)
      end)
    end)");
  state->Global<void(Ref<SceneObject>)>("Use")(object);
  state->Run("Start()");
  CHECK(name() == "begins");
  Frame::Step();
  CHECK(name() == "goes on");
  Frame::Step();
  CHECK(name() == "flies");
  state->Run("pilot:Stop(task)");
  CHECK(name() == "closed");

  // A function in the place of a method that is a task may wait, too.
  state->Run("override(Tarn.Pilot, 'Fly', function(self, where) wait() self:Owner().Name = 'not ' .. where end)");
  object->Get<Tarn::Pilot>()->Run(object->Get<Tarn::Pilot>()->Fly("home"));
  CHECK(name() == "");
  Frame::Step();
  CHECK(name() == "not home");
  state->Run("override(Tarn.Pilot, 'Fly', nil)");
  Task::Run(FromValue<Routine>(state->Load("wait() pilot:Owner().Name = 'loaded'")));
  Frame::Step();
  CHECK(name() == "loaded");
  DestroyNow(object);
}

TEST_CASE("a server's script in the place of a method has the original go on, also with other arguments") {
  const auto object = SceneObject::Create("hangar");
  auto& pilot = object->Add<Tarn::Pilot>();
  const auto state = LuaState::Create(GivenRights::GameServer);
  state->Run("turn = original(Tarn.Pilot, 'Turn')");
  state->Run("function Use(p) pilot = p end");
  state->Global<void(Ref<Tarn::Pilot>)>("Use")(&pilot);
  CHECK(Run(*state, "turn(pilot, 5)").find("closed to scripts from outside") != std::string::npos);  // it is private
  state->Run("override(Tarn.Pilot, 'Turn', function(self, degrees) return turn(self, 2 * degrees) end)");
  CHECK(pilot.TurnBack() == 360);
  state->Run("override(Tarn.Pilot, 'Turn', nil)");

  state->Run("override(Tarn.Pilot, 'Fly', function(...) return original(Tarn.Pilot, 'Fly')(...) end)");
  pilot.Run(pilot.Fly("home"));
  Frame::Step();
  CHECK(object->Name == "home");
  state->Run("override(Tarn.Pilot, 'Fly', nil)");
  DestroyNow(object);
}

TEST_CASE("scripts require others") {
  const auto state = LuaState::Create();
  int asked = 0;
  state->AddLoader([&](const std::string& name) -> std::optional<std::string> {
    ++asked;
    if (name == "maths") return "return {Double = function(x) return 2 * x end}";
    if (name == "broken") return "local x =\n= 1";
    return std::nullopt;
  });
  CHECK(Run(*state, "return require('maths').Double(4), require('maths') == require('maths')") == "8 True");
  CHECK(asked == 1);
  CHECK(Run(*state, "require 'broken'") == "broken:2: unexpected symbol near '='");
}
