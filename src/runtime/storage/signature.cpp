/*
 * Checks Ed25519 signatures with OpenSSL against the public key from the settings. The key is
 * decoded anew at each call, so a changed setting counts from the next check.
 */
#include "runtime/storage/signature.h"

#include "runtime/storage/openssl_bytes.h"
#include "runtime/storage/settings.h"

#include <openssl/evp.h>

namespace rillex {

static QByteArray publisherKey()
{
    return QByteArray::fromHex(setting(u"publisher-key"_s).toLatin1());
}

bool isPublisherKnown()
{
    return !publisherKey().isEmpty();
}

bool isSignedByPublisher(const QByteArray& content, const QByteArray& signature)
{
    const QByteArray raw = publisherKey();
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, bytesOf(raw), size_t(raw.size())), &EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // Ed25519 goes without a separate digest, hence the null pointers. A key of the wrong length
    // gives no EVP_PKEY, and the answer is false.
    return key && check && EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1
        && EVP_DigestVerify(check.get(), bytesOf(signature), size_t(signature.size()), bytesOf(content), size_t(content.size())) == 1;
}

} // namespace rillex
