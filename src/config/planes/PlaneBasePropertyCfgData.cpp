/*
 * Reads how each plane attribute is displayed and how its bonuses combine, then formats bonuses
 * and computes final values from that. The `AdditionType` of each source decides whether its bonus
 * scales the base or is added to it, and the `AddtionShowType` decides between a percentage and a
 * plain number. An attribute without an entry gets default properties.
 */
#include "config/planes/PlaneBasePropertyCfgData.h"

#include "config/CfgRows.h"
#include "core/Debugger.h"
#include "text/LocalNumbers.h"
#include "ui/UIDataUtils.h"

/// The file's members count by their place; what they are called does not matter.
static std::optional<PropertyStc> ReadProperty(const Value& row) {
  // One name, four numbers, six kinds of addition and two ways of showing. Further members are
  // ignored.
  constexpr size_t kMembers = 13;
  if (!row.IsDictionary() || row.Size() < kMembers) throw FormatError("It should have 13 members.");
  auto next = row.Entries().begin();
  // Each call moves on to the next member, so the order of the reads below is the file format.
  // Swapping two of them would mix up the fields.
  const auto text = [&] { return next++->Value.Text(); };
  const auto number = [&] { return DataUtil::Parse<float>(text()); };
  bool known = true;
  const auto enumerator = [&]<class E>(E& field) {
    const auto value = ParseEnum<E>(text());
    // An unknown enumerator does not stop the reading, but the whole row is then given up without
    // an error. Too few members, by contrast, throw.
    known = known && value;
    field = value.value_or(E());
  };

  PropertyStc property;
  property.name = next++->Value.As<std::string>();
  property.value = number();
  property.start = number();
  property.end = number();
  property.frequency = number();
  for (AdditionType* add : {&property.planeAdd, &property.coatAdd, &property.techAdd, &property.equipAdd,
                            &property.weaponAdd, &property.propAdd}) {
    enumerator(*add);
  }
  enumerator(property.coatShow);
  enumerator(property.normalShow);
  return known ? std::optional(property) : std::nullopt;
}

void PlaneBasePropertyCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  rows.Each<std::string>([&](const std::string& key, const Value& row) {
    const auto type = ParseEnum<ParameterType>(key);
    if (!type) return;
    // Caught for each row, so one bad attribute is logged and the others still load.
    try {
      if (const auto property = ReadProperty(row)) _baseStcDic.emplace(*type, *property);
    } catch (const std::exception& error) {
      CfgRows::LogMistake(error.what());
    }
  });
}

PropertyStc PlaneBasePropertyCfgData::GetPlaneBaseProperty(ParameterType type) const {
  const auto property = _baseStcDic.find(type);
  return property == _baseStcDic.end() ? PropertyStc() : property->second;
}

// ---------------------------------------------------------------- bonuses

AddtionShowType PlaneBasePropertyCfgData::GetCoatAddDisplay(ParameterType type) const {
  // Asks for the entry first, so that a missing attribute shows plain values whatever the default
  // of `PropertyStc` is.
  return _baseStcDic.contains(type) ? GetPlaneBaseProperty(type).coatShow : AddtionShowType::ShowVal;
}
AddtionShowType PlaneBasePropertyCfgData::GetNormalAddDisplay(ParameterType type) const {
  return _baseStcDic.contains(type) ? GetPlaneBaseProperty(type).normalShow : AddtionShowType::ShowVal;
}

// Formats the size alone and puts the sign in front, so the formatters never see a negative
// number. Zero gets a "+". `number` is a plain function pointer, so a lambda passed here can't
// capture anything.
static std::string WithSign(float value, AddtionShowType show, std::string (*number)(float)) {
  const float size = std::abs(value);
  return (value >= 0 ? "+" : "-") +
         (show == AddtionShowType::ShowPer ? UIDataUtils::Float2Percentage(size) : number(size));
}
std::string PlaneBasePropertyCfgData::FormatCoatAddStr(ParameterType type, float val) const {
  return WithSign(val, GetCoatAddDisplay(type), [](float number) { return LocalNumbers::Text(number); });
}
std::string PlaneBasePropertyCfgData::FormatNormalAddStr(ParameterType type, float val) const {
  return WithSign(val, GetNormalAddDisplay(type), UIDataUtils::FormatFloat_D1);
}

float PlaneBasePropertyCfgData::CalcAttrVal(ParameterType type, float combineAdd, float planeOffset, float equipAdd,
                                            float techAdd, float coatAdd) const {
  const PropertyStc property = GetPlaneBaseProperty(type);
  const std::pair<AdditionType, float> bonuses[] = {
      {property.planeAdd, planeOffset},
      {property.equipAdd, equipAdd},
      {property.techAdd, techAdd},
      {property.coatAdd, coatAdd},
  };
  // Percentages are summed, not compounded, and flat bonuses are added after the scaling. With a
  // base of 200, +0.1 from the plane as `PerAdd`, 0.05 from equipment as `PerRedu` and 15 from
  // technology as `Add`, the factor is 1 + 0.1 - 0.05 = 1.05 and the result 200 * 1.05 + 15 = 225.
  float factor = 1;
  for (const auto& [kind, bonus] : bonuses) {
    if (kind == AdditionType::PerAdd || kind == AdditionType::PerRedu) factor += CalPer(kind, bonus);
  }
  float result = factor * combineAdd;
  // A separate pass, because a flat bonus added before the multiplication would be scaled as well.
  for (const auto& [kind, bonus] : bonuses) {
    if (kind == AdditionType::Add) result += bonus;
  }
  return result;
}
