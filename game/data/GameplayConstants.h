#pragma once
#include "game/data/rooms/Difficulty.h"

#include <glm/vec3.hpp>
#include <string>

// The fixed numbers of the game.
struct GameplayConstants {
    // What a match without the server gives, and what the first match and a new level do.
    int XpAmountOfflineLose = 25;
    int XpAmountOfflineWin = 100;
    int TutorialChipsReward = 50;
    int GoldBoneAmountForNewLevel = 3;
    int DominoChipsAmountForNewLevel = 0;

    // Of matches without the server. The player chooses others for those against bots.
    int WinScore = 100;
    ::Difficulty Difficulty = ::Difficulty::Easy;
    std::string TutorialSceneName = "Zozudo Ruvizi"; // the room of the first match

    // Seconds for a turn without the server: of a new player, and by the difficulty of the bots.
    int BeforeTenthLevelTimer = 90;
    int EasyBotTimer = 60;
    int MediumBotTimer = 45;
    int GuruBotTimer = 30;

    // Tiles dealt to each hand, and to each of four.
    int PlayerBones = 7;
    int NewGamesFourPlayerBones = 5;

    // Seconds that a move takes to be shown: any move, what a score adds, and what the end of a round adds.
    int TimerTurnDefault = 2;
    int TimerTurnAdditional = 1;
    int LastTurnAnimationWaiting = 9;

    // Seconds that the wager flies, that a turn waits before it counts down, and that a result is shown.
    float ShowTime = 2.65f;
    float PauseTime = 2;
    float BigBlockShowTime = 1;

    // Tiles on their way to the table.
    glm::vec3 BoneSize{2.08f, 1.08f, 0.3f};
    float SpaceBetweenBones = 1.05f;
    float TimerBoneMoveToTable = 15;
    float MatchAnimationAcceleration = 2;

    int MaxNameLength = 13; // characters of a name that are shown
};
