#include "hangar/tutorials/GuideTargets.h"

#include "config/modes/GameMode.h"
#include "engine/type/Type.h"
#include "ui/modes/online/REALTIME_ACTSubPage.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/shop/HypermarketPage.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

static PageMgr::Page FindPage(const std::string& name) {
  const auto page = PageMgr::GetPage(name, nullptr, false);
  return page && page->Shown ? page : nullptr;
}
static Ref<Box> BoxOf(const Ref<SceneObject>& object) { return object ? Ref<Box>(Box::Of(*object)) : nullptr; }

static Ref<SceneObject> FindThing(std::string_view path) {
  const size_t end = path.find_first_of("./");
  const auto page = FindPage(std::string(path.substr(0, end)));
  if (!page) return nullptr;
  const std::string rest(path.substr(end + 1));
  if (path[end] == '/') return page->Owner().Find(rest);

  const auto field = FindField(TypeOf(*page), dynamic_cast<void*>(page.Get()), rest);
  const auto thing = field ? field.Member->Get(field.Object).As<Ref<Object>>() : nullptr;
  if (const auto component = thing.As<Component>()) return &component->Owner();
  return thing.As<SceneObject>();
}

Ref<Box> GuideTargets::Find(std::string_view path) { return BoxOf(FindThing(path)); }
Ref<ScrollView> GuideTargets::FindList(std::string_view path) {
  const auto thing = FindThing(path);
  return thing ? thing->Get<ScrollView>() : nullptr;
}

// ---------------------------------------------------------------- in lists

static Ref<Box> InSight(const Ref<ScrollView>& list, const Ref<SceneObject>& row, const char* part = nullptr) {
  if (!list || !row) return nullptr;
  ScrollRectExtend::Move2TargetPosition(list, BoxOf(row), 0);
  return BoxOf(part ? row->Find(part) : row);
}

Ref<Box> GuideTargets::MissilePrice() {
  constexpr int kRow = 2;
  const auto list = FindList("WeaponPage.scroll");
  const auto rows = list ? list->Content : nullptr;
  return rows && rows->ChildCount() > kRow ? InSight(list, &rows->Child(kRow), "Unlock/Price") : nullptr;
}

Ref<Box> GuideTargets::Card(int number) {
  const auto list = FindList("SelectPlanePage.scroll");
  for (int i = number - 1; list && i >= 0; i--) {
    const auto card = list->Owner().Find("Viewport/Content/SelectPlaneCardItem_" + std::to_string(i));
    if (card && card->Active()) return InSight(list, card);
  }
  return nullptr;
}
Ref<Box> GuideTargets::FirstCard() { return Card(1); }
Ref<Box> GuideTargets::SecondCard() { return Card(2); }
Ref<Box> GuideTargets::ThirdCard() { return Card(3); }

Ref<Box> GuideTargets::FirstEquipment() {
  const auto all = FindThing("Refit_EquipPage.equipRoot");
  return all && all->ChildCount() > 0 ? BoxOf(&all->Child(0)) : nullptr;
}

// ---------------------------------------------------------------- rows that their pages know

Ref<Box> GuideTargets::InfoButton(GameMode mode) {
  const auto page = FindPage("REALTIME_ACTSubPage").As<TarnGUI::REALTIME_ACTSubPage>();
  const auto item = page ? page->GetItem(mode) : nullptr;
  const auto list = page ? page->Owner().Find("Modes") : nullptr;
  if (!item || !list) return nullptr;
  const std::string row = "Viewport/Content/REALTIME_ACTItem_" + std::to_string(item->PositionIndex);
  return InSight(list->Get<ScrollView>(), list->Find(row), "EmptyGraphic");
}
Ref<Box> GuideTargets::FlagBattle() { return InfoButton(GameMode::REALTIME_ACT_CFB); }
Ref<Box> GuideTargets::BaseDefence() { return InfoButton(GameMode::REALTIME_ACT_BDB); }
Ref<Box> GuideTargets::TeamContest() { return InfoButton(GameMode::REALTIME_ACT_TSC); }

Ref<Box> GuideTargets::GiftTab() {
  const auto shop = FindPage("HypermarketPage").As<TarnGUI::HypermarketPage>();
  const auto tab = shop ? shop->GetTabBtn("Give") : nullptr;
  if (!tab) return nullptr;
  const std::string row = "Viewport/Content/HypermarketBtn_" + std::to_string(tab->PositionIndex);
  return InSight(shop->scroll, shop->scroll->Owner().Find(row));
}
