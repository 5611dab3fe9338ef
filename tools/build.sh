# What ./play, ./test and ./dev have in common. To be sourced in the repository's root.
set -euo pipefail
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_SLOPPINESS=pch_defines,time_macros

# Installs what is missing of packages.txt.
install_packages() {
    local wanted missing
    wanted=$(grep -v '^#' packages.txt)
    # shellcheck disable=SC2086
    missing=$(comm -23 <(sort -u <<< "$wanted") <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2> /dev/null |
        sed -n 's/^installed //p' | sort -u) | xargs)
    [ -z "$missing" ] && return
    echo "Installing $missing"
    local root=()
    if [ "$(id -u)" != 0 ]; then
        root=(sudo)
        command -v sudo > /dev/null || { echo "Please install these packages as root, then try again."; exit 1; }
    fi
    wait_for_lock "${root[@]}" apt-get -qq update
    # shellcheck disable=SC2086
    wait_for_lock "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get -qq install --yes --no-install-recommends $missing
}

# Runs a command of the package manager, as soon as nobody else uses it.
wait_for_lock() {
    local log
    log=$(mktemp)
    until LC_ALL=C "$@" < /dev/null > "$log" 2>&1; do
        if ! grep -q "Could not get lock" "$log"; then
            cat "$log"
            rm "$log"
            exit 1
        fi
        echo "Another program uses the package manager. Waiting for it."
        sleep 5
    done
    rm "$log"
}

# alone FOLDER COMMAND: runs it when nobody else builds in that folder.
alone() {
    mkdir -p "$1"
    (
        flock --nonblock 9 || { echo "Somebody else is building in $1. Waiting for that."; flock 9; }
        "${@:2}"
    ) 9< "$1"
}

# configure FOLDER OPTIONS: prepares a build once. What changes later, the build sees by itself.
configure() { alone "$1" configure_once "$@"; }
configure_once() { [ -f "$1/build.ninja" ] || cmake -G Ninja -S . -B "$1" "${@:2}" > /dev/null; }
configure_debug() { configure build/debug -DCMAKE_BUILD_TYPE=Debug -DSANITIZE=ON -DSTRICT=ON; }
configure_release() { configure build/release -DCMAKE_BUILD_TYPE=Release; }

# build FOLDER TARGETS: a line that counts on a terminal; elsewhere only what goes wrong.
build() {
    if [ -t 1 ]; then
        alone "$1" ninja -C "$1" "${@:2}"
    else
        alone "$1" ninja -C "$1" "${@:2}" 2>&1 | sed -uE '/^(ninja: (Entering|no work)|\[[0-9]+\/[0-9]+\]|-- )/d'
    fi
}

# format OPTIONS: lays out all code as .clang-format has it, or with -n says where it differs.
format() { git ls-files -z --cached --others --exclude-standard '*.h' '*.cpp' | xargs -0 -P "$(nproc)" -n 20 clang-format-16 "$@"; }
