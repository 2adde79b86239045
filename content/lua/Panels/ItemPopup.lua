-- Popup for a new level of the player, with its rewards.
local panel, view = Panel("ItemPopup", {
  panel = "Canvas/Panel",
  number = "Canvas/Panel/Star/Number",
  level = "Canvas/Panel/Title",
  rewards = "Canvas/Panel/Rewards",
  main = "Canvas/Panel/Main",
})

-- Text id.
local NEW_LEVEL = 10122

-- Panels on which the player can gain experience. Matches are missing, since the panel after a match opens this one itself.
local PLACES = { "IntroUI", "Mall", "Bag", "Task", "Achievement", "Recruit", "Mail" }

-- The last level that the player has confirmed, and the one that the popup shows.
local known, told

-- Returns the rewards of all levels since the last confirmed one, since a gift may bring several levels at once.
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
  Say(view.level, Word(eStringTypeEnum.UI, NEW_LEVEL, told))
  Fill(view.rewards, "Ui/RewardPlate", rewards(told), function(plate, reward)
    Lobby.ShowReward(plate, reward[1], reward[2])
    Say(Part(plate, "Text"), "+" .. Lobby.Number(reward[2]))
  end)
  SoundPlayer.Once("event:/Sounds/LevelUp")
end

panel.RefreshLevelUpItem = panel.RefreshLevelUp

-- Opens the popup when there is a new level to show and one of PLACES is open. "isHome" is true when the home screen has just been opened.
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
