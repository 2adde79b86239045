-- Panel in which a hero speaks line by line, shown in place of the player's hero in the lobby.
local panel, view = Panel("Dialog", {
  panel = "Canvas/Speech",
  name = "Canvas/Speech/Name",
  text = "Canvas/Speech/Text",
})

local lines, speaker = 0, nil

-- Place of the open line's callback in the panel manager's list. Before it may be callbacks of dialogs that were closed without being read.
local answer

function panel.OnRefreshData(name, text, hero)
  lines, answer = lines + 1, LuaHelper.GetPanelManager().actionCount - 1
  Say(view.name, name)
  Say(view.text, text)
  if hero == speaker then return end
  speaker = hero
  DravUIManager.Ins:ControlModelOnUI(false)
  LuaHelper.GetPanelManager():CreateModelOnDialogUI(hero, Lobby.PLACE, Lobby.ANGLES, false)
end

-- Calls the panel manager's callback, which shows the hero's next line. When it shows none, the dialog closes.
function panel.GoOn()
  local line = lines
  LuaHelper.GetPanelManager():ExeCuteCallBack(answer)
  if line == lines then DravUIManager.Ins:CloseDialogPanel() end
end

function panel.Back()
  panel.GoOn()
  return true
end

function panel.OnDisable()
  speaker = nil
  LuaHelper.GetPanelManager():DestroyDialogModelOnUI()
  DravUIManager.Ins:ControlModelOnUI(true)
end
