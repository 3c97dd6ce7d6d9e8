/*
 * Checks the SHA-1 digest against a known value and RSA encryption against OpenSSL itself. The RSA
 * test makes a key pair, passes the public numbers as hexadecimal text to the code under test, and
 * decrypts each block with the private key.
 */
#include "printers.h"
#include "runtime/storage/crypto.h"

#include <gtest/gtest.h>

#include <openssl/bn.h>
#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>

using namespace rillex;

namespace {

TEST(Crypto, DigestsTheLowByteOfEachCharacter)
{
    EXPECT_EQ(sha1(u"abc"_s), u"a9993e364706816aba3e25717850c26c9cd0d89d"_s);
    // U+0161 has the low byte 0x61, which is the letter a, so both texts give the same digest.
    EXPECT_EQ(sha1(u"\u0161bc"_s), sha1(u"abc"_s));
}

TEST(Crypto, EncryptsForTheHolderOfTheKey)
{
    EVP_PKEY* key = EVP_RSA_gen(1024);
    const auto hexadecimal = [key](const char* name) {
        BIGNUM* number = nullptr;
        EVP_PKEY_get_bn_param(key, name, &number);
        char* digits = BN_bn2hex(number);
        const QString text = QString::fromLatin1(digits).toLower();
        OPENSSL_free(digits);
        BN_free(number);
        return text;
    };
    const auto decrypt = [key](const QByteArray& block) {
        EVP_PKEY_CTX* context = EVP_PKEY_CTX_new(key, nullptr);
        EVP_PKEY_decrypt_init(context);
        EVP_PKEY_CTX_set_rsa_padding(context, RSA_PKCS1_PADDING);
        // A key of 1024 bits works on blocks of 128 bytes, and the padded text inside is shorter.
        QByteArray text(128, '\0');
        size_t size = 128;
        EXPECT_EQ(EVP_PKEY_decrypt(
                      context, reinterpret_cast<unsigned char*>(text.data()), &size, reinterpret_cast<const unsigned char*>(block.data()), 128),
            1);
        EVP_PKEY_CTX_free(context);
        return text.first(qsizetype(size));
    };
    const QString modulus = hexadecimal(OSSL_PKEY_PARAM_RSA_N);
    const QString exponent = hexadecimal(OSSL_PKEY_PARAM_RSA_E);

    // PKCS #1 padding takes 11 of the 128 bytes, so these 214 bytes split into 117 and 97.
    const QByteArray text = "n\np\xc3\xa9ssword\n\n\n" + QByteArray(200, 'x'); // two blocks of at most 117 bytes
    const auto encrypted = encryptRsa(text, modulus, exponent);
    ASSERT_TRUE(encrypted && encrypted->size() == 256);
    EXPECT_EQ(decrypt(encrypted->first(128)), text.first(117));
    EXPECT_EQ(decrypt(encrypted->last(128)), text.mid(117));
    // The padding is random, so equal text never has to give equal blocks.
    EXPECT_NE(encryptRsa(text, modulus, exponent), encrypted);

    // The one with a trailing g must not be read up to its last valid digit, and f1 is a number
    // but too short to hold the padding.
    for (const QString& noModulus : { u""_s, u"xyz"_s, modulus + u"g"_s, u"0"_s, u"f1"_s })
        EXPECT_FALSE(encryptRsa(text, noModulus, exponent)) << noModulus.toStdString();
    EVP_PKEY_free(key);
}

} // namespace
