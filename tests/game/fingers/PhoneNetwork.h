#pragma once
#include "engine/net/Traffic.h"

#include <cstddef>
#include <cstdint>
#include <poll.h>
#include <string>
#include <vector>

// All lines between one phone and the server lead through here. What befalls them looks to both ends as it
// does to a real phone: a broken line ends at once. One that has fallen silent keeps what was said, until it
// can be heard again or somebody gives the line up.
class PhoneNetwork final : Traffic {
public:
    // Which lines: one of them, several or all.
    enum Lines : std::uint8_t { Menu = 1, Table = 2, Plain = 4, All = 7 };

    explicit PhoneNetwork(int serverPort);

    int Port() const { return port; }

    void Cut(unsigned which);
    // The phone has another network from now on. It knows that its lines are gone, the server does not.
    void Leave(unsigned which);
    // Until told otherwise, new ones too.
    void SetSilent(unsigned which) { silent = which; }
    // No line can be opened until told otherwise.
    void SetAway(unsigned which) { away = which; }

private:
    struct Line {
        int phone;
        int server = -1;
        unsigned kind = 0; // known with its first words
        bool isLeft = false;
        std::string toServer = {};
        std::string toPhone = {};
    };

    bool Move() override;
    void Welcome();
    bool Move(Line& line);
    bool Open(Line& line) const;
    static bool Carry(int from, std::string& words, int to, bool& hasMoved);
    static void End(Line& line);

    const int serverPort;
    int entrance;
    int port = 0;
    unsigned silent = 0;
    unsigned away = 0;
    std::vector<Line> lines;
    std::vector<pollfd> ends;
};
