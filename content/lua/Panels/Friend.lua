-- Panel with four lists: friends, friend requests, blocked and muted players.
local panel, view = Panel("Friend", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  note = "Canvas/Panel/Note",
  tabs = "Canvas/Panel/Tabs",
  badge = "Canvas/Panel/Tabs/Requests/Badge",
  list = "Canvas/Panel/List",
  none = "Canvas/Panel/None",
  room = "Canvas/Panel/None/Play",
  field = "Canvas/Panel/Field",
  ask = "Canvas/Panel/Ask",
})

-- Text ids.
local RENAME, REMOVE, WATCH, IN_YOUR_TEAM = 10226, 10233, 10437, 10371
local ACCEPT, DECLINE, UNBLOCK, UNMUTE = 10228, 10229, 10239, 10242
local NO_FRIENDS, NO_REQUESTS, NOBODY_BLOCKED, NOBODY_MUTED = 10225, 10227, 10238, 10241
local NO_SUCH_PLAYER, THAT_IS_YOU = 10243, 10244
local REMOVE_TITLE, REMOVE_TEXT = 10230, 10231
local NICKNAME_TITLE, NICKNAME_TEXT, NICKNAME_HINT, DONE, CANCEL = 10234, 10235, 10236, 10237, 10002

local LONGEST_NAME, LONGEST_NICKNAME = 32, 16

-- Vertical offset, in canvas units, of the picture for an empty list, with a button below it.
local WITH_KEY = 10

-- Vertical offset, in canvas units, of the picture for an empty list without a button.
local WITHOUT_KEY = -30

local module, shown = nil, 0
local show

local function remove(friend)
  Ask {
    title = REMOVE_TITLE, text = Word(eStringTypeEnum.UI, REMOVE_TEXT, Plain(Lobby.FriendName(friend))),
    main = { Lobby.TEXTS.KEEP }, other = { REMOVE, function() ProtoConst.SendDelFriend(friend.id) end },
  }
end

local function rename(friend)
  Ask {
    title = NICKNAME_TITLE, text = Word(eStringTypeEnum.UI, NICKNAME_TEXT, Plain(friend.name)),
    hint = NICKNAME_HINT, value = friend.nickname, limit = LONGEST_NICKNAME,
    main = { DONE, function(name) ProtoConst.SendRenameFriend(friend.id, name) end }, other = { CANCEL },
  }
end

local function inviteOrWatch(friend, key)
  if friend.state == PlayerState.InMatch then WatchCtrl.Watch(friend.id, panel) else Lobby.Invite(friend, key) end
end

-- The four lists of players. "empty" has the arguments of Lobby.ShowEmpty; the rest are the buttons in each player's row, as text id and handler.
-- The fourth button shows a bin instead of a text.
local lists = {
  [0] = { all = function() return module.FriendsInfos end, empty = { "Empty/Table", NO_FRIENDS, Lobby.TEXTS.OPEN_ROOM },
    { Lobby.TEXTS.INVITE, inviteOrWatch }, { RENAME, rename }, nil, { 0, remove } },
  { all = function() return module.FriendApplyInfos end, empty = { "Empty/Table", NO_REQUESTS },
    { ACCEPT, function(player) ProtoConst.SendAnswerFriend(player.id, true) end },
    { DECLINE, function(player) ProtoConst.SendAnswerFriend(player.id, false) end },
    { Lobby.TEXTS.BLOCK, function(player) Lobby.Block(player.id, player.name) end } },
  { all = function() return module.BlackList end, empty = { "Place/MillraceCalm", NOBODY_BLOCKED },
    { UNBLOCK, function(player) ProtoConst.SendDelBlacklist(player.id) end } },
  { all = function() return module.IgnoreList end, empty = { "Place/MillraceCalm", NOBODY_MUTED },
    { UNMUTE, function(player) ProtoConst.SendDelScreen(player.id) end } },
}

local KEYS = { "Keys/Main", "Keys/Second", "Keys/Third", "Keys/Bin" }

