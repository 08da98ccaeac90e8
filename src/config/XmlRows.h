#pragma once
#include <functional>
#include <string>

#include "engine/asset/Xml.h"

/// The rows of a design file that is written in XML. What fails while a row is read names the file and the row.
class XmlRows {
 public:
  /// Throws when there is no such file.
  explicit XmlRows(std::string file);

  /// Calls `read` for each child of the element. Rows are counted from 1.
  void Each(const Xml& element, const std::function<void(const Xml& row)>& read) const;

  const Xml Root;

 private:
  const std::string _file;
};
