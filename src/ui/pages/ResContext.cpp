#include "ui/pages/ResContext.h"

#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/shop/HypermarketPage.h"

namespace TarnGUI {

void ResContext::Init(const std::string& t, bool useDefaultScale) {
  resType = t;
  ResIcon = UIDataUtils::GetResIcon(t);
  if (!useDefaultScale) return;
  const bool isSmall = t == "gold" || t == "diamond" || t == "coinF";
  IconScale = glm::vec3(isSmall ? 1 : t == "keyC" ? 0.4f : 0.35f);
}
void ResContext::Refresh() { ResVal = ResHelper::GetResAmount(resType); }

void FillMoneyBar(UIBinding::Collection<ResContext>& bar, const std::string& page,
                  const std::vector<std::string>& others) {
  std::vector<std::string> kinds{"diamond", "gold"};
  kinds.insert(kinds.end(), others.begin(), others.end());
  int count = 0;
  for (const std::string& kind : kinds) {
    const auto row = UIBinding::UIBindingHelper::GetItem(count++, bar);
    row->Init(kind, true);
    row->Active = true;
    row->fromBasePage = page;
    row->Refresh();
  }
}

void ResContext::OnTapMore() {
  const int page = resType == "diamond" ? PageHepler::ShopDiamonds
                   : resType == "coinF" ? PageHepler::ShopGifts
                                        : PageHepler::ShopExchange;
  if (inHypermarket) {
    PageHepler::RedircetToPage(page);
  } else {
    if (fromBasePage.empty()) fromBasePage = "MainPage";
    PageHepler::RedircetToBasePage("HypermarketPage", fromBasePage, "", "", "",
                                   PageParam::Hash("Index", page - PageHepler::ShopDiamonds));
  }
  if (resType != "coinF") return;
  if (const auto shop = FindOpenPage<HypermarketPage>()) shop->StandardModel->OnTapGiveBtn({3});
}

void ResContext::CallBubble() {
  struct Tip {
    std::string_view Type;
    const char* Text;
    const char* Title;
    float Offset = 0;  // keeps the bubble of the last one in the bar on the screen
  };
  static constexpr Tip tips[] = {
      {"gold", "TapTipGold", "TapTipGoldTitle"},
      {"diamond", "TapTipDiamond", "TapTipDiamondTitle", -150},
      {"keyC", "TapTipKeyC", "keyC"},
      {"powerShard", "TapTipEnegryShard", "EnergyShard"},
      {"powerFragment", "TapTipEnegryFragment", "EnergyFragment"},
      {"powerCrystal", "TapTipEnergyCrystal", "EnergyCrystal"},
      {"darkCrystal", "TapTipDarkEnergyCrystal", "DarkEnergyCrystal"},
      {"coinF", "TapTipCoinF", "TapTipCoinFTitle"},
  };
  const auto* tip = std::ranges::find(tips, resType, &Tip::Type);
  if (tip == std::end(tips)) return;
  BubbleManager::Inst()->Show(
      "GeneralBubble", BubbleDirection::Bottom,
      PageParam::Hash("title", LanguageManager::GetValue(tip->Title), "msg", LanguageManager::GetValue(tip->Text),
                      "bodyOffset", glm::vec2(tip->Offset, -15)));
}

void CommonTabBtnContext::BindButtonId(const std::string& btnId) {
  BtnId = btnId;
  BtnName = LanguageManager::GetValue("Store_" + btnId);
}

}  // namespace TarnGUI
