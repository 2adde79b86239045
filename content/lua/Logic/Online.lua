-- Requests to the game server, one function for each.
ProtoConst = {}

local pb = require "pb"

-- Seconds after which a turning mark shows that a reply is pending. On a usual line the reply comes sooner.
local SOON = 0.4

-- Seconds after which the player is told that the server does not respond.
local PATIENCE = 6

-- Pending replies by name: the code of the request, the encoded request, and the time at which it was sent.
local due = {}

-- The last encoded request for each reply since the last message of the server.
local unheard = {}

-- True while the turning mark is shown.
local isMarked = false

-- Replies that may come instead of the awaited one: a request to join a team may open a room, since both use codes.
local ALSO = { JOIN_ROOM = "JOIN_TEAM" }

local function record(name, fields)
  local new = _G[name].New()
  for field, value in pairs(fields or {}) do new[field] = value end
  return new
end

-- Sends a request, whose record has the same name; "fields" are its fields. While the reply is pending, the same request is not sent again. After that, a
-- second try only begins the wait anew while the server is silent: it may just be busy, and would later handle both, such as two purchases.
local function send(name, fields, answer)
  local wish = pb.encode(record(name:lower() .. "_tos", fields))
  if answer and due[answer] and due[answer].wish == wish then return end
  local code = OpCode["REQ_" .. name .. "_TOS"]
  if not answer or unheard[answer] ~= wish then NetManager.TcpSend(code, wish) end
  if answer then unheard[answer], due[answer] = wish, { code = code, wish = wish, time = Clock.RealTime } end
end

function ProtoConst.SendGetFriendList() NetManager.Ins:GetFriendList() end
function ProtoConst.SendSearchPlayer(name) send("SEARCH_PLAYER", { name = name }, "SEARCH_PLAYER") end

-- Accepts or declines a player's request to be friends.
function ProtoConst.SendAnswerFriend(id, agrees)
  send("REPLY_FRIEND_REQUEST", { player_id = id, is_agree = agrees }, "REPLY_FRIEND_REQUEST")
end

function ProtoConst.SendRenameFriend(id, name) send("SET_FRIEND_NICKNAME", { friend_id = id, nickname = name }, "SET_FRIEND_NICKNAME") end
function ProtoConst.SendDelFriend(id) send("DEL_FRIEND", { friend_id = id }, "DEL_FRIEND") end
function ProtoConst.SendAddBlacklist(id) send("ADD_BLACKLIST", { player_id = id }, "ADD_BLACKLIST") end
function ProtoConst.SendDelBlacklist(id) send("DEL_BLACKLIST", { player_id = id }, "DEL_BLACKLIST") end
function ProtoConst.SendAddScreen(id) send("ADD_SCREEN", { player_id = id }, "ADD_SCREEN") end
function ProtoConst.SendDelScreen(id) send("DEL_SCREEN", { player_id = id }, "DEL_SCREEN") end

function ProtoConst.SendName(name) send("MODIFY_PLAYER_NAME", { name = name }, "MODIFY_PLAYER_NAME") end
function ProtoConst.SendFace(face) send("MODIFY_FACELOOK", { facelook = face }, "MODIFY_FACELOOK") end
function ProtoConst.SendFaceList() send("GET_FACELOOK_LIST") end
function ProtoConst.SendSocialTag(tag) send("SET_GAM_FLAG", { flag = tag }) end

-- Requests the letters from friends, then those from the publisher.
function ProtoConst.SendMailList()
  send("GET_MAIL_LIST", { type = 1 })
  send("GET_MAIL_LIST", { type = 2 })
end
function ProtoConst.SendMailAttachment(id) send("GET_MAIL_ATTACHMENT", { mail_id = id }, "GET_MAIL_ATTACHMENT") end
function ProtoConst.SendReadMail(id) send("READ_MAIL", { mail_id = id }) end
function ProtoConst.SendDelMail(id) send("DEL_MAIL", { mail_id = id }, "DEL_MAIL") end