local function fill(row, player)
  local isFriend, list = shown == 0, lists[shown]
  Lobby.ShowPlayerFace(Part(row, "Face/Avatar"), player.facelook)
  local named, tag = isFriend and player.nickname ~= "", isFriend and player.tag > 0 and Lobby.TAGS[player.tag + 1]
  Say(Part(row, "Name"), named and player.nickname or player.name)
  Say(Part(row, "Level"), Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, player.level)
    .. (named and "  ·  " .. player.name or "") .. (tag and "  ·  " .. Word(eStringTypeEnum.UI, tag) or ""))
  Part(row, "State").Active = isFriend
  if isFriend then Lobby.ShowState(Part(row, "State"), player.state) end
  for i, path in ipairs(KEYS) do
    local key = Part(row, path)
    key.Active = list[i] ~= nil
    if list[i] and i < #KEYS then Say(Part(key, "Text"), Word(eStringTypeEnum.UI, list[i][1])) end
  end
  local main = Part(row, KEYS[1])
  Lock(main, nil)
  if isFriend then Lobby.ShowInvitation(main, player) end
  local team = isFriend and Lobby.Team()
  local isWithMe = team and DravNetworkManager.Instance:GetTeamPlayer(player.id) ~= nil
  main.Active = not isFriend or not isWithMe and (player.state == PlayerState.InMatch or Lobby.CanInvite(player))
  if isWithMe and player.state == PlayerState.InTeam then Say(Part(row, "State/Text"), Word(eStringTypeEnum.UI, IN_YOUR_TEAM)) end
  if isFriend and player.state == PlayerState.InMatch then
    Say(Part(main, "Text"), Word(eStringTypeEnum.UI, WATCH))
    Lock(main, Lobby.WhyNotFree())
  end
end

local function refresh()
  local players, online = lists[shown].all(), 0
  for i = 0, #module.FriendsInfos - 1 do
    if module.FriendsInfos[i].state ~= PlayerState.Away then online = online + 1 end
  end
  view.none.Active = #players == 0 and Lobby.Knows("GET_FRIEND_LIST")
  Lobby.ShowBadge(view.badge, #module.FriendApplyInfos)
  local leadsOn = lists[shown].empty[3] ~= nil
  Lobby.ShowEmpty(view.none, unpack(lists[shown].empty))
  view.none.Placement.AnchoredPosition = Vec2.New(0, leadsOn and WITH_KEY or WITHOUT_KEY)
  Lobby.MakeMain(view.ask, #players > 0 or not leadsOn)
  Say(view.note, Word(eStringTypeEnum.UI, Lobby.TEXTS.ONLINE, online))
  show(players)
end

function panel.OnFirstCreate()
  module, shown = FriendModule.Instance, 0
  local clicks = {}
  for i, path in ipairs(KEYS) do
    clicks[path] = function(player, row) lists[shown][i][2](player, Part(row, path)) end
  end
  show = Rows(view, "list", "Ui/FriendRow", fill, clicks)
  view.tabs:Get(KeyGroup).OnChanged:Add(function(tab)
    shown = tab
    ToTop(view.list)
    refresh()
  end)
  view.field:Get(InputField).Limit = LONGEST_NAME
  Typed(view.field, panel.clicks.ask)
  ProtoConst.SendGetFriendList()
  refresh()
  -- Opens the friend requests first when there are any. Somebody without friends can type a name at once.
  if #module.FriendApplyInfos > 0 then view.tabs:Get(KeyGroup).Value = 1
  elseif #module.FriendsInfos == 0 then Pointers.Select(view.field) end
end

-- Searches a player by name. The friend request is sent when the server has found the player.
function panel.clicks.ask()
  local name = view.field:Get(InputField).Content
  if name == "" then Pointers.Select(view.field) else ProtoConst.SendSearchPlayer(name) end
end

function panel.OnFound(player)
  if not Live(view.object) then return end
  -- Without this, another Enter would press the main button of the panel, which may open a room.
  Pointers.Select(view.field)
  local own = Lobby.Player()
  if player.player_id == 0 then return SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NO_SUCH_PLAYER)) end
  if player.player_id == own.playerID then return SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, THAT_IS_YOU)) end
  if module:IsMyFriend(player.player_id) then return SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.IS_FRIEND, Plain(player.name))) end
  Lobby.AskToBeFriends(player.player_id, player.name)
  view.field:Get(InputField).Content = ""
end

-- Updates the buttons of friends who have joined or left the player's team.
function panel.OnTeamChanged()
  if Live(view.object) then refresh() end
end

function panel.clicks.room() IntroUICtrl.OpenRoom() end
function panel.clicks.back() IntroUICtrl.Awake() end

for _, message in ipairs { "FriendListNotify", "UpdateApplyList", "UpdateFriendList", "FriendBlackListChange", "FriendIgnoreListChange" } do
  panel.hears[message] = refresh
end
