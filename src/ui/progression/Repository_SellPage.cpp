#include "ui/progression/Repository_SellPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

static Ref<RepositoryCfgRes> Look(const std::string& id) {
  return CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(id);
}

void Repository_SellPage::OnCreate() {
  if (slider) slider->Changed += {this, &Repository_SellPage::OnSliderChanged};
}
void Repository_SellPage::OnBringIn() {
  IsUse = Param["IsUse"].To(false);
  Title = LanguageManager::GetValue(IsUse ? "ItemSell" : "ItemUse");
  PriceOrAmount = LanguageManager::GetAddColonValue(IsUse ? "Monovalent" : "Repository_ItemOwn", AppendPos::Rear);
  UpdateViewById(Param["resId"].Text());
}
void Repository_SellPage::OnCancelClick() { Hide(); }

void Repository_SellPage::UpdateViewById(const std::string& resId) {
  const auto item = Look(resId);
  if (!item) return;
  id = resId;
  MaxAmount = ProfileMgr::Get<RepositoryProfile>()->GetAmount(id);
  ItemIcon = UIDataUtils::GetRespositoryResIcon(id);
  ItemIconRotation = {0, 0, id.starts_with("YG_") ? 45 : 0};
  ItemName = LocalizeUtils::GetResNameByResId(id);
  ItemDes = LocalizeUtils::GetItemDes(item);
  ItemAmount = LocalNumbers::Text(MaxAmount);
  ItemPrice = IsUse ? item->sellPrice : MaxAmount;
  sellNum = 1;
  SetBtnColor();
  MoveSlider();
}

// ---------------------------------------------------------------- how many

void Repository_SellPage::SetBtnColor() {
  sellNum = std::max(sellNum, 1);
  PlusColor = sellNum < MaxAmount;
  ReduceColor = sellNum > 1;
  SellNum = LocalNumbers::Format(IsUse ? "{0}" : "{0}/{1}", sellNum, MaxAmount);
  const auto item = Look(id);
  Sold = item ? sellNum * item->sellPrice : 0;
}
void Repository_SellPage::SetSliderValue(float share) {
  if (slider) slider->Value = share;
}
/// A single item puts the slider at its end, the first of several at its beginning.
void Repository_SellPage::MoveSlider() {
  const bool isFirst = sellNum < 2 && MaxAmount != 1;
  SetSliderValue(isFirst ? 0 : static_cast<float>(sellNum) / static_cast<float>(std::max(MaxAmount, 1)));
}

void Repository_SellPage::OnAddClick() {
  if (sellNum >= MaxAmount) return;
  sellNum++;
  SetBtnColor();
  MoveSlider();
}
void Repository_SellPage::OnReduceClick() {
  if (sellNum < 2) return;
  sellNum--;
  SetBtnColor();
  MoveSlider();
}
void Repository_SellPage::OnSliderChanged(float share) {
  if (MaxAmount == 1) return MoveSlider();
  constexpr float kRounding = 0.01f;  // rounding errors must not add one
  sellNum = static_cast<int>(std::ceil(share * static_cast<float>(MaxAmount) - kRounding));
  SetBtnColor();
}

// ---------------------------------------------------------------- sold or used

void Repository_SellPage::OnSoldClick() {
  if (!Look(id)) return;
  if (IsUse) {
    Sell();
  } else if (!Use()) {
    return;
  }
  Hide();
}

void Repository_SellPage::Sell() const {
  const int gold = Look(id)->sellPrice * sellNum;
  Client::Request("SellRepositoryRes", {id, sellNum}).Then([gold, id = id](const JsonRPCResult& reply) {
    if (!reply.Success()) return;
    TipsMar::Create(LanguageManager::GetValue("SellSuccessfully", gold), TipsType::Recycle);
    GA::GameAnalysis::GiveData("gold", gold, "道具出售奖励" + GA::GAHelper::GetItemNamebyResId(id));
  });
}

static int SeasonOf(const std::string& card) {
  const double now = Tarn::TimeManager::Inst()->ServerTimestamp();
  return CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonOfCard(card, now);
}
/// Why the season pass can't take the levels of a card; empty when it can.
static std::string WhyNot(const std::string& card, int levels) {
  const auto& pass = CfgDataCollection::Get<GoldenHelmetCfgData>();
  const auto season = pass->GetSeasonAtGivenTime(Tarn::TimeManager::Inst()->ServerTimestamp());
  if (!season || season->number != SeasonOf(card)) return LanguageManager::GetValue("UseJFKTip", SeasonOf(card));
  const int left = pass->MaxLevel() - pass->GetLevel(ProfileMgr::Get<GoldenHelmetProfile>()->GetCurrentScore());
  return levels > left ? LanguageManager::GetValue("PassLevelsLeft", left) : "";
}

bool Repository_SellPage::Use() const {
  const auto parts = Split(id, '_');
  const std::string kind(parts.front());
  const int number = ParseNumber<int>(parts.back()).value_or(0);
  std::string tip;
  if (kind == "VIP") {
    tip = LanguageManager::GetValue("GetVIPTip", number * sellNum);
  } else if (kind == "DJ") {
    const double seconds = static_cast<double>(Look(id)->effectDuration) * sellNum;
    tip = LanguageManager::GetValue(
        "GetEffectAndTime", LocalizeUtils::GetBoostTips(Look(id)->effectId),
        Tarn::TimeFormatter::FormatTimeForPvpBounds(seconds, Tarn::TimeFormatter::TimeUnitType::t1));
  } else if (const std::string refusal = WhyNot(kind, number * sellNum); !refusal.empty()) {
    TipsMar::Create(refusal, TipsType::Warning);
    return false;
  } else {
    tip = LanguageManager::GetValue("GetJFKTip", SeasonOf(kind), number * sellNum);
  }
  Client::Request("UseRepositoryRes", {id, sellNum}).Then([=](const JsonRPCResult& reply) {
    if (!reply.Success()) return;
    TipsMar::Create(tip);
    if (kind == "VIP") GA::GameAnalysis::GA_UserVipCard(number);
  });
  return true;
}

}  // namespace TarnGUI
