-- Home screen of the lobby.
local panel, view = Panel("IntroUI", {
  me = "Canvas/Player/Face",
  face = "Canvas/Player/Face/Avatar",
  name = "Canvas/Player/Name",
  level = "Canvas/Player/Level",
  exp = "Canvas/Player/Exp",
  gold = "Canvas/Gold/Text",
  tickets = "Canvas/Tickets/Text",
  ping = "Canvas/Ping",
  list = "Canvas/Modes/List",
  modes = "Canvas/Modes/List/View/Rows",
  place = "Canvas/Modes/Place",
  play = "Canvas/Modes/Play",
  room = "Canvas/Modes/Keys/Room",
  friendsPanel = "Canvas/Friends",
  friendsTitle = "Canvas/Friends/Title",
  online = "Canvas/Friends/Note",
  friends = "Canvas/Friends/Rows",
  nobody = "Canvas/Friends/Nobody",
  leave = "Canvas/Friends/Leave",
  all = "Canvas/Friends/All",
  said = "Canvas/Said",
  taskRows = "Canvas/Tasks/Rows",
  tasksDone = "Canvas/Tasks/Done",
  lessons = "Canvas/Keys/Lessons",
  heroes = "Canvas/Keys/Heroes",
  bag = "Canvas/Keys/Bag",
  mail = "Canvas/Keys/Mail",
  matches = "Canvas/Keys/Matches",
  tasks = "Canvas/Keys/Tasks",
  rank = "Canvas/Keys/Rank",
  shop = "Canvas/Keys/Shop",
  shown = "Canvas/Player/Shown",
  chat = "Canvas/Keys/Chat",
  settings = "Canvas/Settings",
})

-- Text ids.
local HOLD_POINT, GROW, THREE_TEAMS, BIG_GUN = 10031, 10032, 10033, 10034
local CATCH_CARGO, TRY_OUT, LAST_LEFT, LANDINGS = 10035, 10036, 10037, 10038
local MAP_EVENTS, PRACTICE, WIN_STARS = 10030, 10039, 10369
local LEADER_LOOKS, MAP_TOO_SMALL = 10361, 316
local LEADER_CHOOSES_MODE, LEADER_CHOOSES, SHOWN_WHEN_FOUND = 10366, 10367, 10368
local GUEST, FRIENDS, OUR_TEAM, TEAM_SIZE = 10023, 10203, 10102, 10209
local ROOM_TITLE, ROOM_TEXT, ROOM_HINT, ENTER_ROOM, CODE_TOO_SHORT = 10260, 10261, 10262, 10263, 10267

-- Icon and text id of the description for each kind of match, by the map's MapMode.
local KINDS = {
  { "Team", HOLD_POINT }, { "Growth", GROW }, { "Three", THREE_TEAMS }, { "Target", BIG_GUN },
  { "Clock", CATCH_CARGO }, { "Target", TRY_OUT }, { "Survival", LAST_LEFT },
  [16] = { "Target", MAP_EVENTS }, [17] = { "Flag", LANDINGS },
}

-- The same for ranked matches, whose rules are those of another kind.
local RANKED = { "Star", WIN_STARS }

-- Id of the map that is chosen at first.
local FIRST = 1

-- Id of the training range.
local RANGE = 15

-- Id of the map of matches for beginners.
local BEGINNERS = 9

-- Chat channel of the player's own camp in a match.
local BATTLE = 3

-- Number of digits in a room's code.
local DIGITS = 4

-- Greatest length of a chat message on the home screen, in characters; longer ones are cut off.
local MOST_LETTERS = 48

-- Greatest number of friends shown on the home screen.
local MOST_FRIENDS = 3

-- Distance, in canvas units, of a name from the right edge of a friend's card: on a card without buttons, beside "Invite", and beside an icon.
local EDGE = { plain = 12, invite = 82, icon = 52 }

-- Greatest number of tasks shown on the home screen.
local MOST_TASKS = 3

-- Width, in canvas units, of the button "All" below the friends when it stands alone.
local WHOLE = 264

-- Width, in canvas units, of the button "All" below the friends when the button "Leave" stands beside it.
local HALF = 152

-- Height of the title and the button in the panel of friends, in canvas units.
local FRAME = 110

-- Height of a friend's row, in canvas units.
local FRIEND = 60

-- Height of the text that replaces an empty list of friends, in canvas units.
local NOBODY = 70

-- Height of a row in the list of maps, in canvas units.
local MODE = 74

local maps, chosen, keys = {}, FIRST, {}

-- Id of the hero that is shown on the island.
local hero

