Game = {}

-- The client is ready for its panels. The entrance has the lobby's tune; after a log-out it begins anew.
function Game.OnInitOK()
  local music = LuaHelper.GetMusicManager()
  if not music then return end
  -- Else it is loud until the log-in, also for whoever has switched music off.
  GameSetting.Ins:LoadConfig()
  music:PlayMusic("Sounds/Menu_BGM", true)
end

-- The entrance screen is there before the scripts are, and needs none.
Entrance = { Awake = function() end, Close = function() end }
EntranceCtrl = { OnFirstCreate = function() end }
