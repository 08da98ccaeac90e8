#include "ui/shop/PopPage_LuckyPlaneAnim.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/tween/Animate.h"
#include "hangar/chests/LuckyChestManager.h"
#include "platform/GameAnalysis.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using Rewards = std::vector<ChestRewardResponseItem>;

static void Activate(const Ref<Component>& part, bool isActive) {
  if (part) part->Owner().SetActive(isActive);
}

// ---------------------------------------------------------------- opening and closing

void PopPage_LuckyPlaneAnim::OnCreate() {
  for (const auto& effect : particls) Activate(effect, false);
}

void PopPage_LuckyPlaneAnim::OnBringIn() {
  isTweening = false;
  Active = false;
  Activate(planeTrans, false);
  Activate(convertTrans, false);
  Activate(continuetrans, false);
  PlaneName = "";
  detail = Param["detail"].Text();
  if (!Param.Has("rewardList")) return;
  std::ranges::copy_if(Param["rewardList"].As<Rewards>(), std::back_inserter(gotPlanes),
                       [](const auto& reward) { return ChestRewardResponseItem::PlaneOf(reward.resId).has_value(); });
  animNum = static_cast<int>(gotPlanes.size());
  if (!PageMgr::IsPageActice("LuckyChestPage")) return ShowAllRewards();  // the player has left the chests meanwhile
  PageMgr::HideAllPopPage();
  if (animNum > 0) Run(PlayAnim());
}

void PopPage_LuckyPlaneAnim::OnFinishDismiss() {
  StopAllTasks();
  gotPlanes.clear();
}

void PopPage_LuckyPlaneAnim::ShowAllRewards() {
  PageMgr::ShowPopPage("PopPage_ShowReward",
                       PageParam::Hash("rewardList", Param["rewardList"], "hasPlane", true, "detail", detail));
  HideOnceOpen();
}

// ---------------------------------------------------------------- one plane after the other

Routine PopPage_LuckyPlaneAnim::PlayAnim() {
  co_await Until([] { return !LuckyChestManager::Exist() || !LuckyChestManager::Inst()->IsOpening(); });
  Active = true;
  Play();
}

void PopPage_LuckyPlaneAnim::OnTapClose() { Play(); }

void PopPage_LuckyPlaneAnim::Play() {
  if (isTweening || !Active) return;
  if (animNum < 1) return ShowAllRewards();
  ShowPlane(gotPlanes[gotPlanes.size() - static_cast<size_t>(animNum--)]);
}

void PopPage_LuckyPlaneAnim::ShowPlane(const ChestRewardResponseItem& reward) {
  const int planeId = ChestRewardResponseItem::PlaneOf(reward.resId).value_or(0);
  const PlaneCategory category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  PlayParticle(category);
  Icon = UIDataUtils::GetNewPlanePicture(planeId);
  CatIcon = UIDataUtils::GetPlaneCategoryIcon(category, true);
  PlaneName = LocalizeUtils::GetPlaneName(planeId);
  const bool isConverted = reward.extra == 1;
  if (isConverted) {
    ShowConverted(reward, category);
  } else {
    PlaneTip = "<color=#E7E24CFF>" + LanguageManager::GetValue("NewPlane") + "</color>";
  }
  Enter(isConverted);
}

void PopPage_LuckyPlaneAnim::ShowConverted(const ChestRewardResponseItem& reward, PlaneCategory category) {
  const ResCost got(std::string_view(reward.extraMsg));
  PlaneTip = LanguageManager::GetValue("AlreadyOwnPlane");
  ConvertIcon = UIDataUtils::GetResIcon(got.CostType);
  ConvertNum = LocalNumbers::Text(got.CostValue);
  GA::GameAnalysis::GiveData("coinL", got.CostValue, EnumName(category) + "级飞机转换来自幸运宝箱抽奖");
}

void PopPage_LuckyPlaneAnim::PlayParticle(PlaneCategory category) {
  if (category != currentCat) {
    StopAnim();
    currentCat = category;
    const auto index = static_cast<size_t>(category) - 1;
    currentParticle = index < particls.size() ? particls[index] : nullptr;
    Activate(currentParticle, true);
  }
  if (currentParticle) currentParticle->Play();  // each plane has its own stars, also the second of a class
}

// ---------------------------------------------------------------- how it comes in

static void Vanish(const Ref<CanvasGroup>& part) { part->Alpha = 0; }
static void Vanish(const Ref<Text>& part) { part->SetAlpha(0); }

/// Lets a part grow out of nothing.
template <class Part>
static void Append(const Sequence& sequence, const Ref<Part>& part, float duration, const KeyCurve& ease) {
  if (!part) return;
  SceneObject& object = part->Owner();
  object.SetActive(true);
  object.SetLocalScale(glm::vec3(0));
  Vanish(part);
  sequence.Append(ScaleTo(&object, glm::vec3(1), duration).Ease(ease)).Join(AlphaTo(part, 1, duration).Ease(ease));
}

void PopPage_LuckyPlaneAnim::Enter(bool isConverted) {
  isTweening = true;
  UnitsAudioHelper::PlayeUIClip("ChestPlane");
  const auto sequence = Sequence::Create(this);
  Append(sequence, planeTrans, duration_plane, ease_plane);
  Activate(convertTrans, false);
  if (isConverted) {
    sequence.AppendDelay(duration_plane);
    Append(sequence, convertTrans, duration_convert, ease_convert);
  }
  sequence.AppendDelay(duration_plane + (isConverted ? duration_convert : 0));
  Append(sequence, continuetrans, duration_continue, ease_continue);
  sequence.RealTime().OnComplete([this] { isTweening = false; });
}

void PopPage_LuckyPlaneAnim::PlayScaleAnim() {
  const auto sequence = Sequence::Create(this);
  Append(sequence, planeTrans, duration_plane, ease_plane);
  sequence.RealTime();
}
void PopPage_LuckyPlaneAnim::StopAnim() {
  if (currentParticle) currentParticle->Stop();
  Activate(currentParticle, false);
  Activate(planeTrans, false);
}

}  // namespace TarnGUI
