/*
 * The text is the bare type name and holds none of the values.
 */
#include "config/bases/CannonBatteryData.h"

namespace Tarn {

std::string CannonBatteryData::ToString() const { return "CannonBatteryData"; }

}  // namespace Tarn
