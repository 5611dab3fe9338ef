/*
 * Declares the one call that registers the sharing components.
 */
#pragma once

void AddSharingClasses();
