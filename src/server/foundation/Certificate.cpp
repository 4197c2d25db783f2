#include "server/foundation/Certificate.h"

#include "base/core/Files.h"
#include "base/core/Seconds.h"

#include <ctime>
#include <memory>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <stdexcept>

namespace tolvex::server {

namespace {

using PrivateKey = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Document = std::unique_ptr<X509, decltype(&X509_free)>;

void AddExtension(X509* document, int kind, const char* value) {
    X509V3_CTX context;
    X509V3_set_ctx(&context, document, document, nullptr, nullptr, 0);
    const std::unique_ptr<X509_EXTENSION, decltype(&X509_EXTENSION_free)> extension(
        X509V3_EXT_conf_nid(nullptr, &context, kind, value), X509_EXTENSION_free);
    if (!extension || !X509_add_ext(document, extension.get(), -1))
        throw std::runtime_error("The certificate cannot be created.");
}

template<class Read>
auto ReadFile(const std::filesystem::path& file, Read read) {
    const std::unique_ptr<std::FILE, decltype(&std::fclose)> stream(std::fopen(file.c_str(), "r"), std::fclose);
    return stream ? read(stream.get(), nullptr, nullptr, nullptr) : nullptr;
}

// Whether both files are readable, belong together, match this address, and are valid now and for another month.
bool AreSound(const std::filesystem::path& certificateFile, const std::filesystem::path& keyFile,
              const std::string& address) {
    const Document certificate(ReadFile(certificateFile, PEM_read_X509), X509_free);
    const PrivateKey key(ReadFile(keyFile, PEM_read_PrivateKey), EVP_PKEY_free);
    std::time_t now = std::time(nullptr);
    std::time_t soon = now + 30 * day;
    return certificate && key && X509_check_private_key(certificate.get(), key.get()) == 1 &&
           X509_check_ip_asc(certificate.get(), address.c_str(), 0) == 1 &&
           X509_cmp_time(X509_get0_notBefore(certificate.get()), &now) < 0 &&
           X509_cmp_time(X509_get0_notAfter(certificate.get()), &soon) > 0;
}

// The text that `write` writes to its argument.
template<class Write>
std::string TextOf(Write write) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> memory(BIO_new(BIO_s_mem()), BIO_free);
    if (!memory || write(memory.get()) != 1) throw std::runtime_error("The certificate cannot be written.");
    char* text = nullptr;
    const long size = BIO_get_mem_data(memory.get(), &text);
    return {text, static_cast<std::size_t>(size)};
}

}

void EnsureCertificate(const std::filesystem::path& certificate, const std::filesystem::path& keyFile,
                       const std::string& address) {
    if (AreSound(certificate, keyFile, address)) return;
    const PrivateKey key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const Document document(X509_new(), X509_free);
    if (!key || !document) throw std::runtime_error("The certificate cannot be created.");
    X509_set_version(document.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(document.get()), 1);
    // The machine's clock may be wrong now and set right while the game runs.
    ASN1_TIME_set_string(X509_getm_notBefore(document.get()), "700101000000Z");
    ASN1_TIME_set_string(X509_getm_notAfter(document.get()), "99991231235959Z");
    X509_set_pubkey(document.get(), key.get());
    X509_NAME* name = X509_get_subject_name(document.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1,
                               0);
    X509_set_issuer_name(document.get(), name);
    AddExtension(document.get(), NID_basic_constraints, "critical,CA:TRUE");
    AddExtension(document.get(), NID_subject_alt_name, ("DNS:localhost,IP:127.0.0.1,IP:" + address).c_str());
    if (!X509_sign(document.get(), key.get(), EVP_sha256()))
        throw std::runtime_error("The certificate cannot be signed.");

    const std::string keyText = TextOf(
        [&](BIO* out) { return PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
    Files::Write(keyFile, keyText, Files::Readers::OnlyTheUser);
    Files::Write(certificate, TextOf([&](BIO* out) { return PEM_write_bio_X509(out, document.get()); }));
}

}
