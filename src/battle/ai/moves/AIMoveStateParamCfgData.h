#pragma once
#include <glm/vec3.hpp>
#include <map>
#include <string>
#include <vector>

#include "battle/ai/moves/AIMoveStateType.h"
#include "config/ICfgData.h"

/// One move: when a pilot may choose it, and where it leads. Bands that the file leaves out have no width.
struct AIMoveStateParam {
  AIMoveStateType msType = AIMoveStateType::unknown;

  // ---- when
  float minHeight = 0, maxHeight = 0;  // of the pilot
  float minDis = 0, maxDis = 0;        // to his target
  std::vector<int> area;       // where he is around his target: see `AIUtilities::CalcRelativeArea`; 0: anywhere
  std::vector<float> weights;  // for each level

  // ---- where to
  int rotFlag = 0;              // 1: from the line that leads from the target to him; else from where the target heads
  int relFlag = 0;              // 1: another turn behind the target
  glm::vec3 rotAtFwd{0};        // so much is the heading turned, in degrees
  glm::vec3 rotAtBak{0};        // behind the target
  float speedScale = 0;         // when he hurries
  std::vector<float> sustains;  // seconds; each time another one
  int disFlag = 0;              // 1 near, 2 at middle range, 3 far
  int trend = 0;                // -1 he comes nearer, 1 he leaves

  // ---- its twin on the other side
  AIMoveStateType symStateType = AIMoveStateType::unknown;
  bool keepTrend = false;  // he may take the twin, so as to go on as he flies
  int dirFlag = 0;         // for whom heads to his target's left (1) or right (2)

  bool IsInValidHeight(float currentY) const { return minHeight <= currentY && currentY <= maxHeight; }
  bool IsInValidDis(float sqrtDis) const;
  /// 0 without a target.
  bool IsInValidArea(int pilotArea) const;
  float GetWeightValue(int grade) const;
  std::string ToString() const;
};

/// All moves, from three files.
class AIMoveStateParamCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// One for where the pilot is, by chance and weight. `sqrtDis` is the squared distance to his target. None when no
  /// move fits, and the one that then stands in is missing, too.
  const AIMoveStateParam* GetParamWithout(AIMoveStateTypes ignored, int grade, float sqrtDis, int area,
                                          float height) const;
  const AIMoveStateParam* GetParam(AIMoveStateType stateType) const;
  /// The chance that a pilot goes on as he flies when a move has a twin.
  float GetAiKeepDirProb(int aiLevel) const;
  /// How much longer than others he stays with a move.
  float GetAiSustainScale(int aiLevel) const;

 private:
  void LoadMoveStateParam();
  void LoadMoveStateWeight();
  void LoadAiEtcParam();

  std::vector<AIMoveStateParam> _moves;
  std::map<int, float> _keepDirProb, _sustainScale;
};
