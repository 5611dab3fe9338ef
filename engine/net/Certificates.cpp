/*
 * Joins the added PEM texts into one, a line break after each.
 */
#include "engine/net/Certificates.h"

namespace {

std::string added;

}

void Certificates::Trust(const std::string& certificate) {
    added += certificate + '\n';
}

const std::string& Certificates::Added() {
    return added;
}
