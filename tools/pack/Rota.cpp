/*
 * Writes a repeating list of turns out into dated rows, from "from" up to "until".
 */
#include "tools/pack/Rota.h"

#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "engine/type/Error.h"

std::string WriteOutRota(std::string_view json, const std::string& file) {
  const Value rota = Json::ParseFile(json, file);
  const double hours = rota["h"].To(0.0);
  const List& turns = rota["turns"].Items();
  // Also guards the loop: with zero hours it would never end, and without turns it would divide by
  // zero.
  if (hours <= 0 || turns.empty()) throw FormatError(file + ": a rota needs \"h\" and \"turns\"");
  constexpr double kPause = 0.001;  // hours until the next row, so that players read a row's last day as its end
  List rows;
  const DateTime end = DateTime::Parse(rota["until"].Text());
  for (DateTime start = DateTime::Parse(rota["from"].Text()); start < end; start = start.AddHours(hours)) {
    Dictionary row{
        {"id", static_cast<int>(rows.size()) + 1}, {"s", start.ToString("yyyy-MM-dd HH:mm:ss")}, {"h", hours - kPause}};
    // With three turns, the fourth row takes turns[3 % 3], the first again; its fields are set
    // last and win.
    for (const auto& [key, value] : turns[rows.size() % turns.size()].Entries()) row.Set(key, value);
    rows.push_back(row);
  }
  return Json::Write(rows);
}
