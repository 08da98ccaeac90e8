#include "engine/asset/Options.h"

#include "engine/type/Error.h"
#include "engine/type/Type.h"

/// "SomeSwitch" is "--some-switch" on the command line.
static std::string OptionName(std::string_view field) {
  std::string name = "-";
  for (const char c : field) {
    if (std::isupper(c)) name += '-';
    name += static_cast<char>(std::tolower(c));
  }
  return name;
}

static const Field& FindOption(std::string_view word) {
  std::string known;
  for (const Field& field : TypeOf<Options>().Fields) {
    const std::string name = OptionName(field.Name);
    if (name == word) return field;
    known += " " + name;
  }
  throw ArgumentError("There is no option \"" + std::string(word) + "\". The options are" + known + ".");
}

Options Options::Read(std::span<char*> words) {
  Options options;
  for (size_t i = 0; i < words.size(); i++) {
    const std::string name = words[i];
    const Field& field = FindOption(name);
    if (field.Get(&options).Kind() == ValueKind::Bool) {
      field.Set(&options, true);
      continue;
    }
    if (++i == words.size()) throw ArgumentError("The option " + name + " needs a value.");
    try {
      field.Set(&options, words[i]);
    } catch (const InvalidCast&) {
      throw ArgumentError("The option " + name + " can't be \"" + words[i] + "\".");
    }
  }
  return options;
}
