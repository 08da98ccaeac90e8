/*
 * Orders version texts by plain string comparison once a pattern has let both through; the two
 * predicates only look at the sign of the result.
 */
#include "app/update/Utils.h"

#include "engine/text/Pattern.h"
#include "engine/type/Error.h"

namespace GameFramework {

int Utils::VersionCompare(const std::string& a, const std::string& b) {
  // Built on the first call and then shared. A missing or fourth number makes the comparison
  // throw.
  static const Pattern version("^(\\d+)\\.(\\d+)\\.(\\d+)$");
  if (!version.Matches(a) || !version.Matches(b)) throw ArgumentError("version format not correct");
  return a.compare(b);
}

bool Utils::BeforVersion(const std::string& a, const std::string& b) { return VersionCompare(a, b) < 0; }

bool Utils::AfterVersion(const std::string& a, const std::string& b) { return VersionCompare(a, b) > 0; }

}  // namespace GameFramework
