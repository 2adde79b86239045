-- A chest opens: the client plays the show, from the answer of the server to the last card.
local panel, view = Panel("Treasury", {
  back = "Canvas/Button_Return",
  more = "Canvas/Button_OneMore",
})

local SMALL, LARGE = 201, 202

-- The panel that the chests were opened from. While the server is asked for what is in one, nothing leads on.
local origin, isAsked

-- The chest waits on the island. A large one is purple, as in the shop.
local function setUp(chest)
  isAsked = true
  TreasuryModule.Instance:SetUpTreasuryObj()
  if chest ~= LARGE then return end
  local box = TreasuryModule.Instance.GameObj_TreasuryBox
  Part(box, "Ani_Dy_TBox_Show_Scale/Body"):Get(MeshView).Colour = Colour.New(0.54, 0.31, 0.83)
  Part(box, "Ani_Dy_TBox_Show_Scale/Point002/Lid"):Get(MeshView).Colour = Colour.New(0.66, 0.42, 0.93)
end

-- It opens at once. The way back leads to the panel that is given, else to the bag.
function panel.Open(chest, from)
  origin = from or BagCtrl
  setUp(chest)
  ProtoConst.SendUseItem(chest, 1)
end

function panel.OnFirstCreate()
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  panel.OnRefreshButton()
end

local function count() return BagModule.Instance:GetTreasuryCount() end

-- Called by the client when the show is over.
function panel.OnRefreshButton()
  if not Live(view.object) then return end
  view.back.Active, view.more.Active = true, not isAsked
  Say(Part(view.more, "Text"), count() > 0 and Word(eStringTypeEnum.UI, 10741, count()) or Word(eStringTypeEnum.UI, 10745))
end

-- Before the cards turn, each is told what lies on it.
function panel.ShowCard(card, id)
  isAsked = false
  local row, front = TableItemScriptable.Get():GetData(id), Part(card, "Icon&Effect")
  Show(Part(front, "Picture"), row and row.Icon or "Icon/Gift")
  Say(Part(front, "Name"), row and Word(eStringTypeEnum.Item, row.ItemNameID) or "")
  Say(Part(front, "Text"), row and Word(eStringTypeEnum.Item, row.ItemInfoID) or "")
end

-- Opens the next chest, or shows the bag when none is left.
function panel.clicks.more()
  if count() == 0 then return BagCtrl.Awake() end
  TreasuryModule.Instance:DestroyTreasuryObj()
  -- The client opens the better ones first.
  setUp(BagModule.Instance.m_ContainerAll:GetBagItemByObjID(LARGE) and LARGE or SMALL)
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  BagModule.Instance:UseTreasuryItem()
end

-- Chests cost nothing to open: whoever has too few tickets for one in the shop goes on with their own.
function panel.OnClickBuyTick() panel.OnRefreshButton() end

function panel.clicks.back() (origin or BagCtrl).Awake() end

-- While the chest opens there is nothing to go back from.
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
