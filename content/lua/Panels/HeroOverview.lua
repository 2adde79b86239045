-- All heroes, and what the chosen one can do.
local panel, view = Panel("HeroOverview", {
  back = "Canvas/Head/Back", count = "Canvas/Heroes/Title", heroes = "Canvas/Heroes/List/Keys", name = "Canvas/About/Title",
  health = "Canvas/About/Health", speed = "Canvas/About/Speed", reach = "Canvas/About/Reach", skills = "Canvas/About/Skills",
  choose = "Canvas/About/Choose", chooseText = "Canvas/About/Choose/Text",
})

local PLAYABLE, KEYS = 1, { nil, "Q", "E", "R" }
-- What a full bar stands for.
local MOST_HEALTH, MOST_SPEED, MOST_REACH = 1600, 6, 16

local keys, shown = {}, 1

local function setValue(row, value, most)
  Part(row, "Bar"):Get(ProgressBar).Value = value / most
  Say(Part(row, "Value"), string.format("%g", math.floor(value * 10 + 0.5) / 10))
end

local function skillsOf(hero)
  local skills = {}
  for _, skill in ipairs(RowsOf(TableSkillScriptable)) do
    if skill.CharacterID == hero and skill.Slot >= 1 and skill.Slot <= #KEYS then skills[skill.Slot] = skill end
  end
  return skills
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

local function show(id)
  shown = id
  for other, key in pairs(keys) do key:Get(KeyButton).IsChosen = other == id end
  local hero, skills = TableCharacterScriptable.Get():GetData(id), skillsOf(id)
  Say(view.name, Lobby.NameOf(id))
  Say(view.chooseText, Word(eStringTypeEnum.UI, 10043, Lobby.NameOf(id)))
  setValue(view.health, hero.HPMax, MOST_HEALTH)
  setValue(view.speed, hero.MoveSpeed, MOST_SPEED)
  setValue(view.reach, skills[1] and skills[1].AimMaxLimit or 0, MOST_REACH)
  Fill(view.skills, "Ui/SkillRow", skills, addSkill)
  Lobby.ShowHero(id)
end

function panel.OnFirstCreate()
  keys = {}
  local heroes = {}
  for _, hero in ipairs(RowsOf(TableCharacterScriptable)) do
    if hero.Type == PLAYABLE then heroes[#heroes + 1] = hero end
  end
  Say(view.count, Word(eStringTypeEnum.UI, 10044, #heroes))
  Fill(view.heroes, "Ui/HeroKey", heroes, function(key, hero)
    keys[hero.ID] = key
    Lobby.ShowFace(Part(key, "Avatar"), hero.ID)
    Say(Part(key, "Text"), Lobby.NameOf(hero.ID))
    view.behaviour:AddClick(key, function() show(hero.ID) end)
  end)
  show(Lobby.Hero())
end

function panel.clicks.choose()
  Lobby.Choose(shown)
  IntroUICtrl.Awake()
end

function panel.clicks.back() IntroUICtrl.Awake() end
