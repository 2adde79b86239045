-- What all panels share. The file of a panel makes the two modules that the client knows, here PopupCtrl and PopupPanel:
--
--   local panel, view = Panel("Popup", { title = "Canvas/Panel/Title", main = "Canvas/Panel/Main" })
--   function panel.clicks.main() panel.Close() end
--   function panel.Refresh(title) Say(view.title, title) end
--
-- The view holds the parts of the open panel by the names given, and the panel itself as "object".

-- Seconds, and the size from which a panel grows.
local APPEARING, SMALL = 0.16, 0.94

local function find(object, path)
  local part = object.Placement:Find(path)
  if not part then error(object.Name .. " has no " .. path, 0) end
  return part.Object
end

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
  local panel, view = { clicks = {} }, {}

  function view.Awake(object)
    view.object, view.behaviour = object, object:Get(LuaBehaviour)
    for key, path in pairs(parts) do view[key] = find(object, path) end
    for key, click in pairs(panel.clicks) do view.behaviour:AddClick(view[key], click) end
  end

  function view.OnClick() end

  function panel.Awake() DravUIManager.Ins:OpenPanel(name) end
  function panel.OnFirstCreate() end
  function panel.OnEnable() if view.panel then appear(view.panel) end end
  function panel.OnDisable() end

  -- The client calls it too, when the panel has gone.
  function panel.Close()
    if Live(view.object) then DravUIManager.Ins:ClosePanel(name .. "Panel") end
  end

  _G[name .. "Ctrl"], _G[name .. "Panel"] = panel, view
  return panel, view
end

function Say(part, text) DravUIUtility.SetText(part, text) end

-- A text of the client's tables.
function Word(kind, id) return StringMgr.GetStrByID(kind, id) end
