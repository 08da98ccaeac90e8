#pragma once

/// Where something stands and how it is turned, as it travels between clients and room server.
struct CoordType {
  static void Register();
};
/// The numbers of units and weapons, and the flags. Each record has a fixed length and its fields in a fixed order.
struct CustomTypes {
  static void Register();
};
