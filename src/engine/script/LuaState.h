#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/script/ScriptRights.h"
#include "engine/type/Value.h"

namespace detail {
struct Binding;
}

/// Runs Lua scripts, which see the public members of every described class. Functions that came from a state keep it
/// open: callbacks, bound globals and overrides.
class LuaState : public Object {
 public:
  /// Gives the text of a module that a script requires, or none when it does not know it.
  using Loader = std::function<std::optional<std::string>(const std::string& module)>;

  /// All that scripts from outside do is limited, also what they leave behind: functions in the place of methods,
  /// listeners, tasks. A state that runs for too long ends for good; one that replaces `before` goes on with its time.
  static Ref<LuaState> Create(const ScriptRights& rights = {}, const Ref<LuaState>& before = nullptr);
  /// Its scripts have run for too long or filled the memory: nothing of them runs any more.
  bool Ended() const;
  explicit LuaState(const ScriptRights& rights = {});
  ~LuaState() override;

  /// Loaders are asked in the order in which they were added.
  void AddLoader(Loader loader);
  /// Runs a text and gives what it returns. Throws LuaError, with the script's name, line and trace. A text from
  /// outside gets a limit of `steps`, after which it fails: a step is about one operation. The text sees the arguments
  /// as `...`.
  List Run(std::string_view text, const std::string& chunk = "chunk", int64_t steps = 0, const List& arguments = {});
  /// The text as a function, for a task: it may wait.
  ///   Task::Run(FromValue<Routine>(state->Load(text)));
  Value Load(std::string_view text, const std::string& chunk = "chunk");
  /// A global function as a callback that throws LuaError when it fails. Empty when there is no such global.
  ///   Medal = state->Global<int(int, float, float)>("CalcMedal");
  template <class Signature>
  Func<Signature> Global(const std::string& name) {
    return FromValue<Func<Signature>>(Global(name));
  }
  Value Global(const std::string& name);
  /// Lets go of what scripts no longer use and of destroyed objects; once a second is enough.
  void Tick();

 private:
  std::unique_ptr<detail::Binding> _binding;
};
