#include "engine/platform/WebRequest.h"
#include "tests/Story.h"

#include <netinet/in.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace
{
    // A server on this machine that proves itself with a certificate of its own making.
    class SelfSignedServer
    {
    public:
        SelfSignedServer()
        {
            EVP_PKEY* key = EVP_EC_gen("P-256");
            X509* certificate = X509_new();
            ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
            X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
            X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
            X509_set_pubkey(certificate, key);
            X509_NAME* name = X509_get_subject_name(certificate);
            X509_NAME_add_entry_by_txt(
                name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
            X509_set_issuer_name(certificate, name);
            X509_sign(certificate, key, EVP_sha256());
            SSL_CTX_use_certificate(_context, certificate);
            SSL_CTX_use_PrivateKey(_context, key);
            X509_free(certificate);
            EVP_PKEY_free(key);

            sockaddr_in address = {};
            address.sin_family = AF_INET;
            address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
            bind(_listener, reinterpret_cast<sockaddr*>(&address), sizeof(address));
            listen(_listener, 1);
            socklen_t size = sizeof(address);
            getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
            port = ntohs(address.sin_port);
            _thread = std::thread([this] { Answer(); });
        }
        ~SelfSignedServer()
        {
            shutdown(_listener, SHUT_RDWR);
            _thread.join();
            close(_listener);
            SSL_CTX_free(_context);
        }
        int port = 0;

    private:
        void Answer()
        {
            const int client = accept(_listener, nullptr, nullptr);
            if (client < 0)
                return;
            SSL* connection = SSL_new(_context);
            SSL_set_fd(connection, client);
            char request[512];
            if (SSL_accept(connection) == 1 && SSL_read(connection, request, sizeof(request)) > 0)
            {
                constexpr std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi";
                SSL_write(connection, answer.data(), int(answer.size()));
            }
            SSL_free(connection);
            close(client);
        }
        SSL_CTX* _context = SSL_CTX_new(TLS_server_method());
        int _listener = socket(AF_INET, SOCK_STREAM, 0);
        std::thread _thread;
    };

    std::string Ask(const std::string& url)
    {
        FrameLoop loop;
        WebRequest request(url, 5);
        const auto sending = request.Send();
        for (int i = 0; i < 600 && !sending.IsDone(); ++i)
        {
            loop.Step(0.01);
            usleep(10000);
        }
        EXPECT_TRUE(sending.IsDone());
        EXPECT_EQ(request.result, WebResult::ConnectionError);
        return request.text + request.error;
    }

    TEST(WebRequest, TrustsNobodyWithoutACertificate)
    {
        const SelfSignedServer server;
        const std::string answer = Ask("https://127.0.0.1:" + std::to_string(server.port) + "/");
        EXPECT_NE(answer.find("certificate"), answer.npos) << answer;
        EXPECT_NE(Ask("http://127.0.0.1/").find("protocol"), std::string::npos) << "only https";
    }

    TEST(WebRequest, CanBeAborted)
    {
        FrameLoop loop;
        loop.isScripted = true;
        WebRequest request("https://time.example");
        const auto sending = request.Send();
        request.Abort();
        for (int i = 0; i < 5; ++i)
            loop.Step(0.02);
        EXPECT_TRUE(sending.IsDone());
        EXPECT_EQ(request.error, "aborted");
    }
}
