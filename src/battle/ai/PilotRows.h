#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <variant>

#include "config/CfgRows.h"

/// The rows of a table about pilots: under whole numbers, and with named columns.
template <class Row>
class PilotRows {
 public:
  using Column = std::variant<int Row::*, float Row::*>;

  void Load(const std::string& file, const std::string& text, const std::map<std::string, Column>& columns) {
    _rows.clear();
    const CfgRows rows(file, text);
    if (!rows) return;
    const auto names = rows.Columns();
    rows.EachLine<int>([&](int id, const std::vector<std::string>& cells) {
      Row made;
      for (const auto& [name, column] : columns) {
        const auto place = std::ranges::find(names, name);
        if (place == names.end()) throw FormatError("There is no column " + name + ".");
        const std::string& cell = cells.at(place - names.begin());
        std::visit([&](auto field) { Read(cell, made.*field); }, column);
      }
      _rows[id] = made;
    });
  }

  /// Beyond the ends the nearest row counts, in a gap the first. None only without any rows.
  const Row* Find(int id) const {
    if (_rows.empty()) return nullptr;
    const auto row = _rows.find(std::clamp(id, _rows.begin()->first, _rows.rbegin()->first));
    return &(row == _rows.end() ? _rows.begin() : row)->second;
  }

 private:
  template <class T>
  static void Read(const std::string& cell, T& number) {
    number = DataUtil::Parse<T>(cell);
  }

  std::map<int, Row> _rows;
};
