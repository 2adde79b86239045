-- The player has reached a new level, which brings a reward.
local panel, view = Panel("ItemPopup", { panel = "Canvas/Panel", level = "Canvas/Panel/Title", rewards = "Canvas/Panel/Rewards", main = "Canvas/Panel/Main" })

function panel.RefreshLevelUp()
  if not Live(view.object) then return end
  local level = Lobby.Player().level
  local row = TablePlayerExpScriptable.Get():GetData(level - 1)
  Say(view.level, Word(eStringTypeEnum.UI, 10122, level))
  Fill(view.rewards, "Ui/RewardPlate", row and Lobby.RewardsOf(row.Reward) or {}, function(plate, reward) Lobby.ShowReward(plate, reward[1], reward[2]) end)
  SoundPlayer.Once("event:/Sounds/LevelUp")
end

panel.RefreshLevelUpItem = panel.RefreshLevelUp

function panel.clicks.main() panel.Close() end
