/*
 * Holds settings in memory and keeps them in a text file. The constructor reads the file line by
 * line through ReadLine; Set, Delete and Clear change the map and raise _hasChanged, and Save
 * writes the whole map anew if that flag is up. Escape and Unescape undo each other, which lets
 * keys and texts hold the very characters that part fields and lines.
 */
#include "engine/application/SettingsFile.h"

#include <charconv>
#include <fmt/core.h>
#include <fstream>
#include <optional>
#include <string_view>

#include "engine/files/WriteFile.h"
#include "engine/log/Debug.h"

namespace Ostrel {

namespace {

// A tab ends a field and a line break the line; in a text, a backslash and a letter stand for either.
constexpr std::string_view Special = "\\\t\n\r";
// Each letter stands at the index of its character in Special, so the two must keep the same
// length and order.
constexpr std::string_view Letters = "\\tnr";

std::string Escape(std::string_view text) {
    std::string escaped;
    escaped.reserve(text.size());
    for (const char letter : text) {
        const auto special = Special.find(letter);
        if (special != std::string_view::npos) escaped += '\\';
        escaped += special == std::string_view::npos ? letter : Letters[special];
    }
    return escaped;
}

std::string Unescape(std::string_view text) {
    std::string plain;
    plain.reserve(text.size());
    // A backslash before an unknown letter or at the very end is kept as it is. Taking pairs from
    // the left matters: two backslashes and an n give a backslash and an n, not a line break.
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto special =
            text[i] == '\\' && i + 1 < text.size() ? Letters.find(text[i + 1]) : Letters.npos;
        if (special != Letters.npos) ++i;
        plain += special == Letters.npos ? text[i] : Special[special];
    }
    return plain;
}

// Cuts the first field off the line along with its tab. Without a tab the whole line is the field,
// and min keeps the removal within the line.
std::string_view TakeField(std::string_view& line) {
    const std::string_view field = line.substr(0, line.find('\t'));
    line.remove_prefix(std::min(line.size(), field.size() + 1));
    return field;
}

template <class T>
std::optional<SettingsFile::Value> Parse(std::string_view text) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Characters left over, as in 12x, make the number invalid.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::string ToLine(const std::string& key, const SettingsFile::Value& value) {
    const std::string name = Escape(key);
    if (const int* number = std::get_if<int>(&value)) return fmt::format("{}\tint\t{}\n", name, *number);
    if (const float* number = std::get_if<float>(&value))
        return fmt::format("{}\tfloat\t{}\n", name, *number);
    return fmt::format("{}\ttext\t{}\n", name, Escape(std::get<std::string>(value)));
}

}  // namespace

SettingsFile::SettingsFile(std::string path) : _path(std::move(path)) {
    if (_path.empty()) return;
    std::ifstream file(_path, std::ios::binary);
    for (std::string line; std::getline(file, line);) {
        if (!ReadLine(line)) Debug::LogWarning(fmt::format("A stored setting can't be read: {}", line));
    }
}

bool SettingsFile::ReadLine(std::string_view line) {
    std::string key = Unescape(TakeField(line));
    const std::string_view type = TakeField(line);
    std::optional<Value> value;
    if (type == "int") value = Parse<int>(line);
    if (type == "float") value = Parse<float>(line);
    if (type == "text") value = Unescape(line);
    // When a key occurs twice, the later line wins. An unknown type leaves the value empty, and
    // nothing is stored.
    if (value) _values.insert_or_assign(std::move(key), *std::move(value));
    return value.has_value();
}

void SettingsFile::Set(const std::string& key, Value value) {
    _values.insert_or_assign(key, std::move(value));
    _hasChanged = true;
}

void SettingsFile::Delete(const std::string& key) {
    if (_values.erase(key) > 0) _hasChanged = true;
}

void SettingsFile::Clear() {
    _values.clear();
    _hasChanged = true;
}

void SettingsFile::Save() {
    if (_path.empty() || !_hasChanged) return;
    std::string contents;
    for (const auto& [key, value] : _values)
        contents += ToLine(key, value);
    WriteFile(_path, contents);
    // Reached only when WriteFile hasn't thrown, so after a failure the next Save tries again.
    _hasChanged = false;
}

}  // namespace Ostrel
