#pragma once

// A server's certificate for 127.0.0.1 and no other place, with its key. Nobody trusts it by itself.
namespace TestCertificate {

constexpr const char* certificate = R"(-----BEGIN CERTIFICATE-----
MIIBVTCB+6ADAgECAgEBMAoGCCqGSM49BAMCMCAxHjAcBgNVBAMMFVBpcHdyaWdo
dCB0ZXN0IHNlcnZlcjAgFw0yMDAxMDEwMDAwMDBaGA8yMTIwMDEwMTAwMDAwMFow
IDEeMBwGA1UEAwwVUGlwd3JpZ2h0IHRlc3Qgc2VydmVyMFkwEwYHKoZIzj0CAQYI
KoZIzj0DAQcDQgAEGE1paRXfmOjELj21QMT+JELMAkLVz1+lhKqL56/AG7n/Kj1G
oNY5yKFyiTN/homJ6JfIVxxgEeSYH/pgop+YBKMkMCIwDwYDVR0TAQH/BAUwAwEB
/zAPBgNVHREECDAGhwR/AAABMAoGCCqGSM49BAMCA0kAMEYCIQCKBshaXM7AHfFz
Ddc4jAB0+cH9TK3lS+aFZb8ZMFiyDwIhAOotdnbTZTUEfoUw3xeUNIT6CFVDwtMg
vc+/RauIz0W4
-----END CERTIFICATE-----)";

constexpr const char* key = R"(-----BEGIN PRIVATE KEY-----
MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgm7aBYNlo5oig3aXj
CLckyFuwkaHk5g4U5v+jeSzF/2uhRANCAAQYTWlpFd+Y6MQuPbVAxP4kQswCQtXP
X6WEqovnr8Abuf8qPUag1jnIoXKJM3+GiYnol8hXHGAR5Jgf+mCin5gE
-----END PRIVATE KEY-----)";

}
