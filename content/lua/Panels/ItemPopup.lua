-- The player has reached a new level, which brings a reward.
local panel, view = Panel("ItemPopup", {
  panel = "Canvas/Panel",
  number = "Canvas/Panel/Star/Number",
  level = "Canvas/Panel/Title",
  rewards = "Canvas/Panel/Rewards",
  main = "Canvas/Panel/Main",
})

-- Where experience comes from, but for matches: those have a page for it, which opens this one.
local PLACES = { "IntroUI", "Mall", "Bag", "Task", "Achievement", "Recruit", "Mail" }

-- The level that the player knows of, and the one that is being told.
local known, told

-- The rewards of all levels since then: some gifts bring several at once.
local function rewards(level)
  local all, places = {}, {}
  for before = math.min(known or level, level - 1), level - 1 do
    local row = TablePlayerExpScriptable.Get():GetData(before)
    for _, reward in ipairs(row and Lobby.RewardsOf(row.Reward) or {}) do
      local place = places[reward[1]] or #all + 1
      places[reward[1]], all[place] = place, { reward[1], reward[2] + (all[place] and all[place][2] or 0) }
    end
  end
  return all
end

function panel.RefreshLevelUp()
  if not Live(view.object) then return end
  told = Lobby.Player().level
  Say(view.number, told)
  Say(view.level, Word(eStringTypeEnum.UI, 10122, told))
  Fill(view.rewards, "Ui/RewardPlate", rewards(told), function(plate, reward) Lobby.ShowReward(plate, reward[1], reward[2]) end)
  SoundPlayer.Once("event:/Sounds/LevelUp")
end

panel.RefreshLevelUpItem = panel.RefreshLevelUp

-- Books, tasks and the shop bring levels too, and whoever hurries on after a match has not been told yet.
function panel.ShowNewLevel(isHome)
  local player, isThere = Lobby.Player(), isHome
  if not player then return end
  known = known or player.level
  for _, name in ipairs(PLACES) do isThere = isThere or DravUIManager.Ins:IExistPanel(name .. "Panel") end
  if not isThere or player.level <= known or Live(view.object) and player.level == told then return end
  panel.Awake()
  panel.RefreshLevelUp()
end

function panel.clicks.main()
  known = told
  panel.Close()
end
