#pragma once

// Lets templates name the components of the services.
void AddServicesClasses();
