#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

struct evp_md_ctx_st;

namespace Ovrin {

enum class HashAlgorithm {
    Md5,
    Sha1,
    Sha256,
    Crc32  // least significant byte first
};

/// Hashes what is written to it, piece by piece, without keeping it.
class HashWriter {
public:
    explicit HashWriter(HashAlgorithm algorithm);

    void Write(std::span<const std::byte> bytes);
    void Write(std::string_view text);

    /// The hash of all that was written. The next write begins a new one.
    std::vector<std::byte> Finish();

private:
    struct Release {
        void operator()(evp_md_ctx_st* context) const noexcept;
    };
    void Begin();

    const HashAlgorithm _algorithm;
    std::unique_ptr<evp_md_ctx_st, Release> _context;  // none for the CRC
    std::uint32_t _crc = 0;
};

}  // namespace Ovrin
