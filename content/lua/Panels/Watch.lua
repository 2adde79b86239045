-- Panel of running matches that the player can watch.
local panel, view = Panel("Watch", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  list = "Canvas/Panel/List",
  none = "Canvas/Panel/None",
  play = "Canvas/Panel/None/Play",
})

-- Text ids.
local IS_OVER, VIEWERS = 10438, 10439

local ALL = 0

-- Seconds between two requests for the list of matches.
local NEWS = 3

-- The function that shows the list of matches, the items of the list, and all items so far by player id.
local show, items, known

-- The panel on which the player has chosen the match that they watch; nil for this one.
local origin

local open = panel.Awake

local function fetch() LiveModule.Instance:FetchWatchList(ALL, ALL) end

local function fill(row, item)
  local match = item.match
  Lobby.ShowFace(Part(row, "Face/Avatar"), match.character_id, match.character_skin_id)
  Say(Part(row, "Name"), match.name)
  Say(Part(row, "Note"), SettlementSystem.NameOf(match.mode))
  Say(Part(row, "Count"), match.watch_player_count > 0 and Word(eStringTypeEnum.UI, VIEWERS, match.watch_player_count) or "")
  Lock(Part(row, "Watch"), Lobby.WhyNotFree())
end

function panel.Open()
  origin = nil
  open()
end

-- Called by the client after a watched match. Leads back to the player's room, or else to the panel on which the player has chosen the match.
function panel.Awake()
  if DravNetworkManager.Instance.RoomInfomation then UIRoomMatchPanel.OpenAgain()
  elseif origin then origin.Awake()
  else open() end
end

-- Watches the match of a player who was chosen on another panel.
function panel.Watch(id, from)
  origin = from
  LiveModule.Instance:OpenLive(id)
end

local function watch(item) panel.Watch(item.match.player_id) end

function panel.OnFirstCreate()
  show = Rows(view, "list", "Ui/WatchRow", fill, { Watch = watch })
  items, known = {}, {}
  -- The notice about an empty list stays hidden until the server has sent the list.
  view.none.Active = false
  Repeat(view, NEWS, fetch)
end

function panel.OnRefresh(matches)
  if not Live(view.object) then return end
  view.none.Active = #matches == 0
  items = {}
  for i = 0, #matches - 1 do
    -- The match of a player who was in the last list keeps its item, so that a press on the row is not lost.
    local item = known[matches[i].player_id] or {}
    item.match, known[matches[i].player_id], items[i + 1] = matches[i], item, item
  end
  show(items)
end

-- Updates the buttons when a search for a match begins or ends, or the player joins or leaves a team: nobody can watch meanwhile.
function panel.OnTeamChanged()
  if Live(view.object) then show(items) end
end

-- Called when the match that the player has chosen to watch is over.
function panel.OnGone()
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, IS_OVER))
  fetch()
end

-- Stops watching the current match.
function panel.Quit() LiveModule.Instance:QuitLive() end

function panel.clicks.play() IntroUICtrl.Play() end
function panel.clicks.back() HistoryCtrl.Awake() end
