/*
 * Translates between Country values and two-letter codes through one table, in which a code's
 * position is the value of its country: "AD" is 0, "AE" is 1. The codes must therefore stand in
 * the order of the enumeration, and a new country needs an entry in both at the same place. The
 * table's size follows from Zimbabwe, which has to remain the last value.
 */
#include "backend/core/information/Country.h"

#include <algorithm>
#include <array>

#include "core/errors/Errors.h"
#include "support/text/LetterCase.h"

namespace OvrinNet::CountryHelper {

namespace {

// clang-format off
constexpr std::array<std::string_view, static_cast<std::size_t>(Country::Zimbabwe) + 1> IsoCodes{
    "AD", "AE", "AF", "AG", "AI", "AL", "AM", "AO", "AQ", "AR", "AS", "AT", "AU", "AW", "AX", "AZ", "BA",
    "BB", "BD", "BE", "BF", "BG", "BH", "BI", "BJ", "BL", "BM", "BN", "BO", "BQ", "BR", "BS", "BT", "BV",
    "BW", "BY", "BZ", "CA", "CC", "CD", "CF", "CG", "CH", "CI", "CK", "CL", "CM", "CN", "CO", "CR", "CU",
    "CV", "CW", "CX", "CY", "CZ", "DE", "DJ", "DK", "DM", "DO", "DZ", "EC", "EE", "EG", "EH", "ER", "ES",
    "ET", "FI", "FJ", "FK", "FM", "FO", "FR", "GA", "GB", "GD", "GE", "GF", "GG", "GH", "GI", "GL", "GM",
    "GN", "GP", "GQ", "GR", "GS", "GT", "GU", "GW", "GY", "HK", "HM", "HN", "HR", "HT", "HU", "ID", "IE",
    "IL", "IM", "IN", "IO", "IQ", "IR", "IS", "IT", "JE", "JM", "JO", "JP", "KE", "KG", "KH", "KI", "KM",
    "KN", "KP", "KR", "KW", "KY", "KZ", "LA", "LB", "LC", "LI", "LK", "LR", "LS", "LT", "LU", "LV", "LY",
    "MA", "MC", "MD", "ME", "MF", "MG", "MH", "MK", "ML", "MM", "MN", "MO", "MP", "MQ", "MR", "MS", "MT",
    "MU", "MV", "MW", "MX", "MY", "MZ", "NA", "NC", "NE", "NF", "NG", "NI", "NL", "NO", "NP", "NR", "NU",
    "NZ", "OM", "PA", "PE", "PF", "PG", "PH", "PK", "PL", "PM", "PN", "PR", "PS", "PT", "PW", "PY", "QA",
    "RE", "RO", "RS", "RU", "RW", "SA", "SB", "SC", "SD", "SE", "SG", "SH", "SI", "SJ", "SK", "SL", "SM",
    "SN", "SO", "SR", "SS", "ST", "SV", "SX", "SY", "SZ", "TC", "TD", "TF", "TG", "TH", "TJ", "TK", "TL",
    "TM", "TN", "TO", "TR", "TT", "TV", "TW", "TZ", "UA", "UG", "UM", "US", "UY", "UZ", "VA", "VC", "VE",
    "VG", "VI", "VN", "VU", "WF", "WS", "YE", "YT", "ZA", "ZM", "ZW",
};
// clang-format on

}  // namespace

// The view points into the constant table, so it stays valid for as long as the program runs.
std::string_view GetISO3166_1(Country country) {
    const auto index = static_cast<std::size_t>(country);
    // A negative value turns into a huge index in the cast above, so this one comparison catches
    // both ends.
    if (index >= IsoCodes.size()) throw ArgumentOutOfRangeException("country");
    return IsoCodes[index];
}

// Ignores case: "ae" is looked up as "AE", found at 1 and cast back to the country with that
// value. An unknown code, such as the three-letter "AND", gives none instead of an exception.
std::optional<Country> FromISO3166_1(std::string_view code) {
    const auto found = std::ranges::find(IsoCodes, ToUpper(code));
    if (found == IsoCodes.end()) return std::nullopt;
    return static_cast<Country>(found - IsoCodes.begin());
}

}  // namespace OvrinNet::CountryHelper
