/*
 * Declares the one call that registers the diagnostics components by name.
 */
#pragma once

void AddDiagnosticsClasses();
