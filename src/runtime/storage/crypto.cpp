/*
 * Computes SHA-1 digests through Qt and encrypts by RSA through OpenSSL. For RSA, hexadecimal text
 * becomes big numbers, these become a public key, and the key encrypts the text piece by piece. A
 * number or key that cannot be made is a null pointer, which ends in an empty optional.
 */
#include "runtime/storage/crypto.h"

#include <QCryptographicHash>

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rsa.h>

namespace rillex {

namespace {

template <auto release>
struct Release {
    template <typename T> void operator()(T* object) const { release(object); }
};
using Number = std::unique_ptr<BIGNUM, Release<BN_free>>;
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Release<EVP_PKEY_CTX_free>>;

// Null unless the whole text was read: BN_hex2bn() stops at the first character that is no digit
// and returns how many it took. Of "0x10001" it takes 1 of 7, so the number it made is freed
// again.
Number numberOf(const QString& hexadecimal)
{
    const QByteArray digits = hexadecimal.trimmed().toLatin1();
    BIGNUM* number = nullptr;
    if (digits.isEmpty() || BN_hex2bn(&number, digits.constData()) != digits.size())
        BN_free(std::exchange(number, nullptr));
    return Number(number);
}

Key publicKey(const BIGNUM* modulus, const BIGNUM* exponent)
{
    // The builder keeps mere pointers to the numbers until OSSL_PARAM_BLD_to_param() copies them,
    // so both must live until then.
    const std::unique_ptr<OSSL_PARAM_BLD, Release<OSSL_PARAM_BLD_free>> builder(OSSL_PARAM_BLD_new());
    OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_N, modulus);
    OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_E, exponent);
    const std::unique_ptr<OSSL_PARAM, Release<OSSL_PARAM_free>> parameters(OSSL_PARAM_BLD_to_param(builder.get()));
    const KeyContext context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    EVP_PKEY* key = nullptr;
    if (EVP_PKEY_fromdata_init(context.get()) == 1)
        EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, parameters.get());
    return Key(key);
}

} // namespace

QString sha1(const QString& text)
{
    QByteArray bytes(text.size(), Qt::Uninitialized);
    // Cut, not converted: U+20AC becomes the byte AC, where toLatin1() would put a question mark.
    std::transform(text.begin(), text.end(), bytes.begin(), [](QChar character) { return char(character.unicode() & 0xff); });
    return QString::fromLatin1(QCryptographicHash::hash(bytes, QCryptographicHash::Sha1).toHex());
}

std::optional<QByteArray> encryptRsa(const QByteArray& text, const QString& modulus, const QString& exponent)
{
    const Number n = numberOf(modulus);
    const Number e = numberOf(exponent);
    // An even exponent, 0 included, has no inverse for an RSA modulus: no private key could undo
    // it.
    const bool encrypts = n && e && BN_is_odd(e.get()) && !BN_is_one(e.get()); // with an exponent of 1 the text stays readable
    const Key key = encrypts ? publicKey(n.get(), e.get()) : nullptr;
    if (!key)
        return std::nullopt;
    const KeyContext context(EVP_PKEY_CTX_new(key.get(), nullptr));
    const int blockSize = EVP_PKEY_get_size(key.get());
    // Padding takes 11 bytes of each block: a 2048-bit key has blocks of 256 bytes with room for
    // 245, so 300 bytes of text become two blocks, 512 bytes. Without room for text the loop below
    // would not advance.
    const int textSize = blockSize - RSA_PKCS1_PADDING_SIZE;
    if (textSize <= 0 || EVP_PKEY_encrypt_init(context.get()) != 1 || EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) != 1)
        return std::nullopt;

    QByteArray encrypted;
    for (qsizetype start = 0; start < text.size(); start += textSize) {
        const QByteArray piece = text.mid(start, textSize);
        QByteArray block(blockSize, Qt::Uninitialized);
        auto size = size_t(blockSize);
        if (EVP_PKEY_encrypt(context.get(), reinterpret_cast<unsigned char*>(block.data()), &size,
                reinterpret_cast<const unsigned char*>(piece.constData()), size_t(piece.size()))
            != 1)
            return std::nullopt;
        encrypted += block.first(qsizetype(size));
    }
    return encrypted;
}

} // namespace rillex
