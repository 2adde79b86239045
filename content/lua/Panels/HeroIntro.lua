-- Panel of a hero's skins. The skin in the middle of the row is shown on the island.
local panel, view = Panel("HeroIntro", {
  back = "Canvas/Head/Back",
  about = "Canvas/About/Tabs/Own",
  talents = "Canvas/About/Tabs/Talents",
  results = "Canvas/About/Tabs/Results",
  name = "Canvas/About/Title",
  chests = "Canvas/About/Chests",
  panel = "Canvas/About",
  skins = "Canvas/About/Skins",
  cards = "Canvas/About/Skins/Middle/Content/GameObject",
  frame = "Canvas/About/Skins/Chosen",
})

-- Height of the panel, in canvas units, with the button that leads to the chests.
local HIGH = 476

-- Height of the panel, in canvas units, without the button that leads to the chests.
local LOW = 408

-- Camera position that shows the hero to the left of the panel, with room for a long weapon.
local PLACE = Vec3.New(2, 2.1, -9.1)

local hero = 1

-- Opens the panel for a hero. The client lists the skins of the player's chosen hero, so the choice is changed while the panel opens.
function panel.Show(id)
  local chosen = Lobby.Hero()
  hero = id
  Lobby.Choose(id)
  panel.Awake()
  Lobby.Choose(chosen)
end

-- Positions the row of skins, which the client scrolls so that the chosen skin is in the middle. While all skins fit, the row stays in place
-- instead and the frame moves to the chosen skin.
local function keepInPlace()
  local list, cards = view.skins:Get(ScrollRectList), view.cards.Placement
  local count, room = #cards.Children, view.skins.Placement.Rect.Width
  if count == 0 then return end
  local step = count > 1 and cards.Children[1].LocalPosition.X or 0
  local place, first = list.HorizontalPosition * count, (room - step * (count - 1)) / 2
  if first < step / 2 then first = math.max(math.min(room / 2 - place * step, step / 2), room - (count - 0.5) * step) end
  local shift = first + place * step - room / 2
  view.frame.Placement.AnchoredPosition = Vec2.New(shift, 0)
  cards.AnchoredPosition = Vec2.New(shift - list.Content.Rect.Width / 2, cards.AnchoredPosition.Y)
end

function panel.OnFirstCreate()
  Say(view.name, Lobby.NameOf(hero))
  Lobby.ShowHero(hero, PLACE)
  view.skins:Get(ScrollRectList).OnChanged:Add(keepInPlace)
end

-- Returns the skin that is in the middle of the row when the panel opens: the one that the hero wears.
function panel.GetCurSkinID() return Lobby.OwnSkin(hero) end

-- Shows the skin that the player looks at. Skins have no price: those that the player does not own come from chests, and can only be viewed.
function panel.TryInitSkinPrice(skin)
  if not Live(view.object) then return end
  -- On narrow screens the client has moved the camera to its place for the home screen, where the panel would cover a long weapon.
  DravUIManager.Ins:SetUIModelCam(PLACE, Lobby.ANGLES)
  -- Players who have not signed in own nothing, and have no chests: they can look at everything.
  local player = Lobby.Player()
  local isMissing = player ~= nil and not player.IsGuest and not player:HaveSkinByID(skin, hero)
  -- Bag and shop lead to the home screen, and that would open without leaving the result of a match.
  local leadsToChests = isMissing and not Lobby.IsAtResult()
  view.chests.Active = leadsToChests
  if isMissing then Lobby.ShowLook(skin, false) else Lobby.HideLook() end
  SetHeight(view.panel, leadsToChests and HIGH or LOW)
end

function panel.OnDisable() Lobby.HideLook() end

-- Shows on the cards which skin the hero wears.
function panel.Renew()
  for _, card in ipairs(Lobby.List(view.cards.Placement.Children)) do card.Object:Get(SkinShowItem):InitUIInfo() end
end

function panel.PlaySkinSound(skin)
  local row = TableSkinScriptable.Get():GetData(skin)
  if row and row.MoveAudioEvent ~= "" then SoundPlayer.Once(row.MoveAudioEvent) end
end

function panel.clicks.about() HeroOverviewCtrl.Show(hero) end
function panel.clicks.talents() GeniusCtrl.Show(hero) end
function panel.clicks.results() HeroStatisticsCtrl.Show(hero) end
function panel.clicks.chests() (BagModule.Instance:GetTreasuryCount() > 0 and BagCtrl or MallCtrl).Awake() end
function panel.clicks.back() HeroOverviewCtrl.Show(hero) end
