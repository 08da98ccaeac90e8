/*
 * Maps a resource id or an equipment type to the point under which spending is reported. Resources
 * are compared by name, equipment types pick from a table of four, and anything unknown gives 无.
 */
#include "platform/ConsumePoint.h"

#include "platform/GameAnalysis.h"

using namespace GA;
using enum ConsumePoint;

ConsumePoint GameAnalysis::GetConsumPoint(const std::string& resId) {
  if (resId == "darkCrystal") return 升级科技兑换不足黑暗水晶;
  if (resId == "gold") return 升级科技兑换不足金币;
  return resId == "powerCrystal" ? 升级科技兑换不足能量水晶 : 无;
}
ConsumePoint GameAnalysis::GetExchangePoion(const std::string& resId) {
  if (resId == "gold") return 兑换金币;
  if (resId == "powerShard") return 兑换能量碎片;
  if (resId == "powerFragment") return 兑换能量颗粒;
  return resId == "powerCrystal" ? 兑换能量水晶 : 无;
}

/// Engine, airfoil, armour and radar, from 1 on.
static ConsumePoint Choose(const ConsumePoint (&points)[4], int equipmentType) {
  // Type 1 takes points[0] and type 4 points[3]; 0 or 5 would lie outside the table and give 无.
  return equipmentType >= 1 && equipmentType <= 4 ? points[equipmentType - 1] : 无;
}
ConsumePoint GameAnalysis::GetCreatConsumPoint(int equipmentType) {
  return Choose(
      {制造引擎兑换不足能量颗粒, 制造机翼兑换不足能量碎片, 制造装甲兑换不足能量水晶, 制造雷达兑换不足能量水晶},
      equipmentType);
}
// The order must stay the one Choose expects: engine, airfoil, armour, radar.
ConsumePoint GameAnalysis::GetUpConsumPoint(int equipmentType) {
  return Choose(
      {进阶引擎兑换不足能量颗粒, 进阶机翼兑换不足能量碎片, 进阶装甲兑换不足能量水晶, 进阶雷达兑换不足能量水晶},
      equipmentType);
}