function ProtoConst.SendTaskList() send("GET_TASK_LIST") end
function ProtoConst.SendFinishTask(id) send("FINISH_TASK", { task_id = id }, "FINISH_TASK") end
function ProtoConst.SendAchievementList() send("GET_ACHIEVEMENT_LIST") end
function ProtoConst.SendClaimGift() send("CLAIM_SIGN_REWARD", nil, "CLAIM_SIGN_REWARD") end
function ProtoConst.SendStore(shelf) send("GET_STORE", { store_type = shelf }, "GET_STORE") end
function ProtoConst.SendBuy(shelf, ware, money)
  send("BUY_COMMODITY", { store_type = shelf, commodity_id = ware, currency_type = money }, "BUY_COMMODITY")
end
function ProtoConst.SendAcceptRecruit(code) send("ACCEPT_RECRUIT", { recruit_code = code }, "ACCEPT_RECRUIT") end
function ProtoConst.SendFinishRecruit(id) send("FINISH_RECRUIT", { recruit_reward_id = id }, "FINISH_RECRUIT") end
function ProtoConst.SendExchangeTask(id) send("REFRESH_RANDOM_TASK", { task_id = id }, "REFRESH_RANDOM_TASK") end
-- Requests a match for beginners, against computer heroes that the server chooses.
function ProtoConst.SendStandAlone() send("STAND_ALONE", nil, "STAND_ALONE") end

function ProtoConst.SendGetTeachingRecord() send("GET_NEWPLAYER_TEACHING_RECORD") end
function ProtoConst.SendFinishTeaching(lesson) send("FINISH_NEWPLAYER_TEACHING", { teach_id = lesson }) end
function ProtoConst.SendGetBag() send("GET_BAG") end
function ProtoConst.SendSellItem(id, number) send("SELL_ITEM", { item_id = id, num = number }, "SELL_ITEM") end
function ProtoConst.SendUseItem(id, number) send("USE_ITEM", { item_id = id, num = number }, "USE_ITEM") end
function ProtoConst.SendGetBattleStatistics() send("GET_BATTLE_STATISTICS") end
function ProtoConst.SendHeroStatistics(hero) send("GET_CHARACTER_STATISTICS", { character_id = hero }, "GET_CHARACTER_STATISTICS") end
function ProtoConst.SendGetBattleLog() send("GET_BATTLE_LOG", nil, "GET_BATTLE_LOG") end

-- Requests a range of places on a leaderboard. "what" has further fields, such as the hero.
function ProtoConst.SendRank(board, first, last, what)
  local fields = { beg_rank = first, end_rank = last }
  for field, value in pairs(what) do fields[field] = value end
  send(board, fields, board)
end

-- Searches a match on a map, for the player or the whole team. When no other players are found, computer heroes take part.
function ProtoConst.SendStartMatch(map)
  send("START_MATCH", { type = Lobby.Team() and 2 or 1, flag = map }, "START_MATCH")
end

-- Searches a match on the map of the last one.
function ProtoConst.SendStartIOMatch() ProtoConst.SendStartMatch(DravNetworkManager.Instance.LevelID) end

function ProtoConst.SendCancelMatch() send("CANCEL_MATCH", { type = Lobby.Team() and 2 or 1 }, "CANCEL_MATCH") end

-- Requests to return to a match that is still running.
function ProtoConst.SendStartBattle() send("START_BATTLE") end

function ProtoConst.SendMatchVerify() send("MATCH_VERIFY") end

-- Sends the chosen hero. Before the choice is locked, the other players see it as a suggestion.
function ProtoConst.SendChooseCharacter(hero, isLocked)
  local own = Lobby.Growth(hero)
  send("CHOOSE_CHARACTER", { character_id = hero, character_talent_index = own and own.UseGeniusScheme or 1, is_lock = isLocked })
end

