-- Base of all panels. The file of a panel defines the two modules that the client calls, here PopupCtrl and PopupPanel:
--
--   local panel, view = Panel("Popup", { title = "Canvas/Panel/Title", main = "Canvas/Panel/Main" })
--   function panel.clicks.main() panel.Close() end
--   function panel.Refresh(title) Say(view.title, title) end
--   panel.hears.MAIL_UPDATE = function() … end          -- a message of the client, while the panel is shown
--
-- "view" holds the parts of the open panel under the names given, the panel's object as "object" and its LuaBehaviour as "behaviour".

-- Seconds that a panel takes to appear.
local APPEARING = 0.16

-- Scale from which a panel grows while it appears.
local SMALL = 0.94

-- All panels whose files have been loaded, each with its view.
local panels = {}

-- Fades a panel in while it grows to its full size.
local function appear(part)
  local group = part:Get(AlphaGroup) or part:Add("AlphaGroup")
  Tween.Start(part, 0, 1, APPEARING, Ease.Out, function(share)
    local size = SMALL + (1 - SMALL) * share
    part.Placement.LocalScale = Vec3.New(size, size, 1)
    group.Alpha = share
  end)
end

function Panel(name, parts)
  local panel, view = { clicks = {}, hears = {} }, {}
  local heard = false

  local function hear(changes)
    for message, handler in pairs(panel.hears) do changes(MessageLocal[message], handler) end
  end

  -- Registers the handlers in "panel.hears" while the panel is shown. Must run after the panel's file has defined its OnEnable and OnDisable.
  local function listen()
    local enable, disable = panel.OnEnable, panel.OnDisable
    function panel.OnEnable()
      hear(MessageManager.RegistMessage)
      enable()
    end
    function panel.OnDisable()
      hear(MessageManager.UnRegistMessage)
      disable()
    end
    heard = true
  end

  function view.Awake(object)
    if not heard then listen() end
    view.object, view.behaviour = object, object:Get(LuaBehaviour)
    for key, path in pairs(parts) do view[key] = Part(object, path) end
    for key, click in pairs(panel.clicks) do
      if not view[key] then error(name .. ".lua has clicks." .. key .. ", but no part of that name", 0) end
      view.behaviour:AddClick(view[key], click)
    end
  end

  function view.OnClick() end

  function panel.Awake() DravUIManager.Ins:OpenPanel(name) end
  function panel.Preload() end
  function panel.OnFirstCreate() end
  function panel.OnEnable() if view.panel then appear(view.panel) end end
  function panel.OnDisable() end

  -- Called for each open panel after a lost connection, which may have cost replies and news. Shows whatever no message in "panel.hears" tells of.
  function panel.Renew() end

  -- Closes the panel. The client calls this again when the panel has been destroyed.
  function panel.Close()
    if Live(view.object) then DravUIManager.Ins:ClosePanel(name .. "Panel") end
  end

  -- Presses the panel's close, back or main button for the Escape key. Returns false when there is none to press.
  function panel.Back()
    local key = panel.clicks.close and "close" or panel.clicks.back and "back" or "main"
    if not panel.clicks[key] or not view[key].Active then return false end
    -- Presses the button instead of calling the function, since components may listen to the button too.
    view[key]:Get(Button).OnClick:Call()
    return true
  end

  _G[name .. "Ctrl"], _G[name .. "Panel"] = panel, view
  panels[#panels + 1] = { panel, view }
  return panel, view
end

function RenewOpenPanels()
  for _, pair in ipairs(panels) do
    local panel, view = unpack(pair)
    if Live(view.object) then panel.Renew() end
  end
end

function Part(object, path)
  local part = object.Placement:Find(path)
  if not part then error(object.Name .. " has no " .. path, 2) end
  return part.Object
end

-- Replaces the children of "parent" with a copy of the template for each item. "fill" gets the copy, the item and its number.
function Fill(parent, template, items, fill)
  Util.ClearChild(parent.Placement)
  local source = Store.Load(SceneObject, template)
  for i, item in ipairs(items) do fill(SceneObject.Copy(source, parent.Placement), item, i) end
end

-- Fills a "Ui/LongList", which has rows only for the visible items. Returns a function that shows a list of the client or of scripts; with
-- "isBackward" the last item comes first. "clicks" has a handler for each button by its path in the row, "" for the row itself. Each gets
-- the item and the row.
function Rows(view, place, template, fill, clicks)
  local source, list, shown, known = Store.Load(SceneObject, template), Part(view[place], "View/Rows"):Get(LongList), {}, {}
  local items, first, step
  local function make(row)
    for path, click in pairs(clicks or {}) do
      view.behaviour:AddClick(path == "" and row or Part(row, path), function() click(items[shown[row]], row) end)
    end
  end
  local function show(row, number)
    local place = first + step * number
    if known[row] ~= items[place] then Pointers.Renew(row) end
    shown[row], known[row] = place, items[place]
    fill(row, items[place])
  end
  return function(all, isBackward)
    items, first, step = all, type(all) == "table" and 1 or 0, isBackward and -1 or 1
    if isBackward then first = first + #all - 1 end
    list:Show(#all, source, make, show)
  end
end

-- Scrolls a "Ui/LongList" to its first row.
function ToTop(list) Part(list, "View/Rows").Placement.AnchoredPosition = Vec2.New(0, 0) end

-- Calls a function now and then at intervals, in seconds, until the open panel closes. "view" may already serve the next panel by then.
function Repeat(view, interval, act)
  local open = view.object
  coroutine.wrap(function()
    while Live(open) do
      act()
      WaitForSeconds(interval)
    end
  end)()
end

-- Sets the width or the height of a part, in canvas units, and keeps the other.
function SetWidth(part, width) part.Placement.SizeDelta = Vec2.New(width, part.Placement.SizeDelta.Y) end
function SetHeight(part, height) part.Placement.SizeDelta = Vec2.New(part.Placement.SizeDelta.X, height) end

function Say(part, text) DravUIUtility.SetText(part, text) end
function Show(part, sprite) DravUIUtility.SetImage(part, sprite) end

-- Returns a text of the client's tables, with the given values for its placeholders {0}, {1} …
function Word(kind, id, ...)
  local text, values = StringMgr.GetStrByID(kind, id), { ... }
  return (text:gsub("{(%d)}", function(place) return tostring(values[place + 1]) end))
end

-- Locks a button; a press then shows the reason. A reason of nil unlocks the button.
function Lock(key, reason)
  local button = key:Get(KeyButton)
  button.IsLocked = reason ~= nil
  button.OnRefused:Clear()
  if reason then button.OnRefused:Add(function() SmallPopupCtrl.Show(reason) end) end
end

-- Asks the player a question; see Panels/Question for its fields.
function Ask(question) QuestionCtrl.Ask(question) end

-- Calls "act" when the player ends the input with Enter, but not when the field loses the focus.
function Typed(field, act)
  field:Get(InputField).OnEnded:Add(function()
    if Controls.WasPressed(Key.Enter) then act() end
  end)
end

-- Escapes a text written by another player, so that it can stand within a text with markup.
function Plain(text) return DravUIUtility.Plain(text) end

-- Returns all rows of a table, in the order of the table.
function RowsOf(table)
  local rows, all = {}, table.Get():GetAllData().Values:GetEnumerator()
  while all:MoveNext() do rows[#rows + 1] = all.Current end
  return rows
end
