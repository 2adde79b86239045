-- Panel that shows how long the search for a match has lasted.
local panel, view = Panel("MatchTime", {
  plate = "Canvas/Plate",
  stop = "Canvas/Plate/Stop",
})

-- Moves the time of the search below the headline of a match's result, beside the table of players.
local function makeRoomForResult()
  local plate, corner = view.plate.Placement, Vec2.New(0, 1)
  plate.AnchorMin, plate.AnchorMax, plate.Pivot, plate.AnchoredPosition = corner, corner, corner, Vec2.New(24, -102)
end

function panel.OnFirstCreate()
  if DravUIManager.Ins:IExistPanel("FinishPanel") then makeRoomForResult() end
  view.plate:Get(UILuaTimer):StartClockTimer(0, true)
  view.stop.Active = not Lobby.Team() or Lobby.IsLeader(Lobby.Player().playerID)
end

-- The search may have ended while the connection was lost.
function panel.Renew()
  if not Lobby.IsLooking() then panel.Close() end
end

function panel.clicks.stop() ProtoConst.SendCancelMatch() end

-- Ignores the Escape key, which is for the panels below this one.
function panel.Back() end
