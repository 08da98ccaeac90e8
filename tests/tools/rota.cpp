/*
 * Writes out a table of recurring turns and checks their dates, and the input that is refused.
 */
#include "tools/pack/Rota.h"

#include <doctest/doctest.h>

#include "engine/type/Error.h"

TEST_CASE("rows that take turns are written out with their dates") {
  const char* const turns =
      R"({"from": "2024-02-28", "until": "2024-03-02", "h": 36, "turns": [{"tag": "A"}, {"tag": "B"}]})";
  // 36 hours after the start is noon on the leap day. The next turn would begin at the end itself
  // and is left out.
  CHECK(WriteOutRota(turns, "") == R"([{"id":1,"s":"2024-02-28 00:00:00","h":35.999,"tag":"A"},)"
                                   R"({"id":2,"s":"2024-02-29 12:00:00","h":35.999,"tag":"B"}])");
  for (const char* broken :
       {R"({"from": "2024-02-28", "until": "2024-03-02", "h": 0, "turns": [{}]})",
        R"({"from": "2024-02-28", "until": "2024-03-02", "h": 5})", R"({"h": 5, "turns": [{}]})"}) {
    CHECK_THROWS_AS(WriteOutRota(broken, "table"), FormatError);
  }
}
