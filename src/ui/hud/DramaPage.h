#pragma once
#include "engine/object/Ease.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

namespace TarnGUI {

/// Tells a story over the battle, sentence by sentence. It goes on while the game is paused.
class DramaPage : public UIMonoContext {
 public:
  UIBinding::Property<bool> IsVisible, AllowSkip;
  UIBinding::Property<float> Alpha;
  UIBinding::Property<std::string> Msg;

  /// The object that grows and fades.
  Ref<SceneObject> itemTrans;
  Ease easeTypeFadein = Ease::Linear, easeTypeFadeout = Ease::Linear;

  /// None outside of battles.
  static Ref<DramaPage> Inst();
  /// Shows a sentence in place of any other. `onFinishFadeout` runs when it has gone, `onTapSkip` at a tap.
  void ShowMsg(const std::string& msg, Action<> onFinishFadeout, Action<> onTapSkip, bool allowSkip);
  void HideMsg(Action<> onFinishFadeout);
  void OnTapBackground();
  bool IsPlaying() const;

  void Awake() override;
  void Update() override;

 private:
  enum class State : uint8_t { None, Fadein, Sustain, Fadeout };
  void Enter(State next);
  void ApplyStateValue(float alpha, float scale);

  static inline Weak<DramaPage> _inst;
  State state = State::None;
  double enterStateTime = 0;
  Action<> _onFinishFadeout, _onTapSkip;
};

}  // namespace TarnGUI
