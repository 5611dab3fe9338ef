#!/usr/bin/env bash
# draw-flags.sh TO: draws the flag of each country as a small picture, "b/flag-br.png". There is a folder for each
# letter, since a screen shows only a few of them. The drawings are those of the Debian package iso-flags-svg, which
# the game's own drawing tool cannot read.
set -euo pipefail
folder=/usr/share/iso-flags-svg/country-4x3
rm -rf "$1"
mkdir -p "$1"/{a..z}
find "$folder" -name '??.svg' -printf '%f\n' | sed -E 's/^((.).)\.svg$/\2\/flag-\1.png \1.svg/' |
    xargs -P "$(nproc)" -L 1 sh -c 'rsvg-convert -w 96 -h 72 -o "$0/$2" "$1/$3"' "$1" "$folder"
