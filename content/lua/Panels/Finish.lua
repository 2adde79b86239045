-- The result of a match. Its component fills the table, and knows what the keys do.
local panel = Panel("Finish", { panel = "Canvas/Table", share = "Canvas/Share" })

-- Cards to share, by the kind of match; all others are fights of two teams.
local CARDS = { [LevelMode.IO] = 2, [LevelMode.Survival] = 1, [LevelMode.OverThrowBattle] = 8 }

function panel.OnReturn() panel.Awake() end
function panel.ShowLiveSettle() end

function panel.clicks.share() ShareSystem.Ins:ShowShareTips(CARDS[SettlementSystem.Ins.m_LevelMode] or 0) end

-- An old result leads back to the history; the others have several ways on.
function panel.Back()
  if SettlementSystem.Ins.MatchDay == "" then return false end
  HistoryCtrl.Awake()
  return true
end
