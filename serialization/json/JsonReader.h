#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

#include "serialization/json/JsonCharacters.h"
#include "serialization/json/JsonToken.h"

namespace Ovrin {

/// Walks through JSON text. Whoever reads asks for what it expects; whatever else stands there is an error
/// that names its place. The text has to outlive the reader.
///
/// Beyond the standard, numbers may be NaN, Infinity and -Infinity.
class JsonReader {
public:
    static constexpr int MostLevels = 64;

    explicit JsonReader(std::string_view text) noexcept
        : _begin(text.data()), _at(text.data()), _end(text.data() + text.size()) {}

    bool ReadBoolean();
    /// There is one for each type of integer.
    template <std::integral Integer>
    Integer ReadInteger();
    double ReadNumber();
    /// The text stays where it is until the next string is read.
    std::string_view ReadString();

    void BeginArray() { Begin('[', JsonToken::StartArray); }
    /// False at the end of the array, which is behind the reader then.
    bool MoveToNextItem() { return MoveToNext(']'); }

    void BeginObject() { Begin('{', JsonToken::StartObject); }
    /// False at the end of the object, which is behind the reader then. Otherwise the property's name comes
    /// next.
    bool MoveToNextProperty();
    /// Goes on to the property's value if this is its name.
    bool TryReadName(std::string_view name);
    std::string_view ReadName();

    void SkipValue();

    /// The kind of the next token.
    JsonToken Peek();

    /// A place to come back to.
    struct Place {
        const char* At;
        int Depth;
    };
    Place Here() const noexcept { return {_at, _depth}; }
    void GoBackTo(const Place& place) noexcept {
        _at = place.At;
        _depth = place.Depth;
    }

    [[noreturn]] void ThrowUnexpected(JsonToken expected) { ThrowUnexpected({expected}, Peek()); }
    [[noreturn]] void ThrowUnexpected(std::initializer_list<JsonToken> expected, JsonToken found) const;
    /// Adds the place to the message.
    [[noreturn]] void Throw(std::string_view message) const;

private:
    static bool IsDigit(char character) noexcept { return character >= '0' && character <= '9'; }

    /// The next character, or 0 at the end of the text.
    char Next() const noexcept { return _at != _end ? *_at : '\0'; }
    void SkipSpace() noexcept {
        while (_at != _end && (*_at == ' ' || *_at == '\n' || *_at == '\r' || *_at == '\t'))
            ++_at;
    }

    void Begin(char opening, JsonToken token);
    bool MoveToNext(char closing);
    void PassColon();
    std::string_view ReadToQuote();
    std::string_view ReadToQuoteWithCare(const char* special);
    void ReadEscape();
    char32_t ReadUnit();

    bool TryReadShortInteger(std::int64_t& value) noexcept;
    template <std::integral Integer>
    Integer ReadLongInteger();
    double ReadLongNumber();
    std::string_view FindNumber() const;

    [[noreturn]] void ThrowMalformed() const;

    const char* const _begin;
    const char* _at;
    const char* const _end;
    int _depth = 0;
    bool _isFirst = false;   // nothing has been read of the innermost array or object
    std::string _unescaped;  // the last string, if it had to be put together
};

inline void JsonReader::Begin(char opening, JsonToken token) {
    SkipSpace();
    if (Next() != opening) ThrowUnexpected(token);
    if (++_depth > MostLevels) Throw("Invalid JSON text, it is nested too deeply.");
    ++_at;
    _isFirst = true;
}

inline bool JsonReader::MoveToNext(char closing) {
    SkipSpace();
    const bool isFirst = std::exchange(_isFirst, false);
    if (Next() == closing) {
        ++_at;
        --_depth;
        return false;
    }
    if (!isFirst) {
        if (Next() != ',') ThrowMalformed();
        ++_at;
    }
    return true;
}

inline bool JsonReader::MoveToNextProperty() {
    if (!MoveToNext('}')) return false;
    SkipSpace();
    if (Next() != '"') ThrowMalformed();
    ++_at;
    return true;
}

inline void JsonReader::PassColon() {
    SkipSpace();
    if (Next() != ':') ThrowMalformed();
    ++_at;
}

inline bool JsonReader::TryReadName(std::string_view name) {
    const std::size_t size = name.size();
    if (static_cast<std::size_t>(_end - _at) <= size || _at[size] != '"' ||
        std::memcmp(_at, name.data(), size) != 0) {
        return false;
    }
    _at += size + 1;
    PassColon();
    return true;
}

inline std::string_view JsonReader::ReadToQuote() {
    const char* const start = _at;
    const char* const special = FindSpecial(start, _end);
    if (special == _end || *special != '"') return ReadToQuoteWithCare(special);
    _at = special + 1;
    return {start, special};
}

inline std::string_view JsonReader::ReadName() {
    const std::string_view name = ReadToQuote();
    PassColon();
    return name;
}

inline std::string_view JsonReader::ReadString() {
    SkipSpace();
    if (Next() != '"') ThrowUnexpected(JsonToken::String);
    ++_at;
    return ReadToQuote();
}

inline bool JsonReader::TryReadShortInteger(std::int64_t& value) noexcept {
    SkipSpace();
    const bool isNegative = Next() == '-';
    const char* const first = _at + isNegative;
    const char* at = first;
    std::int64_t digits = 0;
    for (; at != _end && IsDigit(*at) && at - first < 18; ++at)
        digits = digits * 10 + (*at - '0');
    const bool hasEnded = at == _end || !(IsDigit(*at) || *at == '.' || *at == 'e' || *at == 'E');
    if (at == first || !hasEnded || (*first == '0' && at - first > 1)) return false;
    value = isNegative ? -digits : digits;
    _at = at;
    return true;
}

template <std::integral Integer>
Integer JsonReader::ReadInteger() {
    const char* const start = _at;
    std::int64_t value = 0;
    if (TryReadShortInteger(value) && std::in_range<Integer>(value)) return static_cast<Integer>(value);
    _at = start;
    return ReadLongInteger<Integer>();
}

}  // namespace Ovrin
