#include "support/bytes/HashWriter.h"

#include <new>
#include <openssl/evp.h>
#include <utility>

#include "core/errors/Errors.h"
#include "support/bytes/BinaryWriter.h"
#include "support/bytes/Crc.h"

namespace Ovrin {
namespace {

const EVP_MD* Find(HashAlgorithm algorithm) {
    switch (algorithm) {
        case HashAlgorithm::Md5:
            return EVP_md5();
        case HashAlgorithm::Sha1:
            return EVP_sha1();
        case HashAlgorithm::Sha256:
            return EVP_sha256();
        case HashAlgorithm::Crc32:
            break;
    }
    throw ArgumentOutOfRangeException("algorithm");
}

void Check(int succeeded) {
    if (!succeeded) throw InvalidOperationException("The hash can't be computed.");
}

}  // namespace

void HashWriter::Release::operator()(evp_md_ctx_st* context) const noexcept { EVP_MD_CTX_free(context); }

HashWriter::HashWriter(HashAlgorithm algorithm) : _algorithm(algorithm) {
    if (algorithm == HashAlgorithm::Crc32) return;
    _context.reset(EVP_MD_CTX_new());
    if (!_context) throw std::bad_alloc();
    Begin();
}

void HashWriter::Write(std::span<const std::byte> bytes) {
    if (_context) {
        Check(EVP_DigestUpdate(_context.get(), bytes.data(), bytes.size()));
    } else {
        _crc = Crc::Calculate(bytes, _crc);
    }
}

void HashWriter::Write(std::string_view text) { Write(std::as_bytes(std::span(text))); }

std::vector<std::byte> HashWriter::Finish() {
    if (!_context) {
        std::vector<std::byte> crc;
        BinaryWriter(crc).Write(std::exchange(_crc, 0));
        return crc;
    }
    std::vector<std::byte> hash(static_cast<std::size_t>(EVP_MD_get_size(Find(_algorithm))));
    Check(EVP_DigestFinal_ex(_context.get(), reinterpret_cast<unsigned char*>(hash.data()), nullptr));
    Begin();
    return hash;
}

void HashWriter::Begin() { Check(EVP_DigestInit_ex(_context.get(), Find(_algorithm), nullptr)); }

}  // namespace Ovrin
