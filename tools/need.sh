# Functions for play, test, drive and bench. "need" checks whether this machine has everything that the game needs. It
# installs what is missing, or prints one line that says what to install.
#   need draw      for drawing off screen (a software OpenGL is enough)
#   need window    for a real window and sound
#   ahead PROJECT PROGRAM  builds a program, compiles it for this machine ahead of time, and starts it. Its window opens in
#                          half the time, and the first clicks don't have to wait for the compiler.
#   help_of FILE   prints the text for --help from a source file, so that nobody has to wait for a build to see it

help_of() { sed -n '/string Help = /,/""";/{//d;s/^ \{8\}//p}' "$1"; }

need() {
    command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
    [ "$(uname)" = Linux ] || return 0
    local packages="libegl1 libgl1 libgl1-mesa-dri" libraries="libEGL.so.1 libGL.so.1"
    if [ "$1" = window ]; then
        packages="$packages libxcursor1 libxi6 libxss1 libxrandr2 libasound2"
        libraries="$libraries libXcursor.so.1 libXi.so.6 libXss.so.1 libXrandr.so.2 libasound.so.2"
    fi
    local known library missing=""
    known=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p)
    for library in $libraries; do
        case "$known" in *"$library"*) ;; *) missing=yes ;; esac
    done
    # Graphics drivers are loaded by name at run time, so the list above doesn't contain them.
    [ -n "$(ls /usr/lib*/dri/*_dri.so /usr/lib/*/dri/*_dri.so /usr/lib/*/libgallium*.so /usr/lib/*/libGLX_nvidia.so* 2>/dev/null)" ] || missing=yes
    [ -n "$missing" ] || return 0
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing $packages"
        { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $packages; } >/dev/null && return 0
    fi
    echo "Some libraries are missing. On Debian or Ubuntu: sudo apt-get install $packages" >&2
    exit 1
}

ahead() {
    local project=$1 program=artifacts/programs/$2/$2
    shift 2
    [ -e "$program" ] || echo "Building. The first time takes a minute or two." >&2
    # Of the build's output, show only errors, warnings and the progress of the pictures.
    dotnet publish "$project" -c Release --use-current-runtime --no-self-contained -p:PublishReadyToRun=true -p:ForUseHere=true \
        -o "$(dirname "$program")" -v m --nologo -clp:NoSummary | while IFS= read -r line; do
        case "$line" in *error* | *warning* | *"Drawing picture"*) echo "${line#"${line%%[! ]*}"}" >&2 ;; esac
    done
    exec "$program" "$@"
}
