#include "engine/asset/Xml.h"

#include <pugixml.hpp>

#include "engine/type/Error.h"

/// Texts nested deeper are refused: code that walks through them could overflow the stack.
constexpr int kDeepest = 256;

namespace {

struct Source {
  std::string_view Text;
  std::string_view File;

  [[noreturn]] void Throw(ptrdiff_t offset, std::string_view cause) const {
    throw FormatError(Format("{0}, {1}: {2}", File, PlaceOf(Text, offset), cause));
  }
};

}  // namespace

static Xml Element(const pugi::xml_node& node, const Source& source, int depth) {
  if (depth > kDeepest) source.Throw(node.offset_debug(), "Too many elements in each other.");
  Xml element;
  element.Name = node.name();
  for (const pugi::xml_attribute& attribute : node.attributes()) {
    element.Attributes.emplace_back(attribute.name(), attribute.value());
  }
  for (const pugi::xml_node& child : node.children()) {
    if (child.type() == pugi::node_element) {
      element.Children.push_back(Element(child, source, depth + 1));
    } else {
      element.Text += child.value();
    }
  }
  return element;
}

Xml Xml::Parse(std::string_view text, std::string_view file) {
  const Source source{text, file};
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  if (!result) source.Throw(result.offset, std::string(result.description()) + ".");
  const pugi::xml_node root = document.document_element();
  if (!root) source.Throw(0, "There is no element.");
  if (const pugi::xml_node second = root.next_sibling()) {
    source.Throw(second.offset_debug(), "Something stands behind the root element.");
  }
  return Element(root, source, 1);
}

const std::string* Xml::Find(std::string_view attribute) const {
  const auto found = std::ranges::find(Attributes, attribute, &std::pair<std::string, std::string>::first);
  return found == Attributes.end() ? nullptr : &found->second;
}

const Xml& Xml::Child(std::string_view name) const {
  const auto found = std::ranges::find(Children, name, &Xml::Name);
  if (found == Children.end()) throw FormatError(Format("The element \"{0}\" has no child \"{1}\".", Name, name));
  return *found;
}

void Xml::ThrowBadAttribute(std::string_view attribute) const {
  const std::string* text = Find(attribute);
  if (!text) throw FormatError(Format("The element \"{0}\" has no attribute \"{1}\".", Name, attribute));
  throw FormatError(Format("The attribute \"{1}\" of the element \"{0}\" can't be \"{2}\".", Name, attribute, *text));
}
