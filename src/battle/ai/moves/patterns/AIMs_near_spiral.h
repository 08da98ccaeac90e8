#pragma once
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

/// Chases the target, and then breaks away.
class AIMs_near_spiral : public AIMoveStateBeta {
 public:
  using AIMoveStateBeta::AIMoveStateBeta;

 protected:
  void Fly(AIEntity& entity) override;
};
