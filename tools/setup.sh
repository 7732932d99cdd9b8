# Sourced by play, test and bench: installs what is missing, then builds.
packages="clang-16 clang-format-16 llvm-16 libclang-rt-16-dev lld-16 cmake ninja-build pkg-config ccache
    libsdl2-dev libepoxy-dev libfreetype-dev libfribidi-dev libbullet-dev librecast-dev libboost1.81-dev nlohmann-json3-dev libfmt-dev
    libssl-dev libcurl4-openssl-dev libgtest-dev libgmock-dev libbenchmark-dev
    zlib1g-dev xvfb libgl1-mesa-dri libegl1 libegl-mesa0 fonts-open-sans fonts-dejavu-core fonts-wqy-microhei xfonts-base"

missing=$(dpkg-query -W -f='${Package} ${db:Status-Status}\n' $packages 2>/dev/null | awk '$2 == "installed" { print $1 }' |
    grep -vxFf - <(printf '%s\n' $packages) || true)
if [ -n "$missing" ]; then
    echo "Installing" $missing
    asRoot=$([ "$(id -u)" = 0 ] || echo sudo)
    $asRoot apt-get update -q
    DEBIAN_FRONTEND=noninteractive $asRoot apt-get install -q -y --no-install-recommends $missing
fi

# build TYPE TARGET…
build() {
    local folder=build/${1,,}
    [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja -D CMAKE_BUILD_TYPE="$1" >"$folder.log" 2>&1 || {
        cat "$folder.log"
        return 1
    }
    ninja -C "$folder" ${JOBS:+-j"$JOBS"} "${@:2}"
}
mkdir -p build
