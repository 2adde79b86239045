-- How long the client has looked for a match.
local panel, view = Panel("MatchTime", { plate = "Canvas/Plate", stop = "Canvas/Plate/Stop" })

function panel.OnFirstCreate()
  view.plate:Get(UILuaTimer):StartClockTimer(0, true)
  view.stop.Active = not Lobby.Team() or Lobby.IsLeader(Lobby.Player().playerID)
end

function panel.clicks.stop() ProtoConst.SendCancelMatch() end

-- It lies over other panels, and goes on while they change.
function panel.Back() end
