/*
 * Checks Base64 against known pairs in both directions, then with white space and with malformed
 * texts.
 */
#include <gtest/gtest.h>
#include <span>
#include <string>

#include "core/errors/Errors.h"
#include "support/bytes/Base64.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

std::string Decode(std::string_view text) { return std::string(AsText(FromBase64(text))); }

TEST(Base64, GoesBothWays) {
    for (const auto& [plain, text] : {std::pair<std::string, std::string>{"", ""},
                                      {"f", "Zg=="},
                                      {"fo", "Zm8="},
                                      {"foo", "Zm9v"},
                                      {"\xFB\xFF\xFE", "+//+"}}) {
        EXPECT_EQ(ToBase64(std::as_bytes(std::span(plain))), text);
        EXPECT_EQ(Decode(text), plain);
    }
    // White space is skipped even between the padding signs: "Zm9v" gives "foo" and "Zg==" gives
    // "f".
    EXPECT_EQ(Decode(" Zm9v\r\nZg = =\n"), "foof");
}

TEST(Base64, RefusesWhatIsNone) {
    // Padding must be complete and may stand only at the end, so "Zg" and "Zg==Zg==" both fail.
    for (const char* text :
         {"Z", "Zg", "Zg=", "Zg===", "Z===", "====", "Zg==Zg==", "Zm8=v", "Zm-v", "Zm9v\xC3"})
        EXPECT_THROW(FromBase64(text), FormatException) << text;
}

}  // namespace
}  // namespace Ovrin
