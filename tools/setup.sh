# What ./play, ./test and bench/run share. They source this file, which takes them to the project's folder.
#
#   install_packages        installs what packages.txt lists and this machine lacks
#   build PRESET TARGET...  builds programs into build/PRESET; without a terminal it prints nothing but errors

set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
    local missing=() reasons=() sudo=() package purpose
    while read -r package purpose; do
        missing+=("$package")
        reasons+=("$package ($purpose)")
    done < <(
        awk 'FILENAME == "packages.txt" { if (NF && !/^#/) wanted[$1] = $0; next }
             $1 == "installed" { delete wanted[$2] }
             END { for (package in wanted) print wanted[package] }' \
            packages.txt <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null) | sort
    )
    ((${#missing[@]})) || return 0

    echo "Installing what Marovell is built with: $(printf '%s, ' "${reasons[@]}" | sed 's/, $//')"
    ((EUID == 0)) || sudo=(sudo)
    if ! { "${sudo[@]}" apt-get -qq update &&
        "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq --no-install-recommends install "${missing[@]}"; } \
        >/dev/null; then
        echo "That did not work. Run this as root, then start again:" >&2
        echo "    apt-get update && apt-get --no-install-recommends install ${missing[*]}" >&2
        exit 1
    fi
}

build() {
    local preset=$1 log=build/$1.log
    shift
    mkdir -p build
    if [[ ! -e build/$preset/build.ninja ]]; then
        echo "Building Marovell; the first time takes some minutes."
        cmake --preset "$preset" &>"$log" || { cat "$log" && exit 1; }
    fi
    if [[ -t 1 ]]; then
        cmake --build --preset "$preset" --target "$@"
    else
        cmake --build --preset "$preset" --target "$@" &>"$log" || { cat "$log" && exit 1; }
    fi
}
