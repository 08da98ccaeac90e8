/*
 * The text is the bare type name and holds none of the values.
 */
#include "config/bases/MissileBatteryData.h"

namespace Tarn {

std::string MissileBatteryData::ToString() const { return "MissileBatteryData"; }

}  // namespace Tarn
