-- Somebody speaks, line by line.
local panel, view = Panel("Dialog", {
  panel = "Canvas/Speech", name = "Canvas/Speech/Name", text = "Canvas/Speech/Text",
  face = "Canvas/Speech/Face/Avatar",
})

local lines = 0

function panel.OnRefreshData(name, text, hero)
  lines = lines + 1
  Say(view.name, name)
  Say(view.text, text)
  local row = TableCharacterScriptable.Get():GetData(hero)
  local skin = row and TableSkinScriptable.Get():GetData(row.OriginalSkinID)
  if skin then DravUIUtility.SetImageFormAtlas(view.face, skin.Avatar) end
end

-- What follows may be the next line.
function panel.GoOn()
  local line = lines
  LuaHelper.GetPanelManager():ExeCuteCallBack(0)
  if line == lines then DravUIManager.Ins:CloseDialogPanel() end
end
