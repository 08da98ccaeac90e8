/*
 * Builds prices from an enumerator or from a text like "gold:100", scales them and prints them.
 */
#include "config/ResCost.h"

#include "core/Debugger.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

ResCost::ResCost(::CostType costType, int costValue) : ResCost(EnumName(costType), costValue) {}

ResCost::ResCost(std::string_view costStr) : CostType("none") {
  const size_t colon = costStr.find(':');
  if (colon == costStr.npos) {
    // Logged, not thrown: the cost stays "none" with the amount 0 from the field's initializer.
    Tarn::Debugger::LogException(FormatError("\"" + std::string(costStr) + "\" is no cost like \"gold:100\"."));
    return;
  }
  CostType = costStr.substr(0, colon);
  CostValue = ParseNumber<int>(costStr.substr(colon + 1)).value_or(0);
}

ResCost ResCost::Times(float factor) const {
  // Rounding up keeps a fraction from being lost: 5 times 0.5 is 2.5 and costs 3.
  return {CostType, static_cast<int>(std::ceil(static_cast<float>(CostValue) * factor))};
}

std::string ResCost::ToString() const { return Format("[Cost: costType={0}, costValue={1}]", CostType, CostValue); }
