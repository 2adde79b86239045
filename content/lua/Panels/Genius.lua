-- Panel of a hero's talents, kept on several sheets. A sheet has one talent of each column, to use in matches.
local panel, view = Panel("Genius", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Panel",
  note = "Canvas/Panel/Note",
  tabs = "Canvas/Panel/Tabs",
  board = "Canvas/Panel/Board",
  icon = "Canvas/Panel/About/Icon",
  name = "Canvas/Panel/About/Name",
  text = "Canvas/Panel/About/Text",
  use = "Canvas/Panel/Use",
})

-- Text ids.
local HERO_AND_TALENTS, OPENS_AT_LEVEL, USE_SHEET, SHEET_IN_USE = 10706, 10710, 10707, 10708

local TALENTS, PLACES = 12, 3

local hero, sheet, pointed = 1, 1, 1

local function row(number) return TableTalentNewScriptable.Get():GetData(hero * 100 + number) end

-- "column" returns the column of a talent, "isOpen" whether the hero has the level for the talent.
local function column(number) return math.floor((number - 1) / PLACES) + 1 end
local function isOpen(number) return Lobby.Growth(hero) ~= nil and Lobby.Growth(hero).GeniusList[number - 1] > 0 end

-- Returns the four talents of the shown sheet; 0 for an empty place.
local function talents()
  local own, list = Lobby.Growth(hero), {}
  local kept = own and own:GeniusSchemeDicContainKey(sheet) and own.GeniusSchemeDic:get_Item(sheet)
  for i = 1, 4 do list[i] = kept and kept[i - 1] or 0 end
  return list
end

local function about(number)
  pointed = number
  local talent = row(number)
  if not talent then return end
  local name, text = Lobby.TalentText(talent)
  DravUIUtility.SetImageFormAtlas(view.icon, talent.TalentIcon)
  Say(view.name, name)
  Say(view.text, isOpen(number) and text or text .. " " .. Word(eStringTypeEnum.UI, OPENS_AT_LEVEL, talent.CharacterLevel))
end

local function refresh()
  local own, chosen, open = Lobby.Growth(hero), talents(), 0
  for i = 1, TALENTS do
    local key, talent = Part(view.board, "Item_Button" .. i), row(i)
    key.Active = talent ~= nil
    if talent then
      DravUIUtility.SetImageFormAtlas(Part(key, "Picture"), talent.TalentIcon)
      key:Get(KeyButton).IsChosen = chosen[column(i)] == talent.ID
      Part(key, "Lock").Active = not isOpen(i)
      Part(key, "Frame").Active = i == pointed
    end
    if isOpen(i) then open = open + 1 end
  end
  Say(view.note, Word(eStringTypeEnum.UI, HERO_AND_TALENTS, Lobby.NameOf(hero), own and own.Level or 1, open))
  local isUsed = own ~= nil and own.UseGeniusScheme == sheet
  view.use:Get(KeyButton).IsLocked = isUsed or own == nil
  Say(Part(view.use, "Text"), Word(eStringTypeEnum.UI, isUsed and SHEET_IN_USE or USE_SHEET))
  about(pointed)
  view.board:Get(UIGeniusPanel):SetPosition(hero)
end

-- Selects a talent. One that the hero has unlocked replaces the talent of its column on the sheet.
local function press(number)
  pointed = number
  local list, talent = talents(), row(number)
  if talent and isOpen(number) and list[column(number)] ~= talent.ID then
    list[column(number)] = talent.ID
    ProtoConst.SendSaveTalentSheet(hero, sheet, list)
  end
  refresh()
end

function panel.Show(id)
  hero = id
  panel.Awake()
end

function panel.OnFirstCreate()
  local own = Lobby.Growth(hero)
  sheet, pointed = own and own.UseGeniusScheme or 1, 1
  for i = 1, TALENTS do view.behaviour:AddClick(Part(view.board, "Item_Button" .. i), function() press(i) end) end
  local tabs = view.tabs:Get(KeyGroup)
  tabs:SetQuietly(sheet - 1)
  tabs.OnChanged:Add(function(tab)
    sheet = tab + 1
    refresh()
  end)
  refresh()
  Lobby.ShowHero(hero, Vec3.New(2, 2.05, -9))
end

-- Returns whether the line between two talents is drawn in blue: when the hero has unlocked both.
function panel.CheckCondition(_, from, to) return isOpen(from) and isOpen(to) end

panel.Renew = refresh

-- Called when the server has saved a talent sheet.
function panel.RefreshGeniusSheetPanel()
  if Live(view.object) then refresh() end
end

function panel.clicks.use()
  Lobby.Player():UseTalentSheet(hero, sheet)
  refresh()
end

function panel.clicks.back() HeroOverviewCtrl.Show(hero) end
