#include <doctest/doctest.h>
#include <fstream>
#include <iostream>
#include <sstream>
#include "engine/script/LuaState.h"
#include "engine/type/Log.h"
#include "engine/object/Frame.h"
TEST_CASE("scratch" * doctest::skip()) {
  std::ifstream f(std::getenv("TRY"));
  std::stringstream s; s << f.rdbuf();
  auto state = LuaState::Create();
  state->AddLoader([](const std::string& n) -> std::optional<std::string> { if (n == "bad") return "x = = 1"; if (n=="m") return "return {a=1}"; return {}; });
  std::string text = s.str(); size_t at = 0;
  while (at < text.size()) {
    size_t end = text.find("\n--\n", at); if (end == text.npos) end = text.size();
    std::string part = text.substr(at, end - at); at = end + 4;
    std::cout << "> " << part.substr(0, 150) << "\n";
    try { for (auto& v : state->Run(part)) std::cout << "  = " << v.Text() << "\n"; } catch (LuaError& e) { std::cout << "  ! " << std::string(e.what()).substr(0,300) << "\n"; if (std::getenv("TRACE")) std::cout << e.Trace(); }
    std::cout << std::flush; Frame::Step();
  }
  state->Tick();
}