-- Returns whether the player may choose a map and search a match: in a team only the leader may.
local function mayLook() return not Lobby.Team() or Lobby.IsLeader(Lobby.Player().playerID) end

-- Returns whether a map has too few places in a camp for the player's whole team.
local function isTooSmall(map)
  local team = Lobby.Team()
  return team ~= nil and map.Type ~= LevelMode.Teaching and #team.TeamMemInfoList > map.MaxPlayerPerCamp
end

local function kindOf(map) return map.Type == LevelMode.Rank and RANKED or KINDS[map.MapMode] or KINDS[1] end

local function noteOf(map) return Word(eStringTypeEnum.UI, map.ID == BEGINNERS and PRACTICE or kindOf(map)[2]) end

local function showPlace(map)
  Show(Part(view.place, "Picture"), "Place/" .. map.LogicScene)
  Say(Part(view.place, "Name"), Word(eStringTypeEnum.Map, map.Description))
  Say(Part(view.place, "Note"), noteOf(map))
end

-- Returns the name of the preference that stores the chosen map. It contains the player's id, since several players may use the same machine.
local function modePreference()
  local player = Lobby.Player()
  return "Mode_" .. (player and player.playerID or 0)
end

local function mark(map)
  chosen = map
  Lobby.Mark(keys, map)
  showPlace(TableMapScriptable.Get():GetData(map))
end

-- Shows that the leader of the team chooses the map. The server names that map only when a match has been found.
local function showLeaderChooses()
  chosen = nil
  Lobby.Mark(keys, nil)
  Show(Part(view.place, "Picture"), "Empty/Table")
  Say(Part(view.place, "Name"), Word(eStringTypeEnum.UI, LEADER_CHOOSES))
  Say(Part(view.place, "Note"), Word(eStringTypeEnum.UI, SHOWN_WHEN_FOUND))
end

-- Marks the map that the player has chosen, or the first one while the team is too large for that.
local function showChoice()
  if not mayLook() then return showLeaderChooses() end
  local former = Preferences.GetInt(modePreference(), FIRST)
  local row = keys[former] and TableMapScriptable.Get():GetData(former)
  local map = row and not isTooSmall(row) and former or FIRST
  if map ~= chosen then mark(map) end
end

local function showSearch()
  showChoice()
  local tooSmall, looks = Word(eStringTypeEnum.Error, MAP_TOO_SMALL), Lobby.IsLooking() and Word(eStringTypeEnum.UI, Lobby.TEXTS.LOOKS_ALREADY) or nil
  local follows = not mayLook() and Word(eStringTypeEnum.UI, LEADER_CHOOSES_MODE) or nil
  for _, map in ipairs(maps) do Lock(keys[map.ID], follows or isTooSmall(map) and tooSmall or nil) end
  Lock(view.room, Lobby.WhyNotFree())
  Lock(view.play, looks or not mayLook() and Word(eStringTypeEnum.UI, LEADER_LOOKS) or nil)
end

local function lookNoMore()
  if Lobby.IsLooking() then ProtoConst.SendCancelMatch() end
end

local function choose(map)
  if map ~= chosen then lookNoMore() end
  Preferences.SetInt(modePreference(), map)
  mark(map)
end

