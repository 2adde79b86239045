-- The lobby's first screen.
local panel, view = Panel("IntroUI", {
  face = "Canvas/Player/Face/Avatar", name = "Canvas/Player/Name", level = "Canvas/Player/Level", exp = "Canvas/Player/Exp",
  modes = "Canvas/Modes/List/View/Rows", play = "Canvas/Modes/Play", others = "Canvas/Modes/Others", title = "Canvas/Modes/Title",
  heroes = "Canvas/Keys/Heroes", settings = "Canvas/Settings",
})

-- By the kind of match: its sign, and the text that tells what it is about.
local KINDS = { { "Team", 10031 }, { "Growth", 10032 }, { "Three", 10033 }, { "Target", 10034 }, { "Clock", 10035 }, { "Target", 10036 }, { "Survival", 10037 } }

-- Of a lesson, and the map to try heroes on.
local LESSON, RANGE = -1, 15

local maps, chosen, keys = {}, 1, {}
local isLooking = false

-- For players in other windows.
local function look(starts)
  isLooking = starts
  view.others:Get(KeyButton).IsChosen = starts
  Say(view.title, Word(eStringTypeEnum.UI, starts and 10025 or 10020))
end

local function lookNoMore()
  if isLooking then
    ProtoConst.SendCancelMatch()
    look(false)
  end
end

local function choose(map)
  lookNoMore()
  chosen = map
  Lobby.Mark(keys, map)
end

local function addMode(key, map)
  local kind = KINDS[map.MapMode] or KINDS[1]
  Show(Part(key, "Icon"), "Icon/" .. kind[1])
  Say(Part(key, "Text"), Word(eStringTypeEnum.Map, map.Description))
  Say(Part(key, "Note"), Word(eStringTypeEnum.UI, kind[2]))
  keys[map.ID] = key
  view.behaviour:AddClick(key, function() choose(map.ID) end)
end

local function showPlayer()
  local player = Lobby.Player()
  Say(view.name, player and player.playerName or Word(eStringTypeEnum.UI, 10023))
  Say(view.level, player and Word(eStringTypeEnum.UI, 10024, player.level) or "")
  local row = player and TablePlayerExpScriptable.Get():GetData(player.level)
  view.exp:Get(ProgressBar).Value = row and player.exp / row.UpgradeExp or 0
  Lobby.ShowFace(view.face, Lobby.Hero())
end

function panel.OnFirstCreate()
  keys, maps, isLooking = {}, {}, false
  for _, map in ipairs(RowsOf(TableMapScriptable)) do
    if map.Type ~= LESSON then maps[#maps + 1] = map end
  end
  Fill(view.modes, "Ui/ModeKey", maps, addMode)
  choose(chosen)
  ProtoConst.SendStartBattle()
end

function panel.OnEnable()
  MessageManager.DispatchMessage(MessageLocal.INTRO_UI_INIT)
  showPlayer()
  look(isLooking)
  Lobby.ShowHero(Lobby.Hero())
end

function panel.clicks.play()
  lookNoMore()
  if chosen == RANGE then LuaHelper.ShowTrainSelectHeroScene() else ProcessDebugLevel.Play(chosen, Lobby.Hero()) end
end

function panel.clicks.others()
  if isLooking then return lookNoMore() end
  ProtoConst.SendStartMatch(chosen)
  look(true)
end

function panel.clicks.heroes() HeroOverviewCtrl.Awake() end
function panel.clicks.settings() SettingCtrl.Awake() end

-- Something about the player has changed.
function panel.OnRefreshPanel()
  if Live(view.object) then showPlayer() end
end

-- Team and modes stand in the same panel.
panel.OnRefreshLeftPanel, panel.RefreshTimeLimitMode = panel.OnRefreshPanel, panel.OnRefreshPanel
