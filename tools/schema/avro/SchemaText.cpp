#include "tools/schema/avro/SchemaText.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>

namespace Schema::Avro {
namespace {

std::string Quoted(std::string_view text) { return fmt::format("\"{}\"", text); }

std::string_view InternalMark(Audience audience) {
    return audience == Audience::Internal ? R"(,"sdk-internal":"true")" : "";
}

class Writer {
public:
    explicit Writer(const Model& model) : _model(model) {}

    std::string Define(const Record& record) {
        std::vector<std::string> fields;
        for (const Field* field : _model.AllFields(record)) {
            fields.push_back(fmt::format(R"({{"name":"{}","type":{}{}}})", field->Key, Type(field->Type),
                                         Default(*field)));
        }
        const std::string subject = Subject(record);
        return fmt::format(
            R"({{"type":"record","name":"{}","namespace":"tq.analytics.event","fields":[{}]{}{}}})",
            record.Name, fmt::join(fields, ","), InternalMark(record.For),
            subject.empty() ? "" : R"(,"subject":)" + Quoted(subject));
    }

private:
    static std::string Define(const Enumeration& enumeration) {
        std::vector<std::string> symbols;
        for (const Enumeration::Member& member : enumeration.Members)
            symbols.push_back(Quoted(member.Key));
        return fmt::format(R"({{"type":"enum","name":"{}","symbols":[{}]{}}})", enumeration.Name,
                           fmt::join(symbols, ","), InternalMark(enumeration.For));
    }

    std::string Type(const TypeUse& type) {
        return type.Optional ? fmt::format(R"(["null",{}])", Bare(type)) : Bare(type);
    }

    std::string Bare(const TypeUse& type) {
        if (type.Name == "list")
            return fmt::format(R"({{"type":"array","items":{}}})", Type(type.Arguments[0]));
        if (type.Name == "map")
            return fmt::format(R"({{"type":"map","values":{}}})", Type(type.Arguments[1]));
        const BuiltInType* builtIn = _model.FindBuiltIn(type.Name);
        const bool isNamed = !builtIn || builtIn->Avro.starts_with('{');
        if (isNamed && !_defined.insert(type.Name).second) return Quoted(type.Name);
        if (builtIn) return std::string(builtIn->Avro);
        const Record* record = _model.FindRecord(type.Name);
        return record ? Define(*record) : Define(*_model.FindEnumeration(type.Name));
    }

    std::string Default(const Field& field) const {
        if (field.Type.Optional && !field.WithoutDefault) return R"(,"default":null)";
        if (!field.Default) return {};
        std::string value = *field.Default;
        if (const Enumeration* enumeration = _model.FindEnumeration(field.Type.Name)) {
            value = Quoted(std::ranges::find(enumeration->Members, value, &Enumeration::Member::Name)->Key);
        } else if (field.Type.Name == "string") {
            value = Quoted(value);
        } else {
            std::ranges::replace(value, '\'', '"');
        }
        return R"(,"default":)" + value;
    }

    const Model& _model;
    std::set<std::string> _defined;
};

}  // namespace

std::string Subject(const Record& record) {
    if (record.For == Audience::Container)
        return fmt::format("AnalyticsEventContainer.{}-value", record.Name);
    return record.TypeId ? fmt::format("AnalyticsEvent.{}-value", record.Name) : "";
}

std::string SchemaText(const Model& model, const Record& record) { return Writer(model).Define(record); }

}  // namespace Schema::Avro
