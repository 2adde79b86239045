-- Runs first. The file of a panel is loaded only when the panel is first used.
require "Common.PanelBase"
require "Logic.Lobby"
require "Logic.Answers"
require "Logic.Online"

function Main() end

-- Runs a line of Lua for tools that control the client from outside.
function Try(line) return assert(loadstring(line, "line"))() end
