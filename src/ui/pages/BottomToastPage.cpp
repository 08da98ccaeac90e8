#include "ui/pages/BottomToastPage.h"

#include "core/Invoker.h"
#include "engine/tween/Animate.h"

namespace TarnGUI {

constexpr int DelayInvokerGroup = 20191018;
constexpr glm::vec3 hidePosition{0, -100, 0};
constexpr glm::vec3 displayPosition{0, 88, 0};

void BottomToastPage::DisplayMsg(const std::string& msg) {
  ClearTween();
  Message = msg;
  msgTrans->SetLocalPosition(hidePosition);
  SlideTo(displayPosition, {this, &BottomToastPage::WaitThenHide});
}

void BottomToastPage::SlideTo(glm::vec3 position, Action<> next) {
  tweener = LocalMoveTo(msgTrans, position, 0.5f).RealTime().OnComplete(std::move(next));
}
void BottomToastPage::WaitThenHide() {
  Tarn::Invoker::Inst()->InvokeDelay({this, &BottomToastPage::TweenOutThenHide}, 5, DelayInvokerGroup);
}
void BottomToastPage::TweenOutThenHide() {
  ClearTween();
  SlideTo(hidePosition, {this, &AbstractPage::Hide});
}

void BottomToastPage::ClearTween() {
  tweener.Kill();
  if (Tarn::Invoker::Exist()) Tarn::Invoker::Inst()->CancelInvokeEventByGroupId(DelayInvokerGroup);
}

}  // namespace TarnGUI
