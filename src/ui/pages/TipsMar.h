#pragma once
#include "core/MonoSingleton.h"
#include "engine/object/KeyCurve.h"
#include "engine/tween/Tween.h"

class Image;
class Text;

enum class TipsType { Common = 0, Warning = 1, IAP = 2, Recycle = 3, CommonBuy = 4, None = 5 };

/// A note that rises and fades; the template "TipsPrefab" has one.
class TextTipData : public Component {
 public:
  Ref<Text> label;
  Ref<Image> image;
  float moveDuration = 4;
  float moveStart = 270;
  float moveEnd = 340;
  KeyCurve moveAnimationCurve;
  float alphaDuration = 4;
  float alphaStart = 0;
  float alphaEnd = 1;
  KeyCurve alphaAnimationCurve;

  void Restart(const std::string& txt, Color color);
  void Create();
  void UpdateAlpha(float a);

 private:
  Sequence sequence;
};

/// Shows the short notes over all pages, one at a time.
class TipsMar : public MonoSingleton<TipsMar> {
 public:
  /// The text is a key of the language tables, or a ready text.
  static void Create(const std::string& txt, TipsType tipsType = TipsType::Common);
  /// How many notes there have been. Callers compare it to see whether the player was told something meanwhile.
  static int Count() { return _count; }
  static void PlayAudioEffect(TipsType tipsType);
  static Color GetColorByType(TipsType tipsType);
  /// Made when it is first needed; none without its template.
  Ref<TextTipData> AnimatedObject();

 private:
  static inline int _count = 0;
  Ref<TextTipData> _animatedObject;
};
