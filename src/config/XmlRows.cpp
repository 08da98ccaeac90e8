/*
 * Parses an XML design file on construction and walks the children of an element, adding file and
 * row to whatever standard exception the callback throws.
 */
#include "config/XmlRows.h"

#include "config/ConfigDataHelper.h"
#include "engine/type/Error.h"

static Xml ParseFile(const std::string& file) {
  const auto text = ConfigDataHelper::ReadFileContent(file);
  if (!text) throw FormatError(file + " is missing.");
  return Xml::Parse(*text, file);
}

// Root is declared before _file and so is initialized first. With the order swapped, ParseFile
// would get a name that was already moved away.
XmlRows::XmlRows(std::string file) : Root(ParseFile(file)), _file(std::move(file)) {}

void XmlRows::Each(const Xml& element, const std::function<void(const Xml& row)>& read) const {
  int number = 0;
  for (const Xml& row : element.Children) {
    number++;
    try {
      read(row);
    } catch (const std::exception& error) {
      throw FormatError(Format("{0}, row {1}: {2}", _file, number, error.what()));
    }
  }
}
