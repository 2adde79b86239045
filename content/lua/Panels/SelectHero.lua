-- The hero is chosen before a match, in the time that there is. On the training range the choice holds for that match alone.
local panel, view = Panel("SelectHero", {
  back = "Canvas/Back", time = "Canvas/Time/Value", teamPanel = "Canvas/Team", team = "Canvas/Team/Rows", heroes = "Canvas/Strip/List/Heroes", name = "Canvas/About/Title",
  skills = "Canvas/About/Skills", chosen = "Canvas/Strip/Name", ready = "Canvas/Strip/Ready",
})

local keys, shown, ends = {}, 1, 0

local function network() return DravNetworkManager.Instance end

-- Who fights on the player's side, as far as it is known.
local function team()
  local own, members = Lobby.Player(), {}
  local battle = network().BattleInfomation
  for i = 0, battle and battle.BattleMemInfoList.Count - 1 or -1 do
    local member = battle.BattleMemInfoList[i]
    if member.Camp == own.faction then
      members[#members + 1] = { name = member.DravPlayerBase.PlayerName, hero = member.HeroID, isReady = member.LockHero, isOwn = member.DravPlayerBase.PlayerID == own.playerID }
    end
  end
  if #members == 0 then members[1] = { name = own and own.playerName or "", hero = shown, isOwn = true } end
  return members
end

local function addMember(row, member)
  Lobby.ShowFace(Part(row, "Face/Avatar"), member.hero)
  Say(Part(row, "Name"), member.name)
  Say(Part(row, "Note"), member.isReady and Lobby.NameOf(member.hero) or Word(eStringTypeEnum.UI, 10072))
  Part(row, "Own").Active = member.isOwn
end

local function show(id)
  shown = id
  Lobby.Mark(keys, id)
  Say(view.name, Lobby.NameOf(id))
  Say(view.chosen, Lobby.NameOf(id))
  Lobby.ShowSkills(view.skills, id)
  Lobby.ShowHero(id)
  panel.RefreshPanel()
end

local function countDown()
  while Live(view.object) do
    local left = math.max(0, math.ceil(ends - Clock.RealTime))
    Say(view.time, string.format("%d:%02d", left / 60, left % 60))
    WaitForSeconds(0.2)
  end
end

function panel.OnFirstCreate()
  keys = Lobby.AddHeroes(view, "heroes", show)
  view.back.Active = network().IsTrainLevel
  show(Lobby.Hero())
  coroutine.wrap(countDown)()
end

-- Seconds.
function panel.StartTime(time) ends = Clock.RealTime + time end

function panel.RefreshPanel()
  if not Live(view.object) then return end
  local members = team()
  view.teamPanel.Active = #members > 1
  Fill(view.team, "Ui/PlayerRow", members, addMember)
end

function panel.clicks.ready()
  if network().IsTrainLevel then
    Lobby.Choose(shown)
    LuaHelper.SelectTrainHero(shown)
  else
    ProtoConst.SendChooseCharacter(shown)
  end
end

function panel.clicks.back()
  GameStateRoot.Instance:GotoState(GameStateRoot.LobbyState)
  IntroUICtrl.Awake()
end
