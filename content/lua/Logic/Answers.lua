-- Handlers for the replies of the game server, by message name: teams, rooms, the search for a match and the player's own figures. Modules of
-- the client handle the other messages. Empty handlers only end the wait for the reply.
Answer = {}

local pb = require "pb"

-- Text id.
local NOT_READY = 10212

local function nothing() end

-- Calls a function after the client's own modules have handled the current message, which they do after the scripts.
local function afterClient(act)
  coroutine.wrap(function()
    WaitForSeconds(0)
    act()
  end)()
end

Answer.GET_MAIL_ATTACHMENT, Answer.DEL_MAIL, Answer.GET_BATTLE_LOG = nothing, nothing, nothing
Answer.GET_CHARACTER_STATISTICS = nothing
-- A heartbeat shows that the server is not silent, even if it does not reply to a request.
Answer.HEART = nothing
for _, board in ipairs { "RANK_LEVEL", "RANK_GROUP_SCORE", "RANK_IO_SCORE", "RANK_OB_SCORE", "RANK_SURVIVAL", "RANK_CHARACTER" } do
  Answer[board] = function() afterClient(RankCtrl.ShowPlaces) end
end
Answer.FINISH_TASK, Answer.REFRESH_RANDOM_TASK, Answer.USE_ITEM = nothing, nothing, nothing
Answer.SAVE_TALENT_SHEET, Answer.SELL_ITEM = nothing, nothing
Answer.REPLY_FRIEND_REQUEST, Answer.SET_FRIEND_NICKNAME, Answer.DEL_FRIEND = nothing, nothing, nothing
Answer.ADD_BLACKLIST, Answer.DEL_BLACKLIST, Answer.ADD_SCREEN, Answer.DEL_SCREEN = nothing, nothing, nothing, nothing

for _, list in ipairs { "GET_FRIEND_LIST", "GET_MAIL_LIST", "GET_BAG" } do
  Answer[list] = function() Lobby.Learn(list) end
end

function Answer.UPDATE_CHARACTER_LIST(news)
  for i = 0, #news.character_list - 1 do SkinDetailInfoCtrl.OnHeroUpdated(news.character_list[i]) end
end

-- The client itself shows the player what a server's error reply says. All pending requests count as answered.
function Answer.ERROR_CODE() Lobby.EndInvitation() end

-- Rewards for purchases that the player has already taken. Servers that sell nothing never send them.
ChargeRewardCtrl = { finished = {} }
function ChargeRewardCtrl.RecvChargeInfo(message) ChargeRewardCtrl.finished = pb.decode("get_charge_reward_toc", message).finished_id_list end

local function network() return DravNetworkManager.Instance end

-- The client itself only learns the number of matches when an online match begins. Lessons in offline matches depend on it, too.
function Answer.GET_BATTLE_STATISTICS(reply)
  local count = 0
  for i = 0, #reply.list - 1 do count = count + reply.list[i].count end
  network().BattleCount = count
end

function Answer.RECONNECT(reply)
  if not reply.result then return end
  ProtoConst.SendAgain()
  RenewOpenPanels()
end

-- Adds a member to the player's team. The server sends a known one again who has chosen another picture.
local function addMember(member)
  local known = network():GetTeamPlayer(member.player_id)
  if known then known.DravPlayerBase.FacelookID = member.facelook
  else network():OnTeamPlayerAdd(DravTeamPlayer.New(member.player_id, member.name, member.star, member.facelook)) end
  network():UpdateTeamPlayerState(member.player_id, member.state)
end

-- Updates the open panels that show the player's team, or whom the player may invite or watch.
local function showTeam()
  IntroUICtrl.OnRefreshLeftPanel()
  FriendCtrl.OnTeamChanged()
  ChatSysCtrl.OnTeamChanged()
  WatchCtrl.OnTeamChanged()
end

local function setTeam(team)
  network():InitTeamInfo(team.leader_id, team.teamkey)
  for i = 0, #team.members - 1 do addMember(team.members[i]) end
  showTeam()
end

function Answer.CREATE_TEAM(reply) setTeam(reply.team_info) end

function Answer.JOIN_TEAM(reply)
  QuestionCtrl.OnDone()
  setTeam(reply.team_info)
end

function Answer.NOTIFY_JOIN_TEAM(reply)
  addMember(reply.member)
  showTeam()
end

function Answer.LEAVE_TEAM()
  network():ReleaseTeamInfo()
  showTeam()
end

function Answer.NOTIFY_LEAVE_TEAM(reply)
  network():OnTeamPlayerDestroy(reply.player_id)
  showTeam()
end

function Answer.NOTIFY_CHANGE_TEAM_LEADER(reply)
  local team = network().TeamInfomation
  if team then team.TeamLeaderId = reply.player_id end
  IntroUICtrl.OnRefreshLeftPanel()
end

function Answer.UPDATE_TEAM_MEMBER_STATE(reply)
  network():UpdateTeamPlayerState(reply.player_id, reply.state)
  IntroUICtrl.OnRefreshLeftPanel()
end

-- The client's own module shows invitations on the home screen of the lobby. This shows them at once on all other screens.
function Answer.RECEIVE_FRIEND_JOIN_TEAM()
  afterClient(function()
    local isInLobby = GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState
    if isInLobby and FriendModule.Instance:IsExistTeamInvite() and not Live(FriendInvitePanel.object) then FriendInviteCtrl.Awake() end
  end)