-- Scrolls the list of maps to the one before the chosen map, at the start and whenever the window has changed its size.
local listHeight
local function scrollToChosen()
  local seen = view.modes.Placement.Parent.Size.Y
  if seen == listHeight then return end
  listHeight = seen
  for i, map in ipairs(maps) do
    if map.ID == chosen then view.modes.Placement.AnchoredPosition = Vec2.New(0, math.max(0, math.min((i - 2) * MODE, #maps * MODE - seen))) end
  end
end

-- Hints that a kind of match is new to the player, by MapMode. A hint disappears when such a map is first chosen or played.
local HINTS = { enUIGUIDE.MASK_NEWPLAYER_TEAM, enUIGUIDE.MASK_NEWPLAYER_IO, [7] = enUIGUIDE.MASK_NEWPLAYER_SURVIVAL }

local function showHints()
  for _, map in ipairs(maps) do
    local hint = HINTS[map.MapMode]
    Part(keys[map.ID], "New").Active = hint ~= nil and UIGuideManager.Ins:GetUIGuide(hint)
  end
end

local function getToKnow(map)
  local hint = HINTS[map.MapMode]
  if not hint or not UIGuideManager.Ins:GetUIGuide(hint) then return end
  UIGuideManager.Ins:SetUIGuide(hint, 0)
  showHints()
end

local function addMode(key, map)
  Show(Part(key, "Icon"), "Icon/" .. kindOf(map)[1])
  Say(Part(key, "Text"), Word(eStringTypeEnum.Map, map.Description))
  Say(Part(key, "Note"), noteOf(map))
  keys[map.ID] = key
  view.behaviour:AddClick(key, function()
    choose(map.ID)
    getToKnow(map)
  end)
end

local function showPlayer()
  local player = Lobby.Player()
  Say(view.level, player and Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, player.level) or "")
  Lobby.ShowMoney(view.gold, "gold")
  Lobby.ShowMoney(view.tickets, "ticket")
  local row = player and TablePlayerExpScriptable.Get():GetData(player.level)
  view.exp:Get(ProgressBar).Value = row and player.exp / row.UpgradeExp or 0
  if player then Lobby.ShowPlayerFace(view.face, player.facelook) end
  -- Without a signed-in player there is no server, and so no ping to show.
  view.ping.Active = player ~= nil
  if player then view.ping:Get(UILuaTimer):StartTCPPingMode() end
end

local function addFriend(card, friend)
  Lobby.ShowPlayerFace(Part(card, "Face/Avatar"), friend.facelook)
  Lobby.ShowState(Part(card, "State"), friend.state)
  local key = Part(card, "Invite")
  key.Active = Lobby.CanInvite(friend)
  Lobby.ShowInvitation(key, friend)
  Lobby.ShowName(Part(card, "Name"), Lobby.FriendName(friend), key.Active and EDGE.invite or EDGE.plain)
  view.behaviour:AddClick(key, function() Lobby.Invite(friend, key) end)
end

local function addMember(card, member)
  local player = member.DravPlayerBase
  local friend = FriendModule.Instance:FindFriend(player.PlayerID)
  local isLeader, isOwn = Lobby.IsLeader(player.PlayerID), player.PlayerID == Lobby.Player().playerID
  Lobby.ShowPlayerFace(Part(card, "Face/Avatar"), player.FacelookID)
  Lobby.ShowName(Part(card, "Name"), friend and Lobby.FriendName(friend) or player.PlayerName, EDGE.icon)
  Lobby.ShowState(Part(card, "State"), member.TeamState)
  Part(card, "Invite").Active, Part(card, "Leader").Active = false, isLeader
  Part(card, "Out").Active = not isOwn and Lobby.IsLeader(Lobby.Player().playerID)
  view.behaviour:AddClick(Part(card, "Out"), function() ProtoConst.SendRemoveTeamMember(player.PlayerID) end)
end

-- Shows the player's team, or else some friends, of whom those who can play come first. The client's own list is not sorted again when a friend comes or goes.
local function showFriends()
  local team, friends, first, online = Lobby.Team(), Lobby.List(FriendModule.Instance.FriendsInfos), {}, 0
  for state = PlayerState.InLobby, PlayerState.Away, -1 do
    for _, friend in ipairs(friends) do
      if friend.state == state and #first < MOST_FRIENDS then first[#first + 1] = friend end
      if friend.state == state and state ~= PlayerState.Away then online = online + 1 end
    end
  end
  Say(view.friendsTitle, Word(eStringTypeEnum.UI, team and OUR_TEAM or FRIENDS))
  Say(view.online, team and Word(eStringTypeEnum.UI, TEAM_SIZE, #team.TeamMemInfoList) or #friends > 0 and Word(eStringTypeEnum.UI, Lobby.TEXTS.ONLINE, online) or "")
  view.nobody.Active, view.leave.Active = not team and #friends == 0 and Lobby.Knows("GET_FRIEND_LIST"), team ~= nil
  local rows = team and #team.TeamMemInfoList or #first
  SetHeight(view.friendsPanel, FRAME + (rows > 0 and rows * FRIEND or NOBODY))
  SetWidth(view.all, team and HALF or WHOLE)
  if team then Fill(view.friends, "Ui/FriendCard", Lobby.List(team.TeamMemInfoList), addMember)
  else Fill(view.friends, "Ui/FriendCard", first, addFriend) end
end

local function showMail() Lobby.ShowBadge(Part(view.mail, "Badge"), Lobby.NewMail()) end
local function showChat() Lobby.ShowBadge(Part(view.chat, "Badge"), ChatSysCtrl.CountUnread()) end

-- False until the server has sent which lessons are finished. No number of open lessons is shown before that.
local knowsLessons = false
local function showLessons() Lobby.ShowBadge(Part(view.lessons, "Badge"), knowsLessons and LessonCtrl.CountOpen() or 0) end

-- Shows the number of unopened chests.
local function showBag() Lobby.ShowBadge(Part(view.bag, "Badge"), BagModule.Instance:GetTreasuryCount()) end

-- Shows the achievements that the player has chosen to show. The player's name gets the room that they leave.
local function showReached()
  local shown = Lobby.List(AchievementModule.Instance.m_achievementShowList)
  Fill(view.shown, "Ui/Reached", shown, function(sign, id) Show(sign, "Icon/" .. (AchievementModule.Instance:GetAchievementItem(id).m_icon or "Star")) end)
  local player = Lobby.Player()
  Lobby.ShowName(view.name, player and player.playerName or Word(eStringTypeEnum.UI, GUEST), 16 + 24 * #shown)
end

local function showShop() Lobby.ShowBadge(Part(view.shop, "Badge"), ChestModule.Instance.IsFreeChestReady and 1 or 0) end

local function addTask(card, task)
  local isDone = Lobby.IsDone(task)
  Say(Part(card, "Text"), task.m_title or "")
  Lobby.ShowProgress(card, task.m_progress, task.m_totalProgress)
  Part(card, "Count").Active, Part(card, "Take").Active = not isDone, isDone
  view.behaviour:AddClick(Part(card, "Take"), function() ProtoConst.SendFinishTask(task.m_baseID) end)
end

local function showTasks()
  local tasks, first = Lobby.Tasks(), {}
  for i = 1, math.min(#tasks, MOST_TASKS) do first[i] = tasks[i] end
  Fill(view.taskRows, "Ui/TaskCard", first, addTask)
  view.tasksDone.Active = TaskModule.Instance.IsKnown and #tasks == 0
  Lobby.ShowBadge(Part(view.tasks, "Badge"), TaskModule.Instance:ReturnAchieveTask() + (WeekLoginModule.Instance.signAvailable and 1 or 0))
end

function panel.OnFirstCreate()
  keys, maps = {}, {}
  for _, map in ipairs(RowsOf(TableMapScriptable)) do
    if not GuideModule.Instance:IsLesson(map.ID) then maps[#maps + 1] = map end
  end
  Fill(view.modes, "Ui/ModeKey", maps, addMode)
  showHints()
  chosen, listHeight = nil, nil
  showChoice()
  scrollToChosen()
  view.list:Get(ScrollView).OnChanged:Add(scrollToChosen)
  ProtoConst.SendStartBattle()
  ProtoConst.SendHome()
  AnnouncementSysCtrl.Awake()
  if FriendModule.Instance:IsExistTeamInvite() then FriendInviteCtrl.Awake() end
end

function panel.OnEnable()
  MessageManager.DispatchMessage(MessageLocal.INTRO_UI_INIT)
  panel.OnRefreshPanel()
  hero = Lobby.Hero()
  Lobby.ShowHero(hero)
  if Lobby.IsLooking() then MatchTimeCtrl.Awake() end
  ItemPopupCtrl.ShowNewLevel(true)
  AchievementModule.Instance:PopupAchievementReward()
end

-- Starts a match on a map. Maps for trying things out give no rewards, and the server only hears of them.
local function start(map)
  if map.Type == LevelMode.Teaching then
    if map.ID == RANGE then LuaHelper.ShowTrainSelectHeroScene()
    else Lockstep.Ins:RequestOfflineBattle(function() ProcessDebugLevel.Play(map.ID, Lobby.Hero()) end) end
  elseif map.ID == BEGINNERS and not Lobby.Team() then ProtoConst.SendStandAlone()
  else ProtoConst.SendStartMatch(map.ID) end
end

function panel.clicks.play()
  local map = TableMapScriptable.Get():GetData(chosen)
  getToKnow(map)
  start(map)
end

-- Starts a match on the map of the last one. Called from the result of a match that was played without the server.
function panel.PlayAgain() start(TableMapScriptable.Get():GetData(DravNetworkManager.Instance.LevelID)) end

-- Starts a match. Called by panels whose list is empty until the player has played.
function panel.Play()
  panel.Awake()
  if not view.play:Get(KeyButton).IsLocked then panel.clicks.play() end
end

-- Returns whether matches on a map count for tasks of a mode; 0 stands for all modes.
local function countsFor(map, mode) return map.Type ~= LevelMode.Teaching and map.ID ~= BEGINNERS and (mode == 0 or map.Type == mode) end

-- Opens the lobby for a task of a mode. Chooses a map that counts for the task, unless the chosen one does.
function panel.OpenFor(mode)
  panel.Awake()
  if Lobby.IsLooking() or not mayLook() or countsFor(TableMapScriptable.Get():GetData(chosen), mode) then return end
  for _, map in ipairs(maps) do
    if countsFor(map, mode) and not isTooSmall(map) then
      choose(map.ID)
      listHeight = nil
      return scrollToChosen()
    end
  end
  SmallPopupCtrl.Show(Word(eStringTypeEnum.Error, MAP_TOO_SMALL))
end

-- Creates a room with the chosen map, or with the map of the last room if rooms do not allow the chosen one.
local function openRoom()
  local open, isAllowed = {}, false
  for _, map in ipairs(maps) do
    if map.isOpen then open[#open + 1] = map.ID end
    isAllowed = isAllowed or map.isOpen and map.ID == chosen
  end
  ProtoConst.SendCreateRoom(isAllowed and chosen or open[Preferences.GetInt("LevelIndex", 0) + 1] or chosen)
end

-- Creates a room. Called by panels that are empty until others join.
function panel.OpenRoom()
  local why = Lobby.WhyNotFree()
  if why then SmallPopupCtrl.Show(why) else openRoom() end
end

-- Asks for the code of a room to join, or creates a new room.
function panel.clicks.room()
  Ask {
    title = ROOM_TITLE, text = Word(eStringTypeEnum.UI, ROOM_TEXT), hint = ROOM_HINT, digits = DIGITS,
    main = { ENTER_ROOM, function(code)
      if #code < DIGITS then QuestionCtrl.OnRefused(Word(eStringTypeEnum.UI, CODE_TOO_SHORT)) else ProtoConst.SendJoinTeam(code) end
    end, waits = true },
    other = { Lobby.TEXTS.OPEN_ROOM, openRoom },
  }
end
function panel.clicks.leave() ProtoConst.SendLeaveTeam() end
function panel.clicks.all() FriendCtrl.Awake() end
function panel.clicks.lessons() LessonCtrl.Awake() end
function panel.clicks.heroes() HeroOverviewCtrl.Awake() end
function panel.clicks.bag() BagCtrl.Awake() end
function panel.clicks.mail() MailCtrl.Awake() end
function panel.clicks.shop() MallCtrl.Awake() end
function panel.clicks.rank() RankCtrl.Awake() end
function panel.clicks.tasks() TaskCtrl.Open(1) end
function panel.clicks.matches() HistoryCtrl.Awake() end
function panel.clicks.chat() ChatSysCtrl.Awake() end
function panel.clicks.me() ProfileCtrl.Awake() end
function panel.clicks.settings() SettingCtrl.Awake() end

-- Updates the screen after changes of the player, the team or the search for a match.
function panel.OnRefreshPanel()
  if not Live(view.object) then return end
  showPlayer()
  showSearch()
  showFriends()
  showMail()
  showChat()
  showTasks()
  showShop()
  showReached()
  showLessons()
  showBag()
end

function panel.OnLessons()
  knowsLessons = true
  if not Live(view.object) then return end
  showLessons()
  LessonCtrl.GoOn()
end

panel.OnRefreshLeftPanel, panel.RefreshTimeLimitMode = panel.OnRefreshPanel, panel.OnRefreshPanel

panel.hears.FriendListNotify, panel.hears.UpdateFriendList = panel.OnRefreshPanel, panel.OnRefreshPanel
-- Shows the player's hero again: after the sign-in, the lobby may open before the client knows the hero.
function panel.hears.HERO_UPDATE()
  if hero == Lobby.Hero() then return end
  hero = Lobby.Hero()
  Lobby.ShowHero(hero)
end

function panel.hears.MAIL_UPDATE() showMail() end
function panel.hears.BAG_UPDATE() showBag() end
panel.hears.ACHIEVEMENT_UPDATE, panel.hears.RefreshMallRedDotState = showReached, showShop
panel.hears.TASK_UPDATE, panel.hears.TASK_FINISH = showTasks, showTasks

-- Called when a search for a match begins or ends, and after a reconnection. A status of 0 means no search.
function panel.OnReqTeamMatch(kind, status)
  if status ~= 0 then MatchTimeCtrl.Awake() else MatchTimeCtrl.Close() end
  panel.OnRefreshPanel()
end

-- Called when the player has accepted an invitation. The members of the team come with the next reply.
function panel.OnShowJoinPanel() panel.OnRefreshPanel() end

-- Shows a chat message of another player above the lower buttons, for a short time.
function panel.OnChat(item)
  if not Live(view.object) or item.channel == BATTLE or item.player_id == Lobby.Player().playerID then return end
  showChat()
  Say(Part(view.said, "Text"), DravUIUtility.Shortened(item.name .. ": " .. item.message, MOST_LETTERS))
  view.said.Active = false
  view.said.Active = true
end

function panel.OnRefreshGuide() showMail() end
