#pragma once

namespace Tarn {
/// Gives scripts, which have only one kind of number, the kind that a method asks for.
class CastHelper {
 public:
  static float PassFloat(float number);
  static int PassInt(int number);
  static double PassDouble(double number);
  /// Towards zero; the nearest limit beyond the range, and 0 when it is not a number.
  static int Float2Int(float number);
  static int Double2Int(double number);
  static float Int2Float(int number);
  static double Int2Double(int number);
};
}  // namespace Tarn
