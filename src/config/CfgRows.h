#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "config/DataUtil.h"
#include "engine/type/Value.h"

/// The rows of a design file, for the table that is made from it. Whatever fails or is logged while a row is read names
/// the file and the row.
///   const CfgRows rows("planeEtcInfo");
///   if (!rows) return;  // leave this out where the table can't do without the file
///   rows.Each<int>([&](int planeId, const Value& row) { ... });
class CfgRows {
 public:
  explicit CfgRows(std::string file);
  /// A text that is no JSON is logged, and counts as one that is not there.
  CfgRows(std::string file, const std::optional<std::string>& text);

  /// Whether the file is there, and an object with rows.
  explicit operator bool() const { return Root.IsDictionary(); }
  bool IsList() const { return Root.Kind() == ValueKind::List; }
  /// The rows that stand in the file under a name of their own. Throws when they are missing.
  CfgRows Section(std::string_view name) const;

  /// Calls `read(key, row)` for each member of the object, in the order of the file. A key is a text, a whole number or
  /// the name of an enumerator; one that isn't ends the reading with an error.
  template <class Key, class F>
  void Each(const F& read) const {
    for (const auto& [key, row] : Members()) {
      ReadRow(key.Text, [&] { read(DataUtil::Parse<Key>(key.Text), row); });
    }
  }
  /// The same for tables that can do without a row: one that can't be read is logged and left out.
  template <class Key, class F>
  void EachGood(const F& read) const {
    for (const auto& [key, row] : Members()) {
      TryRow(key.Text, [&] { read(DataUtil::Parse<Key>(key.Text), row); });
    }
  }
  /// For rows that are texts like "5,12,3": calls `read(key, cells)`. The row "-1" names their columns.
  template <class Key, class F>
  void EachLine(const F& read) const {
    Each<std::string>([&](const std::string& key, const Value& row) {
      if (key != "-1") read(DataUtil::Parse<Key>(key), DataUtil::ParseStringList(row.Text(), ','));
    });
  }
  std::vector<std::string> Columns() const;
  /// Puts the texts, numbers or vectors of all members into a map. A member whose key is no number where the map wants
  /// one is left out.
  template <class K, class V>
  void Fill(std::map<K, V>& map) const {
    for (const auto& [key, row] : Members()) {
      ReadRow(key.Text, [&] {
        if (const auto id = ToKey<K>(key.Text)) map.insert_or_assign(*id, FromText<V>(row.Text()));
      });
    }
  }

  /// Calls `read(row)` for each item of the list.
  template <class F>
  void EachItem(const F& read) const {
    int number = 0;
    for (const Value& row : Items()) ReadRow(std::to_string(++number), [&] { read(row); });
  }

  /// Runs `read` as the reading of one row: for tables that look for their rows themselves.
  void ReadRow(std::string_view row, const std::function<void()>& read) const;
  /// Logs a mistake that does not end the reading, together with its row.
  static void LogMistake(const std::string& text);

  /// The whole file as a value.
  const Value Root;

 private:
  CfgRows(std::string file, std::same_as<Value> auto root) : Root(std::move(root)), _file(std::move(file)) {}
  const Dictionary& Members() const;
  const List& Items() const;
  void TryRow(std::string_view row, const std::function<void()>& read) const;
  template <class K>
  static std::optional<K> ToKey(const std::string& key);
  template <class V>
  static V FromText(const std::string& text);

  const std::string _file;
};
