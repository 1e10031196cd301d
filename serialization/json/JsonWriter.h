#pragma once

#include <charconv>
#include <concepts>
#include <cstddef>
#include <cstdlib>
#include <cstring>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// Writes compact JSON. Numbers that JSON doesn't know are written as NaN, Infinity and -Infinity.
class JsonWriter {
public:
    JsonWriter() = default;
    JsonWriter(const JsonWriter&) = delete;
    JsonWriter& operator=(const JsonWriter&) = delete;
    ~JsonWriter() { std::free(_begin); }

    /// What has been written so far.
    std::string_view Text() const noexcept { return {_begin, _at}; }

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
    /// The same for a name that needs no care: none of its characters is special.
    void WritePlainName(std::string_view name) {
        MakeRoom(name.size() + 4);
        if (!_isFirst) *_at++ = ',';
        *_at++ = '"';
        CopyShort(name);
        *_at++ = '"';
        *_at++ = ':';
        _isFirst = true;
    }

    void WriteNull() { WriteSymbol("null"); }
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

    /// Copies without a call when the text is short, as names are.
    void CopyShort(std::string_view text) noexcept {
        const std::size_t size = text.size();
        if (size >= 8 && size <= 16) {
            std::memcpy(_at, text.data(), 8);
            std::memcpy(_at + size - 8, text.data() + size - 8, 8);
        } else if (size >= 4 && size < 8) {
            std::memcpy(_at, text.data(), 4);
            std::memcpy(_at + size - 4, text.data() + size - 4, 4);
        } else {
            std::memcpy(_at, text.data(), size);
        }
        _at += size;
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

    // Memory of the C library, which makes a large block larger without copying it.
    char* _begin = nullptr;
    char* _at = nullptr;
    char* _end = nullptr;
    bool _isFirst = true;  // no comma comes before the next value
};

}  // namespace Ovrin
