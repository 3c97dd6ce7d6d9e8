/*
 * Makes an Ed25519 key pair for each Publisher and puts the public half, as hex, into the
 * publisher-key setting until the destructor empties it, so that only one should live at a time.
 */
#pragma once

#include "runtime/storage/settings.h"

#include <openssl/evp.h>

// A publisher of the test's own, whom the program trusts while it lives.
class Publisher {
public:
    Publisher()
    {
        QByteArray publicKey(32, 0);
        size_t size = publicKey.size();
        EVP_PKEY_get_raw_public_key(_key.get(), bytesOf(publicKey), &size);
        rillex::overrideSetting(u"publisher-key"_s, QString::fromLatin1(publicKey.toHex()));
    }

    ~Publisher() { rillex::overrideSetting(u"publisher-key"_s, {}); }

    QByteArray sign(QByteArray content) const
    {
        QByteArray signature(64, 0);
        size_t size = signature.size();
        const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> signer(EVP_MD_CTX_new(), EVP_MD_CTX_free);
        // Ed25519 hashes by itself, so no digest may be named here, and the content is signed in
        // one call. The signature is always 64 bytes long.
        EVP_DigestSignInit(signer.get(), nullptr, nullptr, nullptr, _key.get());
        EVP_DigestSign(signer.get(), bytesOf(signature), &size, bytesOf(content), content.size());
        return signature;
    }

private:
    static unsigned char* bytesOf(QByteArray& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> _key { EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free };
};
