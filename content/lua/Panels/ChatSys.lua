-- Panel of the chat, with all players of the server or with the player's team or room.
local panel, view = Panel("ChatSys", {
  window = "Canvas",
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  tabs = "Canvas/Panel/Tabs",
  rows = "Canvas/Panel/List/View/Rows",
  list = "Canvas/Panel/List",
  none = "Canvas/Panel/None",
  lead = "Canvas/Panel/None/Play",
  field = "Canvas/Panel/Field",
  say = "Canvas/Panel/Say",
  about = "Canvas/About",
  name = "Canvas/About/Title",
  face = "Canvas/About/Face/Avatar",
  level = "Canvas/About/Level",
  ask = "Canvas/About/Ask",
  mute = "Canvas/About/Mute",
  block = "Canvas/About/Block",
  hide = "Canvas/About/Hide",
})

-- Text ids.
local NOBODY_SPOKE, SAY_HELLO, HELLO, NO_TEAM = 10277, 10265, 10266, 10279

-- Chat channels of the tabs; tabs count from 0.
local TEAM = 2
local CHANNELS = { [0] = 1, TEAM }
local BADGES = { [0] = "All/Badge", "Team/Badge" }
local MOST_LINES, LONGEST_LINE = 50, 100

-- Messages since the player has signed in, by channel.
local said = { {}, {} }

-- Numbers of other players' messages that the player has not seen yet, by channel.
local unread = { 0, 0 }
local shown, chosen = 0, nil

-- Returns why a player cannot get a friend request: is a friend already, or has not answered the last one. Returns nil when there is no reason.
local function whyNotAsk(item)
  local text = FriendModule.Instance:IsMyFriend(item.player_id) and Lobby.TEXTS.IS_FRIEND
    or FriendModule.Instance:IsRequestedPlayerID(item.player_id) and Lobby.TEXTS.IS_ASKED
  return text and Word(eStringTypeEnum.UI, text, Plain(item.name)) or nil
end

local function addLine(row, item)
  Lobby.ShowPlayerFace(Part(row, "Face/Avatar"), item.facelook)
  Say(Part(row, "Name"), item.name)
  Say(Part(row, "Text"), item.message)
  local own = item.player_id == Lobby.Player().playerID
  Part(row, "About").Active = not own
  view.behaviour:AddClick(Part(row, "About"), function()
    chosen = item
    Say(view.name, item.name)
    Say(view.level, Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, item.level))
    Lobby.ShowPlayerFace(view.face, item.facelook)
    Lock(view.ask, whyNotAsk(item))
    view.window:Get(ChatSys_WindowSwitch):OpenLeftPanel()
  end)
end

-- Returns true on the team channel when the player has neither team nor room, so that nobody would read a message.
local function isAlone() return CHANNELS[shown] == TEAM and not Lobby.Team() and not DravNetworkManager.Instance.RoomInfomation end

local function showUnread()
  for tab, path in pairs(BADGES) do Lobby.ShowBadge(Part(view.tabs, path), unread[CHANNELS[tab]]) end
end

local function refresh()
  local lines = said[CHANNELS[shown]]
  unread[CHANNELS[shown]] = 0
  showUnread()
  view.none.Active = #lines == 0
  if isAlone() then Lobby.ShowEmpty(view.none, "Empty/Table", NO_TEAM, Lobby.TEXTS.OPEN_ROOM)
  else Lobby.ShowEmpty(view.none, "Empty/Greeting", NOBODY_SPOKE, SAY_HELLO) end
  Lobby.MakeMain(view.say, #lines > 0)
  Lock(view.say, isAlone() and Word(eStringTypeEnum.UI, NO_TEAM) or nil)
  Fill(view.rows, "Ui/ChatLine", lines, addLine)
end

-- Puts the cursor into the input field, so that the player can write at once.
local function write()
  if not isAlone() then Pointers.Select(view.field) end
end

-- Scrolls the list of messages to its end, one frame after it has been filled.
local function showEnd()
  WaitForSeconds(0)
  if Live(view.object) then view.list:Get(UIListAutoBottom):OnListItemChange() end
end

local function talk()
  Pointers.Select(view.field)
  if isAlone() then return SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NO_TEAM)) end
  local field = view.field:Get(InputField)
  if field.Content ~= "" then NetManager.Ins:SendChatInfo(CHANNELS[shown], field.Content) end
  field.Content = ""
end

local function hide()
  chosen = nil
  view.window:Get(ChatSys_WindowSwitch):CloseLeftPanel()
end

-- Keeps a message while the panel is closed, to be read later.
function panel.Keep(item)
  local lines = said[item.channel]
  if not lines then return end
  lines[#lines + 1] = item
  if #lines > MOST_LINES then table.remove(lines, 1) end
  if item.player_id ~= Lobby.Player().playerID then unread[item.channel] = unread[item.channel] + 1 end
end

function panel.CountUnread() return unread[1] + unread[TEAM] end

function panel.RecvChatInfo(item)
  if not Live(view.object) then return end
  if item.channel == CHANNELS[shown] then refresh() else showUnread() end
end

-- Updates the panel when the player joins or leaves a team, which enables or disables the team channel.
function panel.OnTeamChanged()
  if Live(view.object) then refresh() end
end

-- Ignores announcements, which have a panel of their own.
function panel.OnGetBoadCastByChatMessage(text) end

-- Opens the team's messages first when there are new ones.
function panel.OnFirstCreate()
  shown, chosen = unread[TEAM] > 0 and 1 or 0, nil
  view.tabs:Get(KeyGroup):SetQuietly(shown)
  view.tabs:Get(KeyGroup).OnChanged:Add(function(tab)
    shown = tab
    refresh()
    write()
    coroutine.wrap(showEnd)()
  end)
  view.field:Get(InputField).Limit = LONGEST_LINE
  Typed(view.field, talk)
  refresh()
  write()
  coroutine.wrap(showEnd)()
end

function panel.clicks.say() talk() end

-- Button for an empty chat: sends a greeting, or opens a room for a player without a team.
function panel.clicks.lead()
  if isAlone() then return IntroUICtrl.OpenRoom() end
  NetManager.Ins:SendChatInfo(CHANNELS[shown], Word(eStringTypeEnum.UI, HELLO))
  Pointers.Select(view.field)
end

function panel.clicks.ask()
  Lobby.AskToBeFriends(chosen.player_id, chosen.name)
  hide()
end
function panel.clicks.mute()
  ProtoConst.SendAddScreen(chosen.player_id)
  hide()
end
function panel.clicks.block()
  Lobby.Block(chosen.player_id, chosen.name)
  hide()
end
function panel.clicks.hide() hide() end
function panel.clicks.back()
  if chosen then hide() else IntroUICtrl.Awake() end
end
