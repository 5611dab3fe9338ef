/*
 * Declares the call that registers the classes of game/core.
 */
#pragma once

void AddCoreClasses();
