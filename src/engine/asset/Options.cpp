#include "engine/asset/Options.h"

#include <fmt/format.h>

#include "engine/type/Error.h"
#include "engine/type/Type.h"

static constexpr struct Line {
  std::string_view Field;
  std::string_view Value;  // what follows the option; empty for a switch
  std::string_view Help;
} lines[] = {
    {"Headless", "", "open no window; each frame counts as 1/60 s"},
    {"Fast", "", "the same, as fast as it goes; only pictures that somebody asks for are drawn"},
    {"Size", "WIDTHxHEIGHT", "the picture's size in pixels"},
    {"Frames", "NUMBER|uneven", "without a window: so many frames a second, or as uneven as a busy machine's"},
    {"Seconds", "NUMBER", "end after this time, as frames count it"},
    {"Shot", "FILE.png", "write the last picture"},
    {"Lua", "FILE", "run this script in the client; when it fails, so does the client"},
    {"Library", "FILE", "a script to run before it, with what others share"},
    {"Seed", "NUMBER", "begin the random numbers here, to play the same again"},
    {"Content", "FOLDER", "first pack what has changed in this folder"},
    {"Shipped", "FOLDER", "where the packed content lies"},
    {"Writable", "FOLDER", "where settings and installed content are kept"},
    {"Cache", "FOLDER", "where downloads are kept while they last"},
    {"Platform", "NAME", "whose content is used"},
    {"Network", "true|false", "whether the client thinks that there is a network"},
    {"Settings", "FILE", "fields of the content's settings that differ today, as JSON: the addresses of the servers"},
    {"Store", "NAME", "whose accounts and pages count: Official, AppStore, GooglePlay, China or Amazon"},
    {"Pace", "FILE", "keep in step with the other fast clients that share it"},
    {"Help", "", "show this list"},
};

/// "SomeSwitch" is "--some-switch" on the command line.
static std::string OptionName(std::string_view field) {
  std::string name = "-";
  for (const char c : field) {
    if (std::isupper(c)) name += '-';
    name += static_cast<char>(std::tolower(c));
  }
  return name;
}

Options Options::Read(std::span<char*> words) {
  Options options;
  for (size_t i = 0; i < words.size(); i++) {
    const std::string name = words[i];
    const auto line = std::ranges::find(lines, name, [](const Line& known) { return OptionName(known.Field); });
    if (line == std::end(lines)) {
      throw ArgumentError("There is no option \"" + name + "\". The option --help shows them all.");
    }
    const Field& field = *FindField(TypeOf<Options>(), &options, line->Field).Member;
    if (line->Value.empty()) {
      field.Set(&options, true);
      continue;
    }
    if (++i == words.size()) throw ArgumentError(fmt::format("The option {} needs a value: {}.", name, line->Value));
    try {
      field.Set(&options, words[i]);
    } catch (const InvalidCast&) {
      throw ArgumentError(fmt::format("The option {} can't be \"{}\": it takes {}.", name, words[i], line->Value));
    }
  }
  return options;
}

std::string Options::List() {
  std::string text;
  for (const Line& line : lines) {
    text += fmt::format("  {:<22} {}\n", fmt::format("{} {}", OptionName(line.Field), line.Value), line.Help);
  }
  return text;
}
