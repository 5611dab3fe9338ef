/*
 * Walks through the fields of a struct with a list that writes each one down as text. The struct
 * names its fields in Fields, and the printer receives them one by one in that order, with their
 * type and value.
 */
#include "engine/scene/Fields.h"
#include "engine/scene/Host.h"

#include <gtest/gtest.h>

namespace {

enum class Suit : std::uint8_t { Hearts, Spades };

struct Pile {
    std::vector<int> tiles{1, 2};
    Suit suit = Suit::Spades;
    float height = 0.5f;
    glm::vec3 place{1, 2, 3};
    void Fields(FieldList& f) {
        f("tiles", tiles);
        f("suit", suit);
        f("height", height);
        f("place", place);
    }
};

struct Printer : FieldList {
    std::string text;
    void Add(const Field& field) override {
        text += std::string(field.name) + "=";
        // Not every type can be printed. The vector has no print function, so its name is followed
        // by nothing, while the enum is printed by name.
        if (field.type->print) text += field.type->print(field.value);
        text += ";";
    }
};

}

TEST(Fields, come_in_the_order_of_their_declaration) {
    Pile pile;
    Printer printer;
    pile.Fields(printer);
    EXPECT_EQ(printer.text, "tiles=;suit=Spades;height=0.5;place=1 2 3;");
}
