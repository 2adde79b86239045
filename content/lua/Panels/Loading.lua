-- Panel that covers the screen while a scene loads. Shows the progress, and before a match its players.
local panel, view = Panel("Loading", {
  bar = "Canvas/Bar/Filled",
  sky = "Canvas/Sky",
  name = "Canvas/Name",
  tip = "Canvas/Tip",
  teams = "Canvas/Teams",
  map = "Canvas/Teams/Map",
  ours = "Canvas/Teams/One",
  theirs = "Canvas/Teams/Two",
  more = "Canvas/Teams/Two/More",
  against = "Canvas/Teams/Against",
})

local pb = require "pb"

local SEAT, MARGIN = 198, 16

-- Colours of the two enemy camps in a match of three camps, and how much darker they are behind the faces.
local OTHERS, SHADE = { "orange", "purple" }, 0.74

local reached, seats, catchesUp = 0, {}, false

-- Moves the progress bar, but never back: several loaders report their progress from 0.
local function show(share)
  reached = math.max(reached, share)
  if Live(view.object) then view.bar.Placement.AnchorMax = Vec2.New(reached, 1) end
end

local function fill(seat, player, own)
  Lobby.ShowFace(Part(seat, "Face/Avatar"), player.character_id, player.character_skin_id)
  Lobby.ShowName(Part(seat, "Name"), player.name)
  Part(seat, "Own").Active = player.player_id == own
  seats[player.player_id] = seat
end

-- Colours the cards of enemies like their heroes in a match of three camps.
local function paint(team, players, camp)
  for i, player in ipairs(players) do
    local colour = Palette.Get(OTHERS[player.camp > camp and player.camp - 1 or player.camp])
    Part(team[i - 1], "Face"):Get(Image).Colour = Colour.New(colour.R * SHADE, colour.G * SHADE, colour.B * SHADE)
  end
end

-- Shows the players of a camp, each on a card, and hides the cards that are not needed.
local function fillRow(row, team, players, own)
  for i = 0, #team - 1 do
    team[i].Active = players[i + 1] ~= nil
    if players[i + 1] then fill(team[i], players[i + 1], own) end
  end
  row.Active = #players > 0
  SetWidth(row, math.min(#players, #team) * SEAT + MARGIN)
end

-- Kinds of the tips that are read before every match, before one between camps, and before one for survival.
local ALWAYS, CAMPS, SURVIVAL = 1, 2, 4

local function isOf(tip, kind)
  for i = 0, #tip.Type - 1 do
    if tip.Type[i] == kind then return true end
  end
end

-- Shows one of the tips for the mode of the map.
local function showTip(row)
  local tips, mode = {}, CAMPS
  if row and (row.Type == LevelMode.IO or row.Type == LevelMode.Teaching) then mode = ALWAYS end
  if row and row.Type == LevelMode.Survival then mode = SURVIVAL end
  for _, tip in ipairs(RowsOf(TableGameTipsScriptable)) do
    if isOf(tip, ALWAYS) or isOf(tip, mode) then tips[#tips + 1] = tip.TipsStringID end
  end
  view.tip.Active = #tips > 0
  if #tips > 0 then Say(Part(view.tip, "Text"), Word(eStringTypeEnum.Tips, tips[os.time() % #tips + 1])) end
end

-- Pictures for the scenes of lessons, which have none of their own.
local LESSONS = { FirstSteps = "Training", LessonGrowth = "MillraceCalm", LessonTeam = "Crossing", LessonSurvival = "Quarters", LessonHero = "Training" }

-- Shows the picture of the map in the background, with the map's name and its task.
local function showPlace(row)
  if row then Show(view.sky, "Place/" .. (LESSONS[row.LogicScene] or row.LogicScene)) end
  Say(Part(view.map, "Text"), row and Word(eStringTypeEnum.Map, row.Description) or "")
  Say(Part(view.map, "Note"), row and #row.ModeTeachID > 0 and Word(eStringTypeEnum.Map, row.ModeTeachID[0]) or "")
end

-- Shows the players of a match. "start" is the server's message start_battle_loading_toc.
function panel.ShowPlayers(start)
  if not Live(view.object) then return end
  local row, own, camp, ours, theirs = TableMapScriptable.Get():GetData(start.map_id), Lobby.Player(), 1, {}, {}
  for i = 0, start.players.Count - 1 do
    local player = start.players[i]
    if own and player.player_id == own.playerID then camp = player.camp end
  end
  for i = 0, start.players.Count - 1 do
    local player = start.players[i]
    table.insert(player.camp == camp and ours or theirs, player)
  end
  table.sort(theirs, function(a, b) return a.camp < b.camp end)
  view.name.Active, view.teams.Active, view.against.Active = false, true, #theirs > 0
  showPlace(row)
  showTip(row)
  -- UILoadingPanel creates the cards of the players in the first frame, so the rows of both camps are hidden until they have been filled.
  view.ours.Active, view.theirs.Active = false, false
  coroutine.wrap(function()
    WaitForFrameEnd()
    if not Live(view.object) then return end
    local all = view.teams:Get(UILoadingPanel)
    fillRow(view.ours, all.TeamOne, ours, own and own.playerID)
    fillRow(view.theirs, all.TeamTwo, theirs)
    -- Survival tells of more players than there are, and counts them itself.
    view.more.Active = #theirs > #all.TeamTwo and not (row and row.Type == LevelMode.Survival)
    Say(Part(view.more, "Text"), "+" .. #theirs - #all.TeamTwo)
    if row and row.Type == LevelMode.OverThrowBattle then paint(all.TeamTwo, theirs, camp) end
  end)()
end

function panel.Awake()
  reached, seats, catchesUp = 0, {}, false
  DravUIManager.Ins:OpenPanel("Loading")
  DravUIManager.Ins:DonotDestroyLoadingPanel()
end

function panel.LoadingScene() show(0) end
function panel.UpdateScenePregress(share) show(share) end
function panel.RefreshAppendFrame(percent) show(percent / 100) end
function panel.RefreshPanel(percent) show(percent / 100) end

-- Called while the client catches up with a running match. That takes longest, so the bar starts again from 0.
function panel.OnReconnect()
  if not catchesUp then catchesUp, reached = true, 0 end
end
function panel.RecvStartBattleData() end

function panel.OnRecvStartLaodingMsg(message) panel.ShowPlayers(pb.decode("start_battle_loading_toc", message)) end

-- Shows how far another player has loaded.
function panel.OnRecvBattleLoading(message)
  local state = pb.decode("battle_loading_toc", message)
  local seat = seats[state.player_id]
  if not Live(seat) then return end
  Part(seat, "Loaded").Active = true
  Part(seat, "Loaded"):Get(ProgressBar).Value = state.rate_of_progress / 100
end
