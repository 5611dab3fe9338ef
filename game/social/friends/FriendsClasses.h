/*
 * Lets templates name the components for friends and challenges.
 */
#pragma once

void AddFriendsClasses();
