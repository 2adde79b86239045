-- Panel on which a chest opens. The client plays the whole animation, from the server's reply to the last card.
local panel, view = Panel("Treasury", {
  back = "Canvas/Button_Return",
  more = "Canvas/Button_OneMore",
})

-- Text ids.
local OPEN_ONE, TO_THE_BAG = 10741, 10745

local SMALL, LARGE = 201, 202

-- Seconds to wait for the server's reply, which a lost connection may have cost.
local PATIENCE = 6

-- The panel from which the chest was opened.
local origin

-- True while the server's reply is pending. No further chest can be opened meanwhile.
local isAsked

-- Game time at which the last chest was placed, in seconds. Real time leaps in a long frame, after which the reply may still be unread.
local askedAt

-- Places a chest on the island. Large ones are purple, as in the shop.
local function setUp(chest)
  isAsked, askedAt = true, Clock.GameTime
  TreasuryModule.Instance:SetUpTreasuryObj()
  if chest ~= LARGE then return end
  local box = TreasuryModule.Instance.GameObj_TreasuryBox
  Part(box, "Ani_Dy_TBox_Show_Scale/Body"):Get(MeshView).Colour = Colour.New(0.54, 0.31, 0.83)
  Part(box, "Ani_Dy_TBox_Show_Scale/Point002/Lid"):Get(MeshView).Colour = Colour.New(0.66, 0.42, 0.93)
end

-- Opens a chest at once. "from" is the panel to return to; without it, the bag.
function panel.Open(chest, from)
  origin = from or BagCtrl
  setUp(chest)
  ProtoConst.SendUseItem(chest, 1)
end

-- Leaves a chest that would stay closed for ever. The bag shows the chest, or what it held.
local function giveUp()
  if isAsked and Clock.GameTime - askedAt > PATIENCE then panel.clicks.back() end
end

function panel.OnFirstCreate()
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  panel.OnRefreshButton()
  Repeat(view, 0.5, giveUp)
end

local function count() return BagModule.Instance:GetTreasuryCount() end

-- Shows the buttons to go back and to open the next chest. Called by the client when the chest's animation is over.
function panel.OnRefreshButton()
  if not Live(view.object) then return end
  view.back.Active, view.more.Active = true, not isAsked
  Say(Part(view.more, "Text"), count() > 0 and Word(eStringTypeEnum.UI, OPEN_ONE, Lobby.Number(count())) or Word(eStringTypeEnum.UI, TO_THE_BAG))
end

-- Fills a card of the chest with an item before the card is turned over.
function panel.ShowCard(card, id)
  isAsked = false
  local row, front = TableItemScriptable.Get():GetData(id), Part(card, "Icon&Effect")
  Show(Part(front, "Picture"), row and row.Icon or "Icon/Gift")
  Say(Part(front, "Name"), row and Word(eStringTypeEnum.Item, row.ItemNameID) or "")
  Say(Part(front, "Text"), row and Word(eStringTypeEnum.Item, row.ItemInfoID) or "")
end

-- Opens the next chest, or the bag when no chest is left.
function panel.clicks.more()
  if count() == 0 then return BagCtrl.Awake() end
  TreasuryModule.Instance:DestroyTreasuryObj()
  -- The client opens large chests first.
  setUp(BagModule.Instance.m_ContainerAll:GetBagItemByObjID(LARGE) and LARGE or SMALL)
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  BagModule.Instance:UseTreasuryItem()
end

-- Called when the player has too few tickets to buy a chest. The buttons stay, since opening owned chests costs nothing.
function panel.OnClickBuyTick() panel.OnRefreshButton() end

function panel.clicks.back() (origin or BagCtrl).Awake() end

-- Escape goes back, but does nothing while the chest opens.
local back = panel.Back
function panel.Back()
  back()
  return true
end

function panel.OnDisable() TreasuryModule.Instance:DestroyTreasuryObj() end

panel.hears.BAG_UPDATE = function()
  local show = view.object:Get(TreasuryPerformance)
  if not (show and show.IsPlaying) then panel.OnRefreshButton() end
end
