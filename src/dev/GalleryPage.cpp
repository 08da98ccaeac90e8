#include "dev/GalleryPage.h"

#include "engine/asset/Bundle.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

void GalleryPage::OnCreate() {
  const auto toggles = Tabs->GetAllInChildren<Toggle>();
  for (size_t i = 0; i < toggles.size(); i++) {
    toggles[i]->Changed += [self = Weak<GalleryPage>(this), i](bool isOn) {
      if (const auto page = self.Get(); page && isOn) page->Tab = static_cast<int>(i);
    };
  }
}
void GalleryPage::OnBringIn() {
  Tab = Param.GetInt("Tab");
  ShowPart();
}
void GalleryPage::OnTapClose() { Hide(); }

void GalleryPage::ShowPart() {
  const auto toggles = Tabs->GetAllInChildren<Toggle>();
  if (!std::in_range<size_t>(Tab.Get()) || static_cast<size_t>(Tab) >= toggles.size()) return;
  toggles[static_cast<size_t>(Tab)]->IsOn = true;
  for (int i = 0; i < Parts->ChildCount(); i++) Parts->Child(i).SetActive(i == Tab);
  if (Sprites->Active() && Sprites->ChildCount() == 0) AddSprites();
}

void GalleryPage::AddSprites() {
  const auto bundle = Bundle::Find("ui/sprites");
  if (!bundle) return;
  for (const auto& sprite : bundle->LoadAll<Sprite>()) {
    const auto cell = Instantiate(SpriteCell, Sprites);
    cell->Name = sprite->Name;
    cell->Find("Picture")->Get<Image>()->Sprite = sprite;
    cell->Find("Name")->Get<Text>()->Content = sprite->Name;
  }
}
