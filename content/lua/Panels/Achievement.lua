-- Panel of the achievements over all matches. The player can choose up to three to show beside the name.
local panel, view = Panel("Achievement", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  note = "Canvas/Panel/Note",
  tabs = "Canvas/Panel/Tabs",
  list = "Canvas/Panel/List",
})

-- Text ids.
local SHOW, SHOWN, LEVEL_AND_POINTS = 10511, 10512, 10513

local OWN_TAB, MOST_SHOWN = 3, 3

local module
local show

local function isShown(id)
  for _, shown in ipairs(Lobby.List(module.m_achievementShowList)) do
    if shown == id then return true end
  end
  return false
end

local function fill(row, item)
  local entry, isReached = TableAchieveScriptable.Get():GetData(item.m_achievementID), item.m_progress >= item.m_total
  Lobby.ShowTask(row, item.m_icon and "Icon/" .. item.m_icon or "Icon/Star", item.m_title, item.m_content, item.m_progress, item.m_total, entry and Lobby.RewardsOf(entry.Reward) or {})
  local key = Part(row, "Other")
  Part(row, "Take").Active, Part(row, "Share").Active, key.Active = false, isReached, isReached
  Say(Part(key, "Text"), Word(eStringTypeEnum.UI, isShown(item.m_achievementID) and SHOWN or SHOW))
  key:Get(KeyButton).IsChosen = isShown(item.m_achievementID)
end

-- Shows an achievement beside the player's name, or hides it. When there are three already, the oldest is replaced.
local function toggle(item)
  local ids = {}
  for _, shown in ipairs(Lobby.List(module.m_achievementShowList)) do
    if shown ~= item.m_achievementID then ids[#ids + 1] = shown end
  end
  if not isShown(item.m_achievementID) then
    if #ids == MOST_SHOWN then table.remove(ids, 1) end
    ids[#ids + 1] = item.m_achievementID
  end
  module:SendShowAchievementItem(ids[1] or 0, ids[2] or 0, ids[3] or 0)
end

local function share(item) Lobby.ShareAchievement(item.m_achievementID) end

local function refresh()
  Say(view.note, Word(eStringTypeEnum.UI, LEVEL_AND_POINTS, module.AchieveLv, module.AchievePoint))
  show(module.m_achievementList)
end

function panel.OnFirstCreate()
  module = AchievementModule.Instance
  show = Rows(view, "list", "Ui/AchievementRow", fill, { Other = toggle, Share = share })
  Lobby.TaskTabs(view.tabs, OWN_TAB)
  ProtoConst.SendAchievementList()
  refresh()
end

function panel.clicks.back() IntroUICtrl.Awake() end

-- Called when the server has confirmed a change of the shown achievements. Nothing to do: an update follows.
function panel.OnCloseShowAchievement() end

panel.hears.ACHIEVEMENT_UPDATE = refresh
