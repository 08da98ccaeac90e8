/*
 * Reads a JSON design file and walks its rows so that each failure can be traced. The walking
 * methods pass every row through ReadRow, which publishes the row's place in a thread-local
 * pointer while the callback runs. LogMistake takes the place from there, so helpers deep in the
 * parsing need no file or row argument. A file that is absent or can't be parsed becomes an empty
 * value, which callers notice by testing the object or by the FormatError from Members and Items.
 */
#include "config/CfgRows.h"

#include "config/ConfigDataHelper.h"
#include "core/Debugger.h"
#include "engine/asset/Json.h"
#include "engine/type/During.h"

namespace {
// Holds views only, so the file name and the row name must outlive the reading.
struct RowPlace {
  std::string_view File, Row;
};
}  // namespace
// One per thread, so tables that load on different threads don't mix up their places. Null outside
// a reading, which makes Place empty.
static thread_local const RowPlace* current = nullptr;

static std::string Place() {
  return current ? std::string(current->File) + ", row " + std::string(current->Row) : std::string();
}

void CfgRows::LogMistake(const std::string& text) { Log::Write(LogType::Error, text, Place()); }

static Value Parse(const std::string& file, const std::optional<std::string>& text) {
  try {
    return text ? Json::ParseFile(*text, file) : Value();
  } catch (const FormatError& error) {
    Log::Error(error.what());
    return {};
  }
}
CfgRows::CfgRows(std::string file) : CfgRows(file, ConfigDataHelper::ReadFileContent(file)) {}
CfgRows::CfgRows(std::string file, const std::optional<std::string>& text) : CfgRows(file, Parse(file, text)) {}

CfgRows CfgRows::Section(std::string_view name) const {
  // The section joins the file name, so an error reads like "file, section, row 5".
  return CfgRows(_file + ", " + std::string(name), Value(Members()[name]));
}

const Dictionary& CfgRows::Members() const {
  if (!*this) throw FormatError(_file + " is missing, or no JSON object.");
  return Root.Entries();
}
const List& CfgRows::Items() const {
  if (!IsList()) throw FormatError(_file + " is missing, or no JSON list.");
  return Root.Items();
}

std::vector<std::string> CfgRows::Columns() const { return DataUtil::ParseStringList(Members()["-1"].Text(), ','); }

template <>
std::optional<std::string> CfgRows::ToKey(const std::string& key) {
  return key;
}
template <>
std::optional<int> CfgRows::ToKey(const std::string& key) {
  const auto id = ParseNumber<int>(key);
  // Fill skips the member when this gives none. It calls from inside ReadRow, which is why Place
  // can name the row.
  if (!id) Tarn::Debugger::LogWarning(Place() + " is left out: its name is no number.");
  return id;
}
template <>
std::string CfgRows::FromText(const std::string& text) {
  return text;
}
template <>
float CfgRows::FromText(const std::string& text) {
  return DataUtil::ParseFloat(text);
}
template <>
glm::vec3 CfgRows::FromText(const std::string& text) {
  return DataUtil::ParseVector3(text);
}

void CfgRows::ReadRow(std::string_view row, const std::function<void()>& read) const {
  const RowPlace here{_file, row};
  // Declared outside the try block, because the handler calls Place and a local of the block would
  // be gone by then.
  const During reading(current, &here);
  try {
    read();
  } catch (const std::exception& error) {
    // Every standard exception becomes a FormatError, the one type that TryRow catches. Nested
    // readings each put their own place in front.
    throw FormatError(Place() + ": " + error.what());
  }
}
void CfgRows::TryRow(std::string_view row, const std::function<void()>& read) const {
  try {
    ReadRow(row, read);
  } catch (const FormatError& error) {
    Log::Error(error.what());
  }
}
