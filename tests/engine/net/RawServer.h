/*
 * Gives tests a bare TCP server on the loopback address that sends what they tell it to. It holds
 * one caller at a time: Accept or AcceptWebSocket takes the next one from the queue, and Write,
 * Read and Cut then work on that one. Accept blocks until a whole head has come or the caller
 * hangs up, so the client needs a frame to send its request first.
 */
#pragma once
#include <arpa/inet.h>
#include <array>
#include <openssl/evp.h>
#include <stdexcept>
#include <string>
#include <sys/socket.h>
#include <unistd.h>

// A server that does by hand what no well-behaved one would: fall silent, stop reading, answer nonsense.
// It works between two frames.
class RawServer {
public:
    RawServer() : listener(socket(AF_INET, SOCK_STREAM, 0)) {
        // The port stays 0, so the system picks a free one, which getsockname reads back below.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof(address);
        if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 8) != 0) {
            throw std::runtime_error("no port for a raw server");
        }
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~RawServer() {
        Cut();
        close(listener);
    }
    RawServer(const RawServer&) = delete;
    RawServer& operator=(const RawServer&) = delete;

    std::string Address(const std::string& scheme) const {
        return scheme + "://127.0.0.1:" + std::to_string(port);
    }

    // Takes the next caller and gives back the head of its request.
    std::string Accept() {
        // The former caller is hung up on first, or its descriptor would be lost.
        Cut();
        caller = accept(listener, nullptr, nullptr);
        std::string head;
        // One byte at a time, so that nothing after the blank line is swallowed; a caller that
        // hangs up leaves a partial head.
        for (char letter = 0; !head.ends_with("\r\n\r\n") && read(caller, &letter, 1) == 1;) head += letter;
        return head;
    }
    void AcceptWebSocket() {
        const std::string head = Accept();
        const std::string field = "Sec-WebSocket-Key: ";
        const std::size_t start = head.find(field) + field.size();
        const std::string key = head.substr(start, head.find('\r', start) - start);
        Write("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
              "Sec-WebSocket-Accept: " +
              Sign(key) + "\r\n\r\n");
    }
    void Write(const std::string& bytes) const {
        if (write(caller, bytes.data(), bytes.size()) != static_cast<ssize_t>(bytes.size())) {
            throw std::runtime_error("the raw server's caller has gone");
        }
    }
    // All that has come by now.
    std::string Read() const {
        std::string all;
        std::array<char, 1 << 16> some;
        // With MSG_DONTWAIT a line with nothing waiting gives -1 and a closed one 0, and both end
        // the loop.
        for (ssize_t size = 0; (size = recv(caller, some.data(), some.size(), MSG_DONTWAIT)) > 0;) {
            all.append(some.data(), size);
        }
        return all;
    }
    void Cut() {
        if (caller >= 0) close(caller);
        caller = -1;
    }

private:
    static std::string Sign(const std::string& key) {
        const std::string text = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
        unsigned char digest[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        EVP_Digest(text.data(), text.size(), digest, &size, EVP_sha1(), nullptr);
        unsigned char encoded[2 * EVP_MAX_MD_SIZE];
        // The 20 bytes of a SHA-1 digest become 28 characters, the length EVP_EncodeBlock returns
        // without its closing zero. The buffer is filled before the string copies from it, as
        // arguments are evaluated first.
        return std::string(reinterpret_cast<char*>(encoded), EVP_EncodeBlock(encoded, digest, size));
    }

    int listener;
    int caller = -1;
    int port = 0;
};
