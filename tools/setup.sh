# Brings what the commands need: sourced by ./play, ./test, ./look and ./bench.
# Installs system packages only on Debian as root; elsewhere it says in one line what is missing.

say() { echo "$*" >&2; }

need_dotnet() {
  command -v dotnet >/dev/null || { say "The .NET 10 SDK is missing: install it and try again."; exit 1; }
}

# Builds quietly: only a failure is shown.
build() {
  local log
  log=$(dotnet build "$@" -nologo -v minimal 2>&1) || { echo "$log" | grep -E 'error|warning' | sort -u >&2; return 1; }
}

need_packages() {
  local missing=()
  for package in "$@"; do
    dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return 0
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    { apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}"; } >/dev/null 2>&1 && return 0
  fi
  say "These packages can't be installed here: ${missing[*]}."
  return 1
}

# A virtual display and a software OpenGL driver where there is no screen, and letters of all scripts.
need_screen() {
  command -v dpkg-query >/dev/null || return 0
  need_packages fonts-unifont || true
  [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || need_packages xvfb xauth libgl1 libgl1-mesa-dri libglx-mesa0 libegl1 || true
}

# The game's own fonts. Without them it falls back to others and still runs.
need_fonts() {
  [ -e out/fonts/Jersey15_400Regular.ttf ] && [ -e out/fonts/Jersey10_400Regular.ttf ] && return 0
  command -v npm >/dev/null || { say "The game's fonts can't be fetched without npm: others stand in."; return 0; }
  mkdir -p out/fonts
  (
    cd out/fonts || exit 1
    for font in jersey-15 jersey-10; do
      file=$(npm pack --silent "@expo-google-fonts/$font" 2>/dev/null) && tar xzf "$file" --wildcards '*.ttf' --strip-components=2 && rm -f "$file"
    done
    ls ./*.ttf >/dev/null 2>&1
  ) || say "The game's fonts can't be fetched: others stand in."
}

# Runs a command on the screen there is, or on a virtual one.
on_screen() {
  if [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || ! command -v xvfb-run >/dev/null; then "$@"
  else xvfb-run -a -s "-screen 0 1920x1080x24" "$@"; fi
}
