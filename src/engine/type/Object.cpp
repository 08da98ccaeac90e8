#include "engine/type/Object.h"

#include "engine/type/Error.h"

static int lastId = 0;

Object::Object() : _id(++lastId) {}

static std::unordered_set<Object*>& DestroyedButHeld() {
  static auto* objects = new std::unordered_set<Object*>;  // never destroyed itself: objects may end after `main`
  return *objects;
}

void Object::MarkDestroyed() {
  if (!_destroyed) DestroyedButHeld().insert(this);
  _destroyed = true;
}

std::vector<Ref<Object>> Object::AllDestroyed() { return {DestroyedButHeld().begin(), DestroyedButHeld().end()}; }

Object::~Object() {
  if (_destroyed) DestroyedButHeld().erase(this);
  if (!_weak) return;
  _weak->object = nullptr;
  if (_weak->holders == 0) delete _weak;
}

void RefBase::ThrowNull() { throw NullReference("A reference was used that is not set."); }

WeakBase::WeakBase(Object* object) {
  if (!object) return;
  if (!object->_weak) object->_weak = new Object::WeakCell{object, object->Id(), 0};
  _cell = object->_weak;
  ++_cell->holders;
}

WeakBase& WeakBase::operator=(const WeakBase& other) {
  if (other._cell) ++other._cell->holders;
  Release();
  _cell = other._cell;
  return *this;
}
