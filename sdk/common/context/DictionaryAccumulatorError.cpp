#include "sdk/common/context/DictionaryAccumulatorError.h"

#include "serialization/loose/LooseJson.h"

namespace Talvera {

std::string EntryText(const LooseValue& value) {
    if (value.IsNull()) return {};
    return value.Is<std::string>() ? *value.If<std::string>() : ToJson(value);
}

void DictionaryAccumulatorValidationLogger::Write(LogLevel level, const Text& key, const Text& value,
                                                  const std::string& error) const {
    const std::string prefix = Prefix.empty() ? "" : Prefix + ":";
    if (key && value) {
        Log.Log(level, nullptr, "{0}Validation error for key '{1}', value '{2}': {3}", prefix, *key, *value,
                error);
    } else if (key) {
        Log.Log(level, nullptr, "{0}Validation error for key '{1}': {2}", prefix, *key, error);
    } else if (value) {
        Log.Log(level, nullptr, "{0}Validation error for value '{1}': {2}", prefix, *value, error);
    } else {
        Log.Log(level, nullptr, "{0}Validation error: {1}", prefix, error);
    }
}

}  // namespace Talvera
