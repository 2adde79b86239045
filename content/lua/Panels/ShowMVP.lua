-- Panel with the best player of a match.
local panel, view = Panel("ShowMVP", {
  panel = "Canvas/Who",
  face = "Canvas/Who/Face",
  name = "Canvas/Who/Name",
  hero = "Canvas/Who/Text",
  counts = "Canvas/Who/Rows",
  main = "Canvas/Main",
  share = "Canvas/Share",
})

-- Text ids.
local TAKEDOWNS, FALLS, ASSISTS, DAMAGE, HEALING = 10104, 10105, 10106, 10107, 10121

local BEST = 0

-- Text id and field of each number that is shown about the best player.
local COUNTS = { { TAKEDOWNS, "KillCount" }, { ASSISTS, "AssistCount" }, { FALLS, "DeathCount" }, { DAMAGE, "Damage" }, { HEALING, "Cure" } }

-- Returns the player with the medal. Nobody has it after a match without a fight: then a player of the winning team is shown.
local function best()
  local players = DravNetworkManager.Instance.BattleInfomation.BattleMemInfoList
  local winner
  for i = 0, players.Count - 1 do
    if players[i].ExpressMedal[BEST] then return players[i] end
    if not winner and players[i].Camp == SettlementSystem.Ins.BattleResultWinCamp then winner = players[i] end
  end
  return winner or players[0]
end

-- Shows the best player's hero in place of the player's own. The position is relative to the lobby camera, since the camera for models stands at
-- the origin.
local function showHero(player, isOurs)
  local camera, models = DravUIManager.Ins.ModelCamera.Placement, LuaHelper.GetPanelManager()
  local eye = camera.Position
  DravUIManager.Ins:ControlModelOnUI(false)
  models:ClearModelOnDialogUI()
  models:CreateModelOnMVPUI(player.HeroID, Vec3.New(-eye.X, 0.02 - eye.Y, -eye.Z), camera.Angles, false, player.SkinID)
  models:DressModelOnUI(isOurs)
end

function panel.OnSurvivalSettle() end

function panel.OnFirstCreate()
  local player, own = best(), Lobby.Player()
  local isOurs = own ~= nil and player.Camp == own.faction
  view.share.Active = player.IsSelf
  Say(view.name, player.DravPlayerBase.PlayerName)
  Say(view.hero, UIFinishItem.HeroOf(player))
  Lobby.ShowFace(Part(view.face, "Avatar"), player.HeroID, player.SkinID)
  view.face:Get(Image).Colour = Palette.Get(isOurs and "blue" or "red")
  Fill(view.counts, "Ui/CountRow", COUNTS, function(row, count)
    Say(Part(row, "Text"), Word(eStringTypeEnum.UI, count[1]))
    Say(Part(row, "Value"), Lobby.Number(player[count[2]]))
  end)
  showHero(player, isOurs)
end

function panel.OnDisable()
  LuaHelper.GetPanelManager():DestroyDialogModelOnUI()
  DravUIManager.Ins:ControlModelOnUI(true)
end

function panel.clicks.share() ShareSystem.Ins:ShowShareTips(ShareType.MVP) end

function panel.clicks.main()
  panel.Close()
  SettlementSystem.Ins:SwitchNextState()
end
