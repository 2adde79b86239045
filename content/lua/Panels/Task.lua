-- What the player can do for a reward: each day anew, and once.
local panel, view = Panel("Task", {
  back = "Canvas/Head/Back", panel = "Canvas/Panel", note = "Canvas/Panel/Note", tabs = "Canvas/Panel/Tabs", list = "Canvas/Panel/List", none = "Canvas/Panel/None",
})

local TODAY = 1
local REWARDS = { "Rewards/First", "Rewards/Second", "Rewards/Third" }

local sheet = TODAY
local show

local function fill(row, task)
  local isDone = Lobby.IsDone(task)
  Show(Part(row, "Icon"), isDone and "Icon/Tick" or "Icon/Tasks")
  Say(Part(row, "Name"), task.m_title or "")
  Say(Part(row, "Note"), task.m_detail or "")
  Lobby.ShowProgress(row, task.m_progress, task.m_totalProgress)
  for i, place in ipairs(REWARDS) do
    local reward = i <= #task.m_rewardList and task.m_rewardList[i - 1]
    Lobby.ShowReward(Part(row, place), reward and reward.Key or nil, reward and reward.Value)
  end
  Part(row, "Take").Active = isDone
  Part(row, "Other").Active = not isDone and sheet == TODAY and TaskModule.Instance.m_RefreshCount > 0
end

local function refresh()
  local tasks = Lobby.Tasks(sheet)
  view.none.Active, view.note.Active = #tasks == 0, sheet == TODAY
  Say(view.note, Word(eStringTypeEnum.UI, 10505, math.max(0, TaskModule.Instance.m_RefreshCount)))
  show(tasks)
end

function panel.OnFirstCreate()
  sheet = TODAY
  show = Rows(view, "list", "Ui/TaskRow", fill, {
    Take = function(task) ProtoConst.SendFinishTask(task.m_baseID) end,
    Other = function(task) ProtoConst.SendExchangeTask(task.m_baseID) end,
  })
  view.tabs:Get(KeyGroup).OnChanged:Add(function(tab)
    sheet = tab + 1
    refresh()
  end)
  ProtoConst.SendTaskList()
  refresh()
end

function panel.clicks.back() IntroUICtrl.Awake() end

panel.hears.TASK_UPDATE, panel.hears.TASK_FINISH = refresh, refresh
