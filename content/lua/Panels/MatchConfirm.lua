-- Panel to confirm a match that was found. The match begins when all players have confirmed.
local panel, view = Panel("MatchConfirm", {
  panel = "Canvas/Question/Panel",
  text = "Canvas/Question/Panel/Text",
  players = "Canvas/Question/Panel/Players",
  time = "Canvas/Question/Panel/Time",
  ready = "Canvas/Question/Panel/Main",
  refuse = "Canvas/Question/Panel/Other",
})

-- Text ids.
local COMPUTER_HEROES, PLAYERS_FOUND = 10282, 10283

-- Seconds to wait for the server after the time to confirm has run out.
local PATIENCE = 5

local MOST_FACES, MOST_LETTERS = 6, 10

local ends, lasts = math.huge, 1

-- Row of the match's map, which the members of a team have not chosen themselves; nil after a reconnection.
local place

local function network() return DravNetworkManager.Instance end

local function count()
  -- The server ends the time to confirm. The panel closes by itself only when the server does not respond.
  if Clock.RealTime > ends + PATIENCE then
    Answer.END_MATCH_VERIFY()
    SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.NO_ANSWER))
    return panel.Close()
  end
  view.time:Get(ProgressBar).Value = math.max(0, (ends - Clock.RealTime) / lasts)
end

local function addPlayer(face, player)
  Lobby.ShowPlayerFace(Part(face, "Face/Avatar"), player.DravPlayerBase.FacelookID)
  Say(Part(face, "Name"), DravUIUtility.Shortened(player.DravPlayerBase.PlayerName, MOST_LETTERS))
  Part(face, "Ready").Active = player.MatchConfirm
end

function panel.Refresh()
  local match = network().MatchInfomation
  if not Live(view.object) or not match then return end
  local first = Lobby.List(match.MatchMemInfoList)
  local text = Word(eStringTypeEnum.UI, #first == 1 and COMPUTER_HEROES or PLAYERS_FOUND, #first)
  Say(view.text, place and Word(eStringTypeEnum.Map, place.Description) .. "  ·  " .. text or text)
  first[MOST_FACES + 1] = nil
  Fill(view.players, "Ui/MatchFace", first, addPlayer)
end

function panel.OnFirstCreate()
  ends = math.huge
  panel.Refresh()
  Repeat(view, 0.05, count)
end

-- Starts the time to confirm. "time" is in seconds, "map" is an id or nil.
function panel.StartTime(time, map)
  ends, lasts = Clock.RealTime + time, math.max(time, 1)
  place = map and TableMapScriptable.Get():GetData(map)
  panel.Refresh()
end

-- The server may have called the match off, or begun it: it does not wait for a player without a connection.
function panel.Renew()
  if not Lobby.IsLooking() and not network().MatchInfomation then panel.Close() end
end

function panel.clicks.ready()
  ProtoConst.SendMatchVerify()
  view.ready:Get(KeyButton).IsLocked, view.refuse:Get(KeyButton).IsLocked = true, true
  Say(Part(view.ready, "Text"), Word(eStringTypeEnum.UI, Lobby.TEXTS.WAITING))
end

function panel.clicks.refuse()
  ProtoConst.SendCancelMatch()
  panel.Close()
end

function panel.Back()
  if not view.refuse:Get(KeyButton).IsLocked then panel.clicks.refuse() end
  return true
end
