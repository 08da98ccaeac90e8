#pragma once
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

/// Comes up beside the target, and crosses its way.
class AIMs_etc_cross : public AIMoveStateBeta {
 public:
  using AIMoveStateBeta::AIMoveStateBeta;
  void AIEnter(AIEntity& entity) override;

 protected:
  void Fly(AIEntity& entity) override;

 private:
  glm::quat WayBeside(const AIEntity& entity) const;
  glm::quat WayAcross(const AIEntity& entity) const;

  bool _isCrossing = false;
};
