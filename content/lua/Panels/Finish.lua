-- The result of a match. Its component fills the table, and knows what the keys do.
local panel = Panel("Finish", { panel = "Canvas/Table" })

function panel.OnReturn() panel.Awake() end
function panel.ShowLiveSettle() end
