#include "app/scenes/Level4.h"

#include "app/update/ContentTrial.h"
#include "battle/flow/BattleContext.h"
#include "battle/presentation/effects/hits/ColorSmoke.h"
#include "battle/presentation/effects/hits/PlaneSmokeControl.h"
#include "battle/presentation/effects/plane/PlaneMaterialLoader.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/FakeBullet.h"
#include "battle/units/weapons/MissileChunk.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/content/Loader.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "ui/pages/PageMgr.h"

void Level4::Awake() {
  PageMgr::SetUIParent(UIParent);
  PageMgr::UICam = UICam;
}

/// Adds something that lies below all pages, and shows also while the battle's own page is hidden.
static void AddBelow(const Ref<SceneObject>& pages, const char* name) {
  const auto prefab = Loader::UIPrefabLoader(name);
  if (prefab) Instantiate(prefab, pages->Parent())->SetSiblingIndex(pages->SiblingIndex());
}

void Level4::Start() {
  Instantiate(Loader::GameEctPrefabLoader("GestureRecognizer"))->Name = "GestureRecognizer";
  AddBelow(UIParent, "BattleHits");
  AddBelow(UIParent, "BattleMarks");
  AddBelow(UIParent, "BattleTexts");
  PageMgr::ShowBasePage("HUDPage");
  if (Curtain) Run(LiftCurtain());
  FillPools();
  if (GameModeHelper::IsOnlineMode(GameRoomMgr::Inst()->GameMode)) LoadPlanes();
}

Routine Level4::LiftCurtain() {
  constexpr float kMost = 1;  // seconds; if it takes longer, something has gone wrong
  const auto isLoading = [] { return GameRoomMgr::Exist() && GameRoomMgr::Inst()->IsInBattle(); };
  co_await Until([=] { return !isLoading() || GameRoomMgr::Inst()->FinishLoadBattlefield; });
  const double last = Clock::Real() + kMost;
  co_await Until([=] { return !isLoading() || BattleContext::Player || Clock::Real() > last; });
  Destroy(Curtain);
  GameFramework::ContentTrial::Pass();
}

template <class T>
static void FillPool(const Ref<T>& prefab, int count, bool hidden = false) {
  ObjectPooling::GenericPoolManager<T>::Inst()->Init(prefab, count, hidden);
  Renderer::WarmUp(prefab->Owner());
}
void Level4::FillPools() {
  FillPool(Loader::BulletLoader(), 15);
  FillPool(Loader::FakeBulletLoader(), 0, true);
  FillPool(Loader::MissileTraceLoader(), 8);
  FillPool(Loader::MissileChunkLoader(), 8);
  FillPool(Loader::ColorSmokeLoader(), 2);
  FillPool(Loader::PlaneSmokeLoader(), 1);
  FillPool(Loader::DecoyOneLoader(), 2);
}

/// Loads the planes of all players in the room. Only the others' planes are ever far away, and need simpler models.
void Level4::LoadPlanes() {
  const auto& looks = CfgDataCollection::Get<PlaneMiscCfgData>();
  for (const Dictionary& player : GameRoomMgr::Inst()->ActorsProperties) {
    const auto planes = player.Get<std::vector<int>>(CloudMsgKey::PlaneIds);
    const auto coats = player.Get<std::vector<int>>(CloudMsgKey::CoatIds);
    const bool isOther = player.Get<std::string>(CloudMsgKey::UserId) != RealtimeClient::UserId();
    for (size_t i = 0; i < planes.size(); i++) {
      const auto plane = Loader::PlayerPlanePrefabLoader(looks->GetPlanePrefabName(planes[i]));
      const int coat = i < coats.size() && coats[i] ? coats[i] : planes[i] * 100;
      const std::string paint = looks->GetPlaneMaterialName(coat);
      _caches.insert(_caches.end(), {plane, Loader::PlaneMaterialLoader(paint, true),
                                     Loader::GlassMaterialLoader(paint + "_Glass", false)});

      const auto model = plane && isOther ? plane->GetInChildren<PlaneMaterialLoader>(true) : nullptr;
      if (!model) continue;
      _caches.insert(_caches.end(),
                     {Loader::PlaneLod1Loader(model->Lod1Path), Loader::PlaneLod2Loader(model->Lod2Path)});
    }
  }
}
