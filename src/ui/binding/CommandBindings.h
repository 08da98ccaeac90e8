#pragma once
#include "ui/binding/BaseBinding.h"

// The families of bindings that call the view model when the player does something.

namespace UIBinding {

/// Knows a method of the view model.
class CommandBinding : public BaseBinding {
 public:
  explicit CommandBinding(int argumentCount) : _count(argumentCount) {}

  std::string Path;

  void Validate() override;

 protected:
  void Bind() override;
  void Unbind() override;

  BoundCommand _command;

 private:
  const int _count;
};

/// void F()
class ActionBinding : public CommandBinding {
 public:
  ActionBinding() : CommandBinding(0) {}
};

/// bool F(): its answer can veto.
class FuncBinding : public CommandBinding {
 public:
  FuncBinding() : CommandBinding(0) {}

 protected:
  /// True also while nothing is bound.
  bool Ask() const;
};

enum class SupportType { Int, Float, String, Vector3, Vector2, Vector4 };

/// One argument, as templates write it.
struct Parameter {
  SupportType Type = SupportType::Int;
  std::string Value;
};

/// void F(const List& arguments)
class ParamsActionBinding : public CommandBinding {
 public:
  ParamsActionBinding() : CommandBinding(1) {}

  std::vector<Parameter> Params;
  /// Sets arguments in place of those that the template names.
  void SetParams(List arguments) { _arguments = std::move(arguments); }

 protected:
  void Call();
  void Call(List arguments) const;

 private:
  std::optional<List> _arguments;
};

}  // namespace UIBinding
