/*
 * Decodes one binary Avro record into a `LooseValue` tree with the Avro C library. `DecodeAvro`
 * gets or makes the value class of the schema, reads the bytes into a generic value, and `Convert`
 * walks that value recursively. Failures of the library become an `InvalidDataException` through
 * `Check`. One lock covers the whole decoding, so only one thread decodes at a time.
 */
#include "stand-in/collector/AvroDecoder.h"

#include <avro.h>
#include <map>
#include <mutex>

#include "core/errors/Errors.h"
#include "sdk/common/text/Digests.h"

namespace StandIn {
namespace {

using namespace Ovrin;

// Must run right after the failed call and under the lock, as the text is that of the library's
// last error.
void Check(int result) {
    if (result != 0) throw InvalidDataException(avro_strerror());
}

/// Makes the values of one schema.
class ValueClass {
public:
    explicit ValueClass(std::string_view schemaText) {
        avro_schema_t schema = nullptr;
        Check(avro_schema_from_json_length(schemaText.data(), schemaText.size(), &schema));
        Interface = avro_generic_class_from_schema(schema);
        // The class holds its own reference to the schema, so this one is given back at once,
        // before the check that may throw.
        avro_schema_decref(schema);
        Check(!Interface);
    }
    // A copy would release the same interface twice.
    ValueClass(const ValueClass&) = delete;
    ~ValueClass() { avro_value_iface_decref(Interface); }

    avro_value_iface_t* Interface;
};

// Calls the interface's getter directly, so the caller must pick the one that fits the value's
// type, as `Convert` does in its switch.
template <class T>
T Plain(const avro_value_t& value, int (*get)(const avro_value_iface_t*, const void*, T*)) {
    T plain{};
    Check(get(value.iface, value.self, &plain));
    return plain;
}

// The span only views memory of the value and must not outlive it.
std::span<const std::byte> BytesOf(const avro_value_t& value,
                                   int (*get)(const avro_value_iface_t*, const void*, const void**,
                                              std::size_t*)) {
    const void* bytes = nullptr;
    std::size_t size = 0;
    Check(get(value.iface, value.self, &bytes, &size));
    return {static_cast<const std::byte*>(bytes), size};
}

std::string TextOf(const avro_value_t& value) {
    const char* text = nullptr;
    std::size_t size = 0;
    Check(avro_value_get_string(&value, &text, &size));
    // For "abc" the library reports 4, and 3 characters are kept.
    return {text, size - 1};  // the size counts the terminator
}

std::string SymbolOf(const avro_value_t& value) {
    const int index = Plain(value, value.iface->get_enum);
    const avro_schema_t schema = avro_value_get_schema(&value);
    if (index < 0 || index >= avro_schema_enum_number_of_symbols(schema))
        throw InvalidDataException("No such symbol.");
    return avro_schema_enum_get(schema, index);
}

LooseValue Convert(const avro_value_t& value);

LooseValue ConvertChildren(const avro_value_t& value) {
    LooseList items;
    LooseMap entries;
    // Fields of records and entries of maps come with a name; items of arrays leave it null and go
    // to the list.
    for (std::size_t index = 0, count = Plain(value, value.iface->get_size); index < count; ++index) {
        avro_value_t child;
        const char* name = nullptr;
        Check(avro_value_get_by_index(&value, index, &child, &name));
        name ? entries.Set(name, Convert(child)) : items.emplace_back(Convert(child));
    }
    // The type decides, not what was collected, so an empty array becomes an empty list and not an
    // empty map.
    return avro_value_get_type(&value) == AVRO_ARRAY ? LooseValue(std::move(items))
                                                     : LooseValue(std::move(entries));
}

LooseValue Convert(const avro_value_t& value) {
    const avro_value_iface_t& type = *value.iface;
    switch (avro_value_get_type(&value)) {
        case AVRO_NULL:
            return nullptr;
        case AVRO_BOOLEAN:
            return Plain(value, type.get_boolean) != 0;
        case AVRO_INT32:
            return Plain(value, type.get_int);
        case AVRO_INT64:
            return Plain(value, type.get_long);
        case AVRO_FLOAT:
            return Plain(value, type.get_float);
        case AVRO_DOUBLE:
            return Plain(value, type.get_double);
        case AVRO_STRING:
            return TextOf(value);
        case AVRO_BYTES: {
            const std::span<const std::byte> bytes = BytesOf(value, type.get_bytes);
            return LooseValue::Bytes(bytes.begin(), bytes.end());
        }
        case AVRO_FIXED:
            // Unlike `AVRO_BYTES`, fixed values come out as text.
            return Talvera::ByteArrayToString(BytesOf(value, type.get_fixed));
        case AVRO_ENUM:
            return SymbolOf(value);
        // Only the chosen branch is converted; the result doesn't show that there was a union.
        case AVRO_UNION:
            return Convert(Plain(value, type.get_current_branch));
        default:
            return ConvertChildren(value);
    }
}

}  // namespace

LooseValue DecodeAvro(const Talvera::Events::RecordSchema& schema, std::string_view bytes) {
    // The library keeps its last error where all threads see it.
    static std::mutex lock;
    // Classes are kept for the life of the program. The key only views the schema's name, so that
    // name has to live as long, and the text counts only the first time a name is seen.
    static std::map<std::string_view, ValueClass> classes;
    const std::lock_guard guard(lock);

    avro_value_t value;
    Check(avro_generic_value_new(classes.try_emplace(schema.Name, schema.Text).first->second.Interface,
                                 &value));
    // Releases the value on every way out, including the exceptions below.
    const std::unique_ptr<avro_value_t, decltype(&avro_value_decref)> held(&value, avro_value_decref);
    const std::unique_ptr<avro_reader_t_, decltype(&avro_reader_free)> reader(
        avro_reader_memory(bytes.data(), std::ssize(bytes)), avro_reader_free);
    Check(avro_value_read(reader.get(), &value));
    // Being able to skip one more byte means that the data is longer than the record, which is
    // refused rather than ignored.
    if (avro_skip(reader.get(), 1) == 0) throw InvalidDataException("Bytes are left over.");
    return Convert(value);
}

}  // namespace StandIn
