#include "dev/Faults.h"
#include "dev/Tap.h"
#include "engine/object/Scene.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/EmptyGraphic.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/text/Text.h"

namespace {

constexpr float kSlack = 6;  // so far letters may touch anything

/// A text or a picture that a page shows now.
struct Drawn {
  const SceneObject* Object;
  const Text* Label;  // none for pictures
  float Alpha;
  std::vector<Rect> Areas;  // the letters of each line, or the picture
};

Rect Common(const Rect& a, const Rect& b) { return {glm::max(a.Min, b.Min), glm::min(a.Max, b.Max)}; }
bool IsVisible(const Rect& area) { return area.Size().x > kSlack && area.Size().y > kSlack; }
bool Holds(const Rect& area, const Rect& inner) {
  const Rect most{area.Min - kSlack, area.Max + kSlack};
  return Common(most, inner) == inner;
}

class PageLook {
 public:
  explicit PageLook(const SceneObject& page) : _page(page) {
    Collect(page, {glm::vec2(-INFINITY), glm::vec2(INFINITY)});
    for (size_t i = 0; i < _drawn.size(); i++) {
      for (size_t j = 0; j < _drawn.size(); j++) {
        // Two texts are compared once.
        if (i != j && _drawn[i].Label && (i < j || !_drawn[j].Label)) Compare(i, j);
      }
    }
  }
  std::vector<std::string> Faults;

 private:
  /// An area of an object in the page's space, where all pages have the same units.
  Rect Place(const SceneObject& object, const Rect& area) const {
    const auto move = [&](glm::vec2 point) { return glm::vec2(_page.PointToLocal(object.PointToWorld({point, 0}))); };
    const glm::vec2 one = move(area.Min), other = move(area.Max);
    return {glm::min(one, other), glm::max(one, other)};
  }

  /// Collects what is drawn, in this order.
  void Collect(const SceneObject& object, Rect clip) {
    const Box* box = Box::Of(object);
    if (!object.Active() || !box) return;
    if (box->Group() && box->Group()->Alpha < 1) return;  // on its way in or out
    const auto graphic = object.Get<Graphic>();
    if (graphic && graphic->ActiveAndEnabled() && !graphic->Culled) Add(object, *graphic, clip);
    const auto mask = object.Get<Mask>();
    if (mask && mask->ActiveAndEnabled()) clip = Common(clip, Place(object, box->Area()));
    for (int i = 0; i < object.ChildCount(); i++) Collect(object.Child(i), clip);
  }

  void Add(const SceneObject& object, const Graphic& graphic, const Rect& clip) {
    Drawn drawn{&object, dynamic_cast<const Text*>(&graphic), graphic.Color->a, {}};
    if (drawn.Alpha < 0.1f || dynamic_cast<const EmptyGraphic*>(&graphic)) return;
    const Rect area = graphic.Box().Area();
    const auto show = [&](const Rect& part) {
      const Rect seen = Common(Place(object, part), clip);
      if (IsVisible(seen)) drawn.Areas.push_back(seen);
    };
    if (!drawn.Label) {
      show(area);
    } else {
      const TextBlock& block = drawn.Label->Block();
      for (const TextBlock::Line& line : block.Lines) {
        const glm::vec2 start(line.TopLeft.x, line.TopLeft.y - TextBlock::Baseline * block.Style.Size);
        show({start, start + glm::vec2(line.Width, 0.7f * block.Style.Size)});  // most letters are no higher
      }
      const glm::vec2 missing = block.Size - area.Size();
      const bool isCut = (missing.x > 8 && !drawn.Label->Wrap) || missing.y > 16 || block.CutsWord;
      if (isCut && !drawn.Areas.empty()) Faults.push_back(NameOf(drawn) + " is too long for its place.");
    }
    if (!drawn.Areas.empty()) _drawn.push_back(std::move(drawn));
  }

  void Compare(size_t i, size_t j) {
    const Drawn &text = _drawn[i], &other = _drawn[j];
    if (IsCramped(text, other)) Faults.push_back(NameOf(text) + " touches the edge of its button.");
    if (!other.Label && !IsObstacle(other, text)) return;
    for (const Rect& letters : text.Areas) {
      for (const Rect& area : other.Areas) {
        const Rect both = Common(letters, area);
        if (!IsVisible(both) || IsCovered(std::min(i, j), std::max(i, j), both.Center())) continue;
        if (!other.Label && i > j && Holds(area, letters)) continue;  // it stands on the picture
        return Faults.push_back(NameOf(text) + " lies over " + NameOf(other) + ".");
      }
    }
  }

  /// Whether the label of a button reaches the edge of the button's picture. Where a list cuts both, the picture goes
  /// on.
  bool IsCramped(const Drawn& text, const Drawn& picture) const {
    constexpr float kMargin = 4;
    if (picture.Label || !picture.Object->Get<Selectable>()) return false;
    Ref<SceneObject> ground = text.Object->Parent();  // or it stands on a badge
    while (ground && !ground->Get<Graphic>()) ground = ground->Parent();
    if (ground.Get() != picture.Object) return false;
    const Rect button = Place(*picture.Object, Box::Of(*picture.Object)->Area()), &letters = text.Areas.front();
    const Rect inside{button.Min + glm::vec2(kMargin, 0), button.Max - glm::vec2(kMargin, 0)};
    return letters.Min.x < inside.Min.x || letters.Max.x > inside.Max.x;
  }

  /// Icons, and controls that the text doesn't belong to. Large ones are covers for all that lies below.
  static bool IsObstacle(const Drawn& picture, const Drawn& text) {
    const glm::vec2 size = picture.Areas.front().Size();
    if (std::max(size.x, size.y) > 800) return false;
    const bool isIcon = std::min(size.x, size.y) > 20 && std::max(size.x, size.y) <= 72;
    const auto control = picture.Object->GetInParents<Selectable>();
    return isIcon || (control && !IsBelow(*text.Object, control->Owner()));
  }
  /// Something between the two hides the lower one there.
  bool IsCovered(size_t lower, size_t upper, glm::vec2 place) const {
    return std::any_of(_drawn.begin() + lower + 1, _drawn.begin() + upper, [&](const Drawn& between) {
      return !between.Label && between.Alpha > 0.6f && between.Areas.front().Contains(place);
    });
  }

  std::string NameOf(const Drawn& drawn) const {
    std::string path;
    for (const SceneObject* at = drawn.Object; at != &_page; at = at->Parent().Get()) path = "/" + at->Name + path;
    path = _page.Name + path;
    return drawn.Label ? "\"" + drawn.Label->Content.Get() + "\" (" + path + ")" : path;
  }

  const SceneObject& _page;
  std::vector<Drawn> _drawn;
};

}  // namespace

std::vector<std::string> Faults::MisplacedTexts() {
  std::vector<std::string> faults;
  const auto pages = FindObject("Canvas/UIParent");
  for (int i = 0; pages && i < pages->ChildCount(); i++) {
    for (const std::string& fault : PageLook(pages->Child(i)).Faults) faults.push_back(fault);
  }
  return faults;
}
