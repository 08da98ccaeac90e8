#pragma once
#include "engine/input/GestureRecognizer.h"

/// Base of the recognisers of gestures of the class G, which derives from `DiscreteGesture`.
template <class G>
class DiscreteRecognizer : public GestureRecognizer {
 protected:
  /// Asked in every frame until it says yes.
  virtual bool CanBegin(G&, const FingerList& touches) { return touches.Count() == RequiredFingerCount; }
  virtual void OnBegin(G& gesture, const FingerList& touches) = 0;
  /// Asked in every following frame, and a last time, with no touches, when the finger is lifted.
  virtual RecognitionState OnRecognize(G& gesture, const FingerList& touches) = 0;

 private:
  Ref<DiscreteGesture> MakeGesture() const override { return New<G>(); }
  bool MayBegin(DiscreteGesture& gesture, const FingerList& touches) override {
    return CanBegin(static_cast<G&>(gesture), touches);
  }
  void Begin(DiscreteGesture& gesture, const FingerList& touches) override {
    OnBegin(static_cast<G&>(gesture), touches);
  }
  RecognitionState Recognize(DiscreteGesture& gesture, const FingerList& touches) override {
    return OnRecognize(static_cast<G&>(gesture), touches);
  }
};
