#include "battle/presentation/texts/TextManager.h"

#include "battle/presentation/texts/FlowInfoManager.h"
#include "battle/presentation/texts/InGameLabelItem.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/goods/PremiumProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"

using TarnGUI::InGameLabelItem;

// ---------------------------------------------------------------- single texts

namespace {

/// How long a text takes, in seconds, and how large it comes in.
struct Show {
  float FadeIn, Stay, FadeOut;
  float Scale = 3;
};
void ShowOn(const Ref<InGameLabelItem>& label, const Show& show, const std::string& text, const std::string& sub = "") {
  if (label) label->ShowText(show.FadeIn, show.FadeOut, show.Stay, text, show.Scale, sub);
}
void Dismiss(const Ref<InGameLabelItem>& label) {
  if (label) label->DismissText();
}

}  // namespace

void TextManager::ShowGameInfo(const std::string& val, const std::string& subVal) {
  const auto& app = CfgDataCollection::Get<AppCfgData>();
  ShowOn(gameInfoItem, {app->TimeInfoFadein, app->TimeInfoSustain, app->TimeInfoFadeout}, val, subVal);
}
void TextManager::ShowCrash() {
  ShowOn(gameInfoItem, {0.25f, 3, 0.25f}, LanguageManager::GetValue("YouCrashed"),
         LanguageManager::GetValue("CrashAdvice"));
}
void TextManager::ShowNavalBattleTitle(const std::string& value) { ShowOn(gameInfoItem, {0.25f, 1, 0.25f}, value); }
void TextManager::ShowTaskInfo(const std::string& value) {
  const size_t end = value.find('_');
  const std::string rest = end == std::string::npos ? "" : value.substr(end + 1);
  ShowOn(taskInfo, {0.25f, 3, 0.25f}, value.substr(0, end), rest.substr(0, rest.find('_')));
}
void TextManager::ShowX2damange(const std::string& val) { ShowOn(x2damageItem, {0.1f, 1, 0.25f, 1.5f}, val); }
/// May be called in each frame: what is there already stays.
void TextManager::ShowAutoPilotInfo(const std::string& val) {
  const bool isThere = autoPilotItem && autoPilotItem->Stays() && autoPilotItem->Hint == val;
  if (!isThere) ShowOn(autoPilotItem, {0.25f, 10, 0.25f}, val);
}
void TextManager::DismissAutoPilotInfo() { Dismiss(autoPilotItem); }
void TextManager::ShowReduceDamge(const std::string& val) { ShowOn(reduceDamageItem, {0.25f, 2, 0.25f}, val); }
void TextManager::ShowBossText(const std::string& val) { ShowOn(bossItem, {0.01f, 6, 0.01f}, val); }

void TextManager::ShowRewardInfo(const std::string& type, int val) {
  if (val < 1) return;
  std::string text;
  if (type == "xp") {
    const bool isBoosted = ProfileMgr::Get<PremiumProfile>()->Snapshot().exp;
    text = LanguageManager::GetValue("XP") + " +" + LocalNumbers::Text(isBoosted ? 2 * val : val);
  } else if (type == "score") {
    text = LanguageManager::GetValue("SCORE") + " +" + LocalNumbers::Text(val);
  }
  const auto& app = CfgDataCollection::Get<AppCfgData>();
  ShowOn(rewardItem, {app->TimeRewardFadein, app->TimeRewardSustain, app->TimeRewardFadeout}, text);
}

void TextManager::ShowWarningTime(const std::string& val, float sustain) {
  ShowOn(warningTimeItem, {0.25f, sustain, 0.25f, 1.5f}, val);
}
void TextManager::HideWarningTime() { Dismiss(warningTimeItem); }
void TextManager::ShowCountdownTime(float time) {
  const std::string seconds = LocalNumbers::Text(static_cast<int>(std::floor(time)));
  if (countdownItem && countdownItem->Stays()) {
    countdownItem->Hint = seconds;
  } else {
    ShowOn(warningTimeItem, {0, 0, 0}, "");  // that text has the same place, and may still be there after slow frames
    ShowOn(countdownItem, {0.2f, 10, 0.2f, 1.5f}, seconds);
  }
}
void TextManager::HideCountdownTime() { Dismiss(countdownItem); }

// ---------------------------------------------------------------- lists

static void AddTo(const Ref<FlowInfoManager>& list, const std::string& line) {
  if (list) list->ShowInfo(line);
}

static std::string Fit(const std::string& name) {
  constexpr int kSize = 24, kWidth = 9;  // the size of the font, and the width in Chinese characters
  return TextInterceptionMgr::InterceptionTextToChars(InputFilter::OneLine(name), kSize, kWidth, 0);
}

void TextManager::ShowKillInfo(const std::string& killer, const std::string& dead, bool killerIsMate, bool deadIsMate,
                               bool deadIsPlane) {
  if (!killInfoMgr || TutorialMgr::IsWork()) return;
  AddTo(killInfoMgr, LocalizeUtils::GetKillInfo(Fit(killer), Fit(dead), killerIsMate, deadIsMate, deadIsPlane));
}
void TextManager::ShowFieldPlayerStateInfo(const std::string& val) {
  if (!TutorialMgr::IsWork()) AddTo(killInfoMgr, val);
}
void TextManager::ShowCommandInfo(const std::string& alias, int commandId) {
  if (commandInfoMgr) AddTo(commandInfoMgr, LocalizeUtils::GetCommandInfo(Fit(alias), commandId));
}
void TextManager::ShowDFMTip(const std::string& val) { AddTo(dfmTipMgr, val); }
void TextManager::ShowFlagInfo(const std::string& val) { AddTo(flagInfoItem, val); }
