#!/usr/bin/env bash
# pack-bundle.sh TO FILES...: packs panels (XML) and pictures (SVG, drawn twice as large) into one file, as the servers
# offer them to the game. Its version stands beside it.
set -euo pipefail
{
    separator='{'
    for file in "${@:2}"; do
        name=$(basename "${file%.*}")
        case $file in
        *.svg) path=pictures/$name.png bytes=$(rsvg-convert --zoom 2 "$file" | base64 -w0) ;;
        *) path=panels/$name.xml bytes=$(base64 -w0 "$file") ;;
        esac
        printf '%s"%s":"%s"' "$separator" "$path" "$bytes"
        separator=,
    done
    printf '}'
} | gzip -n > "$1"
sha256sum < "$1" | cut -c1-64 > "$1.manifest"
