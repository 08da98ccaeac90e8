#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/text/Text.h"

/// An element of an XML text, with everything in it:
///   const Xml missions = Xml::Parse(text);
///   for (const Xml& mission : missions.Children) ids.push_back(mission.Read<int>("id"));
class Xml {
 public:
  /// The root element. Throws FormatError with file, line, column and cause. Reads nothing but this text: entities that
  /// it declares itself stay as they are written.
  static Xml Parse(std::string_view text, std::string_view file = "XML");

  std::string Name;
  std::string Text;  // its own, without that of the children
  std::vector<std::pair<std::string, std::string>> Attributes;
  std::vector<Xml> Children;

  /// An attribute as a number, text or enumeration. Throws FormatError when it is absent or something else.
  template <class T = std::string>
  T Read(std::string_view attribute) const {
    const std::string* text = Find(attribute);
    auto value = text ? Value(*text).To<T>() : std::nullopt;
    if (!value) ThrowBadAttribute(attribute);
    return *std::move(value);
  }
  /// None when there is no such attribute.
  const std::string* Find(std::string_view attribute) const;
  /// The first child of this name; throws FormatError when there is none.
  const Xml& Child(std::string_view name) const;

 private:
  [[noreturn]] void ThrowBadAttribute(std::string_view attribute) const;
};
