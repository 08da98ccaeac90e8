/*
 * Evaluates a filter while reading it, without building a tree: `Fits` starts `Any`, which joins
 * the results of `All` by OR, and `All` joins those of `One` by AND, so AND binds tighter. They
 * all eat from the same `Left`, and text that remains at the end is an error.
 */
#include "local/rooms/RoomFilter.h"

#include <cctype>

#include "engine/type/Error.h"

namespace {

struct Reader {
  std::string_view Left;
  const Dictionary& Properties;
  int Depth = 0;

  std::string_view Word() {
    while (Left.starts_with(' ')) Left.remove_prefix(1);
    size_t length = 0;
    while (length < Left.size() && (std::isalnum(static_cast<unsigned char>(Left[length])) || Left[length] == '_'))
      length++;
    if (length == 0 && !Left.empty()) length = 1;  // a sign
    const std::string_view word = Left.substr(0, length);
    Left.remove_prefix(length);
    return word;
  }
  bool Skip(std::string_view word) {
    const std::string_view before = Left;
    if (Word() == word) return true;
    Left = before;
    return false;
  }
  void Want(std::string_view word) {
    if (!Skip(word)) throw ArgumentError("A filter lacks \"" + std::string(word) + "\".");
  }

  // The next part is called on the left of `||`, since it has to be read even when the result is
  // already settled. `All` does the same with `&&`.
  bool Any() {
    bool fits = All();
    while (Skip("OR")) fits = All() || fits;
    return fits;
  }
  bool All() {
    bool fits = One();
    while (Skip("AND")) fits = One() && fits;
    return fits;
  }
  bool One() {
    // It never goes down again, so it counts all comparisons and brackets of a filter, which also
    // bounds the recursion.
    if (++Depth > 100) throw ArgumentError("A filter is too long.");
    if (!Skip("(")) {
      const std::string_view name = Word();
      Want("=");
      return Properties[name].Text() == Word();
    }
    const bool fits = Any();
    Want(")");
    return fits;
  }
};

}  // namespace

bool Fits(std::string_view filter, const Dictionary& properties) {
  if (filter.empty()) return true;
  Reader reader{filter, properties};
  const bool fits = reader.Any();
  if (!reader.Word().empty()) throw ArgumentError("A filter goes on behind its end.");
  return fits;
}
