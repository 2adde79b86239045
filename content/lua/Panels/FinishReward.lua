-- Experience and gold for a match.
local panel, view = Panel("FinishReward", { panel = "Canvas/Panel", level = "Canvas/Panel/Level/Text", gold = "Canvas/Panel/Gold/Value", main = "Canvas/Panel/Main" })

local isLesson = false

function panel.NeedSetTapic() end

-- The player has taken the first steps.
function panel.SetNewPlayerSettle()
  isLesson = true
  ProtoConst.SendFinishTeaching(LevelMode.Teaching)
end

function panel.TeachingFinish() isLesson = true end
function panel.AddClickLevelUp() SoundPlayer.Once("event:/Sounds/LevelUp") end

function panel.OnFirstCreate(object)
  local result, player = SettlementSystem.Ins, Lobby.Player()
  local levels = TablePlayerExpScriptable.Get()
  local row = player and levels and levels:GetData(player.level)
  local function share(exp) return row and math.min(exp / row.UpgradeExp, 1) or 0 end
  local exp = player and player.exp or 0
  Say(view.level, Word(eStringTypeEnum.UI, 10117, result.BattleResultAddExp))
  Say(view.gold, "+" .. result.BattleResultAddGold)
  Part(object, "Canvas"):Get(SettleLevelUpState):OnEnterState(share(exp), share(exp + result.BattleResultAddExp))
  SoundPlayer.Once("event:/Sounds/PickUp")
end

function panel.clicks.main()
  panel.Close()
  if isLesson then SettlementSystem.Ins:ReturnToIntro(true) else SettlementSystem.Ins:SwitchNextState() end
  isLesson = false
end
