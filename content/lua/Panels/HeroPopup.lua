-- Panel during a match with the skills of the player's hero. Viewers of a match also choose here which hero to follow.
local panel, view = Panel("HeroPopup", {
  panel = "Canvas/Panel",
  name = "Canvas/Panel/Title",
  skills = "Canvas/Panel/Skills",
  heroes = "Canvas/Panel/Heroes",
  faces = "Canvas/Panel/Heroes/Faces",
  close = "Canvas/Panel/Close",
})

-- Height of the panel without skills, and the height that each skill adds, in canvas units.
local BARE, SKILL = 64, 94

local function show(hero)
  Say(view.name, Lobby.NameOf(hero.CharacterID))
  local skills = Lobby.ShowSkills(view.skills, hero.CharacterID)
  SetHeight(view.panel, BARE + SKILL * #skills)
end

-- Height, in canvas units, of the frame around the faces of the heroes that a viewer can follow.
local FRAME = 64

-- Height of a row of heroes' faces, in canvas units.
local ROW = 94
local ROW_LENGTH = 3

-- Seconds between two updates of the heroes on offer: the followed one changes by itself when it has fallen for good.
local NEWS = 0.5

-- Offers the heroes of a watched match, each in the colour of its camp. Those who have fallen for good are locked.
local function offer(engine)
  local heroes, keys, followed = {}, {}, engine.MyPlayerIndex
  for i = 0, engine.MaxPlayerCount - 1 do heroes[#heroes + 1] = engine:GetPlayerCharacter(i) end
  local function repaint()
    for i, hero in ipairs(heroes) do
      local key = keys[i]:Get(KeyButton)
      key.Colour, key.IsChosen, key.IsLocked = SideColours.Of(hero), hero.IsMainChar, engine:IsOut(hero.PlayerIndex)
    end
    if engine.MyPlayerIndex == followed then return end
    followed = engine.MyPlayerIndex
    show(engine:GetFocusedCharacter())
  end
  SetHeight(view.heroes, FRAME + ROW * math.ceil(#heroes / ROW_LENGTH))
  Fill(view.faces, "Ui/FaceKey", heroes, function(key, hero, i)
    keys[i] = key
    DravUIUtility.SetImageFormAtlas(Part(key, "Avatar"), hero.Info.Avatar)
    view.behaviour:AddClick(key, function()
      BattleEvents.InBattleMainPlayerSwitch:Trigger(hero.PlayerIndex)
      repaint()
    end)
  end)
  Repeat(view, NEWS, repaint)
end

function panel.OnFirstCreate()
  local engine = LockstepManager.GetBattleEngine()
  local hero = engine and engine:GetFocusedCharacter()
  if not hero then return panel.Close() end
  show(hero)
  view.heroes.Active = engine.Type == LevelType.Watching
  if view.heroes.Active then offer(engine) end
  MessageManager.DispatchMessage(MessageLocal.OpenInfoPanel)
end

-- Tells lessons that the panel has closed, since they hide their signs while it is open.
function panel.OnDisable() MessageManager.DispatchMessage(MessageLocal.CloseInfoPanel) end

-- Opens the panel, or closes it when it is open: both are on the same key.
local open = panel.Awake
function panel.Awake() if Live(view.object) then panel.Close() else open() end end

function panel.clicks.close() panel.Close() end
