#include "ui/shop/packs/CouponPage.h"

#include "activities/GiftCodeExchangeProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void CouponPage::OnBringIn() { StandardModel->Info = LanguageManager::GetValue("GiftTip"); }

void CouponModel::OnTapExchange() {
  const std::string code = Code;
  const auto isBlank = [](unsigned char letter) { return std::isspace(letter) != 0; };
  if (std::ranges::all_of(code, isBlank)) return TipsMar::Create("-32059", TipsType::Warning);
  ProfileMgr::Get<GiftCodeExchangeProfile>()->ExchangeGiftCode(code);
  Code = "";
}

}  // namespace TarnGUI
