#pragma once

class Component;
struct Type;

/// What the engine knows of a component's class, worked out when its first component joins an object.
struct ComponentClass {
  /// Throws ArgumentError when no header declares the class.
  static const ComponentClass& Of(const Component& component);

  const ::Type* Type;
  int Number;
  int LateOrder;
  /// Which walks of the frame it takes part in: those whose hook it declares.
  bool Starts, FixedUpdates, Updates, LateUpdates;
  bool TakesPart() const { return Starts || FixedUpdates || Updates || LateUpdates; }
};
