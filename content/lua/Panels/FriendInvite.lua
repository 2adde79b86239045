-- Invitations to teams. Its component shows one after another and sends the answers; the panel goes with the last one.
local panel, view = Panel("FriendInvite", {
  face = "Canvas/Invite/Face/Avatar",
})

local SECONDS = 0.2

local function watch()
  local module = FriendModule.Instance
  while Live(view.object) and module:IsExistTeamInvite() and not Lobby.Team() do
    Lobby.ShowPlayerFace(view.face, module:PeekTeamInvite().friend.facelook)
    WaitForSeconds(SECONDS)
  end
  panel.Close()
end

function panel.OnFirstCreate() coroutine.wrap(watch)() end

-- Whoever goes back leaves the question open: it lies over other panels.
function panel.Back() end
