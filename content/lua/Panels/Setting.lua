-- What the player has set. It takes effect at once and is kept when the panel closes.
local panel, view = Panel("Setting", {
  panel = "Canvas/Panel",
  sharpness = "Canvas/Panel/Rows/Sharpness",
  close = "Canvas/Panel/Close",
  quit = "Canvas/Panel/Quit",
  done = "Canvas/Panel/Done",
})

-- Height of a row and the gap below it.
local ROW = 76

function panel.OnFirstCreate()
  -- Only a large window has pixels to spare.
  view.sharpness.Active = GameSetting.Ins.IHDMode == 0 or GameSetting.Ins.HasSparePixels
  if view.sharpness.Active then
    local size = view.panel.Placement.SizeDelta
    view.panel.Placement.SizeDelta = Vec2.New(size.X, size.Y + ROW)
  end
  -- Programs on iOS do not end themselves.
  view.quit.Active = not LuaMacros.PLATFORM_IOS
end
function panel.OnDisable() GameSetting.Ins:SaveConfig() end

-- An account has been bound: nothing here tells of accounts.
function panel.RefreshBind() end

function panel.clicks.close() panel.Close() end
function panel.clicks.done() panel.Close() end
function panel.clicks.quit() QuitGameCtrl.Awake() end
