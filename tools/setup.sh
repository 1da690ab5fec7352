# What ./play, ./test and bench/run share. They source this file, which takes them to the project's folder.
#
#   install_packages        installs what packages.txt lists and this machine lacks
#   build PRESET TARGET...  builds programs into build/PRESET; without a terminal it prints nothing but errors

set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
[[ $PWD != *[][]* ]] || { echo "CMake can't build in a folder with square brackets in its name: $PWD" >&2 && exit 1; }
mkdir -p build

# quietly NAME COMMAND...: runs a command with its output in build/NAME.log, and shows that only when it fails.
quietly() {
    local log=build/$1.log
    "${@:2}" &>"$log" || { cat "$log" >&2 && return 1; }
}

as_root() {
    if ((EUID == 0)); then
        "$@"
    elif command -v sudo >/dev/null; then
        sudo "$@"
    else
        echo "Only root can install packages, and there is no sudo here." && return 1
    fi
}

install_packages() {
    command -v apt-get >/dev/null || {
        echo "Marovell installs what it is built with by apt-get, which this system hasn't. It needs Debian 12 or 13." >&2
        exit 1
    }
    local missing list
    list=$(
        awk 'FILENAME == "packages.txt" { if (NF && !/^#/) wanted[$1] = $0; next }
             $1 == "installed" { delete wanted[$2] }
             END { for (package in wanted) print "    " wanted[package] }' \
            packages.txt <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null) | sort
    )
    [[ $list ]] || return 0
    mapfile -t missing < <(awk '{ print $1 }' <<<"$list")

    printf 'Installing what Marovell is built with:\n%s\n' "$list"
    if ! quietly packages as_root env DEBIAN_FRONTEND=noninteractive sh -c \
        'apt-get -q update; apt-get -qy --no-install-recommends install "$@"' - "${missing[@]}"; then
        echo "That did not work. Run this as root, then start again:" >&2
        echo "    apt-get update && apt-get --no-install-recommends install ${missing[*]}" >&2
        exit 1
    fi
}

build() (
    local preset=$1
    exec 9>"build/$preset.lock"
    flock -n 9 || { echo "Waiting for another build in this folder to end." && flock 9; }
    # A folder that was renamed or copied after its first build still builds the sources in the old one.
    local sources=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null)
    if [[ ! -e build/$preset/build.ninja || ! $sources -ef . ]]; then
        echo "Building Marovell; the first time takes some minutes."
        quietly "$preset" cmake --fresh --preset "$preset" || exit 1
    fi
    if [[ -t 1 ]]; then
        cmake --build --preset "$preset" --target "${@:2}"
    else
        quietly "$preset" cmake --build --preset "$preset" --target "${@:2}" || exit 1
    fi
)
