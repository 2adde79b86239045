-- One line that goes by itself.
local panel, view = Panel("SmallPopup", { panel = "Canvas/Plate", text = "Canvas/Plate/Text" })

local SECONDS = 2

local line, closing = "", nil

function panel.Show(text)
  line = text
  DravUIManager.Ins:OpenTips()
end

function panel.Refresh()
  Say(view.text, line)
  if closing then closing:Cancel() end
  closing = view.behaviour:Later(SECONDS, panel.Close)
end
