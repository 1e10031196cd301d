/*
 * Turns a value that uses named patterns into a plain one, building copies as it goes, so neither
 * the source nor the stored patterns change. An object's own entries are expanded first; then its
 * pattern is filled with the arguments, expanded in turn and laid beneath them. The depth that is
 * handed along counts patterns within patterns, not objects within objects. Arguments that a
 * pattern has no place for are refused before it is applied, missing ones only once the whole
 * value is done.
 */
#include "content/reader/Patterns.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

// Patterns are applied at depths 0 to 15; a chain that gets to 16 is taken for one without an end.
constexpr int MostLevels = 16;

bool IsArgument(std::string_view key) { return key.starts_with('$') && key != "$t" && key != "$like"; }

void CollectArguments(const LooseMap& from, LooseMap& arguments) {
    for (const auto& [key, value] : from) {
        // "$id" is kept as "{id}", the very mark that is looked for in texts. A later call with
        // the same key wins over an earlier one.
        if (IsArgument(key)) arguments.Set("{" + key.substr(1) + "}", value);
    }
}

std::string FillText(std::string text, const LooseMap& arguments) {
    // The marks are filled one after another, so an argument whose text holds a later mark has
    // that filled as well. What is no text goes in as JSON: "lv{n}" with the number 5 becomes
    // "lv5".
    for (const auto& [mark, value] : arguments) {
        if (text.find(mark) == text.npos) continue;
        text = ReplaceAll(text, mark, value.Is<std::string>() ? *value.If<std::string>() : ToJson(value));
    }
    return text;
}

LooseValue Fill(const LooseValue& value, const LooseMap& arguments) {
    if (const auto* text = value.If<std::string>()) {
        // A text that is one mark and no more takes the argument as it is: "{n}" with 5 becomes
        // the number 5, not the text "5".
        const LooseValue* whole = arguments.Find(*text);
        return whole ? *whole : FillText(*text, arguments);
    }
    LooseValue filled = value.Is<LooseList>() ? LooseList() : value.Is<LooseMap>() ? LooseMap() : value;
    if (const auto* list = value.If<LooseList>()) {
        for (const LooseValue& item : *list)
            filled.If<LooseList>()->push_back(Fill(item, arguments));
    } else if (const auto* map = value.If<LooseMap>()) {
        for (const auto& [key, item] : *map)
            filled.If<LooseMap>()->Set(FillText(key, arguments), Fill(item, arguments));
    }
    return filled;
}

/// The first text, among the keys, too, for which the test holds, or null.
template <class Test>
const std::string* FindText(const LooseValue& value, const Test& test) {
    // The result points into the value that was searched, so it lasts no longer than that does.
    if (const auto* text = value.If<std::string>()) return test(*text) ? text : nullptr;
    if (const auto* list = value.If<LooseList>()) {
        for (const LooseValue& item : *list) {
            if (const std::string* found = FindText(item, test)) return found;
        }
    } else if (const auto* map = value.If<LooseMap>()) {
        for (const auto& [key, item] : *map) {
            if (test(key)) return &key;
            if (const std::string* found = FindText(item, test)) return found;
        }
    }
    return nullptr;
}

/// The name of an argument that the text still waits for, or nothing. "${Name}" is for the game to fill.
std::string_view FindOpenArgument(std::string_view text) {
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    for (std::size_t open = 0; (open = text.find('{', open)) != text.npos;) {
        // The step past the brace comes first, so the character before the brace is two back.
        // Where the brace opens the text there is none, and the first test keeps from reading it.
        if (open++ > 0 && text[open - 2] == '$') continue;
        // In "a{id}" the name runs from 2 to 4, where the closing brace stands. "{}" and "{two
        // words}" are no arguments, and the search goes on behind their opening brace.
        const std::size_t end = std::min(text.find_first_not_of(letters, open), text.size());
        if (end > open && end < text.size() && text[end] == '}') return text.substr(open, end - open);
    }
    return {};
}

/// Objects merge, null takes an entry away, and all else replaces.
void LayOver(LooseMap& below, const LooseMap& above) {
    for (const auto& [key, value] : above) {
        LooseValue* const present = below.Find(key);
        if (value.IsNull()) {
            below.Remove(key);
        } else if (present && present->Is<LooseMap>() && value.Is<LooseMap>() && !value.Find("$t")) {
            // Only an object without a type of its own merges. One with "$t" replaces what is
            // below, so that no fields of the former type stay behind.
            LayOver(*present->If<LooseMap>(), *value.If<LooseMap>());
        } else {
            below.Set(key, value);
        }
    }
}

}  // namespace

