#pragma once

#include "serialization/loose/LooseValue.h"
#include "support/bytes/HashWriter.h"

namespace Talvera {

/// One text and one digest for all trees with the same contents, whatever the order of their keys. The digest
/// sees neither zeros nor floating numbers; others compute it that way too.
class DeterministicJsonSerializer {
public:
    explicit DeterministicJsonSerializer(const LooseValue& tree);

    const std::string& ToString() const noexcept { return _text; }
    const std::string& Md5() const noexcept { return _md5; }

private:
    void Serialize(const LooseValue& value);
    void Serialize(std::int64_t integer);
    void Write(std::string_view text);

    HashWriter _hash{HashAlgorithm::Md5};
    std::string _text;
    std::string _md5;
};

}  // namespace Talvera
