-- The result of a match. Its component fills the table, and knows what the keys do.
local panel = Panel("Finish", { panel = "Canvas/Table" })

function panel.OnReturn() panel.Awake() end
function panel.ShowLiveSettle() end

-- An old result leads back to the history; the others have several ways on.
function panel.Back()
  if SettlementSystem.Ins.MatchDay == "" then return false end
  HistoryCtrl.Awake()
  return true
end
