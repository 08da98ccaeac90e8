#include "ui/hud/DramaPage.h"

#include "engine/object/Clock.h"

namespace TarnGUI {

static constexpr float kSmall = 0.7f;  // it grows from here

void DramaPage::Awake() {
  UIMonoContext::Awake();
  _inst = this;
}

Ref<DramaPage> DramaPage::Inst() { return _inst.Get(); }
bool DramaPage::IsPlaying() const { return state != State::None; }

void DramaPage::ApplyStateValue(float alpha, float scale) {
  itemTrans->SetLocalScale(glm::vec3(scale));
  Alpha = alpha;
}

void DramaPage::Enter(State next) {
  state = next;
  enterStateTime = Clock::Real();
}

void DramaPage::ShowMsg(const std::string& msg, Action<> onFinishFadeout, Action<> onTapSkip, bool allowSkip) {
  Msg = msg;
  AllowSkip = allowSkip;
  _onFinishFadeout = std::move(onFinishFadeout);
  _onTapSkip = std::move(onTapSkip);
  Enter(State::Fadein);
  IsVisible = true;
  ApplyStateValue(0, kSmall);
}
void DramaPage::HideMsg(Action<> onFinishFadeout) {
  _onFinishFadeout = std::move(onFinishFadeout);
  Enter(State::Fadeout);
}

void DramaPage::OnTapBackground() {
  if (AllowSkip && (state == State::Fadein || state == State::Sustain)) HideMsg(_onFinishFadeout);
  if (const auto skip = std::exchange(_onTapSkip, {})) skip();
}

void DramaPage::Update() {
  constexpr float kFade = 0.25f, kSustain = 3.5f;
  const float passed = static_cast<float>(Clock::Real() - enterStateTime), share = std::min(passed / kFade, 1.f);
  switch (state) {
    case State::None:
      return;
    case State::Fadein: {
      const float shown = Eased(easeTypeFadein, share);
      ApplyStateValue(shown, glm::mix(kSmall, 1.f, shown));
      if (share >= 1) Enter(State::Sustain);
      return;
    }
    case State::Sustain:
      if (passed >= kSustain) Enter(State::Fadeout);
      return;
    case State::Fadeout:
      ApplyStateValue(1 - Eased(easeTypeFadeout, share), 1);
      if (share < 1) return;
      IsVisible = false;
      state = State::None;
      if (const auto finished = std::exchange(_onFinishFadeout, {})) finished();
  }
}

}  // namespace TarnGUI
