-- Panel of the player's letters, with the text of the chosen one.
local panel, view = Panel("Mail", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Letters",
  tabs = "Canvas/Letters/Tabs",
  list = "Canvas/Letters/List",
  none = "Canvas/Letters/None",
  all = "Canvas/Letters/All",
  letter = "Canvas/Letter",
  title = "Canvas/Letter/Title",
  note = "Canvas/Letter/Note",
  text = "Canvas/Letter/View/Text",
  reward = "Canvas/Letter/Reward",
  take = "Canvas/Letter/Keys/Take",
  bin = "Canvas/Letter/Keys/Delete",
})

-- Text id.
local TIME_LEFT = 10249

local NEWS = 0

-- Number of a letter's rewards that fit at full width beside the button to take them.
local MOST_WIDE = 4

-- Width of each reward, in canvas units, in a letter with more than MOST_WIDE rewards.
local NARROW = 98

-- Id of gold in the table of items.
local GOLD = 1

-- Id of tickets in the table of items.
local TICKETS = 2

-- Greatest length of a letter's title in the list, in characters; longer ones are cut off.
local MOST_LETTERS = 30

local shown, open = NEWS, nil
local show

-- True while the rewards of all letters are taken: each reply sends the request for the next letter.
local takesAll = false

local function letters()
  local module = MailModule.Instance
  return shown == NEWS and module.m_systemMailList or module.m_friendMailList
end

-- Returns the day of a letter in the player's time zone, in the form of the match history, such as 5-3.
local function dayOf(mail)
  local date = os.date("*t", mail.m_Create_Intime)
  return date.month .. "-" .. date.day
end

-- Returns the rewards of a letter, money and items, as pairs of kind and amount.
local function rewardsOf(mail)
  local rewards = {}
  if mail.m_gold > 0 then rewards[1] = { GOLD, mail.m_gold } end
  if mail.m_ticket > 0 then rewards[#rewards + 1] = { TICKETS, mail.m_ticket } end
  for _, item in ipairs(Lobby.List(mail.m_Reward)) do rewards[#rewards + 1] = { item.Key, item.Value } end
  return rewards
end

-- Returns the time that is left to read a letter, such as "2d 3h", or "< 1h" in its last hour.
local function timeLeft(mail) return (mail.m_surplus_time:gsub("(%a)(%d)", "%1 %2"):gsub("^0", "< 1")) end

-- Shows the chosen letter. Letters from friends are shown without markup; those from the publisher may have links and a picture.
local function showLetter()
  view.letter.Active = open ~= nil
  if not open then return end
  local isNews = shown == NEWS
  Say(view.title, open.m_title)
  Say(view.note, (isNews and "" or open.m_senderName .. "  ·  ") .. dayOf(open) .. "  ·  " .. Word(eStringTypeEnum.UI, TIME_LEFT, timeLeft(open)))
  view.text:Get(EmojiText).HasMarkup = isNews
  -- A text that begins with "MailImage" would be shown as a picture, so a friend's letter gets a space before that.
  Say(view.text, isNews and open.m_content or Plain(open.m_content):gsub("^MailImage", " %0"))
  local rewards = Lobby.HasReward(open) and rewardsOf(open) or {}
  Fill(view.reward, "Ui/Money", rewards, function(plate, reward)
    Lobby.ShowReward(plate, reward[1], reward[2])
    if #rewards > MOST_WIDE then SetWidth(plate, NARROW) end
  end)
  view.take.Active, view.bin.Active = Lobby.HasReward(open), not Lobby.HasReward(open)
  view.text:Get(MailScrollText):FitMailText()
end

local function fill(row, mail)
  Say(Part(row, "Text"), DravUIUtility.Shortened(mail.m_title, MOST_LETTERS))
  Say(Part(row, "Note"), shown == NEWS and dayOf(mail) or mail.m_senderName .. "  ·  " .. dayOf(mail))
  Part(row, "New").Active = Lobby.IsNewMail(mail)
  row:Get(KeyButton).IsChosen = mail == open
end

local function refresh()
  view.none.Active = #letters() == 0 and Lobby.Knows("GET_MAIL_LIST")
  view.all.Active = shown == NEWS and MailModule.Instance:IsAllMailAttachment()
  show(letters(), true)
end

local function read(mail)
  if mail ~= open then Pointers.Renew(view.letter) end
  open = mail
  if mail and not mail.m_read then ProtoConst.SendReadMail(mail.m_mailID) end
  showLetter()
  refresh()
end

-- Opens the latest letter.
local function readLast()
  local all = letters()
  read(#all > 0 and all[#all - 1] or nil)
end

function panel.OnFirstCreate()
  shown, open, takesAll = NEWS, nil, false
  show = Rows(view, "list", "Ui/MailRow", fill, { [""] = read })
  view.tabs:Get(KeyGroup).OnChanged:Add(function(tab)
    shown = tab
    ToTop(view.list)
    readLast()
  end)
  readLast()
end

local function takeNext()
  takesAll = MailModule.Instance:IsAllMailAttachment()
  if takesAll then MailModule.Instance:SendGetAllMailAttachment() end
end

function panel.clicks.all() takeNext() end
function panel.clicks.take() ProtoConst.SendMailAttachment(open.m_mailID) end
function panel.clicks.bin() ProtoConst.SendDelMail(open.m_mailID) end
function panel.clicks.back() IntroUICtrl.Awake() end

-- Called when a reward has been taken.
function panel.GetMailAttachment(mail)
  if not Live(view.object) then return end
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.YOURS))
  if mail == open then showLetter() end
  if not takesAll then return end
  coroutine.wrap(function()
    WaitForFrameEnd()
    takeNext()
  end)()
end

-- Called before the open letter is deleted. Opens the next one in the list, or the one before the last, so that the player can go on from there.
function panel.DelMail()
  if not Live(view.object) then return end
  local all = letters()
  for i = 0, #all - 1 do
    if all[i] == open then return read(i > 0 and all[i - 1] or #all > 1 and all[1] or nil) end
  end
end

-- After a lost connection, the server sends all letters again: the open one is another object then, or is gone.
function panel.hears.MAIL_UPDATE()
  local known
  for _, mail in ipairs(Lobby.List(letters())) do
    if open and mail.m_mailID == open.m_mailID then known = mail end
  end
  if not known then return readLast() end
  if known ~= open then
    open = known
    showLetter()
  end
  refresh()
end
