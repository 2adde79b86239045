-- Panel with the result of a match. The component UIFinishPanel fills the table and handles the other buttons.
local panel, view = Panel("Finish", {
  panel = "Canvas/Table",
  share = "Canvas/Share",
})

-- Kind of the picture with the result that a player can share, by mode. All other modes use the one for two teams, 0.
local CARDS = { [LevelMode.IO] = 2, [LevelMode.Survival] = 1, [LevelMode.OverThrowBattle] = 8 }

-- Seconds for which Escape is ignored after the panel opens: the press was probably meant for the panel before.
local HASTE = 1
local shownAt

function panel.OnReturn() panel.Awake() end
function panel.ShowLiveSettle() end

-- Hides the button to share after matches that the player has watched, and where the mode has places but the player got none.
function panel.OnFirstCreate()
  shownAt = Clock.RealTime
  local result = SettlementSystem.Ins
  local isForPlaces = result.m_LevelMode == LevelMode.IO or result.m_LevelMode == LevelMode.Survival
  view.share.Active = not LiveModule.Instance.IsWatching and (not isForPlaces or result.BattleIOFocusPlayerRank > 0)
end

-- Called when a search for the next match begins. The result can be shared only as long as the client has the data of the match.
function panel.OnSearch()
  if Live(view.object) and not DravNetworkManager.Instance.BattleInfomation then view.share.Active = false end
end

-- Opens the picture of the result to share, but not after a request for the next match, whose reply ends the result.
function panel.clicks.share()
  if DravNetworkManager.Instance.BattleInfomation and not SettlementSystem.Ins.AwaitsReply then ShareSystem.Ins:ShowShareTips(CARDS[SettlementSystem.Ins.m_LevelMode] or 0) end
end

-- Escape returns to the lobby, or from an old result to the history.
function panel.Back()
  if Clock.RealTime - shownAt > HASTE then Part(view.object, "Canvas"):Get(UIFinishPanel):BackToRoom() end
  return true
end
