#pragma once

#include <charconv>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// Appends compact JSON to a text, which is complete once the writer is gone. Numbers that JSON doesn't know
/// are written as NaN, Infinity and -Infinity.
class JsonWriter {
public:
    explicit JsonWriter(std::string& text);
    JsonWriter(const JsonWriter&) = delete;
    JsonWriter& operator=(const JsonWriter&) = delete;
    ~JsonWriter() { _text.resize(Size()); }

    void BeginObject() { Begin('{'); }
    void EndObject() { End('}'); }
    void BeginArray() { Begin('['); }
    void EndArray() { End(']'); }

    /// The property's value comes next.
    void WriteName(std::string_view name) {
        WriteString(name);
        Put(':');
        _isFirst = true;
    }

    void WriteBoolean(bool value) { WriteSymbol(value ? "true" : "false"); }
    template <std::integral Integer>
    void WriteInteger(Integer value) {
        BeginValue();
        MakeRoom(20);
        _at = std::to_chars(_at, _at + 20, value).ptr;
    }
    void WriteNumber(float value);
    void WriteNumber(double value);
    void WriteString(std::string_view value);

private:
    std::size_t Size() const noexcept { return static_cast<std::size_t>(_at - _text.data()); }

    void MakeRoom(std::size_t size) {
        if (static_cast<std::size_t>(_end - _at) < size) Grow(size);
    }
    void Grow(std::size_t size);
    void Put(char character) {
        MakeRoom(1);
        *_at++ = character;
    }
    void Put(std::string_view text) {
        MakeRoom(text.size());
        std::memcpy(_at, text.data(), text.size());
        _at += text.size();
    }

    void BeginValue() {
        if (!_isFirst) Put(',');
        _isFirst = false;
    }
    void Begin(char opening) {
        BeginValue();
        Put(opening);
        _isFirst = true;
    }
    void End(char closing) {
        Put(closing);
        _isFirst = false;
    }
    void WriteSymbol(std::string_view symbol) {
        BeginValue();
        Put(symbol);
    }
    /// Writes the character that needs care, and returns where the next one begins.
    const char* PutSpecial(const char* at, const char* end);

    std::string& _text;  // longer than what has been written
    char* _at;
    char* _end;
    bool _isFirst = true;  // no comma comes before the next value
};

}  // namespace Ovrin
