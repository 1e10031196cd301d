/*
 * Encrypts and decrypts with AES-256 in CBC mode through OpenSSL. Both directions share Transform,
 * which checks the sizes before the library sees a pointer. The vector isn't part of the output,
 * so the caller has to keep it for decrypting.
 */
#include "support/bytes/Aes.h"

#include <memory>
#include <new>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <utility>

#include "core/errors/Errors.h"

namespace Ovrin::Aes {
namespace {

enum class Direction { Decrypt = 0, Encrypt = 1 };  // as the library numbers them

const unsigned char* Raw(std::span<const std::byte> bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

std::vector<std::byte> Transform(Direction direction, std::span<const std::byte> input,
                                 std::span<const std::byte> key, std::span<const std::byte> vector) {
    // The library takes key and vector as bare pointers and would read past the end of shorter
    // ones.
    if (key.size() != KeySize) throw ArgumentException("The key has to be 32 bytes long.");
    if (vector.size() != VectorSize) throw ArgumentException("The vector has to be 16 bytes long.");
    // The library counts in `int`. Including the extra block in the test keeps the sum of body and
    // tail in range as well.
    if (!std::in_range<int>(input.size() + VectorSize)) throw ArgumentOutOfRangeException("input");

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    if (!context) throw std::bad_alloc();
    // Padding adds 1 to 16 bytes, so one block more is always enough: 20 bytes become 32 in a
    // buffer of 36, 16 become 32, and none become 16.
    std::vector<std::byte> output(input.size() + VectorSize);
    auto* const to = reinterpret_cast<unsigned char*>(output.data());
    int body = 0;
    int tail = 0;
    // The steps depend on each other, and the first failure skips the rest. The final one writes
    // behind the body, and when decrypting it checks the padding.
    const bool succeeded =
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Raw(key), Raw(vector),
                          static_cast<int>(direction)) &&
        EVP_CipherUpdate(context.get(), to, &body, Raw(input), static_cast<int>(input.size())) &&
        EVP_CipherFinal_ex(context.get(), to + body, &tail);
    if (!succeeded) {
        ERR_clear_error();  // or the next TLS call of this thread would take it for its own
        throw InvalidDataException("The encrypted data is damaged, or the key is wrong.");
    }
    // Cuts off the unused room: 32 encrypted bytes that hold 20 give a body of 16 and a tail of 4,
    // out of a buffer of 48.
    output.resize(static_cast<std::size_t>(body + tail));
    return output;
}

}  // namespace

std::vector<std::byte> NewVector() {
    std::vector<std::byte> vector(VectorSize);
    // Compared with 1, because a failure can also be -1, which would count as true.
    if (RAND_bytes(reinterpret_cast<unsigned char*>(vector.data()), VectorSize) != 1) {
        throw InvalidOperationException("The system gives no random bytes.");
    }
    return vector;
}

std::vector<std::byte> Encrypt(std::span<const std::byte> plain, std::span<const std::byte> key,
                               std::span<const std::byte> vector) {
    return Transform(Direction::Encrypt, plain, key, vector);
}

std::vector<std::byte> Decrypt(std::span<const std::byte> encrypted, std::span<const std::byte> key,
                               std::span<const std::byte> vector) {
    return Transform(Direction::Decrypt, encrypted, key, vector);
}

}  // namespace Ovrin::Aes
