-- The boards of the best players. The client keeps them, and tells here when places have come.
local panel, view = Panel("Rank", {
  canvas = "Canvas", back = "Canvas/Head/Back", panel = "Canvas/Board", boards = "Canvas/Boards/Keys", title = "Canvas/Board/Title", hero = "Canvas/Board/Hero",
  list = "Canvas/Board/List", none = "Canvas/Board/None", play = "Canvas/Board/None/Play", me = "Canvas/Board/Me",
})

-- Seconds between two looks at what is in sight.
local PAUSE = 0.25

-- Places that are asked for at first, and before somebody scrolls to them. The client takes no more survivors.
local FIRST, AHEAD, MOST_SURVIVORS = 10, 30, 100

-- Where the picture stands when nobody has a place, and below the player's own row when nobody else has one.
local ALONE, BELOW_OWN = 20, -52

-- So many rows are in sight at once. One's own place stands below them only when it may be out of sight.
local IN_SIGHT = 6

local module
local boards, heroes, keys, chosen = nil, {}, {}, 1
local hasMoved = false
local show

local function of(won, all) return Word(eStringTypeEnum.UI, 10531, won, all) end
local function rate(player) return Word(eStringTypeEnum.UI, 10532, player.WinCount, player.WinRate) end
local function points(player) return Word(eStringTypeEnum.UI, 10530, Lobby.Number(player.Score)) end
local function survivor(player) return Word(eStringTypeEnum.UI, 10533, player.WinCount), of(player.WinCount, player.TotalCount) end

-- Each with its name, what it is about and its sign, the module's own names for it, the request, and what a player is worth there.
boards = {
  { 10523, 10535, "Star", "m_rankLevelPlayerList", "RankSelf_Level", "RANK_LEVEL", {},
    function(player) return Word(eStringTypeEnum.UI, 10024, player.Level), Word(eStringTypeEnum.UI, 10534, Lobby.Number(player.Exp)) end },
  { 10524, 10536, "Team", "m_rankTeamPlayerList", "RankSelf_Team", "RANK_GROUP_SCORE", {}, function(player) return points(player), rate(player) end },
  { 10525, 10536, "Growth", "m_rankIOPlayerList", "RankSelf_IO", "RANK_IO_SCORE", {}, function(player) return points(player), rate(player) end },
  { 10526, 10536, "Three", "m_rankOBPlayerList", "RankSelf_OB", "RANK_OB_SCORE", {}, function(player) return points(player), rate(player) end },
  { 10527, 10537, "Survival", "m_rankSurvivalPlayerList", "RankSelf_Survival", "RANK_SURVIVAL", { rank_id = 1004 }, survivor },
  { 10528, 10537, "Survival", "m_rankSurvivalTeamPlayerList", "RankSelf_Survival", "RANK_SURVIVAL", { rank_id = 1005 }, survivor },
  { 10529, 10538, "Heroes", "m_rankHeroPlayerList", "RankSelf_Hero", "RANK_CHARACTER", {}, function(player) return points(player), "" end },
}
local HERO = #boards

local function places() return module[boards[chosen][4]] end

-- Behind the first three places.
local MEDALS = { "gold", "mist", "wood" }

local function showMedal(row, place)
  local medal = MEDALS[place]
  Part(row, "Medal").Active = medal ~= nil
  if medal then Part(row, "Medal"):Get(Image).Colour = Palette.Get(medal) end
  Part(row, "Place"):Get(Text).Colour = Palette.Get(medal and "ink" or "white")
end

-- Until the server has told who holds it, a place is empty.
local function fill(row, player)
  local isKnown = player.RankPos > 0
  showMedal(row, player.RankPos)
  Say(Part(row, "Place"), isKnown and Lobby.Number(player.RankPos) or "")
  Say(Part(row, "Name"), isKnown and player.Name or "…")
  Say(Part(row, "Note"), isKnown and Word(eStringTypeEnum.UI, 10024, player.Level) or "")
  Part(row, "Face").Active, Part(row, "Worth").Active = isKnown, isKnown
  Part(row, "Own").Active = isKnown and player.PlayerID == Lobby.Player().playerID
  if not isKnown then return end
  Lobby.ShowPlayerFace(Part(row, "Face/Avatar"), player.Facelook)
  local value, note = boards[chosen][8](player)
  Say(Part(row, "Worth/Value"), value)
  Say(Part(row, "Worth/Text"), note)
