# Functions that the commands share. They source this file and stay in the caller's folder, so that relative file names on
# the command line work.

# Symbolic links are resolved: below a linked folder the compiler would not find its settings, and report a thousand errors.
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
# Connections to the servers on this machine must not go through a web proxy, which could not reach them.
export no_proxy="127.0.0.1,localhost,${no_proxy:-${NO_PROXY:-}}"

# Uses the first .NET with a new enough SDK: an older one may come first on the path. Without any, the first one tells what it misses.
while read -r dotnet; do
    sdks=$(dirname "$(readlink -f "$dotnet")")/sdk
    if compgen -G "$sdks/[1-9][0-9].*" >/dev/null; then PATH=${sdks%/sdk}:$PATH && break; fi
done < <(type -ap dotnet; ls -d "${DOTNET_ROOT:-}/dotnet" ~/.dotnet/dotnet /usr/{share,lib,local/share}/dotnet/dotnet 2>/dev/null)
command -v dotnet >/dev/null || {
    echo "Please install the .NET 10 SDK first: https://dotnet.microsoft.com/download" >&2
    exit 1
}
# In continuous integration, builds must not leave compiler processes running.
[ -z "${CI:-}" ] || export MSBUILDDISABLENODEREUSE=1 UseSharedCompilation=false

# What must exist (a library, a command or a file) = the Debian and Ubuntu package that contains it.
window=(
    libGL.so.1=libgl1 libX11.so.6=libx11-6 libXrandr.so.2=libxrandr2 libXinerama.so.1=libxinerama1
    libXcursor.so.1=libxcursor1 libXi.so.6=libxi6
    /usr/share/fonts/truetype/lato/Lato-Semibold.ttf=fonts-lato
    libluajit-5.1.so.2=libluajit-5.1-2 liblua5.1-cjson.so.0=lua-cjson liblua5.1-lpeg.so.2=lua-lpeg
    liblua5.1-socket.so.2=lua-socket
    /usr/share/fonts/truetype/dejavu/DejaVuSans.ttf=fonts-dejavu-core
    /usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf=fonts-droid-fallback
)
virtual_display=(Xvfb=xvfb xauth=xauth xdotool=xdotool)

# Installs whatever is missing from the given lists.
need() {
    [ "$(uname)" = Linux ] || return 0
    local libraries missing=() entry
    libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null) || true
    for entry; do
        case ${entry%=*} in
            /*) [ -e "${entry%=*}" ] ;;
            *.so.*) [[ $libraries == *"${entry%=*}"* ]] ;;
            *) command -v "${entry%=*}" >/dev/null ;;
        esac || missing+=("${entry#*=}")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    if ! command -v apt-get >/dev/null; then
        echo "Please install these packages (Debian names): ${missing[*]}" >&2
        return 0
    fi
    echo "Installing with apt-get: ${missing[*]}" >&2
    local as_root=()
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    local told
    # The installation may still work if the package lists cannot be updated, and the game without some of the packages.
    told=$({ "${as_root[@]}" apt-get update -qq
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"
    } 2>&1) || printf '%s\nThe installation failed. Please install these packages yourself: %s\n' "$told" "${missing[*]}" >&2
}

# Builds a project or the solution in Release. The other arguments are the programs that this creates. Does nothing if they
# exist and no source file has changed since the last build; systems other than Linux always build.
build() {
    local marks=$root/src/Desktop/bin/Release files isWhole=1 program
    for program in "${@:2}"; do [ -e "$program" ] || isWhole=; done
    files=$(cd "$root" && find src tests benchmarks ./*.props ./*.slnx \( -name bin -o -name obj \) -prune -o -type f -printf '%p %T@\n' 2>/dev/null | LC_ALL=C sort | cksum)
    if [ "$isWhole" ] && [ "$(uname)" = Linux ] && grep -qsxF "$files" "$marks/$(basename "$1").built" "$marks/Drav.slnx.built"; then return 0; fi
    echo "Building…" >&2
    local told errors
    told=$(build_alone "$root/$1" -c Release -v q --nologo -noAutoResponse 2>&1) || {
        errors=$(grep -F 'error' <<<"$told" | sort -u)
        echo "${errors:-$told}" >&2
        exit 1
    }
    echo "$files" >"$marks/$(basename "$1").built"
}

# Runs "dotnet build" without what the user has set up for other projects: .NET takes every variable of the shell for a property of
# the build, and looks for global.json above the current folder.
build_alone() (
    cd "$root"
    shopt -s nocasematch
    for name in $(compgen -e); do
        case $name in platform | version | outdir | outputpath | langversion | runtimeidentifier | msbuild*path) unset "$name" ;; esac
    done
    dotnet build "$@"
)

# Runs a command on a virtual display. Systems other than Linux use the real screen.
on_virtual_display() {
    # xvfb-run itself fails if TMPDIR has a blank in its name.
    if [ "$(uname)" = Linux ]; then
        set -- env TMPDIR=/tmp xvfb-run -a -s "-screen 0 1280x720x24 -nolisten tcp" env "TMPDIR=${TMPDIR:-/tmp}" "$@"
    fi
    "$@"
}
