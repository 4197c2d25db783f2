# Shared by ./play and ./test: installs missing packages and builds a preset.
here=$(realpath "$(dirname "${BASH_SOURCE[0]}")/..")
# The build uses Debian's programs and libraries, also in a shell that is set up for others, such as conda's.
mapfile -t kept < <(env | grep -E '^(CCACHE_|HOME=|JOBS=|LANG=|LC_|TERM=|TMPDIR=|XDG_)')
cmake=(env -i PATH=/usr/bin:/bin "${kept[@]}" cmake)

install_missing_packages() {
    local wanted missing
    mapfile -t wanted < <(grep -v '^#' "$here/scripts/packages.txt")
    mapfile -t missing < <(printf '%s\n' "${wanted[@]}" | grep -vxFf <(
        dpkg-query -W -f='${Package} ${db:Status-Status}\n' "${wanted[@]}" 2>/dev/null | sed -n 's/ installed$//p'))
    [ ${#missing[@]} -gt 0 ] || return 0

    local root=()
    [ "$(id -u)" = 0 ] || root=(sudo)
    echo "Installing ${#missing[@]} packages." >&2
    local apt="apt-get -o DPkg::Lock::Timeout=600 -qq"
    # Updating fails if the source of any other program is gone, which doesn't matter here.
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
        sh -c "$apt update; $apt -y --no-install-recommends install ${missing[*]}" >&2 || {
        printf '\nHollowgrip needs these packages. Ask the administrator of this machine to run:\n\n    %s\n' \
            "apt-get update; apt-get install --no-install-recommends ${missing[*]}" >&2
        return 1
    }
}

# Prevents two builds in the same folder at once.
in_turn() {
    local lock=$here/build/$1.lock
    flock -n "$lock" true || echo "Waiting until another build has ended." >&2
    flock -o "$lock" "${@:2}"
}

# Only once, when the presets change, and when the clone was moved or copied: its build still has the old paths then.
# Ninja itself looks for all other changes. Nothing that a failed attempt has found may stay.
configure() {
    local folder=$here/build/$1 source fresh=()
    source=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
    [ "$source" -ef "$here" ] && [ -e "$folder/build.ninja" ] || fresh=(--fresh)
    [ ${#fresh[@]} = 0 ] && [ "$folder/build.ninja" -nt "$here/CMakePresets.json" ] ||
        in_turn "$1" "${cmake[@]}" "${fresh[@]}" --preset "$1" -S "$here" >"$folder.log" 2>&1 ||
        { cat "$folder.log" >&2; return 1; }
}

# build PRESET [TARGET…]
build() {
    configure "$1"
    in_turn "$1" "${cmake[@]}" --build "$here/build/$1" ${JOBS:+-j "$JOBS"} ${2:+--target "${@:2}"} >&2
}

mkdir -p "$here/build" 2>/dev/null || true # only the owner may
if [ -O "$here" ] && [ -n "$(find "$here/build" ! -user "$UID" ! -writable -print -quit 2>/dev/null)" ]; then
    printf 'Another user, perhaps root, has built here. To continue, run:\n\n    sudo chown -R %q %q\n' \
        "$(id -un)" "$here/build" >&2
    exit 1
fi
