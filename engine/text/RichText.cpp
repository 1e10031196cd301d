/*
 * Turns markup into plain text and runs that each have one look. The parser writes the text before
 * a tag with the look that is open, and then lets the tag change that look. For each property it
 * keeps a stack of what is open, of which the innermost counts. Styles are markup themselves and
 * are read by the same parser into the same result. A tag that is refused is written out as text.
 */
#include "engine/text/RichText.h"

#include <algorithm>
#include <fmt/core.h>
#include <set>

#include "engine/log/Debug.h"
#include "engine/loop/LoopLocal.h"
#include "engine/text/TextStyles.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

// Three bytes in UTF-8, so the run of an icon is three bytes long.
constexpr std::string_view IconCharacter = "\uFFFC";

// The names already warned about, as labels are parsed again and again.
struct ReportedStyles : std::set<std::string> {};

// Done before any bytes are counted, so that the runs refer to the cleaned text.
std::string Cleaned(std::string_view bytes) {
    std::string text = DecodeUtf8(bytes);
    std::ranges::replace(text, '\0', ' ');
    return text;
}

std::string_view Unquoted(std::string_view value) {
    const bool isQuoted = value.size() >= 2 && value.front() == '"' && value.back() == '"';
    return isQuoted ? value.substr(1, value.size() - 2) : value;
}

template <class T>
std::optional<T> Innermost(const std::vector<T>& open) {
    return open.empty() ? std::nullopt : std::optional(open.back());
}

template <class T>
bool Open(std::vector<T>& open, std::optional<T> value) {
    // Without a value nothing is opened, and the false makes the caller keep the tag as text.
    if (value) open.push_back(std::move(*value));
    return value.has_value();
}

/// Closing what isn't open does no harm.
template <class T>
bool Close(std::vector<T>& open) {
    if (!open.empty()) open.pop_back();
    return true;
}

class Parser {
public:
    explicit Parser(float fontSize) noexcept : _fontSize(fontSize) {}

    // In "a<b>c" the "a" is written first, then "b" is applied and `written` moves behind the ">",
    // so "c" comes out bold.
    void Read(std::string_view markup) {
        std::size_t written = 0;
        for (std::size_t open = markup.find('<'); open != markup.npos; open = markup.find('<', open + 1)) {
            const std::size_t close = markup.find_first_of("<>", open + 1);
            // A "<" that meets another "<" or the end before any ">" is plain text. It is written
            // with the next stretch, as `written` stays where it is.
            if (close == markup.npos || markup[close] == '<') continue;
            Write(markup.substr(written, open - written));
            // After a refused tag, `written` points at its "<", so the whole tag goes out as text
            // later.
            written = Apply(markup.substr(open + 1, close - open - 1)) ? close + 1 : open;
        }
        Write(markup.substr(written));
    }

    RichText Result;

private:
    void Write(std::string_view text, std::optional<int> icon = {}) {
        if (text.empty()) return;
        // Each run begins where the text ended before, so the runs follow each other without gaps.
        const std::size_t begin = Result.Text.size();
        Result.Text += text;
        Result.Runs.push_back({begin, Result.Text.size(), Innermost(_colors), Innermost(_scales).value_or(1),
                               !_bold.empty(), !_italic.empty(), Innermost(_links), icon});
    }

    /// False for what is no tag.
    bool Apply(std::string_view tag) {
        // "size=50%" is split into the name "size" and the rest "=50%".
        const std::size_t end = std::min(tag.find_first_of("= "), tag.size());
        const std::string name = ToLower(tag.substr(0, end));
        const std::string_view rest = tag.substr(end);
        if (rest.starts_with('=')) return ApplyValue(name, Unquoted(Trim(rest.substr(1))));
        // An angle is accepted but not used: the text is simply italic.
        if (name == "i" && (rest.empty() || rest.starts_with(" angle="))) return Open(_italic, {true});
        if (!rest.empty()) return false;

        if (name == "b") return Open(_bold, {true});
        if (name == "br") Write("\n");
        if (name == "/b") return Close(_bold);
        if (name == "/i") return Close(_italic);
        if (name == "/color") return Close(_colors);
        if (name == "/size") return Close(_scales);
        if (name == "/link") return Close(_links);
        if (name == "/style") CloseStyle();
        // These two have done their work above and count as tags. Any other name is refused.
        return name == "br" || name == "/style";
    }

