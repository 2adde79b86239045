-- Panel with the player's statistics for a hero, over all matches.
local panel, view = Panel("HeroStatistics", {
  back = "Canvas/Head/Back",
  about = "Canvas/About/Tabs/Own",
  talents = "Canvas/About/Tabs/Talents",
  looks = "Canvas/About/Tabs/Looks",
  name = "Canvas/About/Title",
  sums = "Canvas/About/Sums",
  medals = "Canvas/About/Medals",
})

-- Text ids.
local BEST_PLAYER, MOST_DAMAGE, TOUGHEST, MOST_TAKEDOWNS = 10780, 10781, 10782, 10783
local MOST_ASSISTS, FOR_THE_GOAL, MOST_HEALING, LEGENDARY = 10784, 10785, 10786, 10787

-- Icon and text id of each medal, in the order of their numbers.
local MEDALS = {
  { "Crown", BEST_PLAYER }, { "Aim", MOST_DAMAGE }, { "Shield", TOUGHEST }, { "Sword", MOST_TAKEDOWNS },
  { "Friends", MOST_ASSISTS }, { "Flag", FOR_THE_GOAL }, { "Heart", MOST_HEALING }, { "Star", LEGENDARY },
}

local hero = 1

local function addMedal(plate, medal, number)
  local count = AchievementModule.Instance.ExpressMedal[number - 1]
  Show(Part(plate, "Icon"), "Icon/" .. medal[1])
  Part(plate, "Icon"):Get(Image).Colour = Palette.Get(count > 0 and "gold" or "slate")
  Say(Part(plate, "Text"), Word(eStringTypeEnum.UI, medal[2]))
  Say(Part(plate, "Value"), tostring(count))
end

local function refresh()
  Lobby.ShowFigures(view.sums, "Ui/SmallFigure", Lobby.SumsOf(AchievementModule.Instance.HeroStatisticsInfo))
  Fill(view.medals, "Ui/MedalPlate", MEDALS, addMedal)
end

function panel.Show(id)
  hero = id
  panel.Awake()
end

function panel.OnFirstCreate()
  Say(view.name, Lobby.NameOf(hero))
  Lobby.ShowHero(hero)
  ProtoConst.SendHeroStatistics(hero)
end

function panel.clicks.about() HeroOverviewCtrl.Show(hero) end
function panel.clicks.talents() GeniusCtrl.Show(hero) end
function panel.clicks.looks() HeroIntroCtrl.Show(hero) end
function panel.clicks.back() HeroOverviewCtrl.Show(hero) end

panel.hears.ACHIEVEMENT_HERO_UPDATE = refresh
