-- The result of a match. Its component fills the table, and knows what the keys do.
local panel, view = Panel("Finish", {
  panel = "Canvas/Table",
  share = "Canvas/Share",
})

-- Cards to share, by the kind of match; all others are fights of two teams.
local CARDS = { [LevelMode.IO] = 2, [LevelMode.Survival] = 1, [LevelMode.OverThrowBattle] = 8 }

-- For so many seconds Escape leaves the table open: it was meant for the last picture of the match.
local HASTE = 1
local shownAt

function panel.OnReturn() panel.Awake() end
function panel.ShowLiveSettle() end

-- Without a place there is nothing to show off, nor after a match of others.
function panel.OnFirstCreate()
  shownAt = Clock.RealTime
  local result = SettlementSystem.Ins
  local isForPlaces = result.m_LevelMode == LevelMode.IO or result.m_LevelMode == LevelMode.Survival
  view.share.Active = not LiveModule.Instance.IsWatching and (not isForPlaces or result.BattleIOFocusPlayerRank > 0)
end

-- Whoever has asked for the next match still sees the table for a moment, but its match is gone.
function panel.clicks.share()
  if DravNetworkManager.Instance.BattleInfomation then ShareSystem.Ins:ShowShareTips(CARDS[SettlementSystem.Ins.m_LevelMode] or 0) end
end

-- Escape leads to the lobby, or from an old result back to the history.
function panel.Back()
  if Clock.RealTime - shownAt > HASTE then Part(view.object, "Canvas"):Get(UIFinishPanel):BackToRoom() end
  return true
end
