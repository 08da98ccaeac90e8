#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/type/Error.h"
#include "engine/type/Value.h"

/// Whether a broadcast fails when nobody listens.
enum class MessengerMode { DontRequireListener = 0, RequireListener = 1 };

namespace Messegers {
template <class... A>
using Callback = Action<A...>;
}

namespace detail {

class Chain;
/// The type of an event's listeners. Types of equal names take the same arguments.
struct CallbackType {
  std::string Name;  // "Callback<int,string>"
  int Count;         // of the arguments
  Ref<Chain> (*MakeChain)(const CallbackType& type);
};

/// The listeners of one event, in the order in which they were added. A broadcast holds the chain while it calls them.
/// Changes to a chain that is held go into a copy, which takes its place.
class Chain : public Object {
 public:
  explicit Chain(const CallbackType& type) : Type(&type) {}
  Ref<Chain> CopyAs(const CallbackType& type) const;

  virtual bool Empty() const = 0;
  virtual List Listeners() const = 0;
  virtual void Add(const Value& listener) = 0;
  virtual void Remove(const Value& listener) = 0;
  /// Removes listeners whose owner is gone.
  virtual void Tidy() = 0;

  const CallbackType* const Type;
};

/// F is a `Callback`, or a CallableRef as long as only scripts know the event.
template <class F>
class ChainOf : public Chain {
 public:
  using Chain::Chain;
  static Ref<Chain> Make(const CallbackType& type) { return New<ChainOf>(type); }

  bool Empty() const override { return Functions.empty(); }
  List Listeners() const override { return {Functions.begin(), Functions.end()}; }
  void Add(const Value& listener) override { Functions.push_back(FromValue<F>(listener)); }
  void Remove(const Value& listener) override {
    const auto last = std::find(Functions.rbegin(), Functions.rend(), FromValue<F>(listener));
    if (last != Functions.rend()) Functions.erase(std::next(last).base());
  }
  void Tidy() override {
    if constexpr (requires(F f) { f.Dead(); }) {
      std::erase_if(Functions, [](const F& function) { return function.Dead(); });
    }
  }

  std::vector<F> Functions;
};

/// How scripts write the type of an argument: "int", "string", "Tarn.PlaneInfo", "float[]".
std::string ArgumentName(const std::type_info& type);
template <class A>
std::string NameOfArgument(std::type_identity<A>) {
  return ArgumentName(typeid(A));
}
template <class A>
std::string NameOfArgument(std::type_identity<std::vector<A>>) {
  return NameOfArgument(std::type_identity<A>()) + "[]";
}
std::string CallbackName(const std::vector<std::string>& arguments);

template <class... A>
inline const CallbackType callbackType{CallbackName({NameOfArgument(std::type_identity<A>())...}), sizeof...(A),
                                       &ChainOf<Action<A...>>::Make};

/// Lets texts of any kind be looked up.
struct EventHash {
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
using EventTable = std::unordered_map<std::string, Ref<Chain>, EventHash, std::equal_to<>>;

void AddListener(std::string_view eventType, const CallbackType& type, const Value& listener);
void RemoveListener(std::string_view eventType, const CallbackType& type, const Value& listener);
/// None when there are no listeners; throws when they don't take these arguments.
Chain* FindListeners(std::string_view eventType, const CallbackType& type, MessengerMode mode);

}  // namespace detail

/// Where the event bus keeps its listeners.
class MessengerInternal {
 public:
  class BroadcastException : public Error {
    using Error::Error;
  };
  class ListenerException : public Error {
    using Error::Error;
  };
  static constexpr MessengerMode DefaultMode = MessengerMode::DontRequireListener;
  /// A name is there as long as somebody listens to it.
  static detail::EventTable EventTable;
};
