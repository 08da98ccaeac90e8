#pragma once
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

/// At middle range the next move is seldom on the same side.
class AIMs_mid : public AIMoveStateBeta {
 public:
  using AIMoveStateBeta::AIMoveStateBeta;
  void AIEnter(AIEntity& entity) override;

 protected:
  void Fly(AIEntity& entity) override;

 private:
  void ResetIgnoreStateList(AIEntity& entity);

  /// The side that all pilots leave out at present.
  static AIMoveStateTypes _ignoreStateList;
};
