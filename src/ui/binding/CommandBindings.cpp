/*
 * Looks up the method that a path names, keeps it from Bind to Unbind, and calls it for the
 * derived bindings. A method with parameters gets them as one list, which is read from the
 * template's texts at the first call and then reused, unless SetParams has put another in its
 * place.
 */
#include "ui/binding/CommandBindings.h"

#include "engine/text/Text.h"

namespace UIBinding {

void CommandBinding::Validate() {
  if (Path.empty()) Log::Error("Path Is Null \n" + HierarchyOf(Owner()));
}

void CommandBinding::Bind() {
  // A local view, since FindContext takes the slashes off it and Path has to stay whole for the
  // next bind.
  std::string_view name = Path;
  _command = BindingCore::FindCommand(FindContext(Owner(), name), name, _count);
}

void CommandBinding::Unbind() {
  BaseBinding::Unbind();
  _command = {};
}

bool FuncBinding::Ask() const { return !_command || _command.Call().To(false); }

/// A vector has to have all its numbers, or it is zero.
template <class V>
static Value ReadVector(std::string_view text) {
  // Brackets are optional. For a Vector3, "(1,2,3)" gives three parts and is read, while "1,2"
  // gives two and stays zero.
  if (text.starts_with('(') && text.ends_with(')')) text = text.substr(1, text.size() - 2);
  const auto parts = Split(text, ',');
  V vector(0);
  if (parts.size() == static_cast<size_t>(V::length())) {
    for (int i = 0; i < V::length(); i++) vector[i] = ParseNumber<float>(parts[i]).value_or(0);
  }
  return ToValue(vector);
}

static Value ReadParameter(const Parameter& parameter) {
  const std::string& text = parameter.Value;
  switch (parameter.Type) {
    case SupportType::Int:
      return FromValue<int>(text);
    case SupportType::Float:
      return FromValue<float>(text);
    case SupportType::String:
      return text;
    case SupportType::Vector2:
      return ReadVector<glm::vec2>(text);
    case SupportType::Vector3:
      return ReadVector<glm::vec3>(text);
    case SupportType::Vector4:
      return ReadVector<glm::vec4>(text);
  }
  return {};
}

void ParamsActionBinding::Call() {
  if (!_command) return;
  if (!_arguments) {
    List read;  // `_arguments` stays unset if one can't be read, so that each tap reports it
    for (const Parameter& parameter : Params) read.push_back(ReadParameter(parameter));
    _arguments = std::move(read);
  }
  Call(*_arguments);
}

void ParamsActionBinding::Call(List arguments) const {
  // The whole list travels as one value, because the method was looked up with an argument count
  // of 1.
  Value value = std::move(arguments);
  if (_command) _command.Call({&value, 1});
}

}  // namespace UIBinding
