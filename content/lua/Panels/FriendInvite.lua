-- Panel for team invitations. Its component shows them one by one and sends the answers; the panel closes after the last one.
local panel, view = Panel("FriendInvite", {
  canvas = "Canvas",
  face = "Canvas/Invite/Face/Avatar",
})

local SECONDS = 0.2

-- True when no invitation is left that the player could still accept.
local isDone

local function watch()
  local module = FriendModule.Instance
  isDone = not module:IsExistTeamInvite()
  if isDone or Lobby.Team() then return panel.Close() end
  Lobby.ShowPlayerFace(view.face, module:PeekTeamInvite().friend.facelook)
  -- Invitations wait while a picture to share is open: they would be on it.
  view.canvas.Active = not DravUIManager.Ins:IExistPanel("SharePanel")
end

function panel.OnFirstCreate() Repeat(view, SECONDS, watch) end

-- Forgets the invitations that a player leaves behind for a team, a room or a match. They would be shown again afterwards, however old.
function panel.OnDisable()
  if not isDone then FriendModule.Instance:ClearTeamInvite() end
end

-- Ignores the Escape key, which is for the panels below this one.
function panel.Back() end
