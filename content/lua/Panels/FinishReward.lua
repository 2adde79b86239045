-- Panel with the experience and gold for a match or a lesson.
local panel, view = Panel("FinishReward", {
  panel = "Canvas/Center",
  exp = "Canvas/Center/Grid_02/Text",
  expOnGold = "Canvas/Center/Grid_02/Filled/Text",
  gold = "Canvas/Center/Gold/Value",
  main = "Canvas/Center/Button_OK",
})

-- Text ids.
local GAINED_EXPERIENCE, LESSON_FINISHED = 10117, 10605

-- True while the panel shows the reward of a lesson.
local isLesson = false

-- True while the panel shows the reward of a new player's first lesson.
local isFirst = false

function panel.NeedSetTapic() end

-- Called after the first lesson of a new player. Reports it to the server as finished.
function panel.SetNewPlayerSettle()
  isLesson, isFirst = true, true
  ProtoConst.SendFinishTeaching(LevelMode.Teaching)
end

-- Repeats the report of the first lesson, which may be lost with the connection. The server rewards each lesson once.
function panel.Renew()
  if isFirst then ProtoConst.SendFinishTeaching(LevelMode.Teaching) end
end

function panel.AddClickLevelUp() SoundPlayer.Once("event:/Sounds/LevelUp") end

-- Returns the hero whom the player had in a lesson. Only the lesson of a hero leaves the choice to the player.
local function heroOf(lesson)
  local row = TableMapTeachingScriptable.Get():GetData(lesson)
  if not row then return Lobby.Hero() end
  return lesson > GuideModule.Heroes and lesson - GuideModule.Heroes or row.CharacterID_Main
end

-- Shows the reward of a lesson. The panel then leads back to the lobby, without the other panels that follow a match.
function panel.TeachingFinish()
  local lesson, result = Part(view.object, "Canvas"):Get(NewPlayerSettlement), SettlementSystem.Ins
  lesson.GainGold, lesson.PlayerStr = result.BattleResultAddGold, Word(eStringTypeEnum.UI, LESSON_FINISHED)
  lesson:SetDataToSettle()
  -- The reward of the first lesson is shown before the lesson is recorded as finished.
  local finished = Lobby.List(GuideModule.Instance.TeachingRecord)
  Lobby.ShowHero(heroOf(isFirst and LevelMode.Teaching or finished[#finished]), Vec3.New(2.4, 2.1, -8.6))
  isLesson = true
end

local function needed(level)
  local row = TablePlayerExpScriptable.Get():GetData(level)
  return row and row.UpgradeExp or math.huge
end

-- Returns how full the experience bar is now, and was before the match. The player's experience already includes that of the match.
local function shares(player, gained)
  if not player then return 0, 0 end
  local level, exp = player.level, player.exp - gained
  while exp < 0 and level > 1 do
    level = level - 1
    exp = exp + needed(level)
  end
  return player.exp / needed(player.level), math.max(exp, 0) / needed(level)
end

-- Shows the player's hero in the skin from the match that has just ended.
local function showOwn()
  local battle = DravNetworkManager.Instance.BattleInfomation
  for _, fighter in ipairs(battle and Lobby.List(battle.BattleMemInfoList) or {}) do
    if fighter.IsSelf then DravUIManager.Ins:CreateUIModel(fighter.HeroID, Vec3.Zero, Vec3.Zero, false, fighter.SkinID) end
  end
end

function panel.OnFirstCreate(object)
  local result, player = SettlementSystem.Ins, Lobby.Player()
  local now, before = shares(player, result.BattleResultAddExp)
  for _, text in ipairs { view.exp, view.expOnGold } do Say(text, Word(eStringTypeEnum.UI, GAINED_EXPERIENCE, result.BattleResultAddExp)) end
  local gold = result.BattleResultAddGold
  view.gold:Get(UIAutoGrowNum):SetTargetVal(gold, 0, gold, "+{0}")
  Part(object, "Canvas"):Get(SettleLevelUpState):OnEnterState(before, now)
  SoundPlayer.Once("event:/Sounds/PickUp")
  if isLesson then panel.TeachingFinish() else showOwn() end
end

function panel.clicks.main()
  panel.Close()
  if isLesson then LessonCtrl.End() else SettlementSystem.Ins:SwitchNextState() end
end

-- Also called when the session ends while the panel is open. The next reward may be that of a match.
function panel.OnDisable() isLesson, isFirst = false, false end
