#include "ui/shop/PurchaseConfirmPage.h"

#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void PurchaseConfirmPage::Show(const std::string& title, const std::string& message, Action<> rightBtnEvtHandle,
                               const std::string& costId, int costVal, const Dictionary& pageParam) {
  PageParam param;
  param.MergeStringKeys(pageParam);
  param.MergeStringKeys(PageParam::Hash("title", title, "msg", message, "rightBtnEvtHandle", rightBtnEvtHandle,
                                        "costId", costId, "costVal", costVal));
  PageMgr::ShowPopPage("PurchaseConfirmPage", param);
}

void PurchaseConfirmPage::OnBringIn() {
  if (Param.Has("title")) Title = LanguageManager::GetValue(Param.Get<std::string>("title"));
  if (Param.Has("msg")) Msg = LanguageManager::GetValue(Param.Get<std::string>("msg"));
  _rightBtnEvtHandle = Param.Get<Action<>>("rightBtnEvtHandle");
  costId = Param.Get<std::string>("costId");
  CostVal = Param.GetInt("costVal");
  if (costId.empty()) return;
  CostIcon = UIDataUtils::GetResIcon(costId);
  MoneyEnough = ResHelper::IsResEnough(costId, CostVal, false);
}

void PurchaseConfirmPage::OnTapOk() {
  if (!IsOpen()) return;  // a second tap
  if (!costId.empty()) {
    PurchaseWorkflow::Inst()->StartPurchase(costId, CostVal, GA::ConsumePoint::无, _rightBtnEvtHandle);
  }
  Hide();
}

void PurchaseConfirmPage::OnFinishDismiss() {
  Param.Clear();
  _rightBtnEvtHandle = nullptr;
}

}  // namespace TarnGUI
