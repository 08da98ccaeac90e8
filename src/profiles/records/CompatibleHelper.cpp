/*
 * Translates textual codes of planes and weapons into numeric ids by a linear search through two
 * constant tables. Both public lookups share one Find and differ only in the table and in the id
 * that stands in for an unknown name.
 */
#include "profiles/records/CompatibleHelper.h"

#include "profiles/planes/PlaneProfile.h"

using Id = std::pair<std::string_view, int>;

// The spelling has to match exactly, with case and hyphens: "MiG25A" is found, but "MIG25A" ends
// at the base plane. Stored data uses these codes, so changing one here cuts off the players who
// still have it.
static constexpr Id kPlanes[] = {
    {"J7", 101},     {"A10", 102},   {"F4", 103},      {"MIRAGE", 104}, {"J10", 105},     {"F16", 106},
    {"J5", 107},     {"MIG19", 108}, {"HARRIER", 109}, {"Q5", 110},     {"IAI", 111},     {"BUCCANEER", 112},
    {"EL", 113},     {"EA6B", 114},  {"F4A", 115},     {"MiG25A", 116}, {"SAAB35B", 117}, {"J7A", 118},
    {"A10A", 119},   {"F35", 201},   {"F14", 202},     {"SU27", 203},   {"TYPHOON", 204}, {"RAFALE", 205},
    {"IDF", 206},    {"SU37", 207},  {"F14-2", 208},   {"J8", 209},     {"TORNADO", 210}, {"JH7", 211},
    {"X29", 212},    {"F117", 213},  {"B2A", 214},     {"F14D", 215},   {"J10B", 216},    {"Mig-29A", 217},
    {"SAB39", 218},  {"F16D", 219},  {"F22", 301},     {"F15", 302},    {"FA18", 303},    {"F16XL", 304},
    {"SU47", 305},   {"KFX", 306},   {"T50", 307},     {"F15-2", 308},  {"X31", 309},     {"SR71", 310},
    {"JF17", 311},   {"F15S", 312},  {"J10C", 313},    {"ATD-X", 314},  {"Su-35A", 315},  {"J16", 316},
    {"TU22M", 317},  {"YF-23", 401}, {"J15", 402},     {"J31", 403},    {"J31S", 404},    {"MIG144", 405},
    {"J15-2", 406},  {"J20", 407},   {"J20S", 408},    {"F2201", 409},  {"F20X", 410},    {"SR72", 411},
    {"FA-Y37", 412}, {"F22-2", 413}, {"J20-2", 414},   {"F35-K", 415},  {"F22-K", 416},   {"H20", 417}};

static constexpr Id kWeapons[] = {{"STDM", 11}, {"HACM", 12}, {"HVWM", 13}, {"QAAM", 14}, {"XMAA", 15},
                                  {"AGUN", 21}, {"BGUN", 22}, {"CGUN", 23}, {"DGUN", 24}, {"EGUN", 25},
                                  {"MG1", 31},  {"MG2", 32},  {"MG3", 33},  {"MG4", 34},  {"MG5", 35}};

// Compares only the name of each pair, through the projection, and takes the first match. An empty
// name matches nothing and gives `otherwise`.
static int Find(std::span<const Id> ids, std::string_view name, int otherwise) {
  const auto found = std::ranges::find(ids, name, &Id::first);
  return found == ids.end() ? otherwise : found->second;
}

// The caller gets no sign that a code was unknown.
int CompatibleHelper::PlaneCode2Id(const std::string& planeCode) {
  return Find(kPlanes, planeCode, PlaneProfile::BASE_PLANE);
}
int CompatibleHelper::WeaponName2Id(const std::string& weaponName) { return Find(kWeapons, weaponName, 0); }
