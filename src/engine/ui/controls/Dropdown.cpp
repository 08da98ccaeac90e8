/*
 * Shows the chosen option in the label and, when pressed, opens a copy of the list inside a shade
 * that fills the outermost canvas. Each row with a toggle knows the number of its option; toggling
 * it closes the list and sets `Index`, which leads through `Choose` to the label and then to
 * `Changed`. `_open` holds the shade and tells whether the list is open, so `Close` may be called
 * at any time.
 */
#include "engine/ui/controls/Dropdown.h"

#include "engine/input/BackKey.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"

// ---------------------------------------------------------------- the chosen one

void Dropdown::Choose() {
  ShowChosen();
  Changed(Index);
}
void Dropdown::ChangeOptions() {
  Close();
  ShowChosen();
}

void Dropdown::ShowChosen() {
  const auto& options = Options.Get();
  // An index outside the options, like -1 or 3 of three, leaves the label as it is; -1 is sorted
  // out before the cast would make it huge.
  if (!_isAwake || !Label || !std::in_range<size_t>(Index.Get())) return;
  const auto index = static_cast<size_t>(Index.Get());
  if (index < options.size()) Fill(*Label, options[index]);
}

void Dropdown::Fill(const SceneObject& row, const DropdownOption& option) {
  if (const auto text = row.GetInChildren<Text>(true)) text->Content = option.Text;
  const auto icon = row.Find("Icon");
  const auto image = icon ? icon->Get<Image>() : nullptr;
  if (!image) return;
  image->Sprite = option.Sprite;
  icon->SetActive(bool(option.Sprite));
}

// ---------------------------------------------------------------- the list

void Dropdown::Open() {
  const auto canvas = Canvas::Find(Owner());
  if (IsOpen() || !List || !Item || !canvas) return;
  Ref<Canvas> top = canvas;
  while (const auto outer = top->Outer()) top = outer;

  // A copy above everything else, where neither masks nor later pages hide it.
  _open = SceneObject::Create("DropdownShade", &top->Owner());
  Box& shade = _open->Add<Box>();
  shade.AnchorMin = {0, 0};
  shade.AnchorMax = {1, 1};
  shade.SizeDelta = {0, 0};
  _open->Add<DropdownShade>().Opener = this;
  _open->Add<BackKey>().Close = {this, &Dropdown::Close};

  // Measured on the original: the copy gets both anchors in one point, so `SizeDelta` alone is its
  // size and the shade's box doesn't stretch it.
  const Box& place = Box::Need(*List);
  const glm::vec2 size = place.Size();
  const glm::vec3 position = List->Position();
  const auto list = Instantiate(List, _open);
  Box& box = Box::Need(*list);
  box.AnchorMin = box.AnchorMax = {0.5f, 0.5f};
  box.SizeDelta = size;
  list->SetPosition(position);
  AddRows(*list);
  list->SetActive(true);
  KeepOnScreen(*list, top->Owner());
  Selection::Set(_open);  // keys go there from now on
  for (const auto& row : list->GetAllInChildren<Toggle>()) {
    if (row->IsOn) Selection::Set(&row->Owner());
  }
}

// Finds the copy's row by the names on the way from `Item` up to the list, such as
// "Viewport/Content/Item". The first option uses that row itself, the others get copies of it.
void Dropdown::AddRows(const SceneObject& list) {
  std::string path;
  for (Ref<SceneObject> at = Item; at && at != List; at = at->Parent())
    path = at->Name + (path.empty() ? "" : "/") + path;
  const Ref<SceneObject> first = list.Find(path);
  if (!first) return;
  const auto& options = Options.Get();
  first->SetActive(!options.empty());
  for (size_t i = 0; i < options.size(); i++) {
    const auto row = i == 0 ? first : Instantiate(first, first->Parent());
    Fill(*row, options[i]);
    const auto toggle = row->GetInChildren<Toggle>(true);
    if (!toggle) continue;
    const int number = static_cast<int>(i);
    toggle->Group = nullptr;  // a group around the dropdown is not meant for its rows
    // Set before the listener is added, so marking the chosen row isn't taken for a choice.
    toggle->IsOn = number == Index;
    // Ignores whether the row went on or off, so the row already chosen closes the list too.
    toggle->Changed += [self = Weak<Dropdown>(this), number](bool) {
      const auto dropdown = self.Get();
      if (!dropdown) return;
      dropdown->Close();
      dropdown->Index = number;
    };
  }
}

void Dropdown::KeepOnScreen(SceneObject& list, const SceneObject& top) const {
  const auto corners = Box::Need(list).WorldCorners();
  const auto screen = Box::Of(top)->WorldCorners();
  constexpr float kMargin = 8 * Canvas::WorldScale;
  // With the list's lower edge at -30 and the margin's at 8, it rises by 38; a list that lies high
  // enough stays.
  const float below = screen[0].y + kMargin - corners[0].y;
  if (below > 0) list.SetPosition(list.Position() + glm::vec3(0, below, 0));
}

void Dropdown::Close() {
  if (!IsOpen()) return;
  Destroy(_open);
  _open->SetActive(false);
  _open = nullptr;
  if (ActiveAndEnabled()) Selection::Set(&Owner());
}

void Dropdown::Click(PointerEvent&) { Dropdown::Submit(); }
void Dropdown::Submit() {
  if (CanInteract()) Open();
}

void Dropdown::Validate() {
  if (!Label) Label = Owner().Find("Label");
  if (!List) List = Owner().Find("List");
  if (!Item && List) Item = List->Find("Item");
  if (!Item && List) Item = List->Find("Viewport/Content/Item");
}
void Dropdown::Awake() {
  Validate();
  _isAwake = true;
  if (List) List->SetActive(false);
  ShowChosen();
}
void Dropdown::OnDisable() {
  Close();
  Selectable::OnDisable();
}

void DropdownShade::Click(PointerEvent&) {
  if (Opener) Opener->Close();
}
