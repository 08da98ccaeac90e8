#include "ui/social/profile/PopPage_AvatarEdit.h"

#include "config/CfgDataCollection.h"
#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static const Ref<OwnAvatarCfgData>& Table() { return CfgDataCollection::Get<OwnAvatarCfgData>(); }

// ---------------------------------------------------------------- the page

void PopPage_AvatarEdit::OnCreate() { Title = LanguageManager::GetValue("AvatarEdit"); }
void PopPage_AvatarEdit::OnBringIn() { OnTapAvatar(); }
void PopPage_AvatarEdit::OnTapAvatar() { ShowTab(1); }
void PopPage_AvatarEdit::OnTapAvatarBox() { ShowTab(2); }
void PopPage_AvatarEdit::ShowTab(int index) {
  ActiveIndex = index;
  ShowTabPage(index == 1 ? "AvatarEdit_Avatar" : "AvatarEdit_AvatarBox");
}

// ---------------------------------------------------------------- portraits

std::vector<AvatarChooser::Shelf> AvatarEdit_Avatar::Shelves() {
  return {{AvatarInfo::Free, &FreeList, freeGrid, &FreeSize}, {AvatarInfo::Flag, &FlagList, flagGrid, &FlagSize}};
}
Ref<GridGroup> AvatarEdit_Avatar::ModelGrid() const { return freeGrid; }
int AvatarEdit_Avatar::RowsFor(int cells, int columns) const { return cells / columns + 1; }
std::vector<Ref<AvatarInfo>> AvatarEdit_Avatar::OnOffer(int type) const { return Table()->GetAllAvatarInfo(type); }
Ref<AvatarInfo> AvatarEdit_Avatar::InfoOf(const std::string& id) const { return Table()->GetAvatarInfo(id); }
std::string AvatarEdit_Avatar::NameOf(const AvatarInfo& info) const {
  return LocalizeUtils::GetAvatarName(info.id, info.type);
}
std::string AvatarEdit_Avatar::IconOf(const std::string& id) const { return UIDataUtils::GetAvatarSprite(id); }
std::string AvatarEdit_Avatar::CurrentId() const { return ProfileMgr::Get<OwnAvatarProfile>()->GetCurrentAvatar(); }
bool AvatarEdit_Avatar::Owns(const std::string& id) const { return ProfileMgr::Get<OwnAvatarProfile>()->IsOwn(id); }
void AvatarEdit_Avatar::Wear(const std::string& id) { ProfileMgr::Get<OwnAvatarProfile>()->SetActiveAvatar(id); }
int AvatarEdit_Avatar::MissingState(int type) const { return type - 1; }
void AvatarEdit_Avatar::Preview(const std::string& id) { SelectedAvatar = IconOf(id); }
void AvatarEdit_Avatar::OnTapBuy() {
  if (selectedItem) PageMgr::ShowPopPage("PopPage_BuyAvatar", PageParam::Hash("catId", 0, "id", selectedItem->Id));
}

// ---------------------------------------------------------------- frames

void AvatarEdit_AvatarBox::OnCreate() {
  AvatarChooser::OnCreate();
  // These sizes are used until the lists are filled.
  PaySize = glm::vec2(1048, 544);
  VipSize = FestivalSize = glm::vec2(1048, 272);
}

std::vector<AvatarChooser::Shelf> AvatarEdit_AvatarBox::Shelves() {
  return {{AvatarBoxInfo::Free, &FreeList, nullptr},
          {AvatarBoxInfo::ForSale, &PayList, payGrid, &PaySize},
          {AvatarBoxInfo::ForVips, &VipList, vipGrid, &VipSize},
          {AvatarBoxInfo::Timed, &FestivalList, festivalGrid, &FestivalSize, &HasFestival}};
}
Ref<GridGroup> AvatarEdit_AvatarBox::ModelGrid() const { return payGrid; }
int AvatarEdit_AvatarBox::RowsFor(int cells, int columns) const { return std::max(cells - 1, 0) / columns + 1; }
std::vector<Ref<AvatarInfo>> AvatarEdit_AvatarBox::OnOffer(int type) const {
  const auto frames = Table()->GetAllBoxInfo(type);
  return {frames.begin(), frames.end()};
}
Ref<AvatarInfo> AvatarEdit_AvatarBox::InfoOf(const std::string& id) const { return Table()->GetAvatarBoxInfo(id); }
std::string AvatarEdit_AvatarBox::NameOf(const AvatarInfo& info) const {
  return LocalizeUtils::GetAvatarBoxName(info.id, info.type);
}
std::string AvatarEdit_AvatarBox::IconOf(const std::string& id) const { return UIDataUtils::GetAvatarBoxIcon(id); }
std::string AvatarEdit_AvatarBox::CurrentId() const {
  return ProfileMgr::Get<OwnAvatarProfile>()->GetCurrentAvatarBoxId();
}
bool AvatarEdit_AvatarBox::Owns(const std::string& id) const {
  return ProfileMgr::Get<OwnAvatarProfile>()->IsBoxOwn(id);
}
void AvatarEdit_AvatarBox::Wear(const std::string& id) { ProfileMgr::Get<OwnAvatarProfile>()->SetActiveAvatarBox(id); }
int AvatarEdit_AvatarBox::MissingState(int type) const { return type; }
void AvatarEdit_AvatarBox::Preview(const std::string& id) {
  SelectedAvatarBox = id + ProfileMgr::Get<OwnAvatarProfile>()->GetCurrentAvatar();
}
void AvatarEdit_AvatarBox::OnTapBuy() {
  if (selectedItem) PageMgr::ShowPopPage("PopPage_BuyAvatar", PageParam::Hash("catId", 1, "id", selectedItem->Id));
}

bool AvatarEdit_AvatarBox::IsNew(const AvatarInfo& info) const {
  return UIMark::MarkManager::IsNewAvatarBox(info.id, info.type);
}
void AvatarEdit_AvatarBox::See(const AvatarInfo& info) {
  const auto marks = UIMark::MarkManager::InstAC();
  if (info.type != AvatarBoxInfo::ForVips && info.type != AvatarBoxInfo::Timed) return;
  marks->SetMarkClicked("AvatarBox", info.id);
  if (info.type == AvatarBoxInfo::ForVips && ProfileMgr::Get<VipProfile>()->IsVip())
    marks->SetMarkVipClicked("AvatarBox", info.id);
}

}  // namespace TarnGUI
