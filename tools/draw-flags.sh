#!/usr/bin/env bash
# draw-flags.sh TO: draws the flag of each country as a small picture, "flag-br.png". The drawings are those of the
# Debian package iso-flags-svg, which the game's own drawing tool cannot read.
set -euo pipefail
folder=/usr/share/iso-flags-svg/country-4x3
mkdir -p "$1"
find "$folder" -name '??.svg' -printf '%f\n' | sed 's/\.svg$//' |
    xargs -P "$(nproc)" -I CODE rsvg-convert -w 96 -h 72 -o "$1/flag-CODE.png" "$folder/CODE.svg"
