#include "ui/social/chat/Chat_Abstract.h"

#include "engine/object/Clock.h"

namespace TarnGUI {

void Chat_Abstract::OnCreate() {
  UpdateMsg();
  ToBottomImage->Alpha = 0;
}

void Chat_Abstract::UpdateMsg() {
  const bool isReading = !_isFirstShown && !FakeMgr->LastItemVisibleInView();
  _isFirstShown = false;
  FakeMgr->Init();
  int index = 0;
  UpdateRealyMsg(index);
  FakeMgr->Finish();
  if (!isReading && Owner().Active() && HasNews()) OnTapOneClick();
}

bool Chat_Abstract::HasNews() { return true; }

void Chat_Abstract::OnTapOneClick() {
  constexpr float kSeconds = 0.5f;
  ScrollTo(ScrollRect, {0, 0}, kSeconds);
}
void Chat_Abstract::ShowNewest() { ScrollRect->SetPosition(1, 0); }

/// A lower window would hide the newest row, and with it those to come.
void Chat_Abstract::KeepNewest() {
  const float height = FakeMgr->ViewPortRectTrans->Size().y;
  if (std::exchange(_height, height) != height && _showsNewest) ShowNewest();
  _showsNewest = FakeMgr->LastItemVisibleInView();
}

void Chat_Abstract::Update() {
  KeepNewest();
  IsEmpty = FakeMgr->Length() == 0 && IsComplete();
  const float way = _showsNewest ? -1.f : 1.f;
  ToBottomImage->Alpha = std::clamp(ToBottomImage->Alpha + way * Clock::Frame(), 0.f, 1.f);
  ToBottomImage->BlocksRaycasts = ToBottomImage->Alpha > 0;
}

}  // namespace TarnGUI
