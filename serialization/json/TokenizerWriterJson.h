#pragma once

#include "serialization/json/TokenizerWriterText.h"
#include "serialization/tokens/TokenizerStack.h"

namespace Ovrin {

/// Writes what `TokenizerReaderJson` reads, and refuses calls that come out of order.
class TokenizerWriterJson final : public TokenizerWriterText {
public:
    void BeginWriteCollection(std::size_t size) override;
    void BeginWriteCollectionItem() override;
    void EndWriteCollectionItem() override { Leave(TokenizerState::CollectionItem); }
    void EndWriteCollection() override;

    void BeginWriteMap(std::size_t size) override;
    void BeginWriteMapItem(MapItemType type) override;
    void EndWriteMapItem() override;
    void EndWriteMap() override;

    void BeginWriteUnion(const TypeDescriptor& type) override;
    void EndWriteUnion() override;

    void BeginWriteStruct(std::size_t size) override;
    void BeginWriteStructField(const RecordField& field) override;
    void EndWriteStructField() override { Leave(TokenizerState::StructField); }
    void EndWriteStruct() override;

private:
    struct Level {
        TokenizerState State = TokenizerState::Root;
        // Of a map: what its current pair has.
        bool HasKey = false;
        bool HasValue = false;
    };

    void Leave(TokenizerState state);

    TokenizerStack<Level> _levels;
};

}  // namespace Ovrin
