#pragma once

// What the "code" of a server's message says. With 0 a request was accepted.
struct NetworkCodes {
    static constexpr int accepted = 0;
    static constexpr int reloginNeeded = 102; // it does not know the token
    static constexpr int oldVersion = 122;
    static constexpr int message = 123;
    static constexpr int maintenance = 124;
    static constexpr int roomIsOk = 131;
    static constexpr int betweenRounds = 132;

    struct Error {
        static constexpr int general = 100;
        static constexpr int drawBoneNotAllowed = 107;
        static constexpr int userCollectNowNotAllowed = 112;
        static constexpr int oversleptTwoTurns = 113;
        static constexpr int linkedElsewhere = 121; // another player has this account of Facebook
        static constexpr int roomNotFound = 128;
        static constexpr int opponentLeftRoomTooEarly = 129;
        static constexpr int roomOrTableNotFound = 130;
        static constexpr int nameIsNotValid = 133;
    };
};
