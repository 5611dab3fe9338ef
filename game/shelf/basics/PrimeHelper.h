#pragma once

// The sizes that hash tables grow through.
class PrimeHelper {
public:
    static bool IsPrime(int candidate);
    // The next one that is at least so large.
    static int GetPrime(int min);
    // The next one that is at least twice as large.
    static int ExpandPrime(int oldSize);
};
