#pragma once
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

/// Weaves ahead of the target, and then leaves it.
class AIMs_near_flee : public AIMoveStateBeta {
 public:
  using AIMoveStateBeta::AIMoveStateBeta;

 protected:
  void Fly(AIEntity& entity) override;

 private:
  void Weave(AIEntity& entity) const;
};
