-- Runs first. Each panel has a file of its own, which is read when somebody first asks for the panel.
require "Common.PanelBase"
require "Logic.Lobby"
require "Logic.Answers"
require "Logic.Online"

function Main() end

-- Runs a line of script for those who steer the program from outside.
function Try(line) return assert(loadstring(line, "line"))() end
