/*
 * Rewrites a tree of values into a new one in which each short text has become what it stands for.
 * The first characters of a text decide, and it may turn into an object, a number or another text;
 * keys have to stay texts, so they go through ExpandKey alone. Results are not expanded again.
 * UidOf, NoteAsset and NoteText must be set before a shorthand needs them, since calling an empty
 * std::function throws.
 */
#include "content/reader/Shorthands.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/constants/AbilityTags.h"
#include "data/time/TimeUtil.h"
#include "support/bytes/Hex.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

/// Takes the start off the text if it has it.
bool Take(std::string_view& text, std::string_view start) {
    // The text is left alone unless it matches, so calls can be tried one after another on the
    // same view.
    if (!text.starts_with(start)) return false;
    text.remove_prefix(start.size());
    return true;
}

LooseValue ColorOf(std::string_view digits) {
    const auto bytes = FromHex(digits);
    // Three bytes are six digits: "ff8000" gives red 1.0, green 128 / 255 or about 0.502, and blue
    // 0.
    if (bytes.size() != 3) throw FormatException(fmt::format("\"{}\" is no colour.", digits));
    const auto share = [&](std::size_t index) { return std::to_integer<int>(bytes[index]) / 255.0; };
    return LooseMap{{"red", share(0)}, {"green", share(1)}, {"blue", share(2)}, {"alpha", 1.0}};
}

LooseValue FormulaOf(std::string_view equation, std::string_view type) {
    return LooseMap{{"formula", LooseMap{{"equationString", equation}, {"type", type}}}};
}

/// As in "+3d" or "-90m".
std::int64_t MillisecondsOf(std::string_view span) {
    if (span.empty()) return 0;
    constexpr std::string_view units = "dhms";
    // In the order of the letters in units, as the position of the one is the index of the other.
    // They are 64 bits wide because 30 days in milliseconds are already too many for 32.
    constexpr std::int64_t lengths[] = {TimeUtil::DaysToMsLong, TimeUtil::HoursToMsLong,
                                        TimeUtil::MinutesToMsLong, TimeUtil::SecondsToMsLong};
    const std::size_t unit = units.find(span.back());
    if (unit == units.npos) throw FormatException(fmt::format("\"{}\" is no span of time.", span));
    return Parse<int>(span.substr(0, span.size() - 1)) * lengths[unit];
}

}  // namespace

LooseValue Shorthands::Expand(const LooseValue& value) const {
    if (const auto* text = value.If<std::string>()) return ExpandText(*text);
    if (const auto* list = value.If<LooseList>()) {
        LooseList expanded;
        for (const LooseValue& item : *list)
            expanded.push_back(Expand(item));
        return expanded;
    }
    const auto* map = value.If<LooseMap>();
    if (!map) return value;

    LooseMap expanded;
    // The dialect wants the type first, wherever a pattern has left it.
    if (const auto* type = value["$t"].If<std::string>()) {
        // A type without a dot gets the game's own namespace, so "Hero" becomes "havrel.Hero"; one
        // with a dot is taken as complete.
        expanded.Add("$t", type->find('.') == type->npos ? "havrel." + *type : *type);
    }
    for (const auto& [key, item] : *map) {
        if (key != "$t") expanded.Add(ExpandKey(key), Expand(item));
    }
    return expanded;
}

LooseValue Shorthands::ExpandText(std::string_view text) const {
    // A lone "@" is a reference to nothing and gives an empty uid without a lookup.
    if (Take(text, "@")) return LooseMap{{"uid", text.empty() ? "" : UidOf(text)}};
    if (Take(text, "&")) return ExpandAsset(text);
    if (Take(text, "=")) return FormulaOf(text, "DOUBLE");
    if (Take(text, "?")) return FormulaOf(text, "BOOLEAN");
    if (Take(text, "rgb:")) return ColorOf(text);
    if (Take(text, "tag:")) return AbilityTags::HashOf(ToUtf16(text));
    if (Take(text, "now:")) return NowMs + MillisecondsOf(text);
    // A number counts up with the runs: with Run at 2, "run:5" gives the number 7. This has to
    // come before ExpandKey, which would make the text "5-run-3" of it, as it does for a key.
    if (const auto number = text.starts_with("run:") ? TryParse<int>(text.substr(4)) : std::nullopt)
        return *number + Run;
    return ExpandKey(text);
}

LooseValue Shorthands::ExpandAsset(std::string_view address) const {
    const std::size_t colon = address.find(':');
    if (colon == address.npos) throw FormatException(fmt::format("\"{}\" names no bundle.", address));
    const std::string_view bundle = address.substr(0, colon);
    std::string_view asset = address.substr(colon + 1);
    // The extension starts at the first dot and keeps it: "heroes:korvash.prefab" gives the asset
    // "korvash" and the extension ".prefab". Without a dot it is empty; the minimum keeps substr
    // from throwing for a position past the end.
    const std::string_view extension = asset.substr(std::min(asset.find('.'), asset.size()));
    asset.remove_suffix(extension.size());
    NoteAsset(bundle, asset);
    return LooseMap{
        {"guid", address}, {"assetName", asset}, {"extension", extension}, {"bundleName", bundle}};
}

/// The shorthands that give a text, and so may be keys as well.
std::string Shorthands::ExpandKey(std::string_view text) const {
    if (Take(text, "uid:")) return UidOf(text);
    // The first run keeps the plain name, and the later ones count from two: "run:summer" is
    // "summer" at 0 and "summer-run-2" at 1.
    if (Take(text, "run:")) return Run == 0 ? std::string(text) : fmt::format("{}-run-{}", text, Run + 1);
    if (!text.starts_with("IDS_")) return std::string(text);
    const std::size_t bar = text.find('|');
    const std::string key = ToUpper(ReplaceAll(text.substr(0, bar), "-", "_"));
    // "IDS_hero-name|Hero" notes "IDS_HERO_NAME" with the text "Hero". A bar with nothing behind
    // it notes an empty text, no bar none at all. Both are views that the callback has to copy if
    // it keeps them.
    NoteText(key, bar == text.npos ? std::nullopt : std::optional(text.substr(bar + 1)));
    return key;
}

}  // namespace Havrel
