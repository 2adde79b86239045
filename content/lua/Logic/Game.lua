Game = {}

-- The client is ready for its panels.
function Game.OnInitOK() end
