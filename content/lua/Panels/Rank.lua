-- Panel of the leaderboards. The client's RankModule stores their places.
local panel, view = Panel("Rank", {
  canvas = "Canvas",
  back = "Canvas/Head/Back",
  panel = "Canvas/Board",
  boards = "Canvas/Boards/Keys",
  title = "Canvas/Board/Title",
  hero = "Canvas/Board/Hero",
  list = "Canvas/Board/List",
  none = "Canvas/Board/None",
  play = "Canvas/Board/None/Play",
  me = "Canvas/Board/Me",
})

-- Text ids.
local PLAYER_LEVEL, TEAM_BATTLES, GROWTH, THREE_TEAMS = 10523, 10524, 10525, 10526
local SURVIVAL, SURVIVAL_IN_TEAMS, HEROES = 10527, 10528, 10529
local WHO_PLAYS_MOST, POINTS_FOR_MATCHES, WHO_IS_LEFT, BEST_WITH_EACH = 10535, 10536, 10537, 10538
local POINTS, OF_MATCHES, WON_AND_RATE, WON = 10530, 10531, 10532, 10533
local NOBODY_ELSE, NOBODY, NO_PLACE = 10518, 10522, 10539

-- Seconds between two checks whether visible places of the leaderboard have not been loaded.
local PAUSE = 0.25

-- Number of places to request when a leaderboard is opened.
local FIRST = 10

-- Number of places to request below the visible part of the leaderboard.
local AHEAD = 30

-- Greatest number of places that the client accepts for the leaderboards of survival matches.
local MOST_SURVIVORS = 100

-- Vertical offset, in canvas units, of the picture for an empty leaderboard.
local ALONE = 20

-- Vertical offset, in canvas units, of the picture for a leaderboard that has only the player's own place.
local BELOW_OWN = -52

-- Number of visible rows of a leaderboard. When there are more, the player's own place is also shown below them.
local IN_SIGHT = 6

local module
local boards, heroes, keys, chosen = nil, {}, {}, 1
local hasMoved = false

local function of(won, all) return Word(eStringTypeEnum.UI, OF_MATCHES, won, all) end
local function rate(player) return Word(eStringTypeEnum.UI, WON_AND_RATE, player.WinCount, player.WinRate) end
local function points(player) return Word(eStringTypeEnum.UI, POINTS, Lobby.Number(player.Score)) end
local function survivor(player) return Word(eStringTypeEnum.UI, WON, player.WinCount), of(player.WinCount, player.TotalCount) end

local function score(player) return points(player), rate(player) end
local function level(player)
  return Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, player.Level), Word(eStringTypeEnum.UI, Lobby.TEXTS.EXPERIENCE, Lobby.Number(player.Exp))
end

-- The leaderboards. "name" and "about" are text ids; "places" and "own" are fields of RankModule with the board and the player's place on it;
-- "request" is the request to the server, "which" its further fields; "worth" returns the two texts at the end of a row.
boards = {
  {
    name = PLAYER_LEVEL, about = WHO_PLAYS_MOST, icon = "Star",
    places = "m_rankLevelPlayerList", own = "RankSelf_Level", request = "RANK_LEVEL", which = {}, worth = level,
  },
  {
    name = TEAM_BATTLES, about = POINTS_FOR_MATCHES, icon = "Team",
    places = "m_rankTeamPlayerList", own = "RankSelf_Team", request = "RANK_GROUP_SCORE", which = {}, worth = score,
  },
  {
    name = GROWTH, about = POINTS_FOR_MATCHES, icon = "Growth",
    places = "m_rankIOPlayerList", own = "RankSelf_IO", request = "RANK_IO_SCORE", which = {}, worth = score,
  },
  {
    name = THREE_TEAMS, about = POINTS_FOR_MATCHES, icon = "Three",
    places = "m_rankOBPlayerList", own = "RankSelf_OB", request = "RANK_OB_SCORE", which = {}, worth = score,
  },
  {
    name = SURVIVAL, about = WHO_IS_LEFT, icon = "Survival",
    places = "m_rankSurvivalPlayerList", own = "RankSelf_Survival", request = "RANK_SURVIVAL", which = { rank_id = 1004 }, worth = survivor,
  },
  {
    name = SURVIVAL_IN_TEAMS, about = WHO_IS_LEFT, icon = "Survival",
    places = "m_rankSurvivalTeamPlayerList", own = "RankSelf_Survival", request = "RANK_SURVIVAL", which = { rank_id = 1005 }, worth = survivor,
  },
  {
    name = HEROES, about = BEST_WITH_EACH, icon = "Heroes",
    places = "m_rankHeroPlayerList", own = "RankSelf_Hero", request = "RANK_CHARACTER", which = {}, worth = function(player) return points(player), "" end,
  },
}
local HERO = #boards

local function places() return module[boards[chosen].places] end

-- Colours of the medals for the first three places.
local MEDALS = { "gold", "mist", "wood" }

local function showMedal(row, place)
  local medal = MEDALS[place]
  Part(row, "Medal").Active = medal ~= nil
  if medal then Part(row, "Medal"):Get(Image).Colour = Palette.Get(medal) end
  Part(row, "Place"):Get(Text).Colour = Palette.Get(medal and "ink" or "white")
end

