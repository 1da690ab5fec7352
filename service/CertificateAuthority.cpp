/*
 * Makes X.509 certificates with OpenSSL and hands them out as PEM text with their P-256 keys. A
 * certificate takes shape in a fixed order: makePaper fills in the fields, extend adds the
 * extensions, and sign seals the whole. A new authority signs itself, an earlier one is parsed and
 * checked, and issue signs server certificates with either. The object keeps just the PEM text, so
 * validAt and issue parse it again at each call.
 */
#include "service/CertificateAuthority.h"

#include <openssl/err.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>

#include <memory>
#include <stdexcept>

namespace marovell {
namespace {

// Turns an OpenSSL free function into a deleter without state. A unique_ptr doesn't call its
// deleter for null, so the result of a failed call can be held and tested.
template <auto release>
struct Release {
    void operator()(auto* object) const { release(object); }
};
using Text = std::unique_ptr<BIO, Release<BIO_free>>;
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using Paper = std::unique_ptr<X509, Release<X509_free>>;
using Extension = std::unique_ptr<X509_EXTENSION, Release<X509_EXTENSION_free>>;
using Address = std::unique_ptr<ASN1_OCTET_STRING, Release<ASN1_OCTET_STRING_free>>;

constexpr const char *first = "19700101000000Z", *last = "99991231235959Z";  // dates that a certificate can have

void must(bool done) {
    if (!done) throw std::runtime_error("a certificate could not be made");
}

// The pointer leads into the BIO's own memory, so the text is copied out while the BIO still
// lives.
std::string textOf(const Text& text) {
    char* data = nullptr;
    const long size = BIO_get_mem_data(text.get(), &data);
    return {data, static_cast<std::size_t>(size)};
}

// The BIO reads the string in place without a copy, so pem must outlive it. Text that is empty or
// no key gives a null Key, which the caller has to check.
Key readKey(const std::string& pem) {
    const Text text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    return Key(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr));
}

Paper readPaper(const std::string& pem) {
    const Text text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    return Paper(PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr));
}

// A certificate for a new key with all but its extensions.
Paper makePaper(EVP_PKEY* key, const std::string& name) {
    Paper paper(X509_new());
    std::uint64_t serial = 0;
    must(paper && RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof serial) == 1);
    must(X509_set_version(paper.get(), X509_VERSION_3) == 1);
    // The shift drops one of the 64 random bits, so the serial number stays below 2^63 and its
    // encoding fits in 8 bytes.
    must(ASN1_INTEGER_set_uint64(X509_get_serialNumber(paper.get()), serial >> 1) == 1);
    // This function takes years of four digits and stores dates before 2050 in the two-digit form
    // that RFC 5280 demands.
    must(ASN1_TIME_set_string_X509(X509_getm_notBefore(paper.get()), first) == 1);
    must(ASN1_TIME_set_string_X509(X509_getm_notAfter(paper.get()), last) == 1);
    must(X509_set_pubkey(paper.get(), key) == 1);
    must(X509_NAME_add_entry_by_txt(X509_get_subject_name(paper.get()), "CN", MBSTRING_UTF8,
                                    reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0) == 1);
    return paper;
}

// The context is where "hash" finds the key of the paper and "keyid" the key identifier of the
// issuer, so both must be in place before. X509_add_ext adds a copy, and the extension made here
// is freed.
void extend(X509* paper, X509* issuer, int kind, const std::string& value) {
    X509V3_CTX context;
    X509V3_set_ctx(&context, issuer, paper, nullptr, nullptr, 0);
    const Extension extension(X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str()));
    must(extension && X509_add_ext(paper, extension.get(), -1) == 1);
}

Certificate sign(X509* paper, X509* issuer, EVP_PKEY* issuerKey, EVP_PKEY* key) {
    must(X509_set_issuer_name(paper, X509_get_subject_name(issuer)) == 1);
    // The signature covers the issuer's name and all extensions, so nothing may change after it.
    // X509_sign returns the signature's size, hence the test against 0.
    must(X509_sign(paper, issuerKey, EVP_sha256()) != 0);
    const Text certificateText(BIO_new(BIO_s_mem()));
    const Text keyText(BIO_new(BIO_s_mem()));
    must(PEM_write_bio_X509(certificateText.get(), paper) == 1);
    must(PEM_write_bio_PrivateKey(keyText.get(), key, nullptr, nullptr, 0, nullptr, nullptr) == 1);
    return {textOf(certificateText), textOf(keyText)};
}

}  // namespace

CertificateAuthority::CertificateAuthority() {
    const Key key(EVP_EC_gen("P-256"));
    const Paper paper = makePaper(key.get(), "Marovell practice service");
    // With pathlen:0 this authority can sign certificates for servers, but none for a further
    // authority below it.
    extend(paper.get(), paper.get(), NID_basic_constraints, "critical,CA:TRUE,pathlen:0");
    extend(paper.get(), paper.get(), NID_key_usage, "critical,keyCertSign");
    extend(paper.get(), paper.get(), NID_subject_key_identifier, "hash");
    m_own = sign(paper.get(), paper.get(), key.get(), key.get());
}

CertificateAuthority::CertificateAuthority(Certificate earlier) : m_own(std::move(earlier)) {
    const Paper paper = readPaper(m_own.chain);
    const Key key = readKey(m_own.key);
    const bool whole = paper && key && X509_check_private_key(paper.get(), key.get()) == 1;
    // Failed reads leave their errors in OpenSSL's queue for this thread, where a later call could
    // take them for its own.
    ERR_clear_error();
    if (!whole) throw std::runtime_error("the practice service's certificate authority is damaged");
}

bool CertificateAuthority::validAt(Duration date) const {
    time_t moment = std::chrono::duration_cast<std::chrono::seconds>(date).count();
    const Paper paper = readPaper(m_own.chain);
    // X509_cmp_time gives -1 for a time up to the moment, 1 for a later one and 0 for an error, so
    // a date that can't be read counts as not valid.
    return X509_cmp_time(X509_get0_notBefore(paper.get()), &moment) < 0 &&
           X509_cmp_time(X509_get0_notAfter(paper.get()), &moment) > 0;
}

Certificate CertificateAuthority::issue(const std::vector<std::string>& hosts) const {
    std::string names;
    for (const std::string& host : hosts) {
        const Address address(a2i_IPADDRESS(host.c_str()));
        names += (names.empty() ? "" : ",") + std::string(address ? "IP:" : "DNS:") + host;
    }
    const Paper issuer = readPaper(m_own.chain);
    const Key key(EVP_EC_gen("P-256"));
    // The first host becomes the common name, so the list must not be empty.
    const Paper paper = makePaper(key.get(), hosts.front());
    extend(paper.get(), issuer.get(), NID_basic_constraints, "critical,CA:FALSE");
    extend(paper.get(), issuer.get(), NID_ext_key_usage, "serverAuth");
    extend(paper.get(), issuer.get(), NID_authority_key_identifier, "keyid");
    extend(paper.get(), issuer.get(), NID_subject_alt_name, names);
    return sign(paper.get(), issuer.get(), readKey(m_own.key).get(), key.get());
}

}  // namespace marovell
