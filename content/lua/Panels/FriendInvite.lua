-- Panel for team invitations. Its component shows them one by one and sends the answers; the panel closes after the last one.
local panel, view = Panel("FriendInvite", {
  canvas = "Canvas",
  face = "Canvas/Invite/Face/Avatar",
})

local SECONDS = 0.2

local function watch()
  local module = FriendModule.Instance
  if not module:IsExistTeamInvite() or Lobby.Team() then return panel.Close() end
  Lobby.ShowPlayerFace(view.face, module:PeekTeamInvite().friend.facelook)
  -- Invitations wait while a picture to share is open: they would be on it.
  view.canvas.Active = not DravUIManager.Ins:IExistPanel("SharePanel")
end

function panel.OnFirstCreate() Repeat(view, SECONDS, watch) end

-- Forgets the invitations that a player leaves behind for a team, a room or a match. They would be shown again afterwards, however old.
-- A shared result closes all panels too, but its player is free, and gets the invitations on the home screen.
function panel.OnDisable()
  local isFree = GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState and not Lobby.Team() and not DravNetworkManager.Instance.RoomInfomation
  if not isFree then FriendModule.Instance:ClearTeamInvite() end
end

-- Ignores the Escape key, which is for the panels below this one.
function panel.Back() end