end

-- A row of the list shows another place.
function panel.RefreshScollItem(number, row) fill(row, places()[number]) end

-- What the player is worth is known when their own place has been sent.
local function showOwn()
  local place, all, me = module[boards[chosen][5]], places(), Lobby.Player()
  local known = place > 0 and place <= #all and all[place - 1].RankPos > 0 and all[place - 1]
  view.me.Active = not known or #all > IN_SIGHT
  if known then return fill(view.me, known) end
  showMedal(view.me, place)
  Say(Part(view.me, "Place"), place > 0 and Lobby.Number(place) or "–")
  Say(Part(view.me, "Name"), me.playerName)
  Say(Part(view.me, "Note"), place > 0 and Word(eStringTypeEnum.UI, 10024, me.level) or Word(eStringTypeEnum.UI, 10539))
  Lobby.ShowPlayerFace(Part(view.me, "Face/Avatar"), me.facelook)
  Part(view.me, "Face").Active, Part(view.me, "Worth").Active = true, false
end

-- The client asks for the places from the first to the last.
function panel.SendBatchProto(first, last)
  local board = boards[chosen]
  last = last + AHEAD
  if board[6] == "RANK_SURVIVAL" then last = math.min(last, MOST_SURVIVORS) end
  ProtoConst.SendRank(board[6], math.max(1, first), last, board[7])
  hasMoved = false
end

-- The client has got places.
function panel.ShowPlaces()
  if not Live(view.object) then return end
  local count = #places()
  view.none.Active = count < 2 and (count == 0 or places()[0].PlayerID == Lobby.Player().playerID)
  view.none.Placement.AnchoredPosition = Vec2.New(0, count == 0 and ALONE or BELOW_OWN)
  Say(Part(view.none, "Text"), Word(eStringTypeEnum.UI, count == 0 and 10522 or 10518))
  show(places())
  showOwn()
end

function panel.RankLevelPanelRefresh() panel.ShowPlaces() end
function panel.RankSurvivalPanelRefresh() panel.ShowPlaces() end

local function choose(board)
  chosen = board
  Lobby.Mark(keys, board)
  Say(view.title, Word(eStringTypeEnum.UI, boards[board][1]))
  view.hero.Active = board == HERO
  module:Clear()
  ToTop(view.list)
  panel.ShowPlaces()
  view.none.Active = false
  panel.SendBatchProto(1, FIRST)
end

local function addBoard(key, board, number)
  Show(Part(key, "Icon"), "Icon/" .. board[3])
  Say(Part(key, "Text"), Word(eStringTypeEnum.UI, board[1]))
  Say(Part(key, "Note"), Word(eStringTypeEnum.UI, board[2]))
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
  boards[HERO][7].character_id = heroes[own + 1].ID
  choice.OnChanged:Add(function(number)
    boards[HERO][7].character_id = heroes[number + 1].ID
    choose(HERO)
  end)
end

-- Whoever scrolls on sees places that have not come yet. The client may not ask at once.
local function ask()
  local page = view.canvas:Get(RankProtoConst)
  while Live(view.object) do
    if hasMoved then page:SendRankProto() end
    WaitForSeconds(PAUSE)
  end
end

function panel.OnFirstCreate()
  module, keys, hasMoved = RankModule.Instance, {}, false
  show = Rows(view, "list", "Ui/RankRow")
  addHeroes()
  Fill(view.boards, "Ui/ModeKey", boards, addBoard)
  view.list:Get(ScrollView).OnChanged:Add(function() hasMoved = true end)
  choose(1)
  coroutine.wrap(ask)()
end

function panel.clicks.play() IntroUICtrl.Play() end
function panel.clicks.back() IntroUICtrl.Awake() end
