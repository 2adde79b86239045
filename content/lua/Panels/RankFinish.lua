-- Panel with the player's rank after a ranked match. Each badge has three stars.
local panel, view = Panel("RankFinish", {
  panel = "Canvas/Center",
  main = "Canvas/Center/Main",
})

local STARS, BADGES = 3, 5
local before, after

-- Sets the old and the new rank. Called only when the rank has risen.
function panel.SetValue(old, new) before, after = old, new end

local function badge(level)
  local place = math.min(math.floor(level / STARS) + 1, BADGES)
  return "Rank_" .. place, math.min(level - (place - 1) * STARS + 1, STARS)
end

function panel.GetValue()
  local player = Lobby.Player()
  before, after = before or player.rankLevel, after or player.rankLevel
  local oldBadge, oldStars = badge(before)
  local newBadge, newStars = badge(after)
  Part(view.object, "Canvas"):Get(UIRankFinishPanel):PlayRankAnimation(oldBadge, newBadge, oldStars, STARS, newStars, STARS)
  before, after = nil, nil
end

function panel.clicks.main()
  panel.Close()
  SettlementSystem.Ins:SwitchNextState()
end
