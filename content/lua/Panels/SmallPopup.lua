-- One line that goes by itself. Its component knows when.
local panel, view = Panel("SmallPopup", {
  panel = "Canvas/Plate",
  text = "Canvas/Plate/Text",
})

local line = ""

-- In the lobby it stands beside the title, over no panel, unless the search for a match does; in matches and before them other things stand there too.
local BESIDE, BELOW = -46, -108

-- The client says what is to be read, then that it is to be shown.
function panel.Awake(text)
  line = text or line
  DravUIManager.Ins:CloseTips()
  DravUIManager.Ins:OpenPanel("SmallPopup")
end

function panel.Show(text) panel.Awake(text) end
function panel.Refresh()
  Say(view.text, line)
  local isTaken = LockstepManager.GetBattleEngine() ~= nil or Live(SelectHeroPanel.object) or Live(MatchTimePanel.object)
  view.panel.Placement.AnchoredPosition = Vec2.New(0, isTaken and BELOW or BESIDE)
end
function panel.OnFirstCreate() panel.Refresh() end
function panel.OnClickAddFriend() panel.Refresh() end

-- It lies over other panels.
function panel.Back() end
