#include "hangar/tutorials/GuideMiscPage.h"

#include "core/events/Messenger.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selection.h"
#include "hangar/tutorials/HangarGuider.h"
#include "hangar/tutorials/HangarTutorialPage.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/UserProfile.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void GuideMiscPage::OnBringIn() {
  Message = Param.Get("message", std::string());
  GoldVal = Param.GetInt("gold");
  DiamondVal = Param.GetInt("diamond");
  PowerFragmentVal = Param.GetInt("powerFragment");
  NewAlias = UserProfile::Inst()->UserAlias;
  UpdateState();                            // the page fades in with the right answers
  CallLater(&GuideMiscPage::ComeToTop, 0);  // another page may still be on its way to the top
}
void GuideMiscPage::ComeToTop() { Owner().SetSiblingIndex(INT_MAX); }
void GuideMiscPage::OnFinishBringIn() { UpdateState(); }
void GuideMiscPage::OnDismiss() { Param.Clear(); }

void GuideMiscPage::RefreshMsg(const std::string& msg) {
  if (!Shown) return;
  Message = msg;
  Pointers::TellOfChange(Owner());  // or a second tap would keep the name that he was given: another one costs money
  UpdateState();
}

void GuideMiscPage::UpdateState() {
  if (!HangarGuider::Exist()) return;
  const auto state = HangarGuider::Inst()->CurHGState;
  const bool isGift =
      state == HangarGuideState::Sa01_DialogGetGoldAndDiamond || state == HangarGuideState::Sc04_WaitGetReward;
  State = isGift ? Accept : state == HangarGuideState::Sa06_WaitChangeName ? Rename : Continue;
  const auto cover = FindPage<HangarTutorialPage>();
  if (!cover || !cover->Shown || !IsOpen()) return;
  cover->UpdateClickableArea(State == Rename ? panel : btnRect, isGift, glm::vec2(0), panel);
  if (State == Rename) CallLater(&GuideMiscPage::BeginName, 0);  // the form gets the old name in this frame
}
void GuideMiscPage::BeginName() { Selection::Set(panel->Owner().Find("Name")); }

// ---------------------------------------------------------------- answers

void GuideMiscPage::BroadcastInteract() {
  if (IsOpen()) Messenger::Broadcast("InteractGuideMiscPage", MessengerMode::DontRequireListener);
}
void GuideMiscPage::OnTapAccept() { BroadcastInteract(); }
void GuideMiscPage::OnTapContinue() { BroadcastInteract(); }

void GuideMiscPage::OnTapChangeAlias() {
  const std::string name = InputFilter::Name(NewAlias);
  if (name.empty()) return TipsMar::Create("NameIsNull", TipsType::Warning);
  bool isRude = false;
  const std::string filtered = FilterWordManager::Filter(name, isRude);
  if (isRude) return TipsMar::Create("SensitiveWordsWarning", TipsType::Warning);
  NewAlias = filtered;
  Client::Request("ChangeAlias", {filtered}).Then([page = Weak(this)](const JsonRPCResult& result) {
    if (!page) return;
    if (result.Success()) return page->BroadcastInteract();
    if (result.Code() == RPCCode::NameAlreadyExist) return TipsMar::Create("NameIsDuplicated");
    Client::TellRefusal(result, TipsType::Common);
  });
}

}  // namespace TarnGUI
