/*
 * Calculates with amounts kept as whole units and a count of decimal places. Sums and comparisons
 * first bring both sides to the finer count, so they stay exact as long as the units fit 64 bits.
 */
#include "engine/base/decimal.h"

#include <algorithm>
#include <cstdlib>

#include "engine/base/read_text.h"
#include "engine/base/text.h"

namespace engine {

static int64_t PowerOfTen(int exponent) {
  int64_t power = 1;
  while (exponent-- > 0) power *= 10;
  return power;
}

static int64_t RoundedQuotient(int64_t amount, int64_t divisor) {
  const std::lldiv_t quotient = std::lldiv(amount, divisor);
  if (std::llabs(quotient.rem) * 2 < std::llabs(divisor)) return quotient.quot;
  // The sign comes from the operands, as the quotient may be 0: -5 by 10 gives -1.
  return quotient.quot + ((amount < 0) == (divisor < 0) ? 1 : -1);
}

// `wanted` may not be below `places`, since this only scales up.
int64_t Decimal::UnitsAt(int wanted) const { return units * PowerOfTen(wanted - places); }

bool Decimal::Read(std::string_view text, Decimal& value) {
  constexpr size_t longest = 18;  // So many digits always fit.
  text = Trimmed(text);
  const size_t point = std::min(text.find('.'), text.size());
  std::string digits(text.substr(0, point));
  if (point < text.size()) digits += text.substr(point + 1);
  int64_t units = 0;
  // Without this, ".-5" would lose its point and be read as "-5".
  const bool misplacedSign = text.find('-', 1) != std::string_view::npos;
  if (point + 1 == text.size() || misplacedSign || digits.size() > longest || !ReadNumber(digits, units)) return false;
  // "1.99" has its point at 1 and three digits, so it becomes 199 with 2 places.
  value = {units, int(digits.size() - point)};
  return true;
}

std::string Decimal::Text() const {
  std::string digits = std::to_string(std::llabs(units));
  // Leaves a digit before the point: 5 units with 2 places become "005", then "0.05".
  if (int(digits.size()) <= places) digits.insert(0, size_t(places) + 1 - digits.size(), '0');
  if (places > 0) digits.insert(digits.size() - size_t(places), ".");
  return units < 0 ? "-" + digits : digits;
}

double Decimal::ToDouble() const { return double(units) / double(PowerOfTen(places)); }

Decimal Decimal::Rounded(int most) const {
  return places <= most ? *this : Decimal(RoundedQuotient(units, PowerOfTen(places - most)), most);
}

Decimal Decimal::DividedBy(int64_t divisor, int most) const {
  const int fine = std::max(places, most);
  // Scales the amount or the divisor, so that it rounds only once. 10.00 by 4 with 2 places gives
  // 250 units, then 2.5 without the zero. The divisor may not be 0.
  Decimal result(RoundedQuotient(UnitsAt(fine), divisor * PowerOfTen(fine - most)), most);
  for (; result.places > 0 && result.units % 10 == 0; --result.places) result.units /= 10;
  return result;
}

Decimal Decimal::operator+(const Decimal& other) const {
  const int fine = std::max(places, other.places);
  return {UnitsAt(fine) + other.UnitsAt(fine), fine};
}

std::strong_ordering Decimal::operator<=>(const Decimal& other) const {
  const int fine = std::max(places, other.places);
  return UnitsAt(fine) <=> other.UnitsAt(fine);
}

}  // namespace engine
