#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// An exact amount such as a price. It keeps the decimal places that it was written with.
class Decimal {
 public:
  Decimal() = default;
  /// Decimal(199, 2) is 1.99.
  Decimal(int64_t units, int places = 0) : units(units), places(places) {}

  /// False when the text is no such amount; the value then stays as it was.
  static bool Read(std::string_view text, Decimal& value);
  std::string Text() const;
  double ToDouble() const;

  /// With so many decimal places at most; halves go away from zero.
  Decimal Rounded(int most) const;
  /// Rounded in the same way, and without needless zeros at its end.
  Decimal DividedBy(int64_t divisor, int most) const;
  Decimal operator*(int64_t factor) const { return {units * factor, places}; }
  Decimal operator+(const Decimal& other) const;
  Decimal operator-(const Decimal& other) const { return *this + other * -1; }
  /// 2 and 2.00 are equal.
  std::strong_ordering operator<=>(const Decimal& other) const;
  bool operator==(const Decimal& other) const { return *this <=> other == 0; }

 private:
  int64_t UnitsAt(int wanted) const;

  int64_t units = 0;
  int places = 0;
};

}  // namespace engine