-- Requests that a hero wears a skin. The server confirms it with the hero's new data.
function ProtoConst.SendSelectSkin(hero, skin) send("SELECT_CHARACTER_SKIN", { character_id = hero, skin_id = skin }, "UPDATE_CHARACTER_LIST") end

-- Saves a talent sheet: four talents, one of each column; 0 for none.
function ProtoConst.SendSaveTalentSheet(hero, sheet, talents)
  local places = {}
  for i = 1, 4 do places["talent" .. i] = talents[i] end
  send("SAVE_TALENT_SHEET", { character_id = hero, index = sheet, name = "", talent = record("pb_character_talent", places) }, "SAVE_TALENT_SHEET")
end

-- Joins a team or a room by its code.
function ProtoConst.SendJoinTeam(key) send("JOIN_TEAM", { teamkey = key }, "JOIN_TEAM") end
function ProtoConst.SendLeaveTeam() send("LEAVE_TEAM", nil, "LEAVE_TEAM") end
function ProtoConst.SendRemoveTeamMember(id) send("REMOVE_TEAM_MEMBER", { player_id = id }) end
function ProtoConst.SendCreateRoom(map) send("CREATE_ROOM", { map_id = map }, "JOIN_ROOM") end

-- Requests what the home screen shows, besides the lists that the client itself requests after the sign-in.
function ProtoConst.SendHome()
  ProtoConst.SendGetTeachingRecord()
  ProtoConst.SendGetBag()
  ProtoConst.SendAchievementList()
  ChestModule.Instance:RefreshCdTime()
end

-- Requests everything again after a lost connection: the last replies may be lost, and the server has sent no news meanwhile. Pending requests that change
-- nothing are repeated, and so is that for the reward of a letter, which the server pays only once. The wait for all others ends, since the server may have
-- granted them: the new lists show that, and a second try could buy twice.
function ProtoConst.SendAgain()
  ProtoConst.SendMailList()
  ProtoConst.SendTaskList()
  ProtoConst.SendGetBattleStatistics()
  ProtoConst.SendHome()
  for answer, asked in pairs(due) do
    if answer:match("^GET_") or answer:match("^RANK_") or answer:match("^SEARCH_") then NetManager.TcpSend(asked.code, asked.wish)
    else due[answer] = nil end
  end
end

-- Functions that the client calls after the sign-in, in each frame after that, and at the log-out.
ProcGame = {}

-- Decodes the replies of the server and passes them to the functions of Answer.
Heard = {}

local function code(answer) return OpCode["REP_" .. answer .. "_TOC"] end

function ProcGame.onBegin()
  for answer, hear in pairs(Answer) do
    Heard[answer] = function(message)
      unheard = {}
      if answer == "ERROR_CODE" then due = {} else due[answer], due[ALSO[answer] or answer] = nil, nil end
      hear(pb.decode(answer:lower() .. "_toc", message))
    end
    NetManager.Ins:RegistTcpLuaMsg(code(answer), "Heard", answer)
  end
end

-- Shows or hides the turning mark. The client closes it after a while, so it is opened again in each frame.
local function mark(waits)
  if waits then DravUIManager.Ins:OpenNetLoadingPanel()
  elseif isMarked then DravUIManager.Ins:CloseNetLoadingPanel() end
  isMarked = waits
end

function ProcGame.process()
  local waits = false
  for answer, asked in pairs(due) do
    if asked.isLate then
      due[answer] = nil
      SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.NO_ANSWER))
    end
    waits = waits or asked.isSlow and not asked.isLate
    -- Both take effect one frame later: the reply may have come during a long frame, and the client handles it only after this call.
    local time = Clock.RealTime - asked.time
    asked.isSlow, asked.isLate = time > SOON, time > PATIENCE
  end
  mark(waits and not DravUIManager.Ins.IsLoading)
end

-- Forgets the pending replies and which lists have come. The registered handlers end with the network manager.
function ProcGame.onEnd()
  due, unheard = {}, {}
  mark(false)
  Lobby.Forget()
end
