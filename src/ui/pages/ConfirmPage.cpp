#include "ui/pages/ConfirmPage.h"

#include "text/LanguageManager.h"
#include "ui/pages/FindPage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- opening

void ConfirmPage::Open(PageParam param) {
  PageMgr::ShowPopPage(param.Get("pageName", std::string("ConfirmPage")), param);
}

// A value of none removes what the last dialog was given.
void ConfirmPage::Show(const std::string& title, const std::string& message, const std::string& centerBtnTxt,
                       Action<> btnEvtHandle, bool closeVisible, bool cancelable, const Dictionary& pageParam) {
  Open(PageParam::Hash("title", title, "message", message, "centerBtnTxt", centerBtnTxt, "centerbtnEvtHandle",
                       btnEvtHandle, "leftBtnTxt", Value(), "leftBtnEvtHandle", Value(), "rightBtnTxt", Value(),
                       "rightBtnEvtHandle", Value(), "closeVisible", closeVisible, "cancelable", cancelable, "costs",
                       Value())
           .MergeStringKeys(pageParam));
}
void ConfirmPage::Show(const std::string& title, const std::string& message, const std::string& leftBtnTxt,
                       Action<> leftBtnEvtHandle, const std::string& rightBtnTxt, Action<> rightBtnEvtHandle,
                       bool closeVisible, bool cancelable, const Dictionary& pageParam) {
  Open(PageParam::Hash("title", title, "message", message, "leftBtnTxt", leftBtnTxt, "leftBtnEvtHandle",
                       leftBtnEvtHandle, "rightBtnTxt", rightBtnTxt, "rightBtnEvtHandle", rightBtnEvtHandle,
                       "centerBtnTxt", Value(), "centerbtnEvtHandle", Value(), "closeVisible", closeVisible,
                       "cancelable", cancelable, "costs", Value())
           .MergeStringKeys(pageParam));
}
void ConfirmPage::Show(const std::string& title, const std::string& message, const std::string& leftBtnTxt,
                       Action<> leftBtnEvtHandle, const char* rightBtnTxt, Action<> rightBtnEvtHandle,
                       bool closeVisible, bool cancelable, const Dictionary& pageParam) {
  Show(title, message, leftBtnTxt, leftBtnEvtHandle, std::string(rightBtnTxt), rightBtnEvtHandle, closeVisible,
       cancelable, pageParam);
}

void ConfirmPage::Warn(const std::string& title, const std::string& message, const std::string& yes, Action<> then) {
  Show(title, message, "Cancel", nullptr, yes, std::move(then), true, true, PageParam::Hash("costs", true));
}

void ConfirmPage::TakeBack(const std::string& title) {
  const auto page = FindPage<ConfirmPage>();
  if (page) page->Withdraw([&](const PageParam& param) { return param["title"].Text() == title; });
}
bool ConfirmPage::HasToBeSeen(const PageParam& param) const {
  return param["rightBtnTxt"].IsNone() || !param.Get("cancelable", true);
}

void ConfirmPage::OnBringIn() {
  const auto text = [&](const char* key, const char* otherwise) {
    const auto given = Param.Get<std::string>(key);
    return LanguageManager::GetValue(given.empty() ? otherwise : given);
  };
  const auto hasAny = [&](auto... keys) { return (Param.Has(keys) || ...); };

  int buttons = Param.GetInt("btnNum", BtnNum == 0 ? 1 : BtnNum.Value);
  if (hasAny("centerBtnTxt", "centerbtnEvtHandle")) buttons = 1;
  if (hasAny("leftBtnTxt", "rightBtnTxt", "leftBtnEvtHandle", "rightBtnEvtHandle")) buttons = 2;
  BtnNum = buttons;

  if (Param.Has("title")) Title = text("title", "");
  if (Param.Has("message")) Message = text("message", "");
  CenterBtnTxt = text("centerBtnTxt", "Ok");
  LeftBtnTxt = text("leftBtnTxt", "Cancel");
  RightBtnTxt = text("rightBtnTxt", "Ok");
  Cancelable = Param.Get("cancelable", true);
  CloseVisible = Param.Get("closeVisible", false);

  _centerBtnEvtHandle = Param.Get<Action<>>("centerbtnEvtHandle");
  _leftBtnEvtHandle = Param.Get<Action<>>("leftBtnEvtHandle");
  _rightBtnEvtHandle = Param.Get<Action<>>("rightBtnEvtHandle");
  Costs = Param.Get("costs", false);
  // A notice runs its action however the player closes it; a question needs an answer.
  _next = buttons == 1 ? _centerBtnEvtHandle : nullptr;
}

// ---------------------------------------------------------------- answers

void ConfirmPage::Answer(const Action<>& action) {
  if (!IsOpen()) return;
  _next = action;
  Hide();
}

void ConfirmPage::OnTapCenterBtn() { Answer(_centerBtnEvtHandle); }
void ConfirmPage::OnTapLeftBtn() { Answer(_leftBtnEvtHandle); }
void ConfirmPage::OnTapRightBtn() { Answer(_rightBtnEvtHandle); }
void ConfirmPage::OnTapClose() {
  if (Cancelable) Answer(nullptr);
}

void ConfirmPage::OnFinishDismiss() {
  if (const auto next = std::exchange(_next, nullptr)) next();
}
void ConfirmPage::OnDestroy() {
  _next = nullptr;
  AbstractPage::OnDestroy();
}

}  // namespace TarnGUI
