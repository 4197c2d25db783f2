# Shared by ./play and ./test: installs missing packages and builds a preset.
here=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

install_missing_packages() {
    local wanted missing
    mapfile -t wanted < <(grep -v '^#' "$here/scripts/packages.txt")
    mapfile -t missing < <(printf '%s\n' "${wanted[@]}" | grep -vxFf <(
        dpkg-query -W -f='${Package} ${db:Status-Status}\n' "${wanted[@]}" 2>/dev/null | sed -n 's/ installed$//p'))
    [ ${#missing[@]} -gt 0 ] || return 0

    local root=()
    [ "$(id -u)" = 0 ] || root=(sudo)
    echo "Installing ${#missing[@]} packages: ${missing[*]}" >&2
    "${root[@]}" apt-get -o DPkg::Lock::Timeout=600 -qq update >&2 || {
        [ "$(id -u)" = 0 ] || echo "Without sudo, ask an administrator to install these packages." >&2
        return 1
    }
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=600 \
        -qq -y --no-install-recommends install "${missing[@]}" >&2
}

# Prevents two builds in the same folder at once.
in_turn() {
    flock -o "$here/build/$1.lock" "${@:2}"
}

# Only once, and when the presets change: Ninja itself looks for all other changes.
configure() {
    # A clone that was moved or copied still has the paths of the old one.
    local built
    built=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$here/build/$1/CMakeCache.txt" 2>/dev/null || true)
    [ -z "$built" ] || [ "$built" -ef "$here" ] || in_turn "$1" rm -rf "$here/build/$1"
    [ "$here/build/$1/build.ninja" -nt "$here/CMakePresets.json" ] ||
        in_turn "$1" cmake --preset "$1" -S "$here" >"$here/build/$1.log" 2>&1 || { cat "$here/build/$1.log" >&2; return 1; }
}

# build PRESET [TARGET…]
build() {
    configure "$1"
    in_turn "$1" cmake --build "$here/build/$1" ${JOBS:+-j "$JOBS"} ${2:+--target "${@:2}"} >&2
}

mkdir -p "$here/build"
