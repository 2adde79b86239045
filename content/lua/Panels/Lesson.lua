-- Panel of all lessons, with their rewards and which of them the player has finished.
local panel, view = Panel("Lesson", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  rows = "Canvas/Panel/Rows",
  basics = "Canvas/Basics",
  rules = "Canvas/Rules",
})

-- Text ids.
local BEGIN, AGAIN, COME_ALONG = 10602, 10603, 10614

-- Icons of the lessons by MapType. A MapType above HEROES is the lesson of a hero, whose id is the difference.
local ICONS = { [LevelMode.Teaching] = "Boot", [LevelMode.Team] = "Team", [LevelMode.IO] = "Growth", [LevelMode.Survival] = "Survival" }
local HEROES = GuideModule.Heroes

-- The first lesson that the player has not finished; nil for none.
local next

-- Starts the lesson of a hero after a dialog in which the hero invites the player.
local function enterWith(hero)
  local canvas = Part(view.object, "Canvas"):Get(Canvas)
  canvas.IsEnabled = false
  DravUIManager.Ins:OpenDialogPanelBase(Lobby.NameOf(hero), Word(eStringTypeEnum.UI, COME_ALONG), function()
    canvas.IsEnabled = true
    GuideModule.Instance:EnterTeachingLevel(hero, Lobby.Growth(hero).UseSkinID, true)
  end, true, hero)
end

local function enter(lesson)
  local id = lesson.MapType
  if id > HEROES then return enterWith(id - HEROES) end
  if not GuideModule.Instance:IsOpenTeachingLevel(id) then return GuideModule.Instance:TeachingLevelTips(id) end
  GuideModule.Instance:EnterModeTeachingLevel(id, true)
end

local function isDone(lesson) return GuideModule.Instance:IsTeachingFinish(lesson.MapType) end

local function addLesson(row, lesson)
  local map = TableMapScriptable.Get():GetData(lesson.MapID)
  local name, hero = Word(eStringTypeEnum.Map, map.Description), lesson.MapType > HEROES and Lobby.NameOf(lesson.MapType - HEROES)
  Show(Part(row, "Icon"), "Icon/" .. (ICONS[lesson.MapType] or "Heroes"))
  Say(Part(row, "Name"), hero and name .. ": " .. hero or name)
  Say(Part(row, "Note"), Word(eStringTypeEnum.Map, map.ModeTeachID[0]))
  Part(row, "Done").Active = isDone(lesson)
  local reward = Lobby.RewardsOf(lesson.RewardID)[1] or {}
  Lobby.ShowReward(Part(row, "Reward"), not isDone(lesson) and reward[1] or nil, reward[2])
  Say(Part(row, "Begin/Text"), Word(eStringTypeEnum.UI, isDone(lesson) and AGAIN or BEGIN))
  Part(row, "Begin"):Get(KeyButton).Colour = Palette.Get(lesson == next and "gold" or isDone(lesson) and "slate" or "white")
  view.behaviour:AddClick(Part(row, "Begin"), function() enter(lesson) end)
end

-- Returns the lessons of the modes, and that of the hero that the player has chosen.
local function lessons()
  local all = {}
  for _, lesson in ipairs(RowsOf(TableMapTeachingScriptable)) do
    if lesson.MapType < HEROES or lesson.MapType == HEROES + Lobby.Hero() then all[#all + 1] = lesson end
  end
  return all
end

-- Returns how many lessons of modes are unfinished.
function panel.CountOpen()
  local open = 0
  for _, lesson in ipairs(lessons()) do
    if lesson.MapType < HEROES and not isDone(lesson) then open = open + 1 end
  end
  return open
end

-- True from the end of a lesson until the lobby knows which lessons are finished.
local hasEnded = false

function panel.End() hasEnded = true end

-- Called when the lobby knows which lessons are finished. After a lesson, shows the others again while some are unfinished. After the first steps the lobby
-- stays open, where the first match begins.
function panel.GoOn()
  local finished = Lobby.List(GuideModule.Instance.TeachingRecord)
  local last = finished[#finished]
  if hasEnded and last and last ~= LevelMode.Teaching and panel.CountOpen() > 0 then panel.Awake() end
  hasEnded = false
end

function panel.OnFirstCreate()
  local all = lessons()
  next = nil
  for i = #all, 1, -1 do
    if not isDone(all[i]) then next = all[i] end
  end
  Fill(view.rows, "Ui/LessonRow", all, addLesson)
end

function panel.clicks.basics() GuideCtrl.Awake() end
function panel.clicks.rules() RuleCtrl.Awake() end
function panel.clicks.back() IntroUICtrl.Awake() end
