/*
 * Chooses where a plane comes back, from weighted points that `Load` reads. Each point's weight is
 * scaled by the distance to its nearest enemy, points below 1 drop out, and one of the heaviest
 * five is drawn. Without a loaded list, or when no point is left, a random place serves instead.
 */
#include "config/places/RevivePointCfgData.h"

#include "config/CfgRows.h"
#include "core/Debugger.h"
#include "core/data/Extensions.h"
#include "engine/asset/Json.h"
#include "engine/object/Random.h"

void RevivePointCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows.IsList()) return;
  // From here on the list exists even if it stays empty; `GetRevivePoint` then logs an error
  // before it falls back to a random place.
  auto& points = _revivePointDatas.emplace();
  try {
    rows.EachItem([&](const Value& row) {
      const std::string text = row.Text();
      const auto parts = Split(text, '|');
      if (parts.size() < 2) throw FormatError("\"" + text + "\" is no point like \"1,2,3|5\".");
      points.push_back({ToVector3(parts[0]), DataUtil::Parse<int>(parts[1])});
    });
  } catch (const std::exception& error) {
    Log::Exception(error);  // the points that were read before still count
  }
}

static glm::vec3 RandomPoint() {
  const int x = Random::Range(-2500, 2500);
  const int z = Random::Range(-2500, 2500);
  return {x, 2000, z};
}

/// Distances, each with the factor of a point's weight while the nearest enemy is within it.
static constexpr std::pair<float, int> kDistances[] = {{3300, -1}, {3800, 2}, {4800, 4}, {6000, 2}};

// Takes the first band that holds the nearest enemy, so `kDistances` must stay in ascending order.
// A point of weight 3 with an enemy at 3500 misses 3300, falls within 3800 and gets 3 * 2 = 6.
// Within 3300 a positive weight turns negative, which rules the point out. Without enemies the
// weight stays as it is.
static int WeightAmong(const std::vector<glm::vec3>& enemies, const RevivePointData& point) {
  float nearest = std::numeric_limits<float>::max();  // squared
  for (const glm::vec3 enemy : enemies) nearest = std::min(nearest, glm::dot(enemy - point.Point, enemy - point.Point));
  const auto band = std::ranges::find_if(kDistances, [=](auto entry) { return nearest < entry.first * entry.first; });
  return point.Weight * (band == std::end(kDistances) ? 1 : band->second);
}

glm::vec3 RevivePointCfgData::GetRevivePoint(const std::vector<glm::vec3>& enemyPoints) const {
  if (!_revivePointDatas) return RandomPoint();
  std::vector<std::pair<int, glm::vec3>> candidates;
  for (const RevivePointData& point : *_revivePointDatas) {
    const int weight = WeightAmong(enemyPoints, point);
    if (weight >= 1) candidates.emplace_back(weight, point.Point);
  }
  if (candidates.empty()) {
    Tarn::Debugger::LogError("复活位置没有找到 : " + Json::Write(ToValue(enemyPoints)));
    return RandomPoint();
  }
  // The heaviest must come first, since the draw below looks only at the front of the list.
  std::ranges::sort(candidates, std::greater(), [](const auto& candidate) { return candidate.first; });
  return candidates[Random::Range(0, std::min(5, static_cast<int>(candidates.size())))].second;
}