    bool ApplyValue(std::string_view name, std::string_view value) {
        if (name == "color") return Open(_colors, Color::TryParse(value));
        if (name == "size") return Open(_scales, ScaleOf(value));
        if (name == "link") return Open(_links, {std::string(value)});
        if (name == "sprite") return WriteIcon(TryParse<int>(value));
        if (name == "char") return WriteCharacter(TryParse<int>(value));
        if (name == "style") OpenStyle(value);
        return name == "style";
    }

    // Gives a multiple of the font's size. At size 36, "18", "18px", "50%" and "0.5em" all give
    // 0.5. With a sign it is added to 1, so "-25%" gives 0.75. The result is held between 0.1 and
    // 10.
    std::optional<float> ScaleOf(std::string_view size) const {
        const std::size_t end = std::min(size.find_first_of("%ep"), size.size());
        const std::string_view unit = size.substr(end);
        const auto number = TryParse<float>(size.substr(0, end));
        if (!number || !std::isfinite(*number)) return std::nullopt;
        // The unit begins at the first "%", "e" or "p", so "1e3" has the unit "e3" and is refused.
        if (!unit.empty() && unit != "%" && unit != "em" && unit != "px") return std::nullopt;
        const float scale = *number / (unit == "%" ? 100 : unit == "em" ? 1 : _fontSize);
        const bool isRelative = size.starts_with('+') || size.starts_with('-');
        return std::clamp(isRelative ? 1 + scale : scale, 0.1f, 10.f);
    }

    bool WriteIcon(std::optional<int> icon) {
        if (!icon || *icon < 0 || *icon >= TextStyles::IconCount()) return false;
        Write(IconCharacter, icon);
        return true;
    }

    /// By its number, for the characters that would be taken for markup.
    bool WriteCharacter(std::optional<int> code) {
        if (!code || *code < ' ' || *code > '~') return false;
        // Written directly and not read again, so 60 gives a "<" that can't open a tag.
        Write(std::string(1, static_cast<char>(*code)));
        return true;
    }

    void OpenStyle(std::string_view name) {
        const TextStyle* const style = TextStyles::Find(name);
        // An unknown style is pushed as null, so that its closing tag takes off this entry and not
        // that of a style around it.
        _styles.push_back(style);
        if (style) return Read(style->Opening);
        // `second` is true only when the name is new, so each is reported once.
        if (!name.empty() && LoopLocal<ReportedStyles>().emplace(name).second)
            Debug::LogWarning(fmt::format("There is no text style '{}'.", name));
    }

    void CloseStyle() {
        // The closing markup is read while the style is still on the stack. With none open,
        // nothing happens.
        if (const TextStyle* const style = Innermost(_styles).value_or(nullptr)) Read(style->Closing);
        Close(_styles);
    }

    float _fontSize;
    // What has been opened and not yet closed.
    std::vector<Color> _colors;
    // An inner size replaces the outer one and is not multiplied with it: 50% within 200% is 0.5.
    std::vector<float> _scales;
    // Only the number of entries matters: a text opened as bold twice has to be closed twice.
    std::vector<bool> _bold;
    std::vector<bool> _italic;
    std::vector<std::string> _links;
    std::vector<const TextStyle*> _styles;
};

}  // namespace

RichText RichText::Parse(std::string_view markup, float fontSize) {
    Parser parser(fontSize);
    // The cleaned text lives only for this call, which is enough, as the result holds copies.
    parser.Read(Cleaned(markup));
    return std::move(parser.Result);
}

RichText RichText::Literal(std::string_view text) {
    RichText literal{Cleaned(text)};
    // One run over everything, even when the text is empty, whereas `Parse` makes none for an
    // empty text.
    literal.Runs.push_back({.End = literal.Text.size()});
    return literal;
}

}  // namespace Ostrel
