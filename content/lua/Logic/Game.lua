Game = {}

-- The client is ready for its panels.
function Game.OnInitOK() end

-- Told when the player has signed in, in each frame from then on, and at the end.
ProcGame = {}
function ProcGame.onBegin() end
function ProcGame.process() end
function ProcGame.onEnd() end

-- The entrance screen is there before the scripts are, and needs none.
Entrance = { Awake = function() end, Close = function() end }
EntranceCtrl = { OnFirstCreate = function() end }
