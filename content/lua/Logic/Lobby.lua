-- Functions that several panels of the lobby share.
Lobby = {}

-- Ids of texts that several files use.
Lobby.TEXTS = {
  LEVEL = 10024, EXPERIENCE = 10534, ONLINE = 10208, INVITE = 10207, OPEN_ROOM = 10264, WAITING = 10284, NO_ANSWER = 10290,
  IS_FRIEND = 10245, IS_ASKED = 10246, KEEP = 10232, BLOCK = 10274, YOURS = 10255, NEW_HERO = 10751, LOOKS_ALREADY = 10360,
}

-- Text ids.
local INVITED, BLOCK_TITLE, BLOCK_TEXT, LEAVE_TEAM_FIRST = 10216, 10364, 10365, 10362
local MATCHES, WON, BEST_PLAYER = 10300, 10301, 10302
local TAKEDOWNS, FALLS, ASSISTS = 10303, 10304, 10305
local MOST_TAKEDOWNS, MOST_DAMAGE, MOST_HEALING = 10306, 10307, 10308
local ANYTHING, FOR_FUN, TO_WIN, TO_LEARN = 10353, 10354, 10355, 10356

local UNKNOWN, PLAYABLE, KEYS = "Avatar_Unknown", 1, { "", "Q", "E", "R" }
local hero = 1

function Lobby.Player() return DravNetworkManager.Instance.MainSocketPlayer end

-- Lists that the server has sent since the sign-in, by the name of the message.
local sent = {}

function Lobby.Learn(list) sent[list] = true end
function Lobby.Forget() sent = {} end

-- Returns whether an empty list of the client is really empty. Without a signed-in player there is no server to wait for.
function Lobby.Knows(list) return sent[list] or Lobby.Player() == nil end

-- Returns whether the player is at the result of a match that has just ended.
function Lobby.IsAtResult() return GameStateRoot.Instance.CurrentState == GameStateRoot.SettleState end

-- Returns the player's team, or nil.
function Lobby.Team() return DravNetworkManager.Instance.TeamInfomation end

function Lobby.IsLeader(id)
  local team = Lobby.Team()
  return team ~= nil and team.TeamLeaderId == id
end

-- Converts a list of the client to a Lua table.
function Lobby.List(items)
  local list = {}
  for i = 0, #items - 1 do list[i + 1] = items[i] end
  return list
end

-- Formats a number with commas between groups of digits: 12,345.
function Lobby.Number(number)
  local text, count = tostring(number), 1
  while count > 0 do text, count = text:gsub("^(%d+)(%d%d%d)", "%1,%2") end
  return text
end

-- Greatest length of a player's name.
local LONGEST_NAME = 32

-- Factor by which the letters of a name may shrink before the name is shortened instead.
local SHRUNK = 0.85

-- Shows a player's name on a card, and shortens it if the card has no room for it. "edge" is the distance from the card's right edge that stays free for
-- buttons; by default that of the template.
function Lobby.ShowName(part, name, edge)
  local text, letters = part:Get(Text), LONGEST_NAME
  if edge then part.Placement.OffsetMax = Vec2.New(-edge, part.Placement.OffsetMax.Y) end
  Say(part, name)
  while text.PreferredWidth * SHRUNK > part.Placement.Size.X and letters > 1 do
    letters = letters - 1
    Say(part, DravUIUtility.Shortened(name, letters))
  end
end

-- Seconds for which a sum of money counts up.
local COUNTING = 0.75

-- Seconds for which the final number of a sum then shrinks to its size.
local LEAP = 0.2

-- For each kind of money, the last amount that the player has seen, and the count that is running.
local seen, counts = {}, {}

-- Shows an amount of money: earned money counts up, spent money disappears at once. "kind" is a field of the player, such as "gold".
function Lobby.ShowMoney(part, kind)
  local player, count = Lobby.Player(), counts[kind]
  local number = player and player[kind] or 0
  local before = seen[kind] or number
  if number == before and count and count.part == part and count.tween.IsRunning then return end
  if count then count.tween:Stop() end
  seen[kind] = player and number
  Say(part, Lobby.Number(math.min(before, number)))
  if number <= before then return end
  counts[kind] = { part = part, tween = Tween.Start(part, before, number, COUNTING, Ease.Out, function(now)
    Say(part, Lobby.Number(math.floor(now + 0.5)))
  end, function()
    Tween.Start(part, 1.25, 1, LEAP, Ease.Out, function(size) part.Placement.LocalScale = Vec3.New(size, size, 1) end)
  end) }
