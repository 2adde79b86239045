-- Panel for players who bring friends into the game, with the rewards for that.
local panel, view = Panel("Recruit", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  tabs = "Canvas/Panel/Tabs",
  code = "Canvas/Panel/Own/Code",
  copy = "Canvas/Panel/Own/Copy",
  field = "Canvas/Panel/Other/Field",
  use = "Canvas/Panel/Other/Use",
  done = "Canvas/Panel/Other/Done",
  rewards = "Canvas/Panel/Rewards",
  list = "Canvas/Panel/List",
  none = "Canvas/Panel/None",
})

-- Text ids.
local BRING, NEW_FRIENDS, BROUGHT_TO_YOU, CODE_COPIED = 10546, 10547, 10548, 10564

local OWN_TAB, LETTERS = 4, 6

local module
local show

local function isPaid(id)
  for _, paid in ipairs(Lobby.List(module.rewardedList)) do
    if paid == id then return true end
  end
  return false
end

local function addReward(row, reward)
  local count = #module.playerList
  Lobby.ShowTask(row, "Icon/Friends", Word(eStringTypeEnum.UI, BRING, reward.Condition), Word(eStringTypeEnum.UI, NEW_FRIENDS),
    math.min(count, reward.Condition), reward.Condition, Lobby.RewardsOf(reward.RewardID))
  Part(row, "Take").Active, Part(row, "Other").Active = count >= reward.Condition and not isPaid(reward.ID), false
  if isPaid(reward.ID) then Show(Part(row, "Icon"), "Icon/Tick") end
  view.behaviour:AddClick(Part(row, "Take"), function() ProtoConst.SendFinishRecruit(reward.ID) end)
end

local function fill(row, recruit)
  local player = recruit.general_layer
  Lobby.ShowPlayerFace(Part(row, "Face/Avatar"), player.facelook)
  Say(Part(row, "Name"), player.name)
  Say(Part(row, "Note"), Word(eStringTypeEnum.UI, Lobby.TEXTS.LEVEL, player.level))
  Say(Part(row, "Worth/Value"), Word(eStringTypeEnum.UI, Lobby.TEXTS.EXPERIENCE, Lobby.Number(recruit.exp_gains)))
  Say(Part(row, "Worth/Text"), Word(eStringTypeEnum.UI, BROUGHT_TO_YOU))
  Say(Part(row, "Place"), "")
end

local function showOther()
  local isDone = module.isRecruited
  view.field.Active, view.use.Active, view.done.Active = not isDone, not isDone, isDone
end

local function refresh()
  Say(view.code, module.recruitCode)
  view.none.Active = #module.playerList == 0
  Fill(view.rewards, "Ui/TaskRow", RowsOf(TableRewardRecruitRewardScriptable), addReward)
  show(module.playerList)
  showOther()
end

function panel.OnFirstCreate()
  module = RecruitModule.Instance
  show = Rows(view, "list", "Ui/RankRow", fill)
  Lobby.TaskTabs(view.tabs, OWN_TAB)
  view.field:Get(InputField).Limit = LETTERS
  Typed(view.field, panel.clicks.use)
  panel.Renew()
  refresh()
  -- The notice about an empty list stays hidden until the server has sent the list.
  view.none.Active = false
end

function panel.Renew()
  module:GetRecruitCode()
  module:GetRecruitData()
end

function panel.clicks.copy()
  if module.recruitCode == "" then return end
  Clipboard.CopyToClipboard(module.recruitCode)
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, CODE_COPIED))
end

function panel.clicks.use()
  local code = view.field:Get(InputField).Content
  if code == "" then Pointers.Select(view.field) else ProtoConst.SendAcceptRecruit(code) end
end

function panel.clicks.back() IntroUICtrl.Awake() end

function panel.hears.RefreshRecruitCode() Say(view.code, module.recruitCode) end
panel.hears.RefreshRecruitPanel, panel.hears.GetRecruitReward, panel.hears.RefreshAcceptRecruit = refresh, refresh, showOther
