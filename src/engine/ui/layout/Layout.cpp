/*
 * Collects boxes whose layout is out of date and works through them. Mark queues the outermost
 * group of a chain; Run then handles the width of that whole tree before its height. For each axis
 * Measure goes from the inside out and Arrange from the outside in. Ask merges what an object's
 * components report.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/type/Log.h"
#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"

// Weak, so that waiting keeps no box alive; Run skips those that are gone.
static auto& pending = *new std::vector<Weak<Box>>;
static Box* current = nullptr;  // what is being laid out

void Layout::Mark(Box& box) {
  Box* root = box._layout || box._fitter ? &box : nullptr;
  // The climb ends at the first outer box without a group, so groups beyond such a gap aren't
  // reached.
  for (Box* outer = box.Outer(); outer && outer->_layout; outer = outer->Outer()) root = outer;
  // A box waits at most once, and changes that a pass makes to its own tree don't queue it again.
  if (!root || root->_waits || root == current) return;
  root->_waits = true;
  pending.push_back(root);
  // During a pass this stays false, so a Finish from within doesn't start a second Run; the
  // running loop reaches the new entry itself.
  _isPending = !current;
}

void Layout::MarkObjectOf(const Component& component) {
  if (Box* box = component.HasOwner() ? Box::Of(component.Owner()) : nullptr) Mark(*box);
}

void Layout::Run() {
  _isPending = false;
  // Sizes decided here may change groups further inside, which then wait in turn.
  size_t done = 0;
  for (constexpr size_t kMost = 100'000; done < pending.size() && done < kMost; done++) {
    const Ref<Box> box = pending[done].Get();
    if (!box) continue;
    // Cleared before the work, so that the layout of a later box can queue this one again.
    box->_waits = false;
    if (!box->Owner().Active()) continue;  // the box is marked again when it is switched on
    current = box.Get();
    try {
      for (const int axis : {0, 1}) {
        Measure(*box, axis);
        Arrange(*box, axis);
      }
    } catch (...) {
      Log::CurrentException("The layout of \"" + box->Owner().Name + "\"");
    }
    current = nullptr;
  }
  if (done < pending.size()) Log::Error("Some layout groups change each other's size without end.");
  // Boxes left over must lose their flag, or Mark would pass them over from then on.
  for (; done < pending.size(); done++) {
    if (const Ref<Box> box = pending[done].Get()) box->_waits = false;
  }
  pending.clear();
}

std::vector<Ref<SceneObject>> Layout::Waiting() {
  std::vector<Ref<SceneObject>> waiting;
  for (const auto& box : pending) {
    if (box) waiting.emplace_back(&box->Owner());
  }
  return waiting;
}

// ---------------------------------------------------------------- one group with those inside it

static bool IsPartOfLayout(const Box& box, const LayoutGroup* layout, const ContentFitter* fitter) {
  return box.Owner().Active() && (layout || fitter);
}

void Layout::Measure(Box& box, int axis) {
  if (!box._layout) return;
  // Inner groups come first, because the outer one may ask for the sizes they store here.
  for (Box* inner : box._layout->Children()) {
    if (IsPartOfLayout(*inner, inner->_layout, inner->_fitter)) Measure(*inner, axis);
  }
  box._layout->_wanted[axis] = box._layout->Measure(axis);
}

void Layout::Arrange(Box& box, int axis) {
  // The fitter goes first: the group's Arrange reads the box's own size.
  if (box._fitter) {
    if (const auto size = box._fitter->SizeFor(axis)) {
      box.SetSize(axis, *size);
      box.Place();
    }
  }
  if (!box._layout) return;
  box._layout->Arrange(axis);
  for (Box* inner : box._layout->Children()) {
    if (IsPartOfLayout(*inner, inner->_layout, inner->_fitter)) Arrange(*inner, axis);
  }
}

LayoutSize Layout::Ask(const Box& box, int axis) {
  LayoutSize size;
  const SceneObject& owner = box.Owner();
  for (const auto& part : owner.GetAll<HasLayoutSize>()) {
    const LayoutSize asked = part->AskSize(axis);
    size.Min = std::max(size.Min, asked.Min);
    size.Preferred = std::max(size.Preferred, asked.Preferred);
    size.Flexible = std::max(size.Flexible, asked.Flexible);
  }
  if (const auto element = owner.Get<LayoutElement>(); element && element->Enabled()) {
    // A negative value keeps what the components asked for; 0 does replace it.
    const auto use = [](float wanted, float& value) {
      if (wanted >= 0) value = wanted;
    };
    use(axis == 0 ? element->MinWidth : element->MinHeight, size.Min);
    use(axis == 0 ? element->PreferredWidth : element->PreferredHeight, size.Preferred);
    use(axis == 0 ? element->FlexibleWidth : element->FlexibleHeight, size.Flexible);
  }
  size.Preferred = std::max(size.Preferred, size.Min);
  return size;
}
