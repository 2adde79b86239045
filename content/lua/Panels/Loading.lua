-- Covers the screen between two scenes. Those who load tell it how far they are.
local panel, view = Panel("Loading", { bar = "Canvas/Bar/Filled" })

local reached = 0

-- Never backward: several tell it, each from its own beginning.
local function show(share)
  reached = math.max(reached, share)
  if Live(view.object) then view.bar.Placement.AnchorMax = Vec2.New(reached, 1) end
end

function panel.Awake()
  reached = 0
  DravUIManager.Ins:OpenPanel("Loading")
  DravUIManager.Ins:DonotDestroyLoadingPanel()
end

function panel.LoadingScene() show(0) end
function panel.UpdateScenePregress(share) show(share) end
function panel.RefreshAppendFrame(percent) show(percent / 100) end
function panel.RefreshPanel(percent) show(percent / 100) end
function panel.OnReconnect() end
