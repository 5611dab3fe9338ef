// An area of one colour.

#ifdef FRAGMENT

vec4 Paint() {
    return top;
}

#endif
