/*
 * Parses bundle descriptions into a flat list of entries. ReadBundle decides between a folder and
 * a single file; both ways use ReadBundleText, which adds entry after entry and lets indented
 * lines extend the last one. Entries stay in the order in which they are read, and equal names are
 * all kept.
 */
#include "engine/bundles/BundleFile.h"

#include <algorithm>
#include <filesystem>
#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

// Cuts off the first word and leaves the trimmed rest: `ann sprite body=3` gives `ann` and keeps
// `sprite body=3`.
std::string_view TakeWord(std::string_view& text) {
    const std::string_view word = text.substr(0, text.find_first_of(" \t"));
    text = Trim(text.substr(word.size()));
    return word;
}

bool IsKind(std::string_view word) {
    return !word.empty() &&
           std::ranges::all_of(word, [](unsigned char letter) { return std::isalnum(letter); });
}

std::vector<BundleLine> ReadFolder(const std::string& folder) {
    std::vector<BundleLine> lines;
    for (const std::string& path : ListFiles(folder)) {
        const std::string name = std::filesystem::path(path).filename();
        std::string contents = ReadFile(path).value_or("");
        if (!name.ends_with(".assets")) {
            lines.push_back({name, "text", std::move(contents)});
            continue;
        }
        try {
            std::ranges::move(ReadBundleText(contents), std::back_inserter(lines));
        } catch (const FormatException& failure) {
            // Line numbers start anew in each file, so the message needs the file's name.
            throw FormatException(fmt::format("{}: {}", name, failure.what()));
        }
    }
    return lines;
}

}  // namespace

std::vector<BundleLine> ReadBundleText(std::string_view text) {
    std::vector<BundleLine> lines;
    int number = 0;
    for (const std::string_view whole : Split(text, '\n')) {
        ++number;
        std::string_view rest = Trim(whole);
        // Only a `#` in the first column makes a comment; an indented one goes on with the recipe.
        if (rest.empty() || whole.starts_with('#')) continue;
        // Trim returns a part of the same characters, so a different start means an indented line.
        // With no entry above it, such a line is read as an entry itself.
        if (rest.data() != whole.data() && !lines.empty()) {
            std::string& recipe = lines.back().Recipe;
            recipe.append(recipe.empty() ? "" : " ").append(rest);
            continue;
        }
        const std::string_view name = TakeWord(rest);
        const std::string_view kind = TakeWord(rest);
        // A lone name leaves an empty kind, which fails here.
        if (!IsKind(kind)) throw FormatException(fmt::format("Line {} has no name and kind.", number));
        lines.push_back({std::string(name), std::string(kind), std::string(rest)});
    }
    return lines;
}

std::optional<std::vector<BundleLine>> ReadBundle(const std::string& path) {
    if (std::error_code ignored; std::filesystem::is_directory(path, ignored)) return ReadFolder(path);
    const auto text = ReadFile(path);
    return text ? std::optional(ReadBundleText(*text)) : std::nullopt;
}

}  // namespace Ostrel
