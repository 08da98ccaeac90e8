#pragma once
#include <concepts>
#include <cstddef>
#include <type_traits>
#include <utility>

template <class T>
class Ref;

/// Whether a U can be referred to as a T. `std::convertible_to` says the same, but costs far more for each class.
template <class U, class T>
concept RefersAs = requires(U* from, T* to) { to = from; };

/// The base of whatever outlives a call and is more than data: scene objects, components, profiles, rows, assets.
/// Objects belong to the main thread, are made with `New<T>()` and held by `Ref<T>`.
class Object {
 public:
  /// Whether callbacks keep their object alive. Components and pages say no: once they are gone, a callback to them
  /// does nothing.
  static constexpr bool HeldByCallbacks = true;

  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  int Id() const { return _id; }
  /// A destroyed object equals "none" in every reference, though its plain fields can still be read through one.
  bool Destroyed() const { return _destroyed; }
  /// Whether its destructor is running: references may still be made, but must not outlast it.
  bool Dying() const { return _dying; }

 protected:
  void MarkDestroyed() { _destroyed = true; }

 private:
  friend class RefBase;
  friend class WeakBase;
  friend class TreeCopy;
  void End();
  struct WeakCell {
    Object* object;
    int id;
    int holders;
  };

  int _id;
  int _holders = 1;  // the maker's reference, which `New` hands on
  bool _destroyed = false;
  bool _dying = false;
  mutable int _copyPlace = 0;  // among the objects that were last copied together with this one
  WeakCell* _weak = nullptr;   // made with the first weak reference
};

/// What all references share, whatever they refer to.
class RefBase {
 public:
  /// The object's id, also after its end: use it as a key. 0 when the reference was never set.
  int Id() const { return _object ? _object->Id() : 0; }
  /// The object, destroyed or not; for code that handles references of any type.
  Object* Held() const { return _object; }
  /// How many references hold the object, this one included.
  int Holders() const { return _object ? _object->_holders : 0; }
  /// Whether the object's memory is freed with this reference.
  bool IsOnlyHolder() const { return Holders() == 1; }
  void Clear() { RefBase().Swap(*this); }
  /// Lets the reference point to another object of the same class.
  void Redirect(Object* twin) {
    void* target = reinterpret_cast<char*>(twin) + (static_cast<char*>(_target) - reinterpret_cast<char*>(_object));
    RefBase(twin, target).Swap(*this);
  }

 protected:
  RefBase() = default;
  RefBase(Object* object, void* target) : _object(object), _target(target) {
    if (_object) ++_object->_holders;
  }
  RefBase(const RefBase& other) : RefBase(other._object, other._target) {}
  RefBase(RefBase&& other) noexcept { Swap(other); }
  RefBase& operator=(const RefBase&) = delete;
  ~RefBase() {
    if (_object && --_object->_holders == 0) _object->End();
  }

  void Swap(RefBase& other) noexcept {
    std::swap(_object, other._object);
    std::swap(_target, other._target);
  }
  /// Takes over the holder that a new object begins with.
  void Adopt(Object* object, void* target) {
    _object = object;
    _target = target;
  }
  bool Live() const { return _object && !_object->Destroyed(); }
  void* Target() const { return _target; }
  [[noreturn]] static void ThrowNull();

 private:
  Object* _object = nullptr;
  void* _target = nullptr;  // the object as the class or interface that the reference names
};

/// How one object holds another: counted, and equal to none as soon as the other is destroyed. In signatures and fields
/// a forward declaration of T is enough. T may be an interface that an object implements.
template <class T>
class Ref : public RefBase {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : RefBase(ObjectOf(target), target) {}
  template <class U>
    requires RefersAs<U, T>
  Ref(const Ref<U>& other) : RefBase(other.Held(), static_cast<T*>(other.HeldTarget())) {}
  /// From an object and the address where T lies in it; for code that knows T by its description only.
  Ref(Object* object, T* target) : RefBase(object, target) {}
  Ref(const Ref&) = default;
  Ref(Ref&& other) noexcept = default;
  Ref& operator=(Ref other) noexcept {
    Swap(other);
    return *this;
  }

  /// The object, or none when it is destroyed or was never set.
  T* Get() const { return Live() ? HeldTarget() : nullptr; }
  explicit operator bool() const { return Live(); }
  /// Reaches destroyed objects too, since their fields may still be read; throws NullReference when never set.
  T* operator->() const {
    if (!Target()) ThrowNull();
    return HeldTarget();
  }
  T& operator*() const { return *operator->(); }
  T* HeldTarget() const { return static_cast<T*>(Target()); }

  /// The same object as another of its classes or interfaces, or none.
  template <class U>
  Ref<U> As() const {
    return Ref<U>(dynamic_cast<U*>(Get()));
  }

 private:
  template <class U, class... A>
  friend Ref<U> New(A&&... arguments);

  static Object* ObjectOf(T* target) {
    if constexpr (std::is_base_of_v<Object, T>) {
      return target;
    } else {
      return dynamic_cast<Object*>(target);
    }
  }
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
  return (a ? a.Held() : nullptr) == (b ? b.Held() : nullptr);
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
  return !a;
}
template <class T, class U>
  requires RefersAs<const U, const T> || RefersAs<const T, const U>
bool operator==(const Ref<T>& a, U* b) {
  return a == Ref<U>(b);
}

/// Makes an object. Its first holder is the returned reference.
template <class T, class... A>
Ref<T> New(A&&... arguments) {
  T* made = new T(std::forward<A>(arguments)...);
  Ref<T> ref;
  ref.Adopt(made, made);
  return ref;
}

class WeakBase {
 public:
  int Id() const { return _cell ? _cell->id : 0; }
  /// The object as long as it is in memory, destroyed or not.
  Object* Held() const { return _cell ? _cell->object : nullptr; }

 protected:
  WeakBase() = default;
  explicit WeakBase(Object* object);
  WeakBase(const WeakBase& other) : _cell(other._cell) {
    if (_cell) ++_cell->holders;
  }
  WeakBase& operator=(const WeakBase& other);
  ~WeakBase() { Release(); }
  Object* Live() const {
    Object* object = Held();
    return object && !object->Destroyed() && !object->Dying() ? object : nullptr;
  }

 private:
  void Release() {
    if (_cell && --_cell->holders == 0 && !_cell->object) delete _cell;
  }

  Object::WeakCell* _cell = nullptr;
};

/// A reference that does not keep its object: for callbacks, bindings and back references.
template <class T>
class Weak : public WeakBase {
 public:
  Weak() = default;
  Weak(std::nullptr_t) {}
  Weak(const Ref<T>& target) : WeakBase(target.Held()), _target(target.HeldTarget()) {}
  template <class U>
    requires RefersAs<U, T>
  Weak(const Ref<U>& target) : Weak(Ref<T>(target)) {}
  Weak(T* target) : Weak(Ref<T>(target)) {}

  Ref<T> Get() const { return Live() ? Ref<T>(Live(), _target) : nullptr; }
  explicit operator bool() const { return Live(); }
  /// Throws NullReference once the object is gone.
  Ref<T> operator->() const { return Live() ? Get() : Ref<T>(nullptr); }

 private:
  T* _target = nullptr;
};

template <class T>
bool operator==(const Weak<T>& a, const Weak<T>& b) {
  return a.Get() == b.Get();
}