end

-- Fills a "Ui/Empty", which replaces an empty list: a picture, a text, and the text of its button (nil for no button).
function Lobby.ShowEmpty(empty, picture, text, key)
  Show(Part(empty, "Picture"), picture)
  Say(Part(empty, "Text"), Word(eStringTypeEnum.UI, text))
  Part(empty, "Play").Active = key ~= nil
  if key then Say(Part(empty, "Play/Text"), Word(eStringTypeEnum.UI, key)) end
end

-- Colours a button gold, as the main action, or white. A screen has at most one gold button.
function Lobby.MakeMain(key, isMain) key:Get(KeyButton).Colour = Palette.Get(isMain and "gold" or "white") end

-- Shows the number of new things in a "Ui/Badge", which is hidden for 0.
function Lobby.ShowBadge(badge, count)
  badge.Active = count > 0
  Say(Part(badge, "Text"), tostring(math.min(count, 99)))
end

function Lobby.ShowPlayerFace(part, facelook)
  DravUIUtility.SetImageFormAtlas(part, "Images/StarAvatars/Lobby_head_" .. facelook)
end

-- Icon in a "Ui/PlayerState" and text id for each state of a player.
local STATES = {
  [PlayerState.Away] = { icon = "Away", text = 10213 },
  [PlayerState.InMatch] = { icon = "Busy", text = 10214 },
  [PlayerState.InRoom] = { icon = "Busy", text = 10373 },
  [PlayerState.InTeam] = { icon = "Busy", text = 10372 },
  [PlayerState.Searching] = { icon = "Busy", text = 10025 },
  [PlayerState.Practising] = { icon = "Busy", text = 10374 },
  [PlayerState.InLobby] = { icon = "Free", text = 10215 },
}

function Lobby.ShowState(part, state)
  local shown = STATES[state] or STATES[PlayerState.Away]
  for _, icon in ipairs { "Away", "Busy", "Free" } do Part(part, icon).Active = icon == shown.icon end
  Say(Part(part, "Text"), Word(eStringTypeEnum.UI, shown.text))
end

-- Text ids of the tags that players choose for themselves. Tags count from 0.
Lobby.TAGS = { ANYTHING, FOR_FUN, TO_WIN, TO_LEARN }

-- Returns the nickname that the player has given to a friend, or else the friend's name.
function Lobby.FriendName(friend) return friend.nickname ~= "" and friend.nickname or friend.name end

-- Returns whether the player is looking for a match.
function Lobby.IsLooking() return Lobby.Player() and Lobby.Player().MatchStatus ~= 0 end

-- Returns why the player cannot open a room or watch a match now; nil when there is no reason.
function Lobby.WhyNotFree()
  local text = Lobby.IsLooking() and Lobby.TEXTS.LOOKS_ALREADY or Lobby.Team() and LEAVE_TEAM_FIRST
  return text and Word(eStringTypeEnum.UI, text) or nil
end

-- Returns whether a friend can be invited: not during a search for a match, when nobody can join.
function Lobby.CanInvite(friend) return friend.state == PlayerState.InLobby and not Lobby.IsLooking() end

-- Seconds after which a friend who has not answered can be invited again.
local INVITATION = 11

-- Times at which the player has invited friends who have not answered yet, by the ids of the friends.
local invited = {}

-- Id of the friend whom the player has invited last.
local last

-- Shows on a friend's button whether the friend has an invitation of the player. Friends who leave the lobby lose it.
function Lobby.ShowInvitation(key, friend)
  if friend.state ~= PlayerState.InLobby then invited[friend.id] = nil end
  local time = invited[friend.id]
  local isInvited = time ~= nil and Clock.RealTime < time + INVITATION
  Say(Part(key, "Text"), Word(eStringTypeEnum.UI, isInvited and INVITED or Lobby.TEXTS.INVITE))
  key:Get(KeyButton).IsLocked = isInvited
end

-- Ends the invitation to a friend; without an id, the last one, which the server may just have refused.
function Lobby.EndInvitation(id)
  id = id or last
  if not invited[id] then return end
  invited[id] = nil
  IntroUICtrl.OnRefreshLeftPanel()
  FriendCtrl.OnTeamChanged()
