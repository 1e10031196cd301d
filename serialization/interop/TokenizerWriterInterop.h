/*
 * Declares a writer that gets along with little state of its own: whether a map's key is being
 * written, and which type the next record has to name.
 */
#pragma once

#include <string>

#include "serialization/json/TokenizerWriterText.h"

namespace Ovrin {

/// Writes what `TokenizerReaderInterop` reads.
class TokenizerWriterInterop final : public TokenizerWriterText {
public:
    void BeginWriteCollection(std::size_t size) override;

    void BeginWriteMap(std::size_t size) override;
    void BeginWriteMapItem(MapItemType type) override { _isKey = type == MapItemType::Key; }
    void EndWriteMapItem() override {}
    void EndWriteMap() override { _json.EndObject(); }

    void BeginWriteUnion(const TypeDescriptor& type) override;
    void EndWriteUnion() override {}

    void BeginWriteStruct(std::size_t size) override;

private:
    // Throws while a map's key is written, as a name can't be an array or an object.
    void RefuseKey() const;

    /// The class that the next record has to name.
    const TypeDescriptor* _named = nullptr;
    // Kept between records so that its memory can be used again.
    std::string _tag;
};

}  // namespace Ovrin
