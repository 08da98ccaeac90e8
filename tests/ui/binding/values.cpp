#include <doctest/doctest.h>

#include <sstream>

#include "engine/asset/StoredFile.h"
#include "tools/pack/Bindings.h"
#include "tools/pack/Pieces.h"

namespace fs = std::filesystem;

/// Values that pages need not show, by the reason why.
static constexpr std::pair<const char*, const char*> kUnshown[] = {
    {"code goes by them",
     R"(TarnGUI.Chat_FriendPage.IsHaveFriend TarnGUI.ConfirmPage.Cancelable TarnGUI.DramaPage.AllowSkip
        TarnGUI.FriendPage.SelectedIndex TarnGUI.GameOver_Base.IsVictory TarnGUI.GameOver_Career.SubTaskCnt
        TarnGUI.Give_CoinPage.CurrentNum TarnGUI.GrowContext.Received TarnGUI.HelmetRankContext.IsMy
        TarnGUI.Helmet_TaskPage.WeekIndex TarnGUI.HyperMarketModel.SelectedIndex
        TarnGUI.HypermarketExchangeItem.MaxAmt TarnGUI.HypermarketExchangeItem.MinAmt
        TarnGUI.HypermarketExchangeItem.Reward TarnGUI.HypermarketExchangeItem.TopIconActive
        TarnGUI.MainPage.BoostActive TarnGUI.MainPage.PageActiveIndex TarnGUI.NavalBattleResultContext.IsPassed
        TarnGUI.PlaneCardPage.SelectedIndex TarnGUI.PopPage_DeviceLink.EffectiveTime TarnGUI.RankPage.ActiveIndex
        TarnGUI.SelectPlanePage.SelectedIndex TarnGUI.TabbedPage.ActiveIndex TarnGUI.Task_GrowPage.SelectedIndex
        TarnGUI.TeamMedalItem.IsMy TarnGUI.TeamMemberItem.IsMe TarnGUI.TechItemContext.IsOpen
        TarnGUI.TotalMedalItem.IsMy TarnGUI.WeaponContext.LeftAmt TarnGUI.WeaponPage.SelectIndex)"},
    {"the pictures are drawn in the size and the turn that they are shown in",
     R"(TarnGUI.DailySignItem.IconScale TarnGUI.DiamondPackItem.IconScale TarnGUI.DisplayBoxItem.IconScale
        TarnGUI.EquipContext.IconEuler TarnGUI.ExchangeItemBox.ItemScale TarnGUI.HelmetRewardCell.IconScale
        TarnGUI.Helmet_RewardPage.RewardIconScale TarnGUI.HypermarketExchangeItem.ExchangeIconScale
        TarnGUI.HypermarketExchangeItem.PriceIconScale TarnGUI.HypermarketExchangeItem.RewardIconScale
        TarnGUI.HypermarketPlaneItem.PriceIconScale TarnGUI.Hypermarket_Exchange_PopPage.Scale
        TarnGUI.LuckyChestPage.CostIconScale TarnGUI.LuckyChestPage.OnceScale TarnGUI.LuckyRewardBubble.IconScale
        TarnGUI.LuckyRewardContext.IconScale TarnGUI.NavalBattleResultContext.RewardIconScale
        TarnGUI.PopPageBoxItem.ItemScale TarnGUI.PopPage_NeedMoreMoney.MissingIconScale
        TarnGUI.PopPage_TechUpgrade.CostIconScale TarnGUI.PopPage_UpgradeEquipment.CostIconScale
        TarnGUI.PopPage_UpgradeEquipment.IconEuler TarnGUI.PropItem.IconScale TarnGUI.ResContext.IconScale
        TarnGUI.RewardContext.IconScale TarnGUI.ScoreBoxRwdContext.IconScale TarnGUI.VipListItem.IconEulera
        TarnGUI.VipListItem.IconScale)"},
    {"the page is clear without them",
     R"(TarnGUI.CareerDataContext.HasRank TarnGUI.InGameTopData_SC.HPProgress
        TarnGUI.Chat_FriendPage.OnlineCount TarnGUI.CloseUpPage.PlaneOwn
        TarnGUI.DailySignRewardModel.IsDailySign TarnGUI.DailySignRewardModel.IsShowTip TarnGUI.FirstPayModel.IsEngLb
        TarnGUI.GoldenHelmetPage.AvatarBoxName TarnGUI.GroupRoomItem.IsTeammate
        TarnGUI.HypermarketExchangeItem.RewardIcon TarnGUI.HypermarketExchangeItem.TitleActive
        TarnGUI.LuckyExchangeContext.BgIcon TarnGUI.MainPage.TaskMark TarnGUI.OnlineItemDataContext.Level
        TarnGUI.OnlineItemDataContext.TeamName
        TarnGUI.PopPage_ACTInfo.InfoSize TarnGUI.PopPage_GiftRwdModel.RwdCount TarnGUI.PopPage_Invitation.IsMonster
        TarnGUI.PopPage_SharePage.ShareIcon TarnGUI.WeaponContext.AnimEnable)"},
    {"they never change",
     R"(TarnGUI.BottomToastPage.RollHint TarnGUI.BottomToastPage.TxtAlpha TarnGUI.DailySignRewardModel.IsImage
        TarnGUI.DisplayBoxItem.ConvertAmt TarnGUI.DisplayBoxItem.IsConvert TarnGUI.GroupItem.JoinVisible
        TarnGUI.HUDPage.BlueKill TarnGUI.HUDPage.IsBDB TarnGUI.HUDPage.RedKill
        TarnGUI.HypermarketCoatItem.Discount TarnGUI.LoadingPage.Logo TarnGUI.PopPageBoxItem.IsPlane
        TarnGUI.PopPage_SelectControlMode.CloseVisible TarnGUI.PopPage_SharePage.InputText
        TarnGUI.RepositoryPage.DurationActive TarnGUI.Repository_SellPage.SliderValue
        TarnGUI.SubtaskStatusContext.IsNew TarnGUI.SubtaskStatusContext.TweenSignal TarnGUI.TeamGiftItem.GiftCount
        TarnGUI.TeamMemberItem.OnlineState TarnGUI.Team_SearchPage.ScrollViewPosition
        TarnGUI.TimeInGameTopData.LabelMiddleColor)"},
};

TEST_CASE("pages show what they know") {
  const fs::path content = fs::path(__FILE__).parent_path() / "../../../content";
  const auto report = [](const std::string& problem) { FAIL_CHECK(problem); };
  const std::set<std::string> texts;
  Bindings bindings(texts, report);
  Pieces pieces(content / "ui", report);
  for (const auto& file : fs::recursive_directory_iterator(content)) {
    const std::string path = file.path().string(), name = file.path().filename().string();
    if (!name.ends_with(".template.json")) continue;
    bindings.Add(name.substr(0, name.find('.')), pieces.PutInto(ReadFile(path), path), path);
  }
  bindings.Check();

  std::set<std::string> known;
  for (const auto& [reason, values] : kUnshown) {
    std::istringstream list(values);
    for (std::string value; list >> value;) known.insert(value);
  }
  for (const std::string& value : bindings.Unshown()) {
    CHECK_MESSAGE(known.erase(value), "No template shows ", value, ", and nothing here says why.");
  }
  for (const std::string& value : known) FAIL_CHECK(value, " is shown now, or is gone: nothing has to say why not.");
}
