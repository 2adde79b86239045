Game = {}

-- Called when the scripts have started. Plays the lobby's music on the entrance screen, again from the start after a log-out.
function Game.OnInitOK()
  local music = LuaHelper.GetMusicManager()
  if not music then return end
  -- Applies the saved volume; else the music would be loud until the log-in, even for players who have switched it off.
  GameSetting.Ins:LoadConfig()
  music:PlayMusic("Sounds/Menu_BGM", true)
end

-- The entrance screen opens before the scripts start and does not use them, so its modules are empty.
Entrance = { Awake = function() end, Close = function() end }
EntranceCtrl = { OnFirstCreate = function() end }
