-- How long the client has looked for a match.
local panel, view = Panel("MatchTime", { plate = "Canvas/Plate", time = "Canvas/Plate/Time", stop = "Canvas/Plate/Stop" })

local start = 0

local function count()
  while Live(view.object) do
    local seconds = math.floor(Clock.RealTime - start)
    Say(view.time, string.format("%d:%02d", seconds / 60, seconds % 60))
    WaitForSeconds(0.2)
  end
end

function panel.OnFirstCreate()
  start = Clock.RealTime
  view.stop.Active = not Lobby.Team() or Lobby.IsLeader(Lobby.Player().playerID)
  coroutine.wrap(count)()
end

function panel.clicks.stop() ProtoConst.SendCancelMatch() end

-- It lies over other panels, and goes on while they change.
function panel.Back() end
