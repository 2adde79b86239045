-- Panel of the settings. Changes take effect at once and are saved when the panel closes.
local panel, view = Panel("Setting", {
  panel = "Canvas/Panel",
  sharpness = "Canvas/Panel/Rows/Sharpness",
  close = "Canvas/Panel/Close",
  quit = "Canvas/Panel/Quit",
  done = "Canvas/Panel/Done",
})

-- Height of a row of the settings, in canvas units, including the gap below it.
local ROW = 76

function panel.OnFirstCreate()
  -- The resolution can be lowered only in a large window.
  view.sharpness.Active = GameSetting.Ins.IHDMode == 0 or GameSetting.Ins.HasSparePixels
  if view.sharpness.Active then
    local size = view.panel.Placement.SizeDelta
    view.panel.Placement.SizeDelta = Vec2.New(size.X, size.Y + ROW)
  end
  -- Programs on iOS cannot quit by themselves.
  view.quit.Active = not LuaMacros.PLATFORM_IOS
end
function panel.OnDisable() GameSetting.Ins:SaveConfig() end

-- Called when an account has been bound. This panel shows nothing about accounts.
function panel.RefreshBind() end

function panel.clicks.close() panel.Close() end
function panel.clicks.done() panel.Close() end
function panel.clicks.quit() QuitGameCtrl.Awake() end
