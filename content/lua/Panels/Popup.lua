-- Popup of the client with a question or a notice. The client's panel manager has the callback for the answer.
local panel, view = Panel("Popup", {
  panel = "Canvas/Panel",
  title = "Canvas/Panel/Title",
  text = "Canvas/Text_Content",
  main = "Canvas/Button_OK",
  other = "Canvas/Button_Cancel",
})

-- Text ids.
local STAY, LEAVE, WAIT, LOG_OUT = 10062, 10440, 10063, 10064

local CONFIRM, WHOLE_WIDTH = 1, 476

-- Texts of the two buttons, by the kind of popup, where the main button changes nothing: "Stay" and "Leave", "Wait" and "Log out".
local STAYING = { [3] = { STAY, LEAVE }, [4] = { WAIT, LOG_OUT } }

-- Height that the popup loses when there is no title, in canvas units.
local TITLE = 46

local manager, waiting, answer, staysByMain

function panel.Awake()
  manager = LuaHelper.GetPanelManager()
  waiting = manager.actionCount
  DravUIManager.Ins:OpenPanel("Popup")
end

-- Closes the gap of a missing title. The panel shrinks on both sides, so the other parts move up by half of it.
local function closeUp()
  SetHeight(view.panel, view.panel.Placement.SizeDelta.Y - TITLE)
  for _, part in ipairs({ view.text, view.main, view.other }) do
    local place = part.Placement.AnchoredPosition
    part.Placement.AnchoredPosition = Vec2.New(place.X, place.Y + TITLE / 2)
  end
end

-- Fills the popup. Kind 1 has only a button to confirm, kind 2 also one to cancel. Kind 3 asks whether to leave, kind 4 whether to go on waiting.
function panel.Refresh(title, text, kind)
  answer = manager.actionCount > waiting and manager.actionCount - 1 or nil
  Say(view.title, title)
  Say(view.text, text)
  if title == "" then closeUp() end
  staysByMain = STAYING[kind] ~= nil
  if staysByMain then
    local stay, leave = unpack(STAYING[kind])
    Say(Part(view.main, "Text"), Word(eStringTypeEnum.UI, stay))
    Say(Part(view.other, "Text"), Word(eStringTypeEnum.UI, leave))
  end
  if kind ~= CONFIRM then return end
  view.other.Active = false
  SetWidth(view.main, WHOLE_WIDTH)
  view.main.Placement.AnchoredPosition = Vec2.New(0, view.main.Placement.AnchoredPosition.Y)
end

-- Runs the callback of the popup's question. Closes the popup first, since the callback may open the next one.
local function agree()
  panel.Close()
  if answer then manager:ExeCuteCallBack(answer) end
end

local function refuse() DravUIManager.Ins:ClosePopupPanel() end

function panel.clicks.main() if staysByMain then refuse() else agree() end end
function panel.clicks.other() if staysByMain then agree() else refuse() end end

-- Escape refuses, or confirms where that is the only choice.
function panel.Back()
  if view.other.Active then refuse() else agree() end
  return true
end