end

-- Invites a friend to the player's team or room. The friend's button is locked for a while and says that the invitation was sent.
function Lobby.Invite(friend, key)
  local time = Clock.RealTime
  NetManager.Ins:InviteFriendJoinTeam(friend.id)
  invited[friend.id], last = time, friend.id
  Lobby.ShowInvitation(key, friend)
  coroutine.wrap(function()
    WaitForSeconds(INVITATION)
    if invited[friend.id] == time then Lobby.EndInvitation(friend.id) end
  end)()
end

function Lobby.AskToBeFriends(id, name)
  NetManager.Ins:AddFriend(id)
  FriendModule.Instance:AddRequestedPlayerID(id)
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.IS_ASKED, Plain(name)))
end

-- Blocks a player. For a friend the player is asked first, since blocking ends the friendship.
function Lobby.Block(id, name)
  local function block() ProtoConst.SendAddBlacklist(id) end
  if not FriendModule.Instance:IsMyFriend(id) then return block() end
  Ask { title = BLOCK_TITLE, text = Word(eStringTypeEnum.UI, BLOCK_TEXT, Plain(name)), main = { Lobby.TEXTS.KEEP }, other = { Lobby.TEXTS.BLOCK, block } }
end

function Lobby.HasReward(mail) return not mail.m_received and (mail.m_gold > 0 or mail.m_ticket > 0 or #mail.m_Reward > 0) end

-- Returns whether a letter counts as new: it is unread, or its reward has not been taken.
function Lobby.IsNewMail(mail) return not mail.m_read or Lobby.HasReward(mail) end

function Lobby.NewMail()
  local module, new = MailModule.Instance, 0
  for _, list in ipairs { module.m_systemMailList, module.m_friendMailList } do
    for i = 0, #list - 1 do
      if Lobby.IsNewMail(list[i]) then new = new + 1 end
    end
  end
  return new
end

-- Returns the hero that the player has chosen for the next match.
function Lobby.Hero()
  local player = Lobby.Player()
  return player and player.heroID or hero
end

function Lobby.Choose(id)
  local player = Lobby.Player()
  hero = id
  if player then player:ChooseHero(id) end
end

-- Returns the player's skins and talents for a hero; nil before the player has signed in.
function Lobby.Growth(id)
  local player = Lobby.Player()
  return player and player:Growth(id)
end

-- Returns the skin that the player has chosen for a hero; 0 for the default skin.
function Lobby.OwnSkin(id)
  local own = Lobby.Growth(id)
  return own and own.UseSkinID or 0
end

-- Returns the row of a hero's skin; without a skin id, that of the default skin.
function Lobby.Skin(id, skinId)
  local skins, row = TableSkinScriptable.Get(), TableCharacterScriptable.Get():GetData(id)
  return skinId and skins:GetData(skinId) or row and skins:GetData(row.OriginalSkinID)
end

-- Returns the path of a picture that tables name as sheet_picture.
function Lobby.PictureOf(name) return (name:gsub("_", "/", 1)) end

-- Shows the face of a hero; without a skin id, in the default skin.
function Lobby.ShowFace(part, id, skinId)
  local skin = Lobby.Skin(id, skinId)
  DravUIUtility.SetImageFormAtlas(part, skin and skin.Avatar or UNKNOWN)
end

local looks

-- Shows a skin that the player has won or does not own, in place of the player's hero.
function Lobby.ShowLook(skin, isWon)
  Lobby.HideLook()
  DravUIManager.Ins:ControlModelOnUI(false)
  looks = SceneObject.Copy(Store.Load(SceneObject, "Prefabs/Singleton/SkinModels"), DravUIManager.Ins.ModelCamera.Placement)
  looks.Placement.Position, looks.Placement.Angles = Vec3.Zero, Vec3.Zero
  if isWon then DravUIUtility.CreateGainSkinModel(skin) else DravUIUtility.CreateSkinInfoModel(skin) end
end

function Lobby.HideLook()
  if Live(looks) then looks:DestroyNow() end
end

-- Position and angles of the camera that show the hero in the middle.
Lobby.PLACE, Lobby.ANGLES = Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0)

