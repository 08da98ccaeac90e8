#include "dev/GalleryPage.h"

#include "core/content/SpriteCache.h"
#include "engine/asset/Bundle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/binding/UIPictureBindings.h"

using namespace UIBinding;

static void Fill(Collection<GalleryRow>& list, int count) {
  static constexpr const char* names[] = {"Albatross", "Marta", "Kite",   "Ilse", "张伟",
                                          "Zorn",      "Viper", "Petrel", "小雨"};
  for (int i = 0; i < count; i++) {
    const auto row = UIBindingHelper::GetItem(i, list);
    row->Place = i + 1;
    row->Name = names[i % std::size(names)];
    row->Score = 90000 - 7 * i;
  }
}

void GalleryPage::OnCreate() {
  const auto toggles = Tabs->GetAllInChildren<Toggle>();
  for (size_t i = 0; i < toggles.size(); i++) {
    toggles[i]->Changed += [self = Weak<GalleryPage>(this), i](bool isOn) {
      if (const auto page = self.Get(); page && isOn) page->Tab = static_cast<int>(i);
    };
  }

  Share.OnChange += {this, &GalleryPage::ShowValues};
  On.OnChange += {this, &GalleryPage::ShowValues};
  Share = 0.6f;
  On = true;
  Word = "Albatross";
  Logo = "Logo/loading_logo_EN";
  Choices = {{"Kestrel", "Icon_F15"}, {"Manta", "Icon_F35"}, {"Petrel", "Icon_J7"}, {"Heron", "Icon_A10"}};

  Fill(Pilots, 9);
  Fill(Everybody, 10000);
  for (const auto& list : Parts->GetAllInChildren<LoopItemWrapper>(true)) list->SetMaxIndex(Everybody.Count());
}

void GalleryPage::OnBringIn() {
  // Pictures that come into being while the game runs are others here.
  UIRuntimeImageBinding::RuntimeSpriteLoader = SpriteCache::Get;
  Tab = Param.GetInt("Tab");
  ShowPart();
}
void GalleryPage::OnDismiss() { UIRuntimeImageBinding::RuntimeSpriteLoader = {}; }

// ---------------------------------------------------------------- values

void GalleryPage::ShowValues(bool) {
  struct Kind {
    const char *Plane, *Avatar, *Team;
  };
  static constexpr Kind kinds[] = {{"F15", "10011001", "0101"},
                                   {"F35", "20021002", "0502"},
                                   {"J7", "20041003", "0903"},
                                   {"A10", "40011004", "1204"}};

  const float share = Share;
  Index = std::min(static_cast<int>(share * 4), 3);
  Number = static_cast<int>(std::lround(share * 100));
  Curve = On ? 1 : 2;
  Tint = Color{0.3f + 0.7f * share, 0.65f + 0.2f * share, 1 - 0.6f * share, 1};
  Spot = {320 * share - 160, 0};
  Place = glm::vec3(Spot.GetValue(), 0);
  Turn = {0, 0, 360 * share};
  Zoom = glm::vec3(0.5f + share / 2);
  Extent = {48 + 368 * share, 48};
  Size = glm::vec3(Extent.GetValue(), 0);

  const Kind& kind = kinds[Index];
  Icon = "Icon_" + std::string(kind.Plane);
  Plane = kind.Plane;
  Texture = "plane/display/texture:" + std::string(kind.Plane);
  Thing = On ? kind.Plane : Icon.GetValue();
  Avatar = kind.Avatar;
  Team = kind.Team;
}

void GalleryPage::OnTap() { Taps = Taps + 1; }
void GalleryPage::OnTapFor(const List& points) { Taps = Taps + points.at(0).To(0); }
void GalleryPage::OnHold(const List& isDown) { Taps = isDown.at(0).To(0); }
bool GalleryPage::MayChange() { return On; }

// ---------------------------------------------------------------- parts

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
