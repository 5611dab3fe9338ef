/*
 * Numbers the ways to sign in, from Guest 0 to None 5.
 */
#pragma once
#include <cstdint>

enum class LoginType : std::uint8_t { Guest, Facebook, GooglePlay, GameCenter, Apple, None };
