/*
 * Stands between the game and the server as a relay on the loopback address. Move takes new lines
 * in, opens a line to the server once the game has said its first words, and carries the bytes
 * both ways without waiting. Those words also decide the kind of the line, by which Cut, Leave,
 * SetSilent and SetAway choose. A closed end is -1, and a line is dropped once both of its ends
 * are.
 */
#include "tests/game/fingers/PhoneNetwork.h"

#include <arpa/inet.h>
#include <array>
#include <netinet/tcp.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

namespace {

sockaddr_in Here(int port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    return address;
}

// By what the game says first.
unsigned KindOf(const std::string& words) {
    // Words with both headers count as Menu, as this is asked first. Whatever has neither is
    // Plain, even a line that ended before it said anything.
    if (words.find("\r\nauth:") != words.npos) return PhoneNetwork::Menu;
    if (words.find("\r\ngame:") != words.npos) return PhoneNetwork::Table;
    return PhoneNetwork::Plain;
}

}

PhoneNetwork::PhoneNetwork(int serverPort)
    : serverPort(serverPort),
      entrance(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    sockaddr_in address = Here(0);
    socklen_t size = sizeof address;
    auto* const plain = reinterpret_cast<sockaddr*>(&address);
    // Port 0 lets the system choose a free one, and getsockname writes it into the address, so it
    // has to come after bind.
    if (bind(entrance, plain, size) != 0 || listen(entrance, SOMAXCONN) != 0 ||
        getsockname(entrance, plain, &size) != 0) {
        throw std::runtime_error("no network for the phone");
    }
    port = ntohs(address.sin_port);
}

// --- What befalls it

void PhoneNetwork::Cut(unsigned which) {
    for (Line& line : lines) {
        // A line that has not spoken yet has kind 0, so not even All touches it.
        if (line.kind & which) End(line);
    }
}

void PhoneNetwork::Leave(unsigned which) {
    for (Line& line : lines) {
        if (!(line.kind & which) || line.isLeft) continue;
        close(line.phone);
        line.phone = -1;
        line.isLeft = true;
    }
}

// --- What goes through it

bool PhoneNetwork::Move() {
    ends.assign(1, {entrance, POLLIN, 0});
    for (const Line& line : lines) {
        ends.push_back({line.phone, POLLIN, 0}); // those below 0 are skipped
        ends.push_back({line.server, POLLIN, 0});
    }
    if (poll(ends.data(), ends.size(), 0) <= 0) return false;
    bool hasMoved = false;
    // The operator does not stop at the first true, so each line gets its turn. The result does
    // not come from poll, which would report the unread words of a silent line again and again.
    for (Line& line : lines) hasMoved |= Move(line);
    if (ends[0].revents != 0) {
        Welcome();
        hasMoved = true;
    }
    std::erase_if(lines, [](const Line& line) { return line.phone < 0 && line.server < 0; });
    return hasMoved;
}

void PhoneNetwork::Welcome() {
    for (int phone; (phone = accept4(entrance, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;)
        lines.push_back({phone});
}

bool PhoneNetwork::Move(Line& line) {
    bool hasMoved = false;
    if (line.isLeft) { // what the server says there is lost
        if (!Carry(line.server, line.toPhone, -1, hasMoved)) End(line);
        return hasMoved;
    }
    // Returns before anything is read, so the words wait in the sockets until the silence ends.
    if (line.phone < 0 || (line.kind & silent)) return false;
    if (line.server < 0 && !Open(line)) return false;
    // Open has succeeded without a server if the line is away or was refused. Then the phone's end
    // is closed too, and the game sees a broken line.
    if (line.server < 0 || !Carry(line.phone, line.toServer, line.server, hasMoved) ||
        !Carry(line.server, line.toPhone, line.phone, hasMoved)) {
        End(line);
        return true;
    }
    return hasMoved;
}

// False as long as nobody has said anything, or cannot be heard.
bool PhoneNetwork::Open(Line& line) const {
    if (line.kind == 0) {
        bool hasMoved = false;
        // There is no server yet, so the words only gather in toServer. Carry sends them on once
        // the line is open.
        const bool isOpen = Carry(line.phone, line.toServer, -1, hasMoved);
        if (line.toServer.empty() && isOpen) return false;
        line.kind = KindOf(line.toServer);
    }
    // Asked again, because the kind may have become known only now.
    if (line.kind & silent) return false;
    if (line.kind & away) return true;
    line.server = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const sockaddr_in address = Here(serverPort);
    if (connect(line.server, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
        close(line.server);
        line.server = -1;
        return true;
    }
    const int isOn = 1;
    setsockopt(line.server, IPPROTO_TCP, TCP_NODELAY, &isOn, sizeof isOn);
    setsockopt(line.phone, IPPROTO_TCP, TCP_NODELAY, &isOn, sizeof isOn);
    return true;
}

// False once the line has ended there, and all that was said before has arrived.
bool PhoneNetwork::Carry(int from, std::string& words, int to, bool& hasMoved) {
    std::array<char, 16 * 1024> part;
    ssize_t size;
    while ((size = recv(from, part.data(), part.size(), MSG_DONTWAIT)) > 0) {
        words.append(part.data(), static_cast<std::size_t>(size));
        hasMoved = true;
    }
    // Has to be read before send can change errno. A size of 0 means that the other side has
    // closed.
    const bool isOpen = size < 0 && (errno == EAGAIN || errno == EWOULDBLOCK);
    if (to >= 0 && !words.empty()) {
        const ssize_t sent = send(to, words.data(), words.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
        // What did not fit stays for the next call: of 100 bytes with 60 sent, the last 40 are
        // kept.
        if (sent > 0) words.erase(0, static_cast<std::size_t>(sent));
    }
    return isOpen;
}

void PhoneNetwork::End(Line& line) {
    for (int* const end : {&line.phone, &line.server}) {
        // The check and the -1 keep a number from being closed twice, when it may already belong
        // to another socket.
        if (*end >= 0) close(*end);
        *end = -1;
    }
}