end

local function addToRoom(members)
  for i = 0, #members - 1 do
    local member = members[i]
    local player = DravRoomPlayer.New(member.player_id, member.name, member.facelook)
    player.Camp, player.CampSlot = member.faction, member.slot
    network():OnRoomPlayerAdd(player)
  end
end

function Answer.JOIN_ROOM(room)
  QuestionCtrl.OnDone()
  network():InitRoomInfo(room.room_leader_id, room.roomkey)
  network().RoomInfomation.RoomMapId, network().LevelID = room.map_id, room.map_id
  addToRoom(room.players)
  addToRoom(room.audiences)
  local panels = LuaHelper.GetPanelManager()
  if panels:IExistPanel("RoomMatch") then MessageManager.DispatchMessage(MessageLocal.RoomInfoRefresh)
  -- The next match of the room may have begun since the player asked to join.
  elseif GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState and not DravUIManager.Ins.IsLoading then panels:CreateRoomMatchPanel() end
end

local function searching(state)
  local player = Lobby.Player()
  if player then player.MatchStatus = state end
  if state ~= 0 then
    MatchTimeCtrl.Awake()
    FinishCtrl.OnSearch()
  else
    MatchTimeCtrl.Close()
    MatchConfirmCtrl.Close()
  end
  showTeam()
end

function Answer.START_MATCH(reply) searching(reply.match_state) end

function Answer.CANCEL_MATCH(reply)
  local player = Lobby.Player()
  if player and player.MatchStatus == 0 then SelectHeroCtrl.OnCalledOff() end
  searching(0)
  if player and reply.player_id ~= player.playerID then SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NOT_READY, Plain(reply.player_name))) end
end

-- The client itself tells the player when somebody has not confirmed the match.
function Answer.END_MATCH_VERIFY() searching(0) end

-- Shows a match that was found as soon as no scene is being loaded: a panel would be lost with the old scene. The search may have ended by then.
local function whenLoaded(show)
  if not DravUIManager.Ins.IsLoading then return show() end
  coroutine.wrap(function()
    repeat WaitForSeconds(0) until not DravUIManager.Ins.IsLoading
    if Lobby.IsLooking() then show() end
  end)()
end

function Answer.START_MATCH_VERIFY(match)
  local ends = Clock.RealTime + match.verify_time
  network():InitMatchInfo()
  for i = 0, #match.player_list - 1 do
    local player = match.player_list[i]
    network():OnMatchPlayerAdd(DravMatchPlayer.New(player.player_id, player.name, player.facelook))
  end
  whenLoaded(function()
    QuitGameCtrl.Close()
    MatchConfirmCtrl.Awake()
    MatchConfirmCtrl.StartTime(ends - Clock.RealTime, match.map_id)
  end)
end

function Answer.MATCH_VERIFY(reply)
  network():SetMatchPlayerConfirm(reply.player_id)
  MatchConfirmCtrl.Refresh()
end

-- Starts a match for beginners, with the hero and the skin that the player has chosen. Without a choice the hero would wear its default skin.
function Answer.STAND_ALONE(match)
  ProcessCreateBeginnerLevel.Play(match)
  local hero = Lobby.Hero()
  local own = Lobby.Growth(hero)
  if own then MessageManager.DispatchMessage(MessageLocal.BeginnerlevelChooseHero, hero, own.UseSkinID) end
end

function Answer.GET_NEWPLAYER_TEACHING_RECORD() afterClient(IntroUICtrl.OnLessons) end

Answer.ACCEPT_RECRUIT, Answer.FINISH_RECRUIT = nothing, nothing

function Answer.GET_STORE(reply) MallCtrl.OnStore(reply.store) end
function Answer.BUY_COMMODITY() MallCtrl.OnBought() end
function Answer.CLAIM_SIGN_REWARD() TaskCtrl.OnGift() end

function Answer.SEARCH_PLAYER(found) FriendCtrl.OnFound(found) end

-- Keeps a chat message for the panels that are closed. Open panels get it from the client.
function Answer.CHAT_MESSAGE(said)
  if not said.player then return end
  local item = ChatMessageItem.New(said)
  ChatSysCtrl.Keep(item)
  IntroUICtrl.OnChat(item)
end

function Answer.UPDATE_CURRENCY(reply)
  local player, now = Lobby.Player(), reply.currency_info
  if player then player.gold, player.diamond, player.ticket = now.gold, now.diamond, now.ticket end
  IntroUICtrl.OnRefreshPanel()
  MallCtrl.OnMoney()
end

function Answer.MODIFY_PLAYER_NAME(reply)
  Lobby.Player().playerName = reply.name
  ProfileCtrl.OnNamed(reply.name)
  IntroUICtrl.OnRefreshPanel()
end

function Answer.MODIFY_FACELOOK(reply)
  Lobby.Player().facelook = reply.facelook
  ProfileCtrl.Refresh()
  IntroUICtrl.OnRefreshPanel()
end

function Answer.UPDATE_LEVEL(reply)
  local player = Lobby.Player()
  if player then
    if reply.level > player.level then SettlementSystem.Ins.PlayerLevelChange = true end
    player.level, player.exp = reply.level, reply.exp
  end
  IntroUICtrl.OnRefreshPanel()
  ItemPopupCtrl.ShowNewLevel()
end
