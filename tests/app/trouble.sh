#!/bin/sh
# When the start can't go on, a dialog says why, and its button ends the client.
tests=$(dirname "$(readlink -f "$0")")/..
data=$PWD/test-data/trouble
rm -rf "$data"
mkdir -p "$data"
cat > "$data/end.lua" <<'END'
for _, part in ipairs({"can't be", "damaged", "not loaded"}) do expect(part) end
Scenes.Load("Level0")
local dialog = open("ConfirmPage")
for _, reason in ipairs({"DiskSpaceIsFullOrNoAccess", "ContentDamaged"}) do
  if dialog.Message == LanguageManager.GetValue(reason) then print("reason: " .. reason) end
end
dialog:OnTapCenterBtn()
wait(Seconds(2))
Frame.Quit(1)
END
# reason NAME [OPTION...]
reason() {
  expected=$1
  shift
  told=$(./client --fast --seconds 60 --library "$tests/walk.lua" --lua "$data/end.lua" "$@") &&
    echo "$told" | grep "reason: $expected" || exit 1
}

# A damaged file among those that are shipped.
cp -rs "$PWD/data" "$data/shipped"
rm "$data/shipped/Windows/ui/prefabs"
echo damage > "$data/shipped/Windows/ui/prefabs"
reason ContentDamaged --shipped "$data/shipped" --writable "$data/damaged"

# The player's own files have lost their rights, and get them back: without them he would be somebody else.
mkdir -p "$data/closed"
cat > "$data/count.lua" <<'END'
StoredSettings.Set("Starts", StoredSettings.Get("Starts", 0) + 1)
StoredSettings.Save()
Frame.Quit(StoredSettings.Get("Starts", 0))
END
[ "$(id -u)" = 0 ] && limited="setpriv --bounding-set=-dac_override,-dac_read_search"  # else root may read all the same
for starts in 1 2; do
  chmod -R 000 "$data/closed"
  $limited ./client --fast --lua "$data/count.lua" --writable "$data/closed"
  [ $? = $starts ] || exit 1
done

# Files that are too large for the disk.
trap '' XFSZ
ulimit -f 2000
reason DiskSpaceIsFullOrNoAccess --writable "$data/full"
