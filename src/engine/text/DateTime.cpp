#include "engine/text/DateTime.h"

#include <charconv>

#include "engine/text/Text.h"
#include "engine/type/Error.h"

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr int64_t kTicksPerDay = 86400 * DateTime::TicksPerSecond;
constexpr sys_days kFirstDay = std::chrono::year(1) / 1 / 1;
constexpr int64_t kEnd = (sys_days(std::chrono::year(10000) / 1 / 1) - kFirstDay).count() * kTicksPerDay;
constexpr int64_t kUnixStart = (sys_days() - kFirstDay).count() * kTicksPerDay;

/// Empty when there is no such moment.
static std::optional<DateTime> Make(int year, int month, int day, int hour, int minute, int second) {
  const year_month_day date = std::chrono::year(year) / month / day;
  const auto within = [](int v, int end) { return v >= 0 && v < end; };
  if (year < 1 || year > 9999 || !date.ok() || !within(hour, 24) || !within(minute, 60) || !within(second, 60))
    return {};
  const int64_t seconds = (hour * 60 + minute) * 60 + second;
  return DateTime((sys_days(date) - kFirstDay).count() * kTicksPerDay + seconds * DateTime::TicksPerSecond);
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const auto made = Make(year, month, day, hour, minute, second);
  if (!made) {
    throw ArgumentError(Format("The calendar has no {0:0000}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}.", year, month, day,
                               hour, minute, second));
  }
  Ticks = made->Ticks;
}

DateTime DateTime::FromUnix(double seconds) { return DateTime(kUnixStart).AddSeconds(seconds); }

// ---------------------------------------------------------------- reading

/// Whole numbers between separators: "10:30:00".
template <size_t N>
static std::optional<std::array<int, N>> ReadParts(std::string_view text, char separator, size_t needed = N) {
  const std::vector<std::string_view> parts = Split(text, separator);
  if (parts.size() < needed || parts.size() > N) return {};
  std::array<int, N> numbers{};
  for (size_t i = 0; i < parts.size(); i++) {
    const bool isNumber = parts[i].find_first_not_of("0123456789") == text.npos;
    if (parts[i].empty() || parts[i].size() > 4 || !isNumber) return {};
    std::from_chars(parts[i].data(), parts[i].data() + parts[i].size(), numbers[i]);
  }
  return numbers;
}

static std::optional<DateTime> Read(std::string_view text) {
  text = Trim(text);
  const size_t blank = std::min(text.find(' '), text.size());
  const std::string_view date = text.substr(0, blank);
  const auto parts = ReadParts<3>(date, date.find('/') == date.npos ? '-' : '/');
  const std::string_view time = Trim(text.substr(blank));
  const auto clock = time.empty() ? std::array<int, 3>{} : ReadParts<3>(time, ':', 2);
  if (!parts || !clock) return {};
  auto [year, month, day] = *parts;
  if (date.find_first_of("-/") < 3) {  // the year comes last
    std::tie(month, day, year) = std::tuple(year, month, day);
  }
  return Make(year, month, day, (*clock)[0], (*clock)[1], (*clock)[2]);
}

DateTime DateTime::Parse(std::string_view text) {
  const auto read = Read(text);
  if (!read) throw FormatError("\"" + std::string(text) + "\" is no date.");
  return *read;
}

Value ValueForm<DateTime>::Make(DateTime v) { return Record{&typeid(DateTime), std::make_shared<DateTime>(v)}; }

std::optional<DateTime> ValueForm<DateTime>::Read(const Value& value) {
  if (const auto* text = value.Peek<std::string>()) return ::Read(*text);
  const auto* record = value.Peek<Record>();
  if (!record || *record->Class != typeid(DateTime)) return {};
  return *static_cast<const DateTime*>(record->Data.get());
}

// ---------------------------------------------------------------- parts

static year_month_day DayOf(const DateTime& date) { return kFirstDay + days(date.Ticks / kTicksPerDay); }
static int SecondsOf(const DateTime& date) { return date.Ticks % kTicksPerDay / DateTime::TicksPerSecond; }

int DateTime::Year() const { return static_cast<int>(DayOf(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DayOf(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DayOf(*this).day())); }
int DateTime::Hour() const { return SecondsOf(*this) / 3600; }
int DateTime::Minute() const { return SecondsOf(*this) / 60 % 60; }
int DateTime::Second() const { return SecondsOf(*this) % 60; }
int DateTime::DayOfWeek() const { return (Ticks / kTicksPerDay + 1) % 7; }  // the first day was a Monday
int DateTime::DayOfYear() const { return (Ticks - DateTime(Year(), 1, 1).Ticks) / kTicksPerDay + 1; }
DateTime DateTime::Date() const { return DateTime(Ticks - Ticks % kTicksPerDay); }

// ---------------------------------------------------------------- arithmetic

DateTime DateTime::AddSeconds(double seconds) const {
  // Whole seconds and fractions are added apart, since all ticks together are more than a double can count.
  const double whole = std::floor(seconds);
  const double ticks = Ticks + whole * TicksPerSecond;
  if (!(ticks >= 0 && ticks < kEnd)) {
    throw ArgumentError(ToString() + " and " + NumberText(seconds) + " seconds is beyond the calendar.");
  }
  return DateTime(Ticks + static_cast<int64_t>(whole) * TicksPerSecond +
                  std::llround((seconds - whole) * TicksPerSecond));
}

double DateTime::SecondsSince(DateTime earlier) const {
  return static_cast<double>(Ticks - earlier.Ticks) / TicksPerSecond;
}
double DateTime::ToUnix() const { return SecondsSince(DateTime(kUnixStart)); }

// ---------------------------------------------------------------- text

std::string DateTime::ToString(std::string_view pattern) const {
  const std::pair<std::string_view, int> parts[] = {
      {"yyyy", Year()}, {"MM", Month()},  {"dd", Day()}, {"HH", Hour()}, {"hh", (Hour() + 11) % 12 + 1},
      {"mm", Minute()}, {"ss", Second()},
  };
  std::string text;
  while (!pattern.empty()) {
    const auto* part = std::ranges::find_if(parts, [&](const auto& known) { return pattern.starts_with(known.first); });
    if (part == std::end(parts)) {
      text += pattern.front();
      pattern.remove_prefix(1);
    } else {
      std::string number = std::to_string(part->second);
      text += std::string(part->first.size() - number.size(), '0') + number;
      pattern.remove_prefix(part->first.size());
    }
  }
  return text;
}
