#include "backend/services/rules/ValidatorHelper.h"

#include <algorithm>

#include "support/text/IsLetterOrDigit.h"
#include "support/text/Text.h"

namespace OvrinNet::WebServices::ValidatorHelper {
namespace {

bool ContainsGamerId(std::u16string_view text) {
    constexpr std::size_t alias = 3;
    constexpr std::size_t tag = 4;
    const auto isWord = [](char16_t unit) { return unit == '_' || IsLetterOrDigit(unit); };
    const auto isDigit = [](char16_t unit) { return unit >= '0' && unit <= '9'; };
    for (std::size_t mark = alias; mark + tag < text.size(); ++mark) {
        if (text[mark] == '#' && std::ranges::all_of(text.substr(mark - alias, alias), isWord) &&
            std::ranges::all_of(text.substr(mark + 1, tag), isDigit))
            return true;
    }
    return false;
}

}  // namespace

void IsAccountIdValid(std::int64_t accountId, std::int64_t ownAccountId) {
    Require(accountId != ownAccountId,
            "Given account Id cannot be the same as the current user's account Id.");
    Require(accountId > 0, "Account Id {} is invalid.", accountId);
}

void IsGamerIdValid(std::string_view gamerId) {
    Require(ContainsGamerId(ToUtf16(gamerId)), "Gamer Id \"{}\" is invalid.", gamerId);
}

}  // namespace OvrinNet::WebServices::ValidatorHelper
