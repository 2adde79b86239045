-- In a match: what the player's hero can do.
local panel, view = Panel("HeroPopup", {
  panel = "Canvas/Panel",
  name = "Canvas/Panel/Title",
  skills = "Canvas/Panel/Skills",
  close = "Canvas/Panel/Close",
})

function panel.OnFirstCreate()
  local engine = LockstepManager.GetBattleEngine()
  local hero = engine and engine:GetFocusedCharacter()
  if not hero then return panel.Close() end
  Say(view.name, Lobby.NameOf(hero.CharacterID))
  Lobby.ShowSkills(view.skills, hero.CharacterID)
  MessageManager.DispatchMessage(MessageLocal.OpenInfoPanel)
end

-- Signs of a lesson stand there again.
function panel.OnDisable() MessageManager.DispatchMessage(MessageLocal.CloseInfoPanel) end

-- The key that opens it closes it too.
local open = panel.Awake
function panel.Awake() if Live(view.object) then panel.Close() else open() end end

function panel.clicks.close() panel.Close() end
