#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Schema {

/// A line that doesn't read as it should.
class LineError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The words and signs of one line, taken one after the other.
class Line {
public:
    explicit Line(std::string_view text);

    bool AtEnd() const { return _at == _parts.size(); }
    bool AtNumber() const { return !AtEnd() && ToNumber(_parts[_at]); }

    /// Takes the next part if it is this one.
    bool Take(std::string_view part);
    void Expect(std::string_view part);
    /// Takes a word; `what` says in a message what should have stood there.
    std::string Word(std::string_view what);
    /// Takes a number such as documents have for types, fields and members.
    int Number(std::string_view what);
    /// Takes a word or a text in quotes, which loses them.
    std::string Literal();
    void ExpectEnd() const;

    static std::optional<long> ToNumber(std::string_view text);

private:
    std::string _source;
    std::vector<std::string_view> _parts;
    std::size_t _at = 0;
};

}  // namespace Schema
