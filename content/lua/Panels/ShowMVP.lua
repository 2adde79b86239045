-- The best player of a match.
local panel, view = Panel("ShowMVP", { name = "Canvas/Who/Name", hero = "Canvas/Who/Text", main = "Canvas/Main" })

local BEST = 0

local function best()
  local players = DravNetworkManager.Instance.BattleInfomation.BattleMemInfoList
  for i = 0, players.Count - 1 do
    if players[i].ExpressMedal[BEST] then return players[i] end
  end
  return players[0]
end

function panel.OnSurvivalSettle() end

function panel.OnFirstCreate()
  local player = best()
  Say(view.name, player.DravPlayerBase.PlayerName)
  Say(view.hero, Word(eStringTypeEnum.UI, 10111, Lobby.NameOf(player.HeroID), player.HeroLevel))
  DravUIManager.Ins:CreateUIModel(player.HeroID, Vec3.Zero, Vec3.Zero, false, player.SkinID)
end

function panel.clicks.main()
  panel.Close()
  SettlementSystem.Ins:SwitchNextState()
end
