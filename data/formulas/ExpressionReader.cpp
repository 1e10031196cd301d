#include "data/formulas/ExpressionReader.h"

#include <algorithm>
#include <array>

#include "data/formulas/NumberText.h"
#include "support/text/Text.h"

namespace Havrel {

namespace {

constexpr char End = ')';

bool IsOperator(char character) { return std::string_view("*^/%+-)").find(character) != std::string::npos; }

char LowerLetter(char character) {
    return character >= 'A' && character <= 'Z' ? static_cast<char>(character - 'A' + 'a') : character;
}

int Priority(char operation) {
    switch (operation) {
        case '^':
            return 3;
        case '*':
        case '/':
        case '%':
            return 2;
        case '+':
        case '-':
            return 1;
        default:
            return 0;
    }
}

}  // namespace

/// The operators of the operands in a segment that haven't merged yet.
class ExpressionReader::WaitingOperands {
public:
    explicit WaitingOperands(ExpressionReader& reader) noexcept : _reader(reader) {}

    /// Takes the operator that follows the latest operand. If it binds tighter than the one before, the
    /// operand waits for the next. If not, all merge, the latest first.
    void Add(char operation) {
        const bool waits = _count > 0 && Priority(_operators[_count - 1]) < Priority(operation);
        while (!waits && _count > 0)
            _reader.Emit(MergeBy(_operators[--_count]));
        _operators[_count++] = operation;
    }

    bool AreComplete() const noexcept { return _count > 0 && _operators[_count - 1] == End; }

private:
    static Action MergeBy(char operation) {
        switch (operation) {
            case '^':
                return Action::Power;
            case '*':
                return Action::Multiply;
            case '/':
                return Action::Divide;
            case '%':
                return Action::Remainder;
            case '+':
                return Action::Add;
            default:
                return Action::Subtract;
        }
    }

    ExpressionReader& _reader;
    std::array<char, 3> _operators{};  // each binds tighter than the one before
    int _count = 0;
};

ExpressionReader::ExpressionReader(std::string_view text, Expression& expression)
    : _text(text), _expression(expression) {
    std::erase(_text, ' ');
}

void ExpressionReader::Read() {
    if (_text.empty()) _text = '0';
    ReadSegment();
}

/// Reads up to a closing parenthesis or comma, and tells which it was.
char ExpressionReader::ReadSegment() {
    if (AtEnd()) Fail(Action::MissingValue);
    if (_depth > DeepestNesting) Fail(Action::TooDeep);
    if (AtEnd()) return End;

    WaitingOperands operands(*this);
    std::size_t start = _position;
    const auto token = [&] { return std::string_view(_text).substr(start, _position - start); };
    do {
        const char character = _text[_position];
        if (character == '(') {
            ++_position;
            ReadGroup(token());
            const char operation = SeekNextOperator();
            operands.Add(operation);
            if (operation != End) ++_position;
            start = _position;
        } else if (IsOperator(character) && _position > start) {
            ReadOperand(token());
            operands.Add(character);
            start = ++_position;
        } else {
            ++_position;  // an operator that begins a token is its sign
        }
    } while (!AtEnd() && _text[_position] != End && _text[_position] != ',');

    if (!operands.AreComplete()) {
        ReadOperand(token());
        operands.Add(End);
    }
    return AtEnd() ? End : _text[_position];
}

void ExpressionReader::ReadOperand(std::string_view token) {
    if (const auto number = ReadDecimal(token)) {
        Emit(Action::Number, _expression._numbers.size());
        _expression._numbers.push_back(*number);
    } else {
        EmitNamed(Action::Variable, Trim(token));
    }
}

/// Reads what follows an opening parenthesis, which ends the token, and the closing one: a group, or the
/// arguments of the function that the token names.
void ExpressionReader::ReadGroup(std::string_view token) {
    std::string_view function = Trim(token);
    function.remove_suffix(1);
    ++_depth;
    if (function.empty()) {
        ReadSegment();
    } else {
        ReadFunction(function);
    }
    --_depth;
    ++_position;
}

void ExpressionReader::ReadFunction(std::string_view name) {
    enum class Arguments { One, Two, Any };
    struct Function {
        std::string_view Name;
        Arguments Takes;
        Action Does;
    };
    static constexpr Function Functions[] = {
        {"abs", Arguments::One, Action::Absolute},
        {"ceil", Arguments::One, Action::Ceiling},
        {"floor", Arguments::One, Action::Floor},
        {"round", Arguments::One, Action::Round},
        {"-", Arguments::One, Action::Negate},
        {"max", Arguments::Any, Action::Larger},
        {"min", Arguments::Any, Action::Smaller},
        {"rand", Arguments::Two, Action::RandomDouble},
        {"randDouble", Arguments::Two, Action::RandomDouble},
        {"randInt", Arguments::Two, Action::RandomInt},
    };
    const auto* function = std::ranges::find_if(Functions, [&](const Function& each) {
        return std::ranges::equal(each.Name, name, {}, LowerLetter, LowerLetter);
    });
    if (function == std::end(Functions)) {
        EmitNamed(Action::UnknownFunction, name);
        _position = _text.size();
        return;
    }

    char end = ReadSegment();
    if (function->Takes == Arguments::Two) {
        ++_position;  // whatever stands there
        ReadSegment();
    }
    if (function->Takes != Arguments::Any) Emit(function->Does);
    while (function->Takes == Arguments::Any && end == ',') {
        ++_position;
        end = ReadSegment();
        Emit(function->Does);
    }
}

/// Skips to the operator that follows a closing parenthesis, and stays on it.
char ExpressionReader::SeekNextOperator() {
    while (!AtEnd() && !IsOperator(_text[_position]))
        ++_position;
    return AtEnd() ? End : _text[_position];
}

void ExpressionReader::Emit(Action action, std::size_t operand) {
    _expression._steps.push_back({action, static_cast<std::uint32_t>(operand)});
}

void ExpressionReader::EmitNamed(Action action, std::string_view name) {
    Emit(action, _expression._names.size());
    _expression._names.emplace_back(name);
}

/// Evaluation ends there, so the rest of the text doesn't matter.
void ExpressionReader::Fail(Action failure) {
    Emit(failure);
    _position = _text.size();
}

}  // namespace Havrel
