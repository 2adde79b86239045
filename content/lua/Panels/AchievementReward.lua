-- Popup for an achievement that has just been reached. The client shows several one after the other.
local panel, view = Panel("AchievementReward", {
  panel = "Canvas/Panel",
  icon = "Canvas/Panel/Icon",
  name = "Canvas/Panel/Name",
  text = "Canvas/Panel/Text",
  rewards = "Canvas/Panel/Rewards",
  main = "Canvas/Panel/Main",
  share = "Canvas/Panel/Share",
})

local shown = 0

function panel.Refresh(id)
  if not Live(view.object) then return end
  shown = id
  local item, row = AchievementItem.New(id), TableAchieveScriptable.Get():GetData(id)
  Show(view.icon, item.m_icon and "Icon/" .. item.m_icon or "Icon/Star")
  Say(view.name, item.m_title or "")
  Say(view.text, item.m_content or "")
  Fill(view.rewards, "Ui/RewardPlate", row and Lobby.RewardsOf(row.Reward) or {}, function(plate, reward) Lobby.ShowReward(plate, reward[1], reward[2]) end)
  SoundPlayer.Once("event:/Sounds/LevelUp")
end

function panel.clicks.share() Lobby.ShareAchievement(shown) end
function panel.clicks.main() AchievementModule.Instance:PopupAchievementReward() end

function panel.Back()
  panel.clicks.main()
  return true
end
