-- Panel of the player's items, to use or sell them.
local panel, view = Panel("Bag", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Things",
  tabs = "Canvas/Things/Tabs",
  things = "Canvas/Things/List/Keys",
  none = "Canvas/Things/None",
  shop = "Canvas/Things/None/Play",
  about = "Canvas/About",
  picture = "Canvas/About/Picture",
  name = "Canvas/About/Name",
  text = "Canvas/About/Text",
  sell = "Canvas/About/Sell",
  useAll = "Canvas/About/UseAll",
  use = "Canvas/About/Use",
})

-- Text ids.
local OPEN, OPEN_ALL, READ, READ_ALL = 10735, 10736, 10742, 10743
local SELL, GAINED = 10737, 10738

-- Parts of the bag behind the three tabs: everything, gifts, books.
local PARTS = { 0, 3, 4 }

-- Item type of books, which give experience.
local BOOK = 6

-- Width of the list of items, in canvas units, while the details of the chosen item are shown beside it.
local HALF = 568

-- Width of the list of items, in canvas units, when no details are shown.
local WHOLE = 880

local tab, chosen, keys = 0, nil, {}
local opensChest

local function rowOf(item) return TableItemScriptable.Get():GetData(item.m_objID) end

local function showChosen()
  local row = chosen and rowOf(chosen)
  view.about.Active = row ~= nil
  if not row then return end
  local count, isChest = chosen.m_stackCount, Lobby.IsChest(row.ID)
  Show(view.picture, row.Icon)
  Say(view.name, Word(eStringTypeEnum.Item, row.ItemNameID))
  Say(view.text, Word(eStringTypeEnum.Item, row.ItemInfoID))
  view.sell.Active, view.useAll.Active = row.Price > 0, not isChest and count > 1
  Say(Part(view.sell, "Text"), Word(eStringTypeEnum.UI, SELL, row.Price))
  local isRead = row.Type == BOOK
  Say(Part(view.useAll, "Text"), Word(eStringTypeEnum.UI, isRead and READ_ALL or OPEN_ALL, count))
  Say(Part(view.use, "Text"), Word(eStringTypeEnum.UI, isRead and READ or OPEN))
end

local function choose(item)
  local id = item and item.m_objID
  if not chosen or chosen.m_objID ~= id then Pointers.Renew(view.about) end
  chosen = item
  Lobby.Mark(keys, id)
  showChosen()
end

local function refresh()
  local items, kept = {}, nil
  for _, item in ipairs(Lobby.List(BagModule.Instance:GetContainerBySelectType(PARTS[tab + 1]).m_useableList)) do
    if item.m_stackCount > 0 and rowOf(item) then items[#items + 1] = item end
  end
  keys = {}
  Fill(view.things, "Ui/ThingKey", items, function(key, item)
    keys[item.m_objID] = key
    Show(Part(key, "Picture"), rowOf(item).Icon)
    Say(Part(key, "Count/Text"), Lobby.Number(item.m_stackCount))
    view.behaviour:AddClick(key, function() choose(item) end)
    if chosen and item.m_objID == chosen.m_objID then kept = item end
  end)
  view.none.Active = #items == 0 and Lobby.Knows("GET_BAG")
  SetWidth(view.panel, #items == 0 and WHOLE or HALF)
  choose(kept or items[1])
end

function panel.OnFirstCreate()
  tab, chosen, opensChest = 0, nil, false
  view.tabs:Get(KeyGroup).OnChanged:Add(function(number)
    tab = number
    refresh()
  end)
  ProtoConst.SendGetBag()
  refresh()
end

-- Uses the chosen item. Chests open on a panel of their own, which shows their content.
function panel.clicks.use()
  opensChest = Lobby.IsChest(chosen.m_objID)
  if opensChest then TreasuryCtrl.Open(chosen.m_objID) else ProtoConst.SendUseItem(chosen.m_objID, 1) end
end

function panel.clicks.useAll() ProtoConst.SendUseItem(chosen.m_objID, chosen.m_stackCount) end
function panel.clicks.sell() ProtoConst.SendSellItem(chosen.m_objID, 1) end
function panel.clicks.shop() MallCtrl.Awake() end
function panel.clicks.back() IntroUICtrl.Awake() end

panel.hears.BAG_UPDATE = refresh

-- Shows what a used item has given. For chests the panel Treasury does that.
function panel.hears.TREASURY_USE(news)
  local row = TableItemScriptable.Get():GetData(news:GetParam(0))
  if row and not opensChest then SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, GAINED, Word(eStringTypeEnum.Item, row.ItemNameID), Lobby.Number(news:GetParam(1)))) end
end
