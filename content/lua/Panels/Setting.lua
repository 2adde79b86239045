-- What the player has set. It takes effect at once and is kept when the panel closes.
local panel, view = Panel("Setting", {
  panel = "Canvas/Panel",
  rows = "Canvas/Panel/Rows",
  close = "Canvas/Panel/Close",
  quit = "Canvas/Panel/Quit",
  done = "Canvas/Panel/Done",
})

-- The text of each, its name in the settings, the texts of its options, and whether the first option is the highest value.
local ROWS = {
  { 10053, "IBGM", { 2, 6, 5, 4 } },
  { 10054, "ISE", { 2, 6, 5, 4 } },
  { 10055, "IRenderLevel", { 6, 5, 4 } },
  { 10056, "IFPSRate", { 2, 3 } },
  { 10057, "IAssistAimOpen", { 2, 3 }, true },
}

-- Only a large window has pixels to spare.
local SHARPNESS = { 10058, "IHDMode", { 2, 3 } }
local ROW = 76

local function addRow(row, setting)
  local text, name, values, isReversed = unpack(setting)
  Say(Part(row, "Text"), Word(eStringTypeEnum.UI, text))
  local words = {}
  for i, value in ipairs(values) do words[i] = Word(eStringTypeEnum.UI, value) end
  -- Turns a value into its option, and an option into its value.
  local function turned(number) return isReversed and #values - 1 - number or number end
  local switch = Part(row, "Switch"):Get(OptionSwitch)
  switch:SetOptions(words)
  switch:SetQuietly(turned(GameSetting.Ins[name]))
  switch.OnChanged:Add(function(value) GameSetting.Ins[name] = turned(value) end)
end

function panel.OnFirstCreate()
  local rows = { unpack(ROWS) }
  if GameSetting.Ins.IHDMode == 0 or GameSetting.Ins.HasSparePixels then
    table.insert(rows, 4, SHARPNESS)
    local size = view.panel.Placement.SizeDelta
    view.panel.Placement.SizeDelta = Vec2.New(size.X, size.Y + ROW)
  end
  Fill(view.rows, "Ui/SettingRow", rows, addRow)
  -- Programs on iOS do not end themselves.
  view.quit.Active = not LuaMacros.PLATFORM_IOS
end
function panel.OnDisable() GameSetting.Ins:SaveConfig() end

-- An account has been bound: nothing here tells of accounts.
function panel.RefreshBind() end

function panel.clicks.close() panel.Close() end
function panel.clicks.done() panel.Close() end
function panel.clicks.quit() QuitGameCtrl.Awake() end
