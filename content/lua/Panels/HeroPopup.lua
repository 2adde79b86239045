-- In a match: what the player's hero can do.
local panel, view = Panel("HeroPopup", { panel = "Canvas/Panel", name = "Canvas/Panel/Title", skills = "Canvas/Panel/Skills", close = "Canvas/Panel/Close" })

function panel.OnFirstCreate()
  local engine = LockstepManager.GetBattleEngine()
  local hero = engine and engine:GetFocusedCharacter()
  if not hero then return panel.Close() end
  Say(view.name, Lobby.NameOf(hero.CharacterID))
  Lobby.ShowSkills(view.skills, hero.CharacterID)
end

function panel.clicks.close() panel.Close() end
