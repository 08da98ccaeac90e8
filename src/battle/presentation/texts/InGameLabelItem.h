#pragma once
#include "engine/object/Ease.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

namespace TarnGUI {

/// A text of the battle that comes into the picture, stays for a while and fades. It goes on while the game is paused.
class InGameLabelItem : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Hint, SubHint;
  /// What the enemy of a boss battle says meanwhile.
  UIBinding::Property<std::string> BossTalk;
  UIBinding::Property<bool> VisibleHint;
  UIBinding::Property<float> Alpha;

  Ease easeTypeFadein = Ease::Linear, easeTypeFadeout = Ease::Linear;

  /// Replaces any other text. The new one shrinks from `initScale` to its size; times are in seconds.
  void ShowText(float fadeInTime, float fadeOutTime, float showTime, const std::string& val, float initScale,
                const std::string& subVal);
  void ShowText(float fadeInTime, float fadeOutTime, float showTime, const std::string& val, const std::string& subVal);
  /// Fades from how it is now.
  void DismissText();
  /// Whether it has a text that doesn't fade yet.
  bool Stays() const;
  void SetBossTalk();

 private:
  Routine ShowText_IEnum(float fadeInTime, float fadeOutTime, float showTime, std::string val, float initScale,
                         std::string subVal);
  Routine FadeOut(float fadeOutTime);

  bool _stays = false;
};

}  // namespace TarnGUI
