#pragma once

// Lets templates name the parts that the interface is drawn and arranged with.
void AddInterfaceClasses();
