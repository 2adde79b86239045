-- Panel with the rules of each mode.
local panel, view = Panel("Rule", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
})

function panel.OnFirstCreate() view.panel:Get(NewPlayerMapRule):InitMapRuleNode() end

function panel.clicks.back() LessonCtrl.Awake() end
