-- Line of text that disappears by itself, after the time that is set in its component.
local panel, view = Panel("SmallPopup", {
  panel = "Canvas/Plate",
  text = "Canvas/Plate/Text",
})

local line = ""

-- Vertical position, in canvas units, of the line beside the lobby's title.
local BESIDE = -46

-- Vertical position, in canvas units, of the line on the home screen, and during a search and a match, below what stands at the top.
local BELOW = -120

-- Shows a text. The client calls this first with the text, then without one.
function panel.Awake(text)
  line = text or line
  DravUIManager.Ins:CloseTips()
  DravUIManager.Ins:OpenPanel("SmallPopup")
end

function panel.Show(text) panel.Awake(text) end

-- Moves the line clear of what stands at the top of the screen. Another screen may have opened since the line appeared.
local function place()
  local isHome = Live(IntroUIPanel.object) and IntroUIPanel.object.ActiveInScene
  local isTaken = isHome or LockstepManager.GetBattleEngine() ~= nil or Live(SelectHeroPanel.object) or Live(MatchTimePanel.object)
  view.panel.Placement.AnchoredPosition = Vec2.New(0, isTaken and BELOW or BESIDE)
end

function panel.Refresh()
  Say(view.text, line)
  place()
end
function panel.OnFirstCreate()
  panel.Refresh()
  Repeat(view, 0, place)
end
function panel.OnClickAddFriend() panel.Refresh() end

-- Ignores the Escape key, which is for the panels below this one.
function panel.Back() end
