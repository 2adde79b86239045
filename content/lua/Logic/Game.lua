Game = {}

-- The client is ready for its panels.
function Game.OnInitOK() end

-- The entrance screen is there before the scripts are, and needs none.
Entrance = { Awake = function() end, Close = function() end }
EntranceCtrl = { OnFirstCreate = function() end }