-- Fills a row of the leaderboard. Places that the server has not sent yet are empty.
local function fill(row, player)
  local isKnown = player.RankPos > 0
  showMedal(row, player.RankPos)
  Say(Part(row, "Place"), isKnown and Lobby.Number(player.RankPos) or "")
  Say(Part(row, "Name"), isKnown and player.Name or "…")
  Say(Part(row, "Note"), isKnown and Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, player.Level) or "")
  Part(row, "Face").Active, Part(row, "Worth").Active = isKnown, isKnown
  Part(row, "Own").Active = isKnown and player.PlayerID == Lobby.Player().playerID
  if not isKnown then return end
  Lobby.ShowPlayerFace(Part(row, "Face/Avatar"), player.Facelook)
  local value, note = boards[chosen].worth(player)
  Say(Part(row, "Worth/Value"), value)
  Say(Part(row, "Worth/Text"), note)
end

-- Called when a row of the leaderboard has scrolled to another place. When another leaderboard was just chosen, it may have fewer places.
function panel.RefreshScollItem(number, row)
  local all = places()
  if number < #all then fill(row, all[number]) end
end

local function makeRow(row) row:Add("ScrollIndexCallback") end

-- Shows the player's own place below the leaderboard. Score and other figures are known only when that place has been loaded.
local function showOwn()
  local place, all, me = module[boards[chosen].own], places(), Lobby.Player()
  local known = place > 0 and place <= #all and all[place - 1].RankPos > 0 and all[place - 1]
  view.me.Active = not known or #all > IN_SIGHT
  if known then return fill(view.me, known) end
  showMedal(view.me, place)
  Say(Part(view.me, "Place"), place > 0 and Lobby.Number(place) or "–")
  Say(Part(view.me, "Name"), me.playerName)
  Say(Part(view.me, "Note"), place > 0 and Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, me.level) or Word(eStringTypeEnum.UI, NO_PLACE))
  Lobby.ShowPlayerFace(Part(view.me, "Face/Avatar"), me.facelook)
  Part(view.me, "Face").Active, Part(view.me, "Worth").Active = true, false
end

-- Requests a range of places on the leaderboard. Called by the client with the visible ones.
function panel.SendBatchProto(first, last)
  local board = boards[chosen]
  last = last + AHEAD
  if board.request == "RANK_SURVIVAL" then last = math.min(last, MOST_SURVIVORS) end
  ProtoConst.SendRank(board.request, math.max(1, first), last, board.which)
  hasMoved = false
end

-- Shows the places of the chosen leaderboard. Called whenever the server has sent some.
function panel.ShowPlaces()
  if not Live(view.object) then return end
  local count = #places()
  view.none.Active = count < 2 and (count == 0 or places()[0].PlayerID == Lobby.Player().playerID)
  view.none.Placement.AnchoredPosition = Vec2.New(0, count == 0 and ALONE or BELOW_OWN)
  Say(Part(view.none, "Text"), Word(eStringTypeEnum.UI, count == 0 and NOBODY or NOBODY_ELSE))
  Part(view.list, "View/Rows"):Get(LongList):Show(count, Store.Load(SceneObject, "Ui/RankRow"), makeRow, nil)
  showOwn()
end

panel.RankLevelPanelRefresh, panel.RankSurvivalPanelRefresh = panel.ShowPlaces, panel.ShowPlaces

local function choose(board)
  chosen = board
  Lobby.Mark(keys, board)
  Say(view.title, Word(eStringTypeEnum.UI, boards[board].name))
  view.hero.Active = board == HERO
  module:Clear()
  ToTop(view.list)
  panel.ShowPlaces()
  view.none.Active, view.me.Active = false, false
  panel.SendBatchProto(1, FIRST)
end

local function addBoard(key, board, number)
  Show(Part(key, "Icon"), "Icon/" .. board.icon)
  Say(Part(key, "Text"), Word(eStringTypeEnum.UI, board.name))
  Say(Part(key, "Note"), Word(eStringTypeEnum.UI, board.about))
  keys[number] = key
  view.behaviour:AddClick(key, function() choose(number) end)
end

local function addHeroes()
  local names, own = {}, 0
  heroes = Lobby.Playable()
  for i, hero in ipairs(heroes) do
    names[i] = Lobby.NameOf(hero.ID)
    if hero.ID == Lobby.Hero() then own = i - 1 end
  end
  local choice = view.hero:Get(DropDown)
  choice:SetOptions(names)
  choice:SetQuietly(own)
  boards[HERO].which.character_id = heroes[own + 1].ID
  choice.OnChanged:Add(function(number)
    boards[HERO].which.character_id = heroes[number + 1].ID
    choose(HERO)
  end)
end

-- Requests the places of the leaderboard that the player has scrolled to, at a limited rate.
local function ask()
  if hasMoved then view.canvas:Get(RankProtoConst):SendRankProto() end
end

function panel.OnFirstCreate()
  module, keys, hasMoved = RankModule.Instance, {}, false
  addHeroes()
  Fill(view.boards, "Ui/ModeKey", boards, addBoard)
  view.list:Get(ScrollView).OnChanged:Add(function() hasMoved = true end)
  choose(1)
  Repeat(view, PAUSE, ask)
end

function panel.clicks.play() IntroUICtrl.Play() end
function panel.clicks.back() IntroUICtrl.Awake() end
