/*
 * Loads the moves that pilots fly between attacks and draws one that suits the pilot's place.
 * `LoadConfig` fills `_moves` first, then adds the weights to them, and reads two small tables by
 * level. `GetParamWithout` filters the moves by type, height, distance and area, and lets the
 * weights of the rest decide. Results point into `_moves`, so they last only until the next
 * `LoadConfig`.
 */
#include "battle/ai/moves/AIMoveStateParamCfgData.h"

#include <algorithm>
#include <limits>

#include "config/CfgRows.h"
#include "core/data/Extensions.h"
#include "engine/asset/Json.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"

// ---------------------------------------------------------------- one move

bool AIMoveStateParam::IsInValidDis(float sqrtDis) const {
  // Limits are squared to match `sqrtDis`: 500 to 2000 lets 250,000 to 4,000,000 through. A lower
  // limit of 0 or less is open and must not be squared, since "min" would become infinity and shut
  // out everything. "max" does become infinity and so admits even the largest float, the distance
  // without a target.
  return (minDis <= 0 || minDis * minDis <= sqrtDis) && sqrtDis <= maxDis * maxDis;
}
bool AIMoveStateParam::IsInValidArea(int pilotArea) const {
  return pilotArea == 0 || area.empty() ||
         std::ranges::any_of(area, [=](int allowed) { return allowed == 0 || allowed == pilotArea; });
}
float AIMoveStateParam::GetWeightValue(int grade) const {
  // Levels count from 1, so level 3 reads `weights[2]`. A level outside the list gets 0, which
  // keeps the move out of the draw.
  return grade >= 1 && grade <= static_cast<int>(weights.size()) ? weights[grade - 1] : 0;
}

// ---------------------------------------------------------------- reading

void AIMoveStateParamCfgData::LoadConfig() {
  // Has to come before the weights, which are stored in the moves read here.
  LoadMoveStateParam();
  LoadMoveStateWeight();
  LoadAiEtcParam();
}

/// A limit may also be "min" or "max", which leaves that side open.
static float ParseFloat(const std::string& text, float other) {
  // A number wins; text that is neither a number nor one of the two words gives `other`.
  if (const auto number = ParseNumber<float>(text)) return *number;
  constexpr float kMost = std::numeric_limits<float>::max();
  return EqualsAnyCase(text, "max") ? kMost : EqualsAnyCase(text, "min") ? -kMost : other;
}

// Keys that the row lacks leave the field's default. That differs from unreadable text: a missing
// `maxDis` stays 0 and admits only distance 0, while an unreadable one leaves that side open.
static AIMoveStateParam ReadMove(AIMoveStateType type, const Dictionary& row) {
  AIMoveStateParam move{.msType = type};
  constexpr float kMost = std::numeric_limits<float>::max();
  const auto read = [&](const char* key, auto take) {
    if (row.Has(key)) take(row[key].Text());
  };
  const auto bound = [&](const char* key, float& field, float other) {
    read(key, [&](const std::string& text) { field = ParseFloat(text, other); });
  };
  const auto whole = [&](const char* key, int& field) {
    read(key, [&](const std::string& text) { field = DataUtil::Parse<int>(text); });
  };
  bound("minHeight", move.minHeight, -kMost);
  bound("maxHeight", move.maxHeight, kMost);
  bound("minDis", move.minDis, -kMost);
  bound("maxDis", move.maxDis, kMost);
  // Unreadable text gives 1 here, a missing key 0.
  bound("speedScale", move.speedScale, 1);
  read("area", [&](const std::string& text) { move.area = DataUtil::ParseIntList(text, ','); });
  read("sustain", [&](const std::string& text) { move.sustains = DataUtil::ParseFloatList(text, ','); });
  read("rotAtFwd", [&](const std::string& text) { move.rotAtFwd = ToVector3(text); });
  read("rotAtBak", [&](const std::string& text) { move.rotAtBak = ToVector3(text); });
  read("symState", [&](const std::string& text) {
    // A name that is no move counts as having no twin.
    move.symStateType = ParseEnum<AIMoveStateType>(text).value_or(AIMoveStateType::unknown);
  });
  read("keepTrend", [&](const std::string& text) { move.keepTrend = DataUtil::Parse<int>(text) == 1; });
  whole("rotFlag", move.rotFlag);
  whole("relFlag", move.relFlag);
  whole("disFlag", move.disFlag);
  whole("trend", move.trend);
  whole("dirFlag", move.dirFlag);
  return move;
}

