# What ./run, ./test and .ci/run have in common. They set "root" to the folder of this repository.

say()
{
    printf '== %s\n' "$1"
}

fail()
{
    printf '%s: %s\n' "${0##*/}" "$1" >&2
    exit 1
}

# install_packages [ci]: what is missing of the packages that tools/packages lists.
install_packages()
{
    local wanted missing
    command -v dpkg-query > /dev/null || return 0 # no Debian: whoever builds there has seen to it
    wanted=$(awk -v ci="${1-}" '/^[^#]/ && ($2 == "" || $2 == ci) { print $1 }' "$root/tools/packages" | sort)
    missing=$(comm -23 <(echo "$wanted") \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2> /dev/null | sed -n 's/^installed //p' | sort -u))
    [ -n "$missing" ] || return 0

    missing=$(echo $missing)
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo > /dev/null || fail "root is needed to install these packages: $missing"
        as_root=(sudo)
    fi
    say "Installing $missing"
    local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=300)
    { "${apt[@]}" update && "${apt[@]}" install -y --no-install-recommends $missing; } || fail "could not install $missing"
}

# built_from FOLDER: where the sources of the build in it lie. CMake quotes a name that ends in a blank.
built_from()
{
    LC_ALL=C sed -nE "s/^CMAKE_HOME_DIRECTORY:INTERNAL=('?)(.*)\1\$/\2/p" "$1/CMakeCache.txt"
}

# build PRESET [TARGET...]
build()
{
    local preset=$1 folder="$root/build-$1"
    [ "$preset" != release ] || folder="$root/build"
    shift
    [[ "$root" != *[\"\#\$\&\;\<\>\|\[\]\\]* ]] ||
        fail "Rillex can't be built in $root: move it to a folder whose path has none of \" # \$ & ; < > | [ ] \\"
    local cache="$folder/CMakeCache.txt"
    if [ -f "$cache" ] && ! [ "$(built_from "$folder")" -ef "$root" ]; then # the same also through a link
        say "Rillex was moved or copied here: building it anew"
        rm -f "$folder/build.ninja" # first, so that one that is half removed isn't taken for a build
        rm -rf "$folder"
    fi
    if [ ! -f "$folder/build.ninja" ] || [ ! -f "$cache" ]; then
        say "Preparing the build in ${folder##*/}/"
        (cd "$root" && cmake --preset "$preset" > /dev/null) || fail "could not prepare the build"
        local work=10 # minutes of one core for a program
        [ $# -gt 0 ] || work=60
        say "The first build takes about $((work / $(nproc) + 1)) minutes on this machine; later ones take seconds"
    fi
    say "Building in ${folder##*/}/"
    cmake --build "$folder" ${*:+--target "$@"} || fail "the build failed"
}
