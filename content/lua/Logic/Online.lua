-- What the client asks of the game server, a function for each.
ProtoConst = {}

local pb = require "pb"

-- Seconds after which the player is told that the server does not answer.
local PATIENCE, NO_ANSWER = 6, 10290

-- For each awaited answer the request that was sent last, and the time at which to stop waiting.
local due = {}

-- Answers that can come instead of the awaited one: the key of a team may open a room.
local ALSO = { JOIN_ROOM = "JOIN_TEAM" }

local function record(name, fields)
  local new = _G[name].New()
  for field, value in pairs(fields or {}) do new[field] = value end
  return new
end

-- The record of a request bears its name: { map = 1 } fills in its fields. While its answer is awaited, a second press does not ask the same again.
local function send(name, fields, answer)
  local wish = pb.encode(record(name:lower() .. "_tos", fields))
  if answer and due[answer] and due[answer].wish == wish then return end
  NetManager.TcpSend(OpCode["REQ_" .. name .. "_TOS"], wish)
  if answer then due[answer] = { wish = wish, time = Clock.RealTime + PATIENCE } end
end

function ProtoConst.SendGetFriendList() NetManager.Ins:GetFriendList() end
function ProtoConst.SendSearchPlayer(name) send("SEARCH_PLAYER", { name = name }, "SEARCH_PLAYER") end
function ProtoConst.SendRenameFriend(id, name) send("SET_FRIEND_NICKNAME", { friend_id = id, nickname = name }) end
function ProtoConst.SendDelFriend(id) send("DEL_FRIEND", { friend_id = id }) end
function ProtoConst.SendAddBlacklist(id) send("ADD_BLACKLIST", { player_id = id }) end
function ProtoConst.SendDelBlacklist(id) send("DEL_BLACKLIST", { player_id = id }) end
function ProtoConst.SendAddScreen(id) send("ADD_SCREEN", { player_id = id }) end
function ProtoConst.SendDelScreen(id) send("DEL_SCREEN", { player_id = id }) end

function ProtoConst.SendName(name) send("MODIFY_PLAYER_NAME", { name = name }, "MODIFY_PLAYER_NAME") end
function ProtoConst.SendFace(face) send("MODIFY_FACELOOK", { facelook = face }, "MODIFY_FACELOOK") end
function ProtoConst.SendFaceList() send("GET_FACELOOK_LIST") end
function ProtoConst.SendSocialTag(tag) send("SET_GAM_FLAG", { flag = tag }) end

-- Letters from friends, then those from the makers.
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
-- A match for beginners, against heroes whom the server chooses.
function ProtoConst.SendStandAlone() send("STAND_ALONE", nil, "STAND_ALONE") end

function ProtoConst.SendGetTeachingRecord() send("GET_NEWPLAYER_TEACHING_RECORD") end
function ProtoConst.SendFinishTeaching(lesson) send("FINISH_NEWPLAYER_TEACHING", { teach_id = lesson }) end
function ProtoConst.SendGetBag() send("GET_BAG") end
function ProtoConst.SendSellItem(id, number) send("SELL_ITEM", { item_id = id, num = number }, "SELL_ITEM") end
function ProtoConst.SendUseItem(id, number) send("USE_ITEM", { item_id = id, num = number }, "USE_ITEM") end
function ProtoConst.SendGetBattleStatistics() send("GET_BATTLE_STATISTICS") end
function ProtoConst.SendHeroStatistics(hero) send("GET_CHARACTER_STATISTICS", { character_id = hero }, "GET_CHARACTER_STATISTICS") end
function ProtoConst.SendGetBattleLog() send("GET_BATTLE_LOG", nil, "GET_BATTLE_LOG") end

-- Places of a board from the first to the last; "what" tells of which hero or kind.
function ProtoConst.SendRank(board, first, last, what)
  local fields = { beg_rank = first, end_rank = last }
  for field, value in pairs(what) do fields[field] = value end
  send(board, fields, board)
end

-- With whoever else looks for a match on this map, or else with computer heroes. The leader looks for the whole team.
function ProtoConst.SendStartMatch(map)
  send("START_MATCH", { type = Lobby.Team() and 2 or 1, flag = map }, "START_MATCH")
end

-- Looks for a match on the map of the last one.
function ProtoConst.SendStartIOMatch() ProtoConst.SendStartMatch(DravNetworkManager.Instance.LevelID) end

function ProtoConst.SendCancelMatch() send("CANCEL_MATCH", { type = Lobby.Team() and 2 or 1 }, "CANCEL_MATCH") end

-- Asks to return to a match that still runs.
function ProtoConst.SendStartBattle() send("START_BATTLE") end

function ProtoConst.SendMatchVerify() send("MATCH_VERIFY") end

-- Until it is locked, the others see whom the player thinks of.
function ProtoConst.SendChooseCharacter(hero, isLocked)
  local own = Lobby.Growth(hero)
  send("CHOOSE_CHARACTER", { character_id = hero, character_talent_index = own and own.UseGeniusScheme or 1, is_lock = isLocked })
end

-- Four talents, one of each line; 0 for none.
function ProtoConst.SendSaveTalentSheet(hero, sheet, talents)
  local places = {}
  for i = 1, 4 do places["talent" .. i] = talents[i] end
  send("SAVE_TALENT_SHEET", { character_id = hero, index = sheet, name = "", talent = record("pb_character_talent", places) }, "SAVE_TALENT_SHEET")
end

-- The key opens a team or a room.
function ProtoConst.SendJoinTeam(key) send("JOIN_TEAM", { teamkey = key }, "JOIN_TEAM") end
function ProtoConst.SendLeaveTeam() send("LEAVE_TEAM", nil, "LEAVE_TEAM") end
function ProtoConst.SendRemoveTeamMember(id) send("REMOVE_TEAM_MEMBER", { player_id = id }) end
function ProtoConst.SendCreateRoom(map) send("CREATE_ROOM", { map_id = map }, "JOIN_ROOM") end

-- Called by the client when the player has signed in, in each frame from then on, and at the end.
ProcGame = {}

-- Decodes what the server says, for the functions of Answer.
Heard = {}

local function code(answer) return OpCode["REP_" .. answer .. "_TOC"] end

function ProcGame.onBegin()
  for answer, hear in pairs(Answer) do
    Heard[answer] = function(message)
      if answer == "ERROR_CODE" then due = {} else due[answer], due[ALSO[answer] or answer] = nil, nil end
      hear(pb.decode(answer:lower() .. "_toc", message))
    end
    NetManager.Ins:RegistTcpLuaMsg(code(answer), "Heard", answer)
  end
end

function ProcGame.process()
  for answer, asked in pairs(due) do
    if Clock.RealTime > asked.time then
      due[answer] = nil
      SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NO_ANSWER))
    end
  end
end

-- The network manager ends with the session, and with it everything that is registered there.
function ProcGame.onEnd() due = {} end
