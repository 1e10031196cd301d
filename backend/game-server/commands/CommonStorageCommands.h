/*
 * Declares the commands that write, delete and read stored documents. A document is addressed by
 * key, owner account and one or two reference ids, and write and delete send a version along with
 * that address. Reading instead takes filters and a list of accounts, and answers with a list of
 * documents.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Small documents with versions, which other accounts may read.

namespace OvrinNet {

// A document as it is read. The expiration date that a write may set is not among its fields.
struct CommonStorageStore {
    FieldTable Fields() {
        return {{"k", KeyId},   {"o", OwnerAccountId}, {"r", RefId},
                {"r2", RefId2}, {"c", Content},        {"v", Version}};
    }

    std::string KeyId;
    std::int64_t OwnerAccountId = 0;
    std::int64_t RefId = 0;
    std::int64_t RefId2 = 0;
    GameServerMap Content;
    std::int64_t Version = 0;
};

struct CommonStorageWriteResponse : SfcResponse {};

// KeyId, OwnerAccountId and RefId are not marked optional and start out empty or 0, so the caller
// has to fill them in before sending.
struct CommonStorageWriteRequest : SfcRequest<CommonStorageWriteResponse> {
    CommonStorageWriteRequest() : SfcRequest({"c.zw", CriticalLevel::High}) {}
    FieldTable Parameters() override {
        return {{"k", KeyId},
                {"o", OwnerAccountId},
                {"r", RefId},
                {"r2", RefId2, Field::Optional},
                {"c", Content},
                {"v", Version},
                {"e", ExpirationDate, Field::Optional}};
    }

    std::string KeyId;
    std::int64_t OwnerAccountId = 0;
    std::int64_t RefId = 0;
    // Optional here but a plain number in CommonStorageStore, where 0 can't be told from a
    // reference that was never given.
    std::optional<std::int64_t> RefId2;
    GameServerMap Content;
    std::int64_t Version = 0;
    std::optional<std::int64_t> ExpirationDate;
};

struct CommonStorageDeleteResponse : SfcResponse {};

// Names the document with the same keys as the write, "k", "o", "r" and "r2", and has no content
// or expiration date.
struct CommonStorageDeleteRequest : SfcRequest<CommonStorageDeleteResponse> {
    CommonStorageDeleteRequest() : SfcRequest({"c.zd", CriticalLevel::Low}) {}
    FieldTable Parameters() override {
        return {{"k", KeyId},
                {"o", OwnerAccountId},
                {"r", RefId},
                {"r2", RefId2, Field::Optional},
                {"v", Version}};
    }

    std::string KeyId;
    std::int64_t OwnerAccountId = 0;
    std::int64_t RefId = 0;
    std::optional<std::int64_t> RefId2;
    std::int64_t Version = 0;
};

struct CommonStorageReadResponse : SfcResponse {
    FieldTable Parameters() override { return {{"st", Store}, {"ns", NumberOfStores}}; }

    std::vector<CommonStorageStore> Store;
    // A number of its own from the server. Nothing here compares it with the size of Store, so use
    // the size when going through the list.
    std::int64_t NumberOfStores = 0;
};

// The key and both reference ids may be left out, but the account list is not optional. It goes
// out as "oa", while a single owner is "o" in the other commands.
struct CommonStorageReadRequest : SfcRequest<CommonStorageReadResponse> {
    CommonStorageReadRequest() : SfcRequest({"c.zr"}) {}
    FieldTable Parameters() override {
        return {{"k", KeyId, Field::Optional},
                {"oa", AccountIds},
                {"r", RefId, Field::Optional},
                {"r2", RefId2, Field::Optional}};
    }

    std::optional<std::string> KeyId;
    std::vector<std::int64_t> AccountIds;
    std::optional<std::int64_t> RefId;
    std::optional<std::int64_t> RefId2;
};

}  // namespace OvrinNet
