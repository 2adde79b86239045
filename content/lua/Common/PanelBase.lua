-- What all panels share. The file of a panel makes the two modules that the client knows, here PopupCtrl and PopupPanel:
--
--   local panel, view = Panel("Popup", { title = "Canvas/Panel/Title", main = "Canvas/Panel/Main" })
--   function panel.clicks.main() panel.Close() end
--   function panel.Refresh(title) Say(view.title, title) end
--   panel.hears.MAIL_UPDATE = function() … end          -- a message of the client, while the panel is shown
--
-- The view holds the parts of the open panel by the names given, the panel itself as "object" and its component as "behaviour".

-- Seconds, and the size from which a panel grows.
local APPEARING, SMALL = 0.16, 0.94

-- Grows and becomes solid.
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

  -- Only now the panel's file has been read to its end.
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
    for key, click in pairs(panel.clicks) do view.behaviour:AddClick(view[key], click) end
  end

  function view.OnClick() end

  function panel.Awake() DravUIManager.Ins:OpenPanel(name) end
  function panel.Preload() end
  function panel.OnFirstCreate() end
  function panel.OnEnable() if view.panel then appear(view.panel) end end
  function panel.OnDisable() end

  -- The client calls it too, when the panel has gone.
  function panel.Close()
    if Live(view.object) then DravUIManager.Ins:ClosePanel(name .. "Panel") end
  end

  -- Escape presses the panel's own way out, or its only way on. False when it has none.
  function panel.Back()
    local key = panel.clicks.close and "close" or panel.clicks.back and "back" or "main"
    if not panel.clicks[key] or not view[key].Active then return false end
    -- Calls the button and not the function: components may listen to it too.
    view[key]:Get(Button).OnClick:Call()
    return true
  end

  _G[name .. "Ctrl"], _G[name .. "Panel"] = panel, view
  return panel, view
end

function Part(object, path)
  local part = object.Placement:Find(path)
  if not part then error(object.Name .. " has no " .. path, 2) end
  return part.Object
end

-- A copy of the template for each item, in the place of what was there. "fill" gets the copy, the item and its number.
function Fill(parent, template, items, fill)
  Util.ClearChild(parent.Placement)
  local source = Store.Load(SceneObject, template)
  for i, item in ipairs(items) do fill(SceneObject.Copy(source, parent.Placement), item, i) end
end

-- Rows in a "Ui/LongList" for any number of items. Gives the function that shows a list of the client's or of scripts. "clicks" are told the
-- item of the row, by the path of the key in it, "" for the row itself. With "isBackward" the last item comes first.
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

function Say(part, text) DravUIUtility.SetText(part, text) end
function Show(part, sprite) DravUIUtility.SetImage(part, sprite) end

-- A text of the client's tables, with values for its {0}, {1} …
function Word(kind, id, ...)
  local text, values = StringMgr.GetStrByID(kind, id), { ... }
  return (text:gsub("{(%d)}", function(place) return tostring(values[place + 1]) end))
end

-- Whoever presses a locked key reads the reason; without a reason the key is open.
function Lock(key, reason)
  local button = key:Get(KeyButton)
  button.IsLocked = reason ~= nil
  button.OnRefused:Clear()
  if reason then button.OnRefused:Add(function() SmallPopupCtrl.Show(reason) end) end
end

-- See Panels/Question.
function Ask(question) QuestionCtrl.Ask(question) end

-- Calls "act" when the player ends a text with Enter, but not when a press elsewhere ends it.
function Typed(field, act)
  field:Get(InputField).OnEnded:Add(function()
    if Controls.WasPressed(Key.Enter) then act() end
  end)
end

-- What another player wrote, for the middle of a text that may have markup.
function Plain(text) return DravUIUtility.Plain(text) end

-- All rows of a table, in its order.
function RowsOf(table)
  local rows, all = {}, table.Get():GetAllData().Values:GetEnumerator()
  while all:MoveNext() do rows[#rows + 1] = all.Current end
  return rows
end