-- Shows a hero on the island, by default in the middle and in the skin that the player has chosen.
function Lobby.ShowHero(id, position, skin)
  local place = position or Lobby.PLACE
  Lobby.HideLook()
  DravUIManager.Ins:CreateUIModel(id, place, Lobby.ANGLES, true, skin or Lobby.OwnSkin(id))
  -- CreateUIModel may have moved the camera to its place for the home screen.
  DravUIManager.Ins:SetUIModelCam(place, Lobby.ANGLES)
end

function Lobby.NameOf(id)
  local row = TableCharacterDescriptionScriptable.Get():GetData(id)
  return row and Word(eStringTypeEnum.Hero, tonumber(row.FirstName)) or ""
end

-- Marks one of several buttons as chosen. "keys" has the buttons by id.
function Lobby.Mark(keys, chosen)
  for id, key in pairs(keys) do key:Get(KeyButton).IsChosen = id == chosen end
end

-- Marks the button of the chosen hero and moves the cursor to it.
function Lobby.MarkHero(cursor, keys, hero)
  Lobby.Mark(keys, hero)
  cursor:Get(UISelectHeroCursor):SetSelectGameObj(Part(keys[hero], "Avatar"))
end

-- Scrolls the list of a panel that has just opened to the button of the chosen hero. The buttons have no places before the first frame.
function Lobby.ScrollToHero(list, key)
  coroutine.wrap(function()
    WaitForSeconds(0)
    if Live(key) then list:Get(ScrollView):Reveal(key.Placement) end
  end)()
end