LooseValue Patterns::Expand(const LooseValue& value) const {
    LooseValue expanded = Expand(value, 0);
    // The finished value is what counts: a mark in a pattern does no harm if the user's own entry
    // has replaced it. Texts outside any pattern are tested, too.
    const auto isOpen = [](std::string_view text) { return !FindOpenArgument(text).empty(); };
    if (const std::string* text = FindText(expanded, isOpen))
        throw FormatException(fmt::format("\"${}\" is missing.", FindOpenArgument(*text)));
    return expanded;
}

LooseValue Patterns::Expand(const LooseValue& value, int depth) const {
    if (const auto* list = value.If<LooseList>()) {
        LooseList expanded;
        for (const LooseValue& item : *list)
            expanded.push_back(Expand(item, depth));
        return expanded;
    }
    const auto* map = value.If<LooseMap>();
    if (!map) return value;
    if (const auto* pattern = value["$like"].If<std::string>()) {
        for (const auto& [key, argument] : *map) {
            // Asked of the use as it was written, before a pattern hands arguments on, so a
            // misspelt one is told by its own name.
            if (IsArgument(key) && !Takes(*pattern, key.substr(1)))
                throw FormatException(fmt::format("The pattern \"{}\" has no \"{}\".", *pattern, key));
        }
    }
    return ExpandMap(*map, depth);
}

LooseValue Patterns::ExpandMap(const LooseMap& map, int depth) const {
    LooseMap own;
    for (const auto& [key, item] : map) {
        // These are expanded before they are laid over the pattern, so LayOver merges plain
        // entries and never sees a "$like" of theirs. The depth stays, since no pattern has been
        // entered yet.
        if (key != "$like" && !IsArgument(key) && !key.starts_with("//")) own.Add(key, Expand(item, depth));
    }
    const LooseValue* const like = map.Find("$like");
    const auto* const name = like ? like->If<std::string>() : nullptr;
    if (!name) return own;
    LooseValue applied = Apply(*name, map, depth);
    // Only an object can have entries laid over it; a pattern that is a list or a text comes out
    // as it is.
    if (auto* below = applied.If<LooseMap>()) LayOver(*below, own);
    return applied;
}

LooseValue Patterns::Apply(const std::string& name, const LooseMap& use, int depth) const {
    const LooseValue* pattern = _patterns.Find(name);
    if (!pattern) throw FormatException(fmt::format("There is no pattern \"{}\".", name));
    // Without this limit a pattern that leads back to itself would recurse until the stack ran
    // out.
    if (depth == MostLevels) throw FormatException(fmt::format("The pattern \"{}\" is like itself.", name));

    LooseMap arguments;
    // The defaults have to come first, for the arguments of the use to replace them.
    if (const auto* defaults = pattern->If<LooseMap>()) CollectArguments(*defaults, arguments);
    CollectArguments(use, arguments);
    LooseValue filled = Fill(*pattern, arguments);
    auto* const map = filled.If<LooseMap>();
    if (!map) return Expand(filled, depth + 1);
    // A pattern that is like another hands on the arguments that it was given.
    for (const auto& [key, value] : use) {
        if (IsArgument(key)) map->Set(key, value);
    }
    // This goes past Expand, which would refuse an argument that only the outer pattern has a
    // place for. If "hero" asks for "{id}" and is like "unit", which doesn't, "$id" is still
    // handed on to "unit" and has to be let through.
    return ExpandMap(*map, depth + 1);
}

bool Patterns::Takes(const std::string& name, std::string_view argument, int depth) const {
    const LooseValue* pattern = _patterns.Find(name);
    if (!pattern || depth == MostLevels) return true;  // which is told when it is applied
    // Doubled braces stand for single ones in the format, so "id" gives "{id}".
    const std::string mark = fmt::format("{{{}}}", argument);
    if (FindText(*pattern, [&](std::string_view text) { return text.find(mark) != text.npos; })) return true;
    const auto* below = (*pattern)["$like"].If<std::string>();
    return below && Takes(*below, argument, depth + 1);
}

}  // namespace Havrel
