#pragma once

// Lets templates name the components of sign-ins and online services.
void AddSocialClasses();