-- Returns the rows of all heroes that can be played.
function Lobby.Playable()
  local heroes = {}
  for _, hero in ipairs(RowsOf(TableCharacterScriptable)) do
    if hero.Type == PLAYABLE then heroes[#heroes + 1] = hero end
  end
  return heroes
end

-- Sums and maxima over many matches: text id and field in the client's battle log.
local SUMS = {
  { BEST_PLAYER, "mvpCount" }, { TAKEDOWNS, "k" }, { FALLS, "d" }, { ASSISTS, "a" },
  { MOST_TAKEDOWNS, "k_max" }, { MOST_DAMAGE, "max_damage" }, { MOST_HEALING, "max_cure" },
}

-- Returns the figures of a battle log as pairs of text id and value. A log of nil counts as no match.
function Lobby.SumsOf(log)
  local count = log and log.totalCount or 0
  -- The share of victories is rounded down, as on the leaderboards.
  local figures = { { MATCHES, Lobby.Number(count) }, { WON, count > 0 and math.floor(log.winCount * 100 / count) .. "%" or "–" } }
  for _, sum in ipairs(SUMS) do figures[#figures + 1] = { sum[1], Lobby.Number(log and log[sum[2]] or 0) } end
  return figures
end

-- Shows a list of figures, which are pairs of text id and value.
function Lobby.ShowFigures(rows, template, figures)
  Fill(rows, template, figures, function(row, figure)
    Say(Part(row, "Text"), Word(eStringTypeEnum.UI, figure[1]))
    Say(Part(row, "Value"), figure[2])
  end)
end

-- Adds a button for each hero that can be played. Returns the buttons by hero id, and the rows of the heroes.
function Lobby.AddHeroes(view, place, choose)
  local keys, heroes = {}, Lobby.Playable()
  Fill(view[place], "Ui/HeroKey", heroes, function(key, hero)
    keys[hero.ID] = key
    Lobby.ShowFace(Part(key, "Avatar"), hero.ID, Lobby.OwnSkin(hero.ID))
    Say(Part(key, "Text"), Lobby.NameOf(hero.ID))
    view.behaviour:AddClick(key, function() choose(hero.ID) end)
  end)
  return keys, heroes
end

local function addSkill(row, skill, slot)
  local text = TableSkillDescriptionScriptable.Get():GetData(skill.ID)
  DravUIUtility.SetImageFormAtlas(Part(row, "Icon"), skill.ButtonSprite)
  Say(Part(row, "Text"), text and Word(eStringTypeEnum.Skill, text.DisplayName) or skill.Name)
  Say(Part(row, "Note"), text and DravUIUtility.ReplaceSkillDetail(Word(eStringTypeEnum.Skill, text.Description), skill.ID) or "")
  Part(row, "Mouse").Active = slot == 1
  Part(row, "Cap").Active = slot > 1
  if slot > 1 then Say(Part(row, "Cap/Text"), KEYS[slot]) end
end

-- Shows the skills of a hero with the keys that use them, and returns them. These are the initial skills, not those that talents replace.
function Lobby.ShowSkills(rows, hero)
  local own, skills = TableCharacterBattleUIScriptable.Get():GetData(hero), {}
  for slot = 1, own and #KEYS or 0 do skills[slot] = TableSkillScriptable.Get():GetData(own["SkillID" .. slot - 1]) end
  Fill(rows, "Ui/SkillRow", skills, addSkill)
  return skills
end

-- Returns the name and description of a talent. Its text has the name in bold on the first line.
function Lobby.TalentText(talent)
  local name, text = Word(eStringTypeEnum.Skill, talent.TalentInfo):match("^<b>(.-)</b>%s*(.*)$")
  return name or "", text or ""
end

-- Icons of the kinds of money. Other kinds of rewards are ids of items in the bag.
local MONEY = { "Icon/Coin", "Icon/Ticket", "Icon/Star" }

function Lobby.IconOf(kind)
  local item = not MONEY[kind] and TableItemScriptable.Get():GetData(kind)
  return MONEY[kind] or item and item.Icon or "Icon/Gift"
end

-- Returns whether an item is a chest, which is opened on the panel Treasury.
function Lobby.IsChest(item) return item == 201 or item == 202 end

-- Fills a "Ui/RewardPlate" with a reward. A kind of nil hides the plate.
function Lobby.ShowReward(plate, kind, number)
  plate.Active = kind ~= nil
  if not kind then return end
  Show(Part(plate, "Icon"), Lobby.IconOf(kind))
  Say(Part(plate, "Text"), Lobby.Number(number))
end

-- Returns the rewards of a group in the reward table, as pairs of kind and amount.
function Lobby.RewardsOf(group)
  local rewards, rows = {}, TableRewardScriptable.Get()
  for key = group * 100, group * 100 + 99 do
    local row = rows:GetData(key)
    if row then rewards[#rewards + 1] = { row.Event, row.V1 } end
  end
  return rewards
end

-- Shows a progress as numbers and as a "Ui/Bar", which turns green when it is complete.
function Lobby.ShowProgress(row, done, all)
  local isDone = done >= all
  Say(Part(row, "Count"), Lobby.Number(done) .. "/" .. Lobby.Number(all))
  Part(row, "Bar"):Get(ProgressBar).Value = isDone and 1 or done / all
  Part(row, "Bar/Room/Filled"):Get(Image).Colour = Palette.Get(isDone and "grass" or "gold")
end

function Lobby.ShareAchievement(id) ShareSystem.Ins:ShowShareTips(ShareType.Achievement, id) end

local REWARDS = { "Rewards/First", "Rewards/Second", "Rewards/Third" }

-- Fills a "Ui/TaskRow" with a task, its progress and its rewards.
function Lobby.ShowTask(row, icon, title, text, done, all, rewards)
  Show(Part(row, "Icon"), icon)
  Say(Part(row, "Name"), title or "")
  Say(Part(row, "Note"), text or "")
  Lobby.ShowProgress(row, done, all)
  for i, place in ipairs(REWARDS) do
    local reward = rewards[i] or {}
    Lobby.ShowReward(Part(row, place), reward[1], reward[2])
  end
end

-- Functions that open the screens behind the tabs of tasks and rewards.
local SCREENS = {
  function() TaskCtrl.Open(1) end, function() TaskCtrl.Open(2) end,
  function() AchievementCtrl.Awake() end, function() RecruitCtrl.Awake() end,
}

function Lobby.TaskTabs(tabs, own)
  local group = tabs:Get(KeyGroup)
  group:SetQuietly(own - 1)
  group.OnChanged:Add(function(tab) SCREENS[tab + 1]() end)
end

-- Returns the player's tasks of one kind, daily (1) or unique (2), or all without a kind; finished tasks come first.
function Lobby.Tasks(sheet)
  local tasks = Lobby.List(sheet and TaskModule.Instance:GetTaskBySheetType(sheet) or TaskModule.Instance.m_TaskList)
  local function rank(task) return (Lobby.IsDone(task) and 0 or 1000) + task.m_sheetType * 100 + task.m_order end
  table.sort(tasks, function(a, b) return rank(a) < rank(b) or rank(a) == rank(b) and a.m_baseID < b.m_baseID end)
  return tasks
end

function Lobby.IsDone(task) return task.m_progress >= task.m_totalProgress end
