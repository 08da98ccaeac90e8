#include "engine/type/Object.h"

#include <atomic>

#include "engine/type/Error.h"

static std::atomic<int> lastId = 0;  // the services have threads with objects of their own

Object::Object() : _id(++lastId) {}

Object::~Object() {
  if (!_weak) return;
  _weak->object = nullptr;
  if (_weak->holders == 0) delete _weak;
}

void Object::End() {
  _dying = true;
  _holders = 1;  // what the destructor calls may hold the object for a while
  delete this;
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
