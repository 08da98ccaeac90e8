#pragma once
#include <string>

namespace GameFramework {

/// Compares versions like "5.1.0". All throw ArgumentError when a text is not three numbers.
class Utils {
 public:
  /// Negative when the first text comes before the second. Letters are compared, not numbers: 5.10.0 comes
  /// before 5.9.0.
  static int VersionCompare(const std::string& a, const std::string& b);
  static bool BeforVersion(const std::string& a, const std::string& b);
  static bool AfterVersion(const std::string& a, const std::string& b);
};

}  // namespace GameFramework
