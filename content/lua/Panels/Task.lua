-- Panel of tasks with rewards, daily and unique ones, and of the daily gift.
local panel, view = Panel("Task", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  note = "Canvas/Panel/Note",
  tabs = "Canvas/Panel/Tabs",
  list = "Canvas/Panel/List",
  none = "Canvas/Panel/None",
  gifts = "Canvas/Panel/Gifts",
  days = "Canvas/Panel/Gifts/Days",
  gift = "Canvas/Panel/Gifts/Take",
})

-- Text ids.
local SWAP, SWAPS_LEFT, GO_THERE = 10501, 10505, 10516
local DAY, GIFT_TAKEN = 10510, 10517

local TODAY, DAYS = 1, 7

-- Distance of the list of tasks from the lower edge, in canvas units, with the daily gifts below it.
local HIGH = 148

-- Distance of the list of tasks from the lower edge, in canvas units, without the daily gifts.
local LOW = 12

local sheet = TODAY
local show

-- Opens the lobby with a mode in which the task can be done.
local function play(task)
  local row = TableQuestScriptable.Get():GetData(task.m_baseID)
  IntroUICtrl.OpenFor(row and row.V1 or 0)
end

-- Functions that open the screen where a task can be done, by the task's m_missionGoto.
local PLACES = { play, function() FriendCtrl.Awake() end, function() LessonCtrl.Awake() end }

local function mayExchange() return sheet == TODAY and TaskModule.Instance.m_RefreshCount > 0 end

local function exchangeOrGo(task)
  if mayExchange() then ProtoConst.SendExchangeTask(task.m_baseID) else (PLACES[task.m_missionGoto] or PLACES[1])(task) end
end

local function fill(row, task)
  local isDone, rewards = Lobby.IsDone(task), {}
  for i = 0, #task.m_rewardList - 1 do rewards[i + 1] = { task.m_rewardList[i].Key, task.m_rewardList[i].Value } end
  Lobby.ShowTask(row, isDone and "Icon/Tick" or "Icon/Tasks", task.m_title, task.m_detail, task.m_progress, task.m_totalProgress, rewards)
  Part(row, "Take").Active = isDone
  Part(row, "Other").Active = not isDone
  Say(Part(row, "Other/Text"), Word(eStringTypeEnum.UI, mayExchange() and SWAP or GO_THERE))
end

local function addDay(plate, day)
  local module, row = WeekLoginModule.Instance, TableRewardDailyRewardScriptable.Get():GetData(day)
  local taken = module.signAvailable and module.signCount % DAYS or module.signCount
  local gift = row and Lobby.RewardsOf(row.RewardID)[1] or {}
  Say(Part(plate, "Day"), Word(eStringTypeEnum.UI, DAY, day))
  Lobby.ShowReward(Part(plate, "Gift"), gift[1], gift[2])
  Part(plate, "Own").Active = module.signAvailable and day == taken + 1
  Part(plate, "Taken").Active = day <= taken
  if day <= taken then Part(plate, "Gift").Active = false end
end

local function showGifts()
  local isToday, days = sheet == TODAY, {}
  view.gifts.Active = isToday
  view.list.Placement.OffsetMin = Vec2.New(view.list.Placement.OffsetMin.X, isToday and HIGH or LOW)
  for day = 1, DAYS do days[day] = day end
  Fill(view.days, "Ui/GiftPlate", days, addDay)
  Lock(view.gift, not WeekLoginModule.Instance.signAvailable and Word(eStringTypeEnum.UI, GIFT_TAKEN) or nil)
end

local function refresh()
  local tasks = Lobby.Tasks(sheet)
  view.none.Active, view.note.Active = TaskModule.Instance.IsKnown and #tasks == 0, sheet == TODAY
  Say(view.note, Word(eStringTypeEnum.UI, SWAPS_LEFT, math.max(0, TaskModule.Instance.m_RefreshCount)))
  showGifts()
  show(tasks)
end

-- Opens a page: 1 for the daily tasks, 2 for the unique ones.
function panel.Open(which)
  sheet = which
  if not Live(view.object) then return panel.Awake() end
  ToTop(view.list)
  refresh()
end

function panel.OnFirstCreate()
  show = Rows(view, "list", "Ui/TaskRow", fill, {
    Take = function(task) ProtoConst.SendFinishTask(task.m_baseID) end,
    Other = exchangeOrGo,
  })
  Lobby.TaskTabs(view.tabs, sheet)
  ProtoConst.SendTaskList()
  refresh()
end

function panel.clicks.gift() ProtoConst.SendClaimGift() end
function panel.clicks.back() IntroUICtrl.Awake() end

-- Called when the daily gift has been taken.
function panel.OnGift()
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.YOURS))
  if Live(view.object) then showGifts() end
end

panel.hears.TASK_UPDATE, panel.hears.TASK_FINISH = refresh, refresh