void AIMoveStateParamCfgData::LoadMoveStateParam() {
  _moves.clear();
  CfgRows("aiMoveStateParam").Each<AIMoveStateType>([&](AIMoveStateType type, const Value& row) {
    _moves.push_back(ReadMove(type, row.Entries()));
  });
}
void AIMoveStateParamCfgData::LoadMoveStateWeight() {
  CfgRows("aiMoveStateWeight").Each<AIMoveStateType>([&](AIMoveStateType type, const Value& row) {
    const std::string text = row.Text();
    // One weight per level: "0_5_10" gives 5 at level 2. Moves with an empty text or no row here
    // have no weights and are not drawn.
    const auto weights = text.empty() ? std::vector<float>() : DataUtil::ParseFloatList(text, '_');
    for (AIMoveStateParam& move : _moves) {
      if (move.msType == type) move.weights = weights;
    }
  });
}
void AIMoveStateParamCfgData::LoadAiEtcParam() {
  _keepDirProb.clear();
  _sustainScale.clear();
  const CfgRows rows("aiEtcParam");
  if (!rows) return;
  const auto read = [&](const char* section, std::map<int, float>& levels) {
    rows.Section(section).Each<int>(
        [&](int level, const Value& number) { levels[level] = DataUtil::Parse<float>(number.Text()); });
  };
  try {
    read("keepDirProb", _keepDirProb);
    read("sustainScale", _sustainScale);
  } catch (const std::exception& error) {
    // An error in either section empties both, so that no half-read table is used and every level
    // gets the defaults.
    Log::Error(error.what());
    _keepDirProb.clear();
    _sustainScale.clear();
  }
}

// ---------------------------------------------------------------- choosing

const AIMoveStateParam* AIMoveStateParamCfgData::GetParamWithout(AIMoveStateTypes ignored, int grade, float sqrtDis,
                                                                 int area, float height) const {
  // Used in both passes below, which must see the same weights, or the sum would not match the
  // walk.
  const auto weight = [&](const AIMoveStateParam& move) {
    const bool fits = !Contains(ignored, move.msType) && move.IsInValidHeight(height) && move.IsInValidDis(sqrtDis) &&
                      move.IsInValidArea(area);
    return fits ? move.GetWeightValue(grade) : 0;
  };
  float all = 0;
  for (const AIMoveStateParam& move : _moves) all += weight(move);
  // A point on a line where each move takes up its weight. With weights 2, 0 and 3 and a draw of
  // 3.5, the first move leaves 1.5, the second is skipped, and the third is chosen because 1.5 is
  // less than 3.
  float rest = Random::Range(0.f, all);
  const AIMoveStateParam* chosen = nullptr;
  for (const AIMoveStateParam& move : _moves) {
    const float own = weight(move);
    // Without this, a move that does not fit could become the last one and stay chosen.
    if (own <= 0) continue;
    chosen = &move;  // the last one stays if rounding leaves a rest
    if (rest < own) break;
    rest -= own;
  }
  // Null here means that no move had a weight above 0.
  if (chosen) return chosen;
  Log::Error("选择状态失败");
  return GetParam(AIMoveStateType::far_rightHorizIn);
}

const AIMoveStateParam* AIMoveStateParamCfgData::GetParam(AIMoveStateType stateType) const {
  const auto move = std::ranges::find(_moves, stateType, &AIMoveStateParam::msType);
  return move == _moves.end() ? nullptr : &*move;
}

// Needs the exact level; unlike `PilotRows`, it does not fall back on the nearest one.
static float OfLevel(const std::map<int, float>& levels, int level, float other) {
  const auto found = levels.find(level);
  return found == levels.end() ? other : found->second;
}
float AIMoveStateParamCfgData::GetAiKeepDirProb(int aiLevel) const { return OfLevel(_keepDirProb, aiLevel, 0.5f); }
// A scale of 1 leaves the duration as it is.
float AIMoveStateParamCfgData::GetAiSustainScale(int aiLevel) const { return OfLevel(_sustainScale, aiLevel, 1); }

// The placeholders are numbered, so the arguments must keep their order. The weights are not part
// of the text.
std::string AIMoveStateParam::ToString() const {
  return Format(
      "[AIMoveStateParam: msType={0}, minHeight={1}, maxHeight={2}, minDis={3}, maxDis={4}, area={5}, speedScale={6}, "
      "disFlag={7}, trend={8}, rotFlag={9}, relFlag={10}, rotAtFwd={11}, rotAtBak={12}, sustains={13}, "
      "symStateType={14}, keepTrend={15}, dirFlag={16}]",
      msType, minHeight, maxHeight, minDis, maxDis, Json::Write(ToValue(area)), speedScale, disFlag, trend, rotFlag,
      relFlag, rotAtFwd, rotAtBak, Json::Write(ToValue(sustains)), symStateType, keepTrend, dirFlag);
}
