#pragma once
#include <type_traits>

#include "config/DataUtil.h"
#include "engine/text/DateTime.h"

/// Reads the fields of a row. What is absent, or of another type, keeps the value that the record has.
///   CfgFields(row).Read("pri", ticket->price).Read("lev", ticket->addLevel);
class CfgFields {
 public:
  explicit CfgFields(const Value& row) : _row(row) {}
  /// Whether the row is an object, which has fields. One that isn't is logged.
  bool Readable() const;

  const CfgFields& Read(std::string_view key, int& field) const;
  const CfgFields& Read(std::string_view key, float& field) const;
  const CfgFields& Read(std::string_view key, double& field) const;
  const CfgFields& Read(std::string_view key, std::string& field) const;
  /// In any letter case. What is no enumerator is logged, and gives the first one.
  template <class E>
    requires std::is_enum_v<E>
  const CfgFields& Read(std::string_view key, E& field) const {
    field = DataUtil::TryGetEnum<E>(_row, key);
    return *this;
  }

  // Fields that a row can't do without: these throw FormatError when one is not there.
  const Value& Need(std::string_view key) const;
  const List& NeedList(std::string_view key) const;
  DateTime NeedDate(std::string_view key) const;

 private:
  const Value& _row;
};
