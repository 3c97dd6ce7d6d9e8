#include "local_server.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/net/http.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <csignal>

using namespace rillex;

namespace {

// A certificate for "localhost", signed by itself.
struct Certificate {
    Certificate()
    {
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        X509_set_version(certificate, 2);
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
        X509_set_issuer_name(certificate, name);
        X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(certificate, names, -1);
        X509_EXTENSION_free(names);
        X509_sign(certificate, key, EVP_sha256());
    }
    ~Certificate()
    {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    void save(const QString& path) const
    {
        BIO* file = BIO_new_file(qPrintable(path), "w");
        PEM_write_bio_X509(file, certificate);
        BIO_free(file);
    }

    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
};

struct SecureStream : LocalServer::Stream {
    SecureStream(int socket, SSL_CTX* context) : Stream(socket), tls(SSL_new(context))
    {
        SSL_set_fd(tls, socket);
        SSL_accept(tls);
    }
    ~SecureStream() override { SSL_free(tls); }
    long read(char* data, size_t size) override { return SSL_read(tls, data, int(size)); }
    void write(const QByteArray& data) override { SSL_write(tls, data.constData(), int(data.size())); }
    SSL* tls;
};

TEST(Https, AsksOnlyServersThatProveTheirName)
{
    std::signal(SIGPIPE, SIG_IGN); // the server writes to those who hung up
    const Certificate certificate;
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_server_method()), &SSL_CTX_free);
    SSL_CTX_use_certificate(context.get(), certificate.certificate);
    SSL_CTX_use_PrivateKey(context.get(), certificate.key);
    LocalServer open([](const auto&) { return LocalServer::ok("open"); });
    LocalServer server(
        [&](const LocalServer::Request& request) {
            return request.target == "/weaker" ? LocalServer::answer("302 Found", "", "Location: " + open.address().toLatin1() + "\r\n")
                                               : LocalServer::ok("secret");
        },
        [&](int socket) { return std::make_unique<SecureStream>(socket, context.get()); });

    const auto ask = [&](const QString& host, const QString& path = {}) {
        HttpReply answer;
        sendRequest({ .address = u"https://%1:%2/%3"_s.arg(host).arg(server.port()).arg(path) }, [&](const HttpReply& reply) { answer = reply; });
        EXPECT_TRUE(HeadlessStage::settle());
        return answer;
    };
    EXPECT_TRUE(ask(u"localhost"_s).isFault()) << "nobody vouches for this server";

    const QTemporaryDir folder;
    certificate.save(folder.filePath(u"trusted.pem"_s));
    qputenv("SSL_CERT_FILE", folder.filePath(u"trusted.pem"_s).toLocal8Bit());
    EXPECT_EQ(ask(u"localhost"_s).text(), u"secret"_s);
    EXPECT_TRUE(ask(u"127.0.0.1"_s).isFault()) << "the certificate names another host";
    EXPECT_TRUE(ask(u"localhost"_s, u"weaker"_s).isFault());
    EXPECT_TRUE(open.requests().isEmpty());
    qunsetenv("SSL_CERT_FILE");
}

} // namespace
