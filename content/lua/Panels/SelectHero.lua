-- Panel to choose a hero before a match, with a time limit. On the training range the choice is only for that match.
local panel, view = Panel("SelectHero", {
  back = "Canvas/Back",
  cursor = "Canvas/Cursor",
  time = "Canvas/Time/Value",
  teamPanel = "Canvas/Team",
  team = "Canvas/Team/Rows",
  list = "Canvas/Strip/List",
  heroes = "Canvas/Strip/List/Heroes",
  name = "Canvas/About/Title",
  skills = "Canvas/About/Skills",
  chat = "Canvas/Chat",
  said = "Canvas/Chat/Said/Text",
  field = "Canvas/Chat/Field",
  cap = "Canvas/Chat/Field/Cap",
  chosen = "Canvas/Strip/Name",
  ready = "Canvas/Strip/Ready",
  before = "Canvas/Strip/Before",
  behind = "Canvas/Strip/Behind",
})

-- Text ids.
local CHOOSING, READY, NO_MATCH, FORBIDDEN_HERO, CHOSEN_ALREADY = 10072, 10073, 10291, 10363, 10376

-- Seconds after the time limit within which the match should begin.
local PATIENCE = 15

-- Chat channel of the player's camp.
local OUR_SIDE = 3

-- Greatest number of chat messages shown.
local MOST_LINES = 4

-- Greatest length of a chat message, in characters.
local LONGEST_LINE = 100

local keys, shown, ends, lines = {}, 1, 0, {}

-- The heroes that are allowed in this match, by id.
local allowed = {}

-- The player's hero for matches, while another one may be chosen for the training range.
local former

local function network() return DravNetworkManager.Instance end

-- Returns whether the match has no other players. The player may then go back, since nobody is waiting.
local function isAlone()
  local battle = network().BattleInfomation
  return not network().RoomInfomation and battle ~= nil and #battle.BattleMemInfoList == 1
end

local function leave()
  if network().IsTrainLevel then Lobby.Player().heroID = former end
  GameStateRoot.Instance:GotoState(GameStateRoot.LobbyState)
  IntroUICtrl.Awake()
end

-- Returns the members of the player's camp, as far as they are known.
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
  Lobby.ShowFace(Part(row, "Face/Avatar"), member.hero, member.isOwn and Lobby.OwnSkin(member.hero))
  Lobby.ShowName(Part(row, "Name"), member.name)
  Say(Part(row, "Note"), member.isReady and Lobby.NameOf(member.hero) or Word(eStringTypeEnum.UI, CHOOSING))
  Part(row, "Own").Active, Part(row, "Ready").Active = member.isOwn, member.isReady
end

local function show(id)
  shown = id
  Lobby.MarkHero(view.cursor, keys, id)
  Say(view.name, Lobby.NameOf(id))
  Say(view.chosen, Lobby.NameOf(id))
  Lobby.ShowSkills(view.skills, id)
  Lobby.ShowHero(id)
  -- The shown hero plays also when the time runs out. Lobby.Choose would store the one for the training range for the next matches, too.
  if network().IsTrainLevel then Lobby.Player().heroID = id else ProtoConst.SendChooseCharacter(id, false) end
  panel.RefreshPanel()
end

local function choose(id)
  local own = Lobby.Player()
  if network().IsTrainLevel or not (own and own.lockHero) then show(id) end
end

-- Finds out which heroes are allowed in this match. Returns one that the player can choose.
local function findAllowed()
  local first
  allowed = {}
  for _, id in ipairs(Lobby.List(LuaHelper.GetCharacterInfos())) do allowed[id], first = true, first or id end
  return allowed[Lobby.Hero()] and Lobby.Hero() or first or Lobby.Hero()
end

-- Locks the buttons of the heroes that are forbidden in this match and, when the player's choice is final, those of all others.
local function lockHeroes(isFinal)
  for id, key in pairs(keys) do
    local why = not allowed[id] and FORBIDDEN_HERO or isFinal and id ~= shown and CHOSEN_ALREADY
    Lock(key, why and Word(eStringTypeEnum.UI, why) or nil)
  end
end

local function talk()
  local field = view.field:Get(InputField)
  if field.Content ~= "" then NetManager.Ins:SendChatInfo(OUR_SIDE, field.Content) end
  field.Content = ""
  Pointers.Select(view.field)
end

-- Shows the button to go back when the match has not begun in time.
local function letGo()
  view.back.Active = true
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NO_MATCH))
end

local function countDown()
  local left = math.max(0, math.ceil(ends - Clock.RealTime))
  if ends > 0 and Clock.RealTime > ends + PATIENCE and not view.back.Active then letGo() end
  Say(view.time, string.format("%d:%02d", left / 60, left % 60))
  -- Shows the Enter key on the chat's input field only while that is selected. Otherwise Enter presses the main button.
  view.cap.Active = view.field:Get(InputField).IsSelected
end

function panel.OnFirstCreate()
  QuitGameCtrl.Close()
  lines, ends = {}, 0
  keys = Lobby.AddHeroes(view, "heroes", choose)
  view.back.Active = network().IsTrainLevel or isAlone()
  view.field:Get(InputField).Limit = LONGEST_LINE
  Typed(view.field, talk)
  former = Lobby.Hero()
  show(findAllowed())
  Lobby.ScrollToHero(view.list, keys[shown])
  Repeat(view, 0.2, countDown)
end

-- Starts the time limit, in seconds. Returns to the lobby when the match was cancelled while the client loaded this screen.
function panel.StartTime(time)
  ends = Clock.RealTime + time
  if not network().BattleInfomation then leave() end
end

-- Called when the player has cancelled the search just as the match was found. A match without other players then ends.
function panel.OnCalledOff()
  if network().IsTrainLevel or not isAlone() then return end
  network():ReleaseBattleInfo()
  if Live(view.object) then leave() end
end

function panel.RefreshPanel()
  if not Live(view.object) then return end
  local members = team()
  local isLocked = not network().IsTrainLevel and Lobby.Player().lockHero
  view.teamPanel.Active, view.chat.Active = #members > 1, #members > 1
  Fill(view.team, "Ui/PlayerRow", members, addMember)
  if isLocked then view.back.Active = false end
  lockHeroes(isLocked)
  view.ready:Get(KeyButton).IsLocked = isLocked
  Say(Part(view.ready, "Text"), Word(eStringTypeEnum.UI, isLocked and Lobby.TEXTS.WAITING or READY))
end

-- Shows the latest chat messages of the player's camp.
function panel.RecvChatInfo(item)
  if not Live(view.object) or item.channel ~= OUR_SIDE then return end
  table.insert(lines, Plain(item.name) .. ": " .. Plain(item.message))
  if #lines > MOST_LINES then table.remove(lines, 1) end
  Say(view.said, table.concat(lines, "\n"))
end

-- Scroll the strip of heroes while the buttons at its ends are held down.
function panel.GoBefore() view.before:Get(ScrollRectValueChange):ValueChange() end
function panel.GoBehind() view.behind:Get(ScrollRectValueChange):ValueChange() end

function panel.clicks.ready()
  if network().IsTrainLevel then LuaHelper.SelectTrainHero(shown)
  else
    -- The match may begin at once. Whoever went back now would see the lobby for a moment only.
    view.back.Active = false
    ProtoConst.SendChooseCharacter(shown, true)
  end
end

-- Escape goes back, but not from a match with other players.
function panel.Back()
  if view.back.Active then panel.clicks.back() end
  return true
end

function panel.clicks.back()
  if isAlone() then ProtoConst.SendCancelMatch() end
  leave()
end
