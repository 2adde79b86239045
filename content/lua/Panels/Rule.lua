-- What each mode is about.
local panel, view = Panel("Rule", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
})

function panel.OnFirstCreate() view.panel:Get(NewPlayerMapRule):InitMapRuleNode() end

function panel.clicks.back() LessonCtrl.Awake() end
