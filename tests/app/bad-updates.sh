#!/bin/sh
# Servers offer updates that don't fit, or that lead nowhere: the player gets to his hangar, then and afterwards.
tests=$(dirname "$(readlink -f "$0")")/..
root=$PWD/test-data/bad-updates
rm -rf "$root"
mkdir -p "$root"
cat > "$root/start.lua" <<'END'
for _, part in ipairs({"content", "can't be", "damaged", "manifest", "not loaded", "left out", "exist", "no zip", "no page"}) do expect(part) end
Scenes.Load("Level0")
await("the hangar", function()
  if find("ConfirmPage") then
    print("dialog: " .. PageMgr.GetPage("ConfirmPage").Message)
    tap(find("ConfirmPage/Panel/Body/Two/Btn_Right") or "ConfirmPage/Panel/Body/One/Btn_Center")
    wait(Seconds(1))  -- until it is gone; the next one may follow at once
  end
  if find("SelectServerPage/Place/Btn_Start") then
    tap("SelectServerPage/Place/Btn_Start")
    closed("SelectServerPage")
  end
  return PageMgr.IsPageActice("MainPage")
end, 200)
open("MainPage")
print("the hangar")
Frame.Quit(7)
END

# start WORLD: whether the client reaches the hangar.
start() {
  ./local "$root/$1" data ./client --fast --seconds 300 --library "$tests/walk.lua" --lua "$root/start.lua" > "$root/$1.txt" 2>&1
  grep -q "^the hangar" "$root/$1.txt"
}
# must WORLD: it has to.
must() {
  start "$1" && return
  tail -n 40 "$root/$1.txt"
  echo "After the update \"$1\" the client does not reach the hangar."
  exit 1
}

bundles=data/Windows
offer() { mkdir -p "$root/$1/updates/$(dirname "$2")" && cat > "$root/$1/updates/$2"; }

echo '{}' | offer empty-manifest Windows/Windows
offer other-bundle Windows/ui/prefabs < $bundles/ui/textures
echo x | offer outside settings.json.new/x
echo x | offer no-place Windows/ui
echo "no zip" | offer no-pack CompressedTextures
sed '/"encrypted.scriptableconfig"/,/{/d' $bundles/Windows | offer no-settings Windows/Windows

# Whole, but without any page. The client takes it, says that it can't start, and gives it up.
offer no-pages Windows/ui/prefabs < $bundles/ui/textures
old=$(sha1sum < $bundles/ui/prefabs | tr a-z A-Z) new=$(sha1sum < $bundles/ui/textures | tr a-z A-Z)
sed "s/${old%% *}/${new%% *}/" $bundles/Windows | offer no-pages Windows/Windows

for world in empty-manifest other-bundle outside no-place no-pack no-settings; do
  must $world
  grep -q '"Floats"' "$root/$world/players/me/settings.json" || exit 1
  rm -r "$root/$world/updates"
  must $world
done
start no-pages
grep -q "^dialog.*start it again" "$root/no-pages.txt" || { echo "Nothing tells the player."; exit 1; }
must no-pages
grep "^dialog" "$root/no-pages.txt" && { echo "It is offered again."; exit 1; }

# A good one stays, however often servers or the player himself end a start before the hangar.
sed 's/"Version": "[^"]*"/"Version": "newer"/' $bundles/Windows | offer good Windows/Windows
must good
cat > "$root/leave.lua" <<'END'
expect("manifest")
Scenes.Load("Level0")
await("a question", function() return PageMgr.IsPageActice("ConfirmPage") or PageMgr.IsPageActice("SelectServerPage") end)
Frame.Quit()
END
for network in false false false true true true; do
  ./local "$root/good" data ./client --fast --library "$tests/walk.lua" --network $network --lua "$root/leave.lua" > /dev/null 2>&1
done
must good
grep -q '"Version": "newer"' "$root/good/players/me/Windows/Windows" || { echo "The player has lost his update."; exit 1; }
