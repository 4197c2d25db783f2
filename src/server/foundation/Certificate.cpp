/*
 * Keeps a self-signed certificate with its key on disk and decides which certificate the server
 * shows. EnsureCertificate reads both files and replaces them together if AreSound rejects them.
 * If the certificate doesn't contain the current address, Certify makes a second one with the same
 * key, signed by the first, and that one is shown instead.
 */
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
    // X509_add_ext adds a copy, so this one must still be freed here.
    const std::unique_ptr<X509_EXTENSION, decltype(&X509_EXTENSION_free)> extension(
        X509V3_EXT_conf_nid(nullptr, &context, kind, value), X509_EXTENSION_free);
    if (!extension || !X509_add_ext(document, extension.get(), -1))
        throw std::runtime_error("The certificate cannot be created.");
}

// A file that cannot be opened gives null, like one that cannot be parsed, so the caller treats
// both as missing.
template<class Read>
auto ReadFile(const std::filesystem::path& file, Read read) {
    const std::unique_ptr<std::FILE, decltype(&std::fclose)> stream(std::fopen(file.c_str(), "r"), std::fclose);
    return stream ? read(stream.get(), nullptr, nullptr, nullptr) : nullptr;
}

// Whether both exist, belong together, and are valid now and for another month.
bool AreSound(const Document& certificate, const PrivateKey& key) {
    std::time_t now = std::time(nullptr);
    std::time_t soon = now + 30 * day;
    // The null checks must come first. X509_cmp_time returns 0 for a date it cannot read, which
    // fails both comparisons.
    return certificate && key && X509_check_private_key(certificate.get(), key.get()) == 1 &&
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
    // The text belongs to the BIO, so it is copied before that is freed.
    return {text, static_cast<std::size_t>(size)};
}

// Signs itself if there is no issuer.
Document Certify(const PrivateKey& key, const std::string& address, const Document& issuer) {
    Document document(X509_new(), X509_free);
    if (!document) throw std::runtime_error("The certificate cannot be created.");
    // The value 2 stands for X.509 version 3, which extensions need.
    X509_set_version(document.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(document.get()), issuer ? 2 : 1);
    // The machine's clock may be wrong now and set right while the game runs.
    ASN1_TIME_set_string(X509_getm_notBefore(document.get()), "700101000000Z");
    // The date that X.509 uses for certificates without an end.
    ASN1_TIME_set_string(X509_getm_notAfter(document.get()), "99991231235959Z");
    X509_set_pubkey(document.get(), key.get());
    X509_NAME* name = X509_get_subject_name(document.get());
    // The names must differ: with the same subject and issuer, the second certificate would look
    // self-signed.
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>(issuer ? address.c_str() : "localhost"), -1, -1,
                               0);
    X509_set_issuer_name(document.get(), issuer ? X509_get_subject_name(issuer.get()) : name);
    // Only the first certificate may sign others; without CA:TRUE, clients would reject the
    // second.
    AddExtension(document.get(), NID_basic_constraints, issuer ? "critical,CA:FALSE" : "critical,CA:TRUE");
    // The address must be a numeric IP address; with a host name, the extension cannot be made and
    // this throws.
    AddExtension(document.get(), NID_subject_alt_name, ("DNS:localhost,IP:127.0.0.1,IP:" + address).c_str());
    // The signature covers everything set above, so it must come last.
    if (!X509_sign(document.get(), key.get(), EVP_sha256()))
        throw std::runtime_error("The certificate cannot be signed.");
    return document;
}

void Write(const std::filesystem::path& file, const Document& certificate) {
    Files::Write(file, TextOf([&](BIO* out) { return PEM_write_bio_X509(out, certificate.get()); }));
}

}

std::filesystem::path EnsureCertificate(const std::filesystem::path& file, const std::filesystem::path& keyFile,
                                        const std::string& address) {
    Document certificate(ReadFile(file, PEM_read_X509), X509_free);
    PrivateKey key(ReadFile(keyFile, PEM_read_PrivateKey), EVP_PKEY_free);
    // A new key needs a new first certificate, which players then need again.
    if (!AreSound(certificate, key)) {
        key.reset(EVP_EC_gen("P-256"));
        if (!key) throw std::runtime_error("The certificate cannot be created.");
        certificate = Certify(key, address, {nullptr, X509_free});
        const std::string keyText = TextOf(
            [&](BIO* out) { return PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
        // If the server stops between the two writes, the files don't belong together, and the
        // next start makes both anew.
        Files::Write(keyFile, keyText, Files::Readers::OnlyTheUser);
        Write(file, certificate);
    }
    if (X509_check_ip_asc(certificate.get(), address.c_str(), 0) == 1) return file;
    // The first certificate stays in its own file, since it must sign again after the next change
    // of address.
    const std::filesystem::path moved = file.string() + ".moved";
    Write(moved, Certify(key, address, certificate));
    return moved;
}

}
