/*
 * Copies the fields of a JSON row into a record by chained calls. The number and text reads hand
 * in the record's present value as the default, so what the record started with survives an absent
 * field. They throw for a row that is no dictionary, so Readable comes first where a row may be
 * something else.
 */
#include "config/CfgFields.h"

#include "config/CfgRows.h"

bool CfgFields::Readable() const {
  if (!_row.IsDictionary()) CfgRows::LogMistake("\"" + _row.Text() + "\" is no object.");
  return _row.IsDictionary();
}

const CfgFields& CfgFields::Read(std::string_view key, int& field) const {
  field = DataUtil::TryGetInt(_row, key, field);
  return *this;
}
const CfgFields& CfgFields::Read(std::string_view key, float& field) const {
  field = DataUtil::TryGetFloat(_row, key, field);
  return *this;
}
const CfgFields& CfgFields::Read(std::string_view key, double& field) const {
  field = DataUtil::TryGetDouble(_row, key, field);
  return *this;
}
const CfgFields& CfgFields::Read(std::string_view key, std::string& field) const {
  field = DataUtil::TryGetString(_row, key, field);
  return *this;
}

const Value& CfgFields::Need(std::string_view key) const {
  // Only a key that isn't found throws here. The value itself is not checked, so NeedList looks at
  // its kind before it takes the items.
  const Value* value = _row.Entries().Find(key);
  return value ? *value : throw FormatError("\"" + std::string(key) + "\" is missing.");
}
const List& CfgFields::NeedList(std::string_view key) const {
  const Value& value = Need(key);
  return value.Kind() == ValueKind::List ? value.Items()
                                         : throw FormatError("\"" + std::string(key) + "\" is no list.");
}
DateTime CfgFields::NeedDate(std::string_view key) const { return DateTime::Parse(Need(key).As<std::string>()); }
