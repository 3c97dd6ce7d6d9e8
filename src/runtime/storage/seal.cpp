/*
 * Encrypts text with AES-256 in GCM mode so that a change to it is noticed, and decrypts it again.
 * seal() puts all that unseal() needs beside key and purpose into one array. The purpose is
 * covered by the tag but not stored: unsealing with another one fails just as with a wrong key.
 */
#include "runtime/storage/seal.h"

#include "runtime/object/error.h"
#include "runtime/storage/openssl_bytes.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace rillex {

// Sealed: a random start value, the text's encrypted bytes, and the tag that vouches for them.
static constexpr int startSize = 12;
static constexpr int tagSize = 16;

namespace {

struct ReleaseContext {
    void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
using Context = std::unique_ptr<EVP_CIPHER_CTX, ReleaseContext>;

QByteArray randomBytes(int size)
{
    QByteArray bytes(size, Qt::Uninitialized);
    // Without this check the uninitialized bytes could pass for a key or start value.
    if (RAND_bytes(bytesOf(bytes), size) != 1)
        throw Error(u"The system gives no random numbers"_s);
    return bytes;
}

} // namespace

QByteArray newSealKey()
{
    return randomBytes(sealKeySize);
}

QByteArray seal(const QByteArray& text, const QByteArray& key, const QByteArray& purpose)
{
    // Fresh for each text: GCM loses its protection when a start value is used twice with one key.
    const QByteArray start = randomBytes(startSize);
    QByteArray encrypted(text.size(), Qt::Uninitialized);
    QByteArray tag(tagSize, Qt::Uninitialized);
    const Context context(EVP_CIPHER_CTX_new());
    int size = 0;
    // The key's size is checked first, as OpenSSL reads 32 bytes however long the array is. The
    // purpose, marked by the null output, must go in before the text, and the tag exists only
    // after the final step.
    if (key.size() != sealKeySize || EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(start)) != 1
        || EVP_EncryptUpdate(context.get(), nullptr, &size, bytesOf(purpose), int(purpose.size())) != 1
        || EVP_EncryptUpdate(context.get(), bytesOf(encrypted), &size, bytesOf(text), int(text.size())) != 1
        || EVP_EncryptFinal_ex(context.get(), nullptr, &size) != 1
        || EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag.data()) != 1)
        throw Error(u"The text could not be encrypted"_s);
    // A text of 10 bytes becomes 12 + 10 + 16 = 38.
    return start + encrypted + tag;
}

std::optional<QByteArray> unseal(const QByteArray& sealed, const QByteArray& key, const QByteArray& purpose)
{
    // Exactly 28 bytes are valid: an empty text.
    if (key.size() != sealKeySize || sealed.size() < startSize + tagSize)
        return std::nullopt;
    const QByteArray encrypted = sealed.sliced(startSize, sealed.size() - startSize - tagSize);
    QByteArray tag = sealed.last(tagSize);
    QByteArray text(encrypted.size(), Qt::Uninitialized);
    const Context context(EVP_CIPHER_CTX_new());
    int size = 0;
    // The start value is read from the first 12 bytes of "sealed". The final step compares the
    // tag, so the tag must be set before it; until that succeeds the decrypted bytes are unproven
    // and are not handed out.
    if (EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(sealed)) != 1
        || EVP_DecryptUpdate(context.get(), nullptr, &size, bytesOf(purpose), int(purpose.size())) != 1
        || EVP_DecryptUpdate(context.get(), bytesOf(text), &size, bytesOf(encrypted), int(encrypted.size())) != 1
        || EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data()) != 1
        || EVP_DecryptFinal_ex(context.get(), nullptr, &size) != 1)
        return std::nullopt;
    return text;
}

} // namespace rillex
