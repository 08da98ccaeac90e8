#include "ui/social/profile/AvatarChooser.h"

#include "core/events/Messenger.h"
#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

enum { Owned = 0, InUse = 1, ForSale = 2, ForVip = 3 };

// ---------------------------------------------------------------- opening and closing

void AvatarChooser::OnCreate() {
  for (const Shelf& shelf : Shelves()) shelf.Cells->OnItemSelect += {this, &AvatarChooser::Avatar_OnItemSelect};
}
void AvatarChooser::OnBringIn() {
  if (scroll) scroll->SetPosition(1, 1);
  selectedItem = lastEquippedItem = nullptr;  // none of the lists may have the present one
  Run(Load());
  RefreshSelected(CurrentId());
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&AvatarChooser::OnProfileUpdate));
}
void AvatarChooser::OnDismiss() { StopAllTasks(); }

// ---------------------------------------------------------------- the lists

/// Fills one shelf in each frame.
Routine AvatarChooser::Load() {
  for (const Shelf& shelf : Shelves()) {
    RefreshAvatarList(shelf.Type);
    co_await NextFrame;
  }
  ShowCurrent();
}

void AvatarChooser::RefreshAvatarList(int avatarType, const List&) {
  const auto shelves = Shelves();
  const auto found = std::ranges::find(shelves, avatarType, &Shelf::Type);
  if (found == shelves.end()) return;
  const Shelf& shelf = *found;
  int count = 0;
  for (const auto& info : OnOffer(shelf.Type)) {
    const auto cell = UIBindingHelper::GetItem(count, *shelf.Cells);
    cell->Id = info->id;
    cell->Icon = IconOf(info->id);
    cell->State = StateOf(info->id);
    cell->Selected = info->id == CurrentId();
    cell->TipVisible = IsNew(*info);
    if (cell->Selected) selectedIndex = count;
    if (cell->State == InUse) selectedItem = lastEquippedItem = cell;
    count++;
  }
  PageHepler::RemoveMoreoutItem(count, *shelf.Cells);
  if (shelf.HasAny) *shelf.HasAny = count > 0;
  const auto grid = ModelGrid();
  if (!shelf.Size || !grid) return;
  const int rows = RowsFor(count, std::max(grid->Columns.Get(), 1));
  const float gap = grid->Spacing.Get().y;
  *shelf.Size = glm::vec2(0, static_cast<float>(rows) * (grid->CellSize.Get().y + gap) + grid->Padding.Get().Top +
                                 grid->Padding.Get().Bottom - gap - Box::Of(grid->Owner())->AnchoredPosition.Get().y);
}

void AvatarChooser::ShowCurrent() {
  if (!scroll) return;
  const auto info = InfoOf(CurrentId());
  for (const Shelf& shelf : Shelves()) {
    if (!info || shelf.Type != info->type || !shelf.Grid) continue;
    const auto cells = shelf.Grid->Owner().Children();
    if (selectedIndex >= std::ssize(cells)) continue;
    ScrollRectExtend::Move2TargetPosition(scroll, Box::Of(*cells[selectedIndex]), 0.5f);
    return;
  }
  scroll->SetPosition(1, 1);
}

int AvatarChooser::StateOf(const std::string& id) const {
  if (!Owns(id)) return ForSale;
  return id == CurrentId() ? InUse : Owned;
}
bool AvatarChooser::IsNew(const AvatarInfo&) const { return false; }
void AvatarChooser::See(const AvatarInfo&) {}

// ---------------------------------------------------------------- the chosen one

void AvatarChooser::Avatar_OnItemSelect(Ref<ItemContext> item) {
  if (const auto cell = item.As<AvatarContext>()) {
    if (selectedItem) selectedItem->Selected = false;
    cell->Selected = true;
    selectedItem = cell;
    RefreshSelected(cell->Id);
    if (const auto info = InfoOf(cell->Id)) See(*info);
    cell->TipVisible = false;
  }
  for (const Shelf& shelf : Shelves()) shelf.Cells->SelectedItem = nullptr;
}

void AvatarChooser::RefreshSelected(const std::string& id) {
  const auto info = InfoOf(id);
  if (!info) return;
  Preview(id);
  SelectedType = NameOf(*info);
  const int missing = MissingState(info->type);
  SelectedLimit = missing == ForVip ? LanguageManager::GetValue("ForPremiumUse")
                                    : LanguageManager::GetAddColonValue("ValidTime", AppendPos::Rear) +
                                          LanguageManager::GetValue("Perpetuity");
  SelectedState = Owns(id) ? StateOf(id) : missing;
  if (SelectedState != ForSale) return;
  SelectedCostIcon = UIDataUtils::GetResIcon(info->priceType);
  SelectedCostVal = info->priceVal;
  SelectedMoneyEnough = ResHelper::IsResEnough(info->priceType, info->priceVal, false);
}

void AvatarChooser::OnProfileUpdate() {
  if (lastEquippedItem) lastEquippedItem->State = StateOf(lastEquippedItem->Id);
  if (!selectedItem) return;
  Avatar_OnItemSelect(selectedItem);
  selectedItem->State = StateOf(selectedItem->Id);
  if (selectedItem->State == InUse) lastEquippedItem = selectedItem;
}

// ---------------------------------------------------------------- taps

void AvatarChooser::OnTapUse() {
  if (!selectedItem) return;
  if (!Owns(selectedItem->Id)) return OnProfileUpdate();  // the player's time as a VIP has ended meanwhile
  Wear(selectedItem->Id);
}
void AvatarChooser::OnTapBuyVip() { PageHepler::RedircetToPage(PageHepler::ShopVip); }

}  // namespace TarnGUI
