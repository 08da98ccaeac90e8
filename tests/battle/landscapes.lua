-- Every landscape opens by its name, with ground, sea and sky.
wait(OpenContent())
for _, name in ipairs {"HD", "HM", "HL", "XS", "HG", "HY"} do
  wait(Scenes.LoadAsync(name))
  assert(FindObject("Sea") and FindObject("Sky"), name)
  assert(FindObject("Ground"):ChildCount() > 0 or name == "HY", name)
end
done()
