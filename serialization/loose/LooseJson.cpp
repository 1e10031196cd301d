#include "serialization/loose/LooseJson.h"

#include <ostream>

#include "serialization/json/JsonReader.h"
#include "serialization/json/JsonWriter.h"
#include "support/bytes/Base64.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

LooseValue ReadInteger(JsonReader& reader) {
    const JsonReader::Place start = reader.Here();
    const double number = reader.ReadNumber();
    const std::string_view digits = Trim({start.At, reader.Here().At});
    if (const auto integer = TryParse<std::int64_t>(digits)) return *integer;
    return number;
}

LooseList ReadList(JsonReader& reader) {
    LooseList list;
    reader.BeginArray();
    while (reader.MoveToNextItem())
        list.push_back(ReadLooseValue(reader));
    return list;
}

LooseMap ReadMap(JsonReader& reader) {
    LooseMap map;
    reader.BeginObject();
    while (reader.MoveToNextProperty()) {
        const std::string name(reader.ReadName());
        map.Set(name, ReadLooseValue(reader));
    }
    return map;
}

struct ContentWriter {
    JsonWriter& Writer;

    void operator()(std::monostate) const { Writer.WriteNull(); }
    void operator()(bool value) const { Writer.WriteBoolean(value); }
    void operator()(std::integral auto value) const { Writer.WriteInteger(value); }
    void operator()(std::floating_point auto value) const { Writer.WriteNumber(value); }
    void operator()(const std::string& text) const { Writer.WriteString(text); }
    void operator()(const LooseValue::Bytes& bytes) const { Writer.WriteString(ToBase64(bytes)); }
    void operator()(const LooseList& list) const {
        Writer.BeginArray();
        for (const LooseValue& item : list)
            WriteLooseValue(Writer, item);
        Writer.EndArray();
    }
    void operator()(const LooseMap& map) const {
        Writer.BeginObject();
        for (const auto& [key, item] : map) {
            Writer.WriteName(key);
            WriteLooseValue(Writer, item);
        }
        Writer.EndObject();
    }
};

void AppendIndented(std::string& text, const LooseValue& value, std::size_t level) {
    const auto beginLine = [&](std::size_t depth) { text.append("\n").append(2 * depth, ' '); };
    const auto close = [&](char closing) {
        text.pop_back();  // the last comma
        beginLine(level);
        text += closing;
    };
    if (const auto* list = value.If<LooseList>(); list && !list->empty()) {
        text += '[';
        for (const LooseValue& item : *list) {
            beginLine(level + 1);
            AppendIndented(text, item, level + 1);
            text += ',';
        }
        close(']');
    } else if (const auto* map = value.If<LooseMap>(); map && !map->empty()) {
        text += '{';
        for (const auto& [key, item] : *map) {
            beginLine(level + 1);
            text.append(ToJson(key)).append(": ");
            AppendIndented(text, item, level + 1);
            text += ',';
        }
        close('}');
    } else {
        text += ToJson(value);
    }
}

}  // namespace

LooseValue ParseJson(std::string_view text) {
    JsonReader reader(text);
    LooseValue value = ReadLooseValue(reader);
    if (reader.Peek() != JsonToken::None) reader.ThrowUnexpected(JsonToken::None);
    return value;
}

LooseValue ReadLooseValue(JsonReader& reader) {
    switch (reader.Peek()) {
        case JsonToken::StartObject:
            return ReadMap(reader);
        case JsonToken::StartArray:
            return ReadList(reader);
        case JsonToken::String:
            return reader.ReadString();
        case JsonToken::Boolean:
            return reader.ReadBoolean();
        case JsonToken::Integer:
            return ReadInteger(reader);
        case JsonToken::Float:
            return reader.ReadNumber();
        default:
            reader.SkipValue();  // passes a null, and refuses what is no value
            return {};
    }
}

std::string ToJson(const LooseValue& value) {
    JsonWriter writer;
    WriteLooseValue(writer, value);
    return std::string(writer.Text());
}

void WriteLooseValue(JsonWriter& writer, const LooseValue& value) {
    std::visit(ContentWriter{writer}, value.Content());
}

std::string ToIndentedJson(const LooseValue& value) {
    std::string text;
    AppendIndented(text, value, 0);
    return text;
}

std::ostream& operator<<(std::ostream& stream, const LooseValue& value) { return stream << ToJson(value); }

}  // namespace Ovrin
