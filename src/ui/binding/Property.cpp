/*
 * Keeps a property's listeners in an immutable list behind an atomic pointer, and decides which
 * differences count as a change. Adding or removing a handler copies the list and swaps the
 * pointer, so a call in progress goes on with the list it loaded.
 */
#include "ui/binding/Property.h"

#include "engine/object/Maths.h"

namespace UIBinding {

template <class Change>
void ChangeEvent::Replace(Change change) {
  auto known = _handlers.load();
  std::shared_ptr<const Handlers> next;
  do {
    auto handlers = known ? *known : Handlers();
    // A failed swap reloads `known` and runs this again on a fresh copy, so `change` must touch
    // nothing but the list.
    change(handlers);
    next = handlers.empty() ? nullptr : std::make_shared<const Handlers>(std::move(handlers));
  } while (!_handlers.compare_exchange_weak(known, next));
}

void ChangeEvent::operator+=(Handler handler) {
  Replace([&](Handlers& handlers) { handlers.push_back(handler); });
}

void ChangeEvent::operator-=(const Handler& handler) {
  Replace([&](Handlers& handlers) {
    const auto last = std::find(handlers.rbegin(), handlers.rend(), handler);
    // A reverse iterator's base lies one past its element, hence the `next`.
    if (last != handlers.rend()) handlers.erase(std::next(last).base());
  });
}

void ChangeEvent::operator()(bool forceChange) const {
  const auto handlers = _handlers.load();
  if (!handlers) return;
  for (const Handler& handler : *handlers) handler(forceChange);
}

bool IsChange(float from, float to) { return !Approximately(from, to); }
bool IsChange(double from, double to) { return IsChange(static_cast<float>(from), static_cast<float>(to)); }
bool IsChange(glm::vec2 from, glm::vec2 to) { return IsChange(glm::vec3(from, 0), glm::vec3(to, 0)); }
bool IsChange(glm::vec3 from, glm::vec3 to) { return !Same(from, to); }
// The negated comparison makes a NaN count as a change.
bool IsChange(const glm::quat& from, const glm::quat& to) { return !(glm::dot(from, to) > 1 - 1e-6f); }
bool IsChange(const Color& from, const Color& to) {
  const glm::vec4 way = glm::vec4(from.r, from.g, from.b, from.a) - glm::vec4(to.r, to.g, to.b, to.a);
  return !(glm::dot(way, way) < 1e-10f);
}

}  // namespace UIBinding
