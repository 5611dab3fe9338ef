#pragma once
#include "engine/scene/Copier.h"

// What two descriptions of one thing know together.
class ExtensionMethods {
public:
    // The first one's lists get the elements of the second's at their end. The second one gets the texts and
    // lists that it lacks. Numbers and truth values stay.
    template<class Record>
    static Record& CopyTo(Record& first, Record& second) {
        const FieldCollector from(second);
        for (const Field& field : FieldCollector(first).fields) Merge(field, from.Find(field.name)->value);
        return first;
    }

private:
    static void Merge(const Field& first, void* second);
};
