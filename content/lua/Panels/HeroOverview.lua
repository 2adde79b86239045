-- Panel of all heroes, with the skills of the chosen one.
local panel, view = Panel("HeroOverview", {
  back = "Canvas/Head/Back",
  cursor = "Canvas/Cursor",
  count = "Canvas/Heroes/Title",
  list = "Canvas/Heroes/List",
  heroes = "Canvas/Heroes/List/Keys",
  name = "Canvas/About/Title",
  health = "Canvas/About/Health",
  speed = "Canvas/About/Speed",
  reach = "Canvas/About/Reach",
  skills = "Canvas/About/Skills",
  talents = "Canvas/About/Tabs/Talents",
  looks = "Canvas/About/Tabs/Looks",
  results = "Canvas/About/Tabs/Results",
  choose = "Canvas/About/Choose",
  chooseText = "Canvas/About/Choose/Text",
})

-- Text ids.
local CHOOSE_HERO, HERO_COUNT = 10043, 10044

-- Health of a hero for which the health bar is full.
local MOST_HEALTH = 1600

-- Walking speed, in units a second, for which a hero's speed bar is full.
local MOST_SPEED = 6

-- Range of a hero's weapon, in units of the world, for which the range bar is full.
local MOST_REACH = 16

local keys, shown, next = {}, 1, nil

local function setValue(row, value, most)
  Part(row, "Bar"):Get(ProgressBar).Value = value / most
  Say(Part(row, "Value"), Lobby.Number(string.format("%g", math.floor(value * 10 + 0.5) / 10)))
end

local function show(id)
  shown = id
  Lobby.MarkHero(view.cursor, keys, id)
  local hero = TableCharacterScriptable.Get():GetData(id)
  Say(view.name, Lobby.NameOf(id))
  Say(view.chooseText, Word(eStringTypeEnum.UI, CHOOSE_HERO, Lobby.NameOf(id)))
  setValue(view.health, hero.HPMax, MOST_HEALTH)
  setValue(view.speed, hero.MoveSpeed, MOST_SPEED)
  local skills = Lobby.ShowSkills(view.skills, id)
  setValue(view.reach, skills[1] and skills[1].AimMaxLimit or 0, MOST_REACH)
  Lobby.ShowHero(id)
end

function panel.OnFirstCreate()
  local heroes
  keys, heroes = Lobby.AddHeroes(view, "heroes", show)
  for _, key in pairs(keys) do key:Add("LuaEvent_LongPress").luaFunc = "HeroOverviewCtrl.Hold" end
  Say(view.count, Word(eStringTypeEnum.UI, HERO_COUNT, #heroes))
  show(next or Lobby.Hero())
  Lobby.ScrollToHero(view.list, keys[shown])
  next = nil
end

-- Opens the skins of the hero whose button is held down.
function panel.Hold(place)
  for id, key in pairs(keys) do
    if key.Serial == place.Object.Serial then HeroIntroCtrl.Show(id) end
  end
end

-- Opens the panel with a given hero, for a player who returns from the hero's talents or skins.
function panel.Show(id)
  next = id
  panel.Awake()
end

-- At the result of a match, this also starts the next one. Goes back before that, since the server may refuse it: the player is then at the result of the
-- last match.
function panel.clicks.choose()
  local startsMatch = Lobby.IsAtResult()
  Lobby.Choose(shown)
  panel.clicks.back()
  if startsMatch then ProcessDebugLevel.PlayAs(shown) end
end

function panel.clicks.talents() GeniusCtrl.Show(shown) end
function panel.clicks.looks() HeroIntroCtrl.Show(shown) end
function panel.clicks.results() HeroStatisticsCtrl.Show(shown) end
function panel.clicks.back() (Lobby.IsAtResult() and FinishCtrl or IntroUICtrl).Awake() end
