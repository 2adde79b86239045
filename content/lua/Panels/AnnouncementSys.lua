-- News for everybody run past above the first screen.
local panel, view = Panel("AnnouncementSys", { strip = "Canvas/Strip" })

-- How often it is shown, and who says it; nobody in particular is 0.
function panel.InsertMsg(times, sender, text)
  if Live(view.object) then view.strip:Get(CycleScroll):AddMsgItem(text, times) end
end

-- An item of the strip shows a text, or is free again.
function panel.Parse(item, text) Say(item.Object, text) end
function panel.Reset(item) Say(item.Object, "") end

-- It lies over other panels.
function panel.Back() end
