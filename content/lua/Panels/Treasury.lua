-- A chest opens: the client plays the show, from the answer of the server to the last card.
local panel, view = Panel("Treasury", { back = "Canvas/Button_Return", more = "Canvas/Button_OneMore" })

local chest = 0

-- The chest waits on the island, and opens.
function panel.Open(id)
  chest = id
  TreasuryModule.Instance:SetUpTreasuryObj()
  ProtoConst.SendUseItem(id, 1)
end

function panel.OnFirstCreate()
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  panel.OnRefreshButton()
end

local function count() return BagModule.Instance:GetTreasuryCount() end

-- The show is over, or has not begun.
function panel.OnRefreshButton()
  if not Live(view.object) then return end
  view.back.Active, view.more.Active = true, count() > 0
  Say(Part(view.more, "Text"), Word(eStringTypeEnum.UI, 10741, count()))
end

-- Before the cards turn, each is told what lies on it.
function panel.ShowCard(card, id)
  local row, front = TableItemScriptable.Get():GetData(id), Part(card, "Icon&Effect")
  Show(Part(front, "Picture"), row and row.Icon or "Icon/Gift")
  Say(Part(front, "Name"), row and Word(eStringTypeEnum.Item, row.ItemNameID) or "")
  Say(Part(front, "Text"), row and Word(eStringTypeEnum.Item, row.ItemInfoID) or "")
end

function panel.clicks.more()
  TreasuryModule.Instance:DestroyTreasuryObj()
  TreasuryModule.Instance:SetUpTreasuryObj()
  DravUIManager.Ins:SetUIModelCam(Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0))
  BagModule.Instance:UseTreasuryItem()
end

-- Chests cost nothing to open: whoever has too few tickets for one in the shop goes on with their own.
function panel.OnClickBuyTick() panel.OnRefreshButton() end

function panel.clicks.back() BagCtrl.Awake() end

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
