#pragma once
#include <cstdint>

/// How a pilot flies between two attacks. The names say: how far from his target, at which side, level, above or below,
/// and whether he comes nearer (In) or leaves (Out).
enum class AIMoveStateType {
  unknown = 0,

  far_top,
  far_topLeft,
  far_topRight,
  far_down,
  far_downLeft,
  far_downRight,
  far_leftHoriz,
  far_leftHorizIn,
  far_leftHorizOut,
  far_rightHoriz,
  far_rightHorizIn,
  far_rightHorizOut,

  mid_leftHoriz,
  mid_leftHorizIn,
  mid_leftHorizOut,
  mid_leftTop,
  mid_leftTopIn,
  mid_leftTopOut,
  mid_leftDown,
  mid_leftDownIn,
  mid_leftDownOut,
  mid_rightHoriz,
  mid_rightHorizIn,
  mid_rightHorizOut,
  mid_rightTop,
  mid_rightTopIn,
  mid_rightTopOut,
  mid_rightDown,
  mid_rightDownIn,
  mid_rightDownOut,
  mid_top,
  mid_topIn,
  mid_topOut,
  mid_down,
  mid_downIn,
  mid_downOut,

  near_leftCircle,
  near_leftSpiral,
  near_leftFlee,
  near_rightCircle,
  near_rightSpiral,
  near_rightFlee,

  etc_leftCross,
  etc_rightCross
};

/// Several moves, with a bit for each.
using AIMoveStateTypes = uint64_t;

/// All from the first to the last.
constexpr AIMoveStateTypes MovesFrom(AIMoveStateType first, AIMoveStateType last) {
  return (AIMoveStateTypes(2) << static_cast<int>(last)) - (AIMoveStateTypes(1) << static_cast<int>(first));
}
constexpr bool Contains(AIMoveStateTypes moves, AIMoveStateType move) {
  return (moves >> static_cast<int>(move) & 1) != 0;
}
