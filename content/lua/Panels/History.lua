-- The player's last matches, and what they come to.
local panel, view = Panel("History", {
  back = "Canvas/Head/Back", panel = "Canvas/Matches", list = "Canvas/Matches/List", none = "Canvas/Matches/None", sums = "Canvas/Sums/Rows",
  records = "Canvas/Records", watch = "Canvas/Watch",
})

local ALL = 0

local module
local show

local function fill(row, match)
  local own, map = match.BattlePlayerList[match.SelfIndex], TableMapScriptable.Get():GetData(match.MapID)
  Lobby.ShowFace(Part(row, "Face/Avatar"), own and own.HeroID or 0)
  Say(Part(row, "Name"), map and Word(eStringTypeEnum.Map, map.Description) or "")
  Say(Part(row, "Note"), (match.BattleTime:gsub("\n\n", "  ·  ")))
  Say(Part(row, "Result"), match.BattleResult or "")
  Say(Part(row, "Figures"), own and string.format("%d / %d / %d", own.KillCount, own.DeathCount, own.AssistCount) or "")
end

local function addFigure(row, figure)
  Say(Part(row, "Text"), Word(eStringTypeEnum.UI, figure[1]))
  Say(Part(row, "Value"), figure[2])
end

local function showSums()
  local sum = module:GetBattleLogByMode(ALL)
  local count = sum and sum.totalCount or 0
  local function of(name) return Lobby.Number(sum and sum[name] or 0) end
  Fill(view.sums, "Ui/FigureRow", {
    { 10300, tostring(count) },
    { 10301, count > 0 and string.format("%d%%", sum.winCount * 100 / count + 0.5) or "–" },
    { 10302, of("mvpCount") },
    { 10303, of("k") }, { 10304, of("d") }, { 10305, of("a") },
    { 10306, of("k_max") }, { 10307, of("max_damage") }, { 10308, of("max_cure") }, { 10309, of("damage") },
  }, addFigure)
end

local function refresh()
  view.none.Active = #module.HistoryLogList == 0
  show(module.HistoryLogList)
end

-- The result of the match, as it was.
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
  showSums()
  ProtoConst.SendGetBattleLog()
  ProtoConst.SendGetBattleStatistics()
end

local records

function panel.clicks.records() records = TemplateHelper.InstantiateAndReset(GameConst.UIRecordList, nil) end
function panel.clicks.watch() LiveModule.Instance:Startup() end
function panel.clicks.back() IntroUICtrl.Awake() end

-- The list of recordings lies over this panel, and goes first.
function panel.Back()
  if Live(records) then records:Destroy() else panel.clicks.back() end
  return true
end

panel.hears.HISTORYLOG_UPDATE, panel.hears.STATISTIC_UPDATE = refresh, showSums
