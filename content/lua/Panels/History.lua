-- Panel of the player's last matches, with their statistics.
local panel, view = Panel("History", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Matches",
  list = "Canvas/Matches/List",
  figures = "Canvas/Matches/Figures",
  none = "Canvas/Matches/None",
  play = "Canvas/Matches/None/Play",
  sums = "Canvas/Sums/Rows",
  records = "Canvas/Records",
  watch = "Canvas/Watch",
})

-- Text ids.
local PLACE, TOTAL_DAMAGE = 10120, 10309

local ALL = 0

local module
local show

-- The list of recordings, which opens above this panel; nil before that.
local recordings

local function fill(row, match)
  local own, map = match.BattlePlayerList[match.SelfIndex], TableMapScriptable.Get():GetData(match.MapID)
  Lobby.ShowFace(Part(row, "Face/Avatar"), own and own.HeroID or 0)
  Part(row, "Place").Active = map ~= nil
  if map then Show(Part(row, "Place"), "Place/" .. map.LogicScene) end
  Say(Part(row, "Name"), map and Word(eStringTypeEnum.Map, map.Description) or "")
  Say(Part(row, "Note"), (match.BattleTime:gsub("\n\n", "  ·  ")))
  local place = tonumber(match.BattleResult)
  Say(Part(row, "Result"), place and Word(eStringTypeEnum.UI, PLACE, place) or match.BattleResult or "")
  Say(Part(row, "Figures"), own and string.format("%d / %d / %d", own.KillCount, own.DeathCount, own.AssistCount) or "")
end

local function showSums()
  local log = module:GetBattleLogByMode(ALL)
  local figures = Lobby.SumsOf(log)
  figures[#figures + 1] = { TOTAL_DAMAGE, Lobby.Number(log and log.damage or 0) }
  Lobby.ShowFigures(view.sums, "Ui/FigureRow", figures)
end

local function refresh()
  view.none.Active = #module.HistoryLogList == 0
  view.figures.Active = #module.HistoryLogList > 0
  show(module.HistoryLogList)
end

-- Opens the result of an old match.
local function open(match)
  for i = 0, #module.HistoryLogList - 1 do
    if module.HistoryLogList[i] == match then module:SetSettleLog(i) end
  end
  FinishCtrl.Awake()
end

function panel.OnFirstCreate()
  module = HistoryBattleLogModule.Instance
  show = Rows(view, "list", "Ui/MatchRow", fill, { Open = open })
  refresh()
  -- The notice about an empty list stays hidden until the server has sent the list.
  view.none.Active = false
  showSums()
  ProtoConst.SendGetBattleLog()
  ProtoConst.SendGetBattleStatistics()
end

function panel.clicks.records() recordings = TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, nil) end
function panel.clicks.watch() WatchCtrl.Open() end
function panel.clicks.play() IntroUICtrl.Play() end
function panel.clicks.back() IntroUICtrl.Awake() end

-- Closes the list of recordings together with this panel. It would otherwise cover the choice of a hero when a match is found.
function panel.OnDisable()
  if Live(recordings) then recordings:Destroy() end
end

panel.hears.HISTORYLOG_UPDATE, panel.hears.STATISTIC_UPDATE = refresh, showSums
