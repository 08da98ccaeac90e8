#include "core/data/CastHelper.h"

namespace Tarn {

float CastHelper::PassFloat(float number) { return number; }
int CastHelper::PassInt(int number) { return number; }
double CastHelper::PassDouble(double number) { return number; }

int CastHelper::Float2Int(float number) { return Double2Int(number); }
int CastHelper::Double2Int(double number) {
  return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}
float CastHelper::Int2Float(int number) { return static_cast<float>(number); }
double CastHelper::Int2Double(int number) { return number; }

}  // namespace Tarn
