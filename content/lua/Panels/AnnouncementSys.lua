-- Strip of announcements above the home screen of the lobby.
local panel, view = Panel("AnnouncementSys", { strip = "Canvas/Strip" })

-- Adds an announcement. "times" is how often it is shown, "sender" the id of the player who sent it, 0 for none.
function panel.InsertMsg(times, sender, text)
  if Live(view.object) then view.strip:Get(CycleScroll):AddMsgItem(text, times) end
end

-- Parse shows a text in an item of the strip, Reset clears the item for reuse.
function panel.Parse(item, text) Say(item.Object, text) end
function panel.Reset(item) Say(item.Object, "") end

-- Ignores the Escape key, which is for the panels below the strip.
function panel.Back() end
