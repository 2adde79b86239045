-- One line that goes by itself. Its component knows when.
local panel, view = Panel("SmallPopup", { panel = "Canvas/Plate", text = "Canvas/Plate/Text" })

local line = ""

-- The client says what is to be read, then that it is to be shown.
function panel.Awake(text)
  line = text or line
  DravUIManager.Ins:CloseTips()
  DravUIManager.Ins:OpenPanel("SmallPopup")
end

function panel.Show(text) panel.Awake(text) end
function panel.Refresh() Say(view.text, line) end
function panel.OnFirstCreate() panel.Refresh() end
function panel.OnClickAddFriend() panel.Refresh() end

-- It lies over other panels.
function panel.Back() end
