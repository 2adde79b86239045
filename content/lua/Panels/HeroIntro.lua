-- The looks of a hero: the one in the middle of the row stands on the island.
local panel, view = Panel("HeroIntro", {
  back = "Canvas/Head/Back", about = "Canvas/About/Tabs/Own", talents = "Canvas/About/Tabs/Talents", results = "Canvas/About/Tabs/Results", name = "Canvas/About/Title", chests = "Canvas/About/Chests",
})

local hero = 1

-- The row shows the looks of the player's hero: for as long as it is filled, that is the one who is looked at.
function panel.Show(id)
  local chosen = Lobby.Hero()
  hero = id
  Lobby.Choose(id)
  panel.Awake()
  Lobby.Choose(chosen)
end

function panel.OnFirstCreate()
  Say(view.name, Lobby.NameOf(hero))
  Lobby.ShowHero(hero)
end

-- Stands in the middle at first.
function panel.GetCurSkinID()
  local own = Lobby.Growth(hero)
  return own and own.UseSkinID or 0
end

-- Looks have no price: those that are not owned lie in chests.
function panel.TryInitSkinPrice(skin)
  if Live(view.object) then view.chests.Active = Lobby.Player() ~= nil and not Lobby.Player():HaveSkinByID(skin, hero) end
end

function panel.PlaySkinSound(skin)
  local row = TableSkinScriptable.Get():GetData(skin)
  if row and row.MoveAudioEvent ~= "" then SoundPlayer.Once(row.MoveAudioEvent) end
end

function panel.clicks.about() HeroOverviewCtrl.Show(hero) end
function panel.clicks.talents() GeniusCtrl.Show(hero) end
function panel.clicks.results() HeroStatisticsCtrl.Show(hero) end
function panel.clicks.chests() BagCtrl.Awake() end
function panel.clicks.back() HeroOverviewCtrl.Show(hero) end
