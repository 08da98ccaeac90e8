#pragma once
#include <glm/vec3.hpp>
#include <map>
#include <string>
#include <vector>

#include "battle/ai/moves/AIMoveStateType.h"
#include "config/ICfgData.h"

/// One move: when a pilot may choose it, and where it leads. Limits that the file leaves out are 0.
struct AIMoveStateParam {
  AIMoveStateType msType = AIMoveStateType::unknown;

  // ---- when
  float minHeight = 0, maxHeight = 0;  // of the pilot
  float minDis = 0, maxDis = 0;        // to his target
  std::vector<int> area;       // where he is around his target: see `AIUtilities::CalcRelativeArea`; 0: anywhere
  std::vector<float> weights;  // by the pilot's level, from 1

  // ---- where to
  int rotFlag = 0;              // 1: relative to the line from target to pilot; else to the target's heading
  int relFlag = 0;              // 1: `rotAtBak` counts while the pilot is behind the target
  glm::vec3 rotAtFwd{0};        // how far he turns from there, in degrees
  glm::vec3 rotAtBak{0};        // the same, see `relFlag`
  float speedScale = 0;         // how much faster he flies when he hurries
  std::vector<float> sustains;  // seconds that the move lasts; one of them is drawn each time
  int disFlag = 0;              // 1 near, 2 at middle range, 3 far
  int trend = 0;                // -1 he comes nearer, 1 he leaves

  // ---- the same move on the other side of the target
  AIMoveStateType symStateType = AIMoveStateType::unknown;
  bool keepTrend = false;  // the pilot may take that one instead, to keep his direction
  int dirFlag = 0;         // the move suits a pilot who heads to his target's left (1) or right (2)

  bool IsInValidHeight(float currentY) const { return minHeight <= currentY && currentY <= maxHeight; }
  bool IsInValidDis(float sqrtDis) const;
  /// Without a target `pilotArea` is 0, and every area will do.
  bool IsInValidArea(int pilotArea) const;
  float GetWeightValue(int grade) const;
  std::string ToString() const;
};

/// All moves, from three files.
class AIMoveStateParamCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// A move that fits where the pilot is, drawn by weight. `sqrtDis` is the squared distance to his target. When none
  /// fits, `far_rightHorizIn` stands in; none when the file lacks that, too.
  const AIMoveStateParam* GetParamWithout(AIMoveStateTypes ignored, int grade, float sqrtDis, int area,
                                          float height) const;
  const AIMoveStateParam* GetParam(AIMoveStateType stateType) const;
  /// The chance that a pilot keeps his direction when a move has a twin on the other side.
  float GetAiKeepDirProb(int aiLevel) const;
  /// How much longer than usual a pilot of this level stays with a move.
  float GetAiSustainScale(int aiLevel) const;

 private:
  void LoadMoveStateParam();
  void LoadMoveStateWeight();
  void LoadAiEtcParam();

  std::vector<AIMoveStateParam> _moves;
  std::map<int, float> _keepDirProb, _sustainScale;
};
