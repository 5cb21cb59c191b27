# Provides what the commands need; all of them source it.
# Installs system packages only on Debian as root; elsewhere it says in one line what is missing.
# A Mac's bash is from 2007: no mapfile, and with "set -u" an empty list counts as unset.

export DOTNET_CLI_UI_LANGUAGE=en DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1
# Tests call servers on this machine, and a company's proxy knows nothing about those.
no_proxy=127.0.0.1,localhost,${no_proxy:-${NO_PROXY:-}}
export no_proxy

say() { echo "$*" >&2; }

# "set -e" ends a command without a word when one of its lines fails.
trap 'ended=$?; [ $ended = 0 ] || say "${0##*/} ended with exit code $ended."' EXIT

need_dotnet() {
  command -v dotnet >/dev/null || { say "The .NET 10 SDK is missing: install it and try again."; exit 1; }
}

# Builds quietly: only a failure is shown. What hasn't changed since its last build isn't built, so that a changed
# template or picture is seen at once. "Debug" is for stepping through the code, or changing it while the game runs.
build() {
  local lock=out/built/lock
  # Users who may not write here, as after a build by root, can still start what is built. Read access is enough to hold a
  # lock, so another user of the machine could otherwise keep the game from starting.
  { mkdir -p out/built && : >>$lock && chmod 600 $lock; } 2>/dev/null || lock=/dev/null
  # Two games that are started at once build only once.
  { [ $lock = /dev/null ] || ! command -v flock >/dev/null || flock 9; build_changed "$@"; } 9>$lock
}

# The first of the sources that matches these arguments of "find".
source_with() { find "${sources[@]}" \( -name bin -o -name obj \) -prune -o "$@" -print -quit; }

build_changed() {
  local log restore nodes stamp=out/built/${1//\//.}${StyleChecks:+.style} sources=(src Directory.* global.json)
  local packages=$stamp.packages
  [[ $1 == src/* ]] || sources+=(tests benchmarks tools)
  if [ -e "$stamp" ] && [[ $1 == *.slnx || -d $1/bin ]] &&
    [ -z "$(source_with -newer "$stamp")" ]; then
    return 0
  fi
  [ -e "$stamp" ] || say "Building ${1##*/}, which takes a while the first time."
  # The build's own folders must exist before it begins: a new one would change its parent, and everything would be rebuilt.
  { find "${sources[@]}" -name '*.csproj' -exec sh -c 'mkdir -p "${1%/*}/bin" "${1%/*}/obj"' - {} \;
    rm -f "$stamp" && touch "$stamp.begun"; } 2>/dev/null ||
    { say "There is something new to build, but you may not write to $PWD/out/built."; return 1; }
  # Looking for new packages takes longer than most builds, so it's only done when a file that names them has changed.
  [ ! -e "$packages" ] || [ -n "$(source_with \( -name '*proj' -o -name 'Directory.*' -o -name global.json \) -newer "$packages")" ] || restore=--no-restore
  # Otherwise a build locks what it reads, and fails if another user, who may only read it, holds the lock.
  local -x DOTNET_SYSTEM_IO_DISABLEFILELOCKING=1
  # On a new machine, the first build writes the user's package settings; another at the same time would read half of them.
  [ -n "${restore-}" ] || [ -e ~/.nuget/NuGet/NuGet.Config ] || dotnet nuget list source >/dev/null 2>&1 || true
  # What one project needs is built one after another: more processes would only add their start-up time.
  [[ $1 == *.slnx ]] || nodes=-m:1
  log=$(dotnet build "$@" -c Release ${nodes-} ${restore-} -nologo -v minimal 2>&1 9>&-) || { grep -qE 'NETSDK1004|NETSDK1005|project.assets.json' <<<"$log" && log=$(dotnet build "$@" -c Release ${nodes-} -nologo -v minimal 2>&1 9>&-); } ||
    { echo "$log" | grep -E 'error|warning' | sort -u >&2 || echo "$log" >&2; return 1; }
  # Without "flock", a game that was started at the same time may have been quicker.
  { [ -n "${restore-}" ] || cp -p "$stamp.begun" "$packages"; mv "$stamp.begun" "$stamp"; } 2>/dev/null || true
}

need_packages() {
  local installed missing=()
  installed=$(dpkg-query -W -f ' ${Package} ${db:Status-Status} ' "${@/%/*}" 2>/dev/null) || true # it fails when it doesn't know one of them
  for package in "$@"; do
    # Newer systems lengthen the names of some libraries.
    [[ $installed == *" $package installed "* || $installed == *" ${package}t64 installed "* ]] || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return 0
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    say "Installing ${missing[*]}."
    # Of two commands started at once, the second would find the lists locked, and no packages in them.
    ( flock 8; apt-get update; DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=300 "${missing[@]}" ) 8</var/lib/apt >/dev/null 2>&1 && return 0
  fi
  say "These packages can't be installed here: ${missing[*]}."
}

has_screen() { [[ -n ${DISPLAY:-}${WAYLAND_DISPLAY:-} || $OSTYPE == darwin* ]]; }

# A virtual display and a software OpenGL driver if there is no screen, and fonts for all scripts.
need_screen() {
  if command -v dpkg-query >/dev/null; then
    need_packages fonts-unifont fonts-dejavu-core fonts-tlwg-loma-ttf libasound2 $(has_screen || echo xvfb libgl1 libgl1-mesa-dri libegl1)
  elif ! has_screen && ! command -v Xvfb >/dev/null; then
    say "There is no screen, and no Xvfb to stand in for one."
  fi
}

# Runs a command on the screen there is, or on a virtual one that ends with it.
on_screen() (
  if ! has_screen && command -v Xvfb >/dev/null; then
    # A display without a key lets in all users of the machine, and they could play. This key fits any display number.
    XAUTHORITY=$(mktemp) && export XAUTHORITY
    { printf '\377\377\0\0\0\0\0\22MIT-MAGIC-COOKIE-1\0\20' && head -c 16 /dev/urandom; } >"$XAUTHORITY"
    # The server picks a free number itself, so that runs side by side don't collide.
    exec 3< <(exec Xvfb -displayfd 1 -auth "$XAUTHORITY" -noreset -screen 0 1920x1080x24 -nolisten tcp 2>/dev/null)
    trap "{ kill $! && wait $!; rm -f '$XAUTHORITY'; } 2>/dev/null || true" EXIT
    read -r number <&3 && export DISPLAY=:$number
  fi
  "$@" 3<&-
)
