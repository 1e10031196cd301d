#pragma once

#include <vector>

#include "serialization/json/TokenizerWriterText.h"

namespace Ovrin {

/// Writes what `TokenizerReaderJson` reads.
class TokenizerWriterJson final : public TokenizerWriterText {
public:
    void BeginWriteCollection(std::size_t) override { _json.BeginArray(); }

    void BeginWriteMap(std::size_t size) override;
    void BeginWriteMapItem(MapItemType type) override;
    void EndWriteMapItem() override;
    void EndWriteMap() override;

    void BeginWriteUnion(const TypeDescriptor& type) override;
    void EndWriteUnion() override { _json.EndObject(); }

    void BeginWriteStruct(std::size_t) override { _json.BeginObject(); }

private:
    /// The item that is being written, of each open map.
    std::vector<MapItemType> _items;
};

}  // namespace Ovrin
