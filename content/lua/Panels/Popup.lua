-- A question, or something that the player must have read. The answer is what the client left with its panel manager.
local panel, view = Panel("Popup", {
  panel = "Canvas/Question/Panel", title = "Canvas/Question/Panel/Title", text = "Canvas/Question/Panel/Text",
  yes = "Canvas/Question/Panel/Main", no = "Canvas/Question/Panel/Other",
})

local CONFIRM, WHOLE_WIDTH = 1, 476

-- Of the text when there is no title.
local TOP = 28

local manager, waiting, answer

function panel.Awake()
  manager = LuaHelper.GetPanelManager()
  waiting = manager.actionCount
  DravUIManager.Ins:OpenPanel("Popup")
end

-- The text takes the title's place, and the panel is that much lower.
local function closeUp()
  local text, size = view.text.Placement, view.panel.Placement.SizeDelta
  view.panel.Placement.SizeDelta = Vec2.New(size.X, size.Y + text.OffsetMax.Y + TOP)
  text.OffsetMax = Vec2.New(text.OffsetMax.X, -TOP)
end

-- Kind 1 can only be confirmed, kind 2 be cancelled too.
function panel.Refresh(title, text, kind)
  answer = manager.actionCount > waiting and manager.actionCount - 1 or nil
  Say(view.title, title)
  Say(view.text, text)
  if title == "" then closeUp() end
  if kind ~= CONFIRM then return end
  view.no.Active = false
  view.yes.Placement.SizeDelta = Vec2.New(WHOLE_WIDTH, view.yes.Placement.SizeDelta.Y)
end

-- The answer may ask the next question: this one must be gone by then.
function panel.clicks.yes()
  panel.Close()
  if answer then manager:ExeCuteCallBack(answer) end
end

-- Going back is a no, where there is one.
function panel.Back()
  if view.no.Active then panel.clicks.no() else panel.clicks.yes() end
  return true
end

function panel.clicks.no() DravUIManager.Ins:ClosePopupPanel() end
