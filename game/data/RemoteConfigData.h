#pragma once

// What can be changed for all players without a new version of the game.
class RemoteConfigData {};
