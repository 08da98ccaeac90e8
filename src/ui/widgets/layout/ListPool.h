#pragma once
#include <memory>
#include <vector>

#include "engine/type/Error.h"
#include "engine/type/Func.h"

/// Keeps used objects, so that what is needed in every frame isn't made again each time. Main thread only.
template <class T>
class Pool {
 public:
  /// Both are optional, and get each element on its way out or back.
  explicit Pool(Action<T&> onGet = nullptr, Action<T&> onRecycle = nullptr)
      : _onGet(std::move(onGet)), _onRecycle(std::move(onRecycle)) {}

  std::shared_ptr<T> Get() {
    if (_stack.empty()) {
      _stack.push_back(std::make_shared<T>());
      Count++;
    }
    const auto element = std::move(_stack.back());
    _stack.pop_back();
    if (_onGet) _onGet(*element);
    return element;
  }
  /// Notices an element that comes back twice in a row.
  void Recycle(const std::shared_ptr<T>& element) {
    if (!_stack.empty() && _stack.back() == element) {
      throw Error("Internal error. Trying to destroy object that is already released to pool.");
    }
    if (_onRecycle) _onRecycle(*element);
    _stack.push_back(element);
  }
  /// Forgets all elements, also those that are in use.
  void Clear() {
    _stack.clear();
    Count = 0;
  }

  /// How many elements it has made.
  int Count = 0;
  int InactiveCount() const { return static_cast<int>(_stack.size()); }
  int ActiveCount() const { return Count - InactiveCount(); }

 private:
  const Action<T&> _onGet, _onRecycle;
  std::vector<std::shared_ptr<T>> _stack;
};

/// Empty lists that keep their memory:
///   const ListPool<Vertex>::Lent copy;  // goes back by itself
template <class T>
class ListPool {
 public:
  static std::shared_ptr<std::vector<T>> Get() { return _pool.Get(); }
  static void Recycle(const std::shared_ptr<std::vector<T>>& list) { _pool.Recycle(list); }

  /// A list for the time of a block.
  class Lent {
   public:
    Lent() = default;
    Lent(const Lent&) = delete;
    ~Lent() { Recycle(_list); }
    std::vector<T>& operator*() const { return *_list; }
    std::vector<T>* operator->() const { return _list.get(); }

   private:
    const std::shared_ptr<std::vector<T>> _list = Get();
  };

 private:
  static inline Pool<std::vector<T>> _pool{nullptr, [](std::vector<T>& list) { list.clear(); }};
};
