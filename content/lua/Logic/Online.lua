-- What the client asks of the game server, a function for each.
ProtoConst = {}

local pb = require "pb"

local function send(code, record) NetManager.TcpSend(code, pb.encode(record)) end

function ProtoConst.SendGetFriendList() NetManager.Ins:GetFriendList() end
function ProtoConst.SendMailList() send(OpCode.REQ_GET_MAIL_LIST_TOS, get_mail_list_tos.New()) end
function ProtoConst.SendTaskList() send(OpCode.REQ_GET_TASK_LIST_TOS, get_task_list_tos.New()) end
function ProtoConst.SendGetBattleStatistics() send(OpCode.REQ_GET_BATTLE_STATISTICS_TOS, get_battle_statistics_tos.New()) end

-- With whoever else looks for a match on this map.
function ProtoConst.SendStartMatch(map)
  local wish = start_match_tos.New()
  wish.type, wish.flag = 1, map
  send(OpCode.REQ_START_MATCH_TOS, wish)
end

-- The next match of the growth mode.
function ProtoConst.SendStartIOMatch(flag)
  local wish = start_match_tos.New()
  wish.type, wish.flag = LevelMode.IO, flag
  send(OpCode.REQ_START_MATCH_TOS, wish)
end

function ProtoConst.SendCancelMatch()
  local wish = cancel_match_tos.New()
  wish.type = 1
  send(OpCode.REQ_CANCEL_MATCH_TOS, wish)
end

-- Whoever is missing in a match goes back to it.
function ProtoConst.SendStartBattle() send(OpCode.REQ_START_BATTLE_TOS, start_battle_tos.New()) end

function ProtoConst.SendMatchVerify() send(OpCode.REQ_MATCH_VERIFY_TOS, match_verify_tos.New()) end

function ProtoConst.SendChooseCharacter(hero)
  local choice = choose_character_tos.New()
  choice.character_id, choice.is_lock = hero, true
  send(OpCode.REQ_CHOOSE_CHARACTER_TOS, choice)
end

-- Called by the client when the player has signed in, in each frame from then on, and at the end.
ProcGame = {}

-- Whoever looks for a match wants it, with the hero that stands in the lobby.
function ProcGame.onBegin()
  NetManager.Ins:RegistTcpLuaMsg(OpCode.REP_START_MATCH_VERIFY_TOC, "ProtoConst", "SendMatchVerify")
  NetManager.Ins:RegistTcpLuaMsg(OpCode.REP_START_CHOOSE_CHARACTER_TOC, "ProcGame", "OnChoice")
end

function ProcGame.OnChoice() ProtoConst.SendChooseCharacter(Lobby.Hero()) end
function ProcGame.process() end

function ProcGame.onEnd()
  NetManager.Ins:UnregistTcpLuaMsg(OpCode.REP_START_MATCH_VERIFY_TOC)
  NetManager.Ins:UnregistTcpLuaMsg(OpCode.REP_START_CHOOSE_CHARACTER_TOC)
end
