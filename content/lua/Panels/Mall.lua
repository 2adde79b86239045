-- Panel of the shop. The server decides what is sold and at which price.
local panel, view = Panel("Mall", {
  back = "Canvas/Head/Back",
  panel = "Canvas/Ware",
  gold = "Canvas/Gold/Text",
  tickets = "Canvas/Tickets/Text",
  left = "Canvas/Free/Left",
  take = "Canvas/Free/Take",
  list = "Canvas/Wares/List",
  none = "Canvas/Wares/None",
  icon = "Canvas/Ware/Stand/Icon",
  count = "Canvas/Ware/Stand/Count",
  name = "Canvas/Ware/Name",
  text = "Canvas/Ware/Text",
  before = "Canvas/Ware/Before",
  buy = "Canvas/Ware/Keys/Gold",
  buyForTickets = "Canvas/Ware/Keys/Tickets",
})

-- Text ids.
local ONLY_ONCE, SEVERAL_AT_ONCE = 10554, 10555
local FORMER_PRICE, PRICE_IN_GOLD, PRICE_IN_TICKETS = 10556, 10557, 10558
local CHEST_WAITS, CHEST_COMES_IN, CHEST_NOT_READY = 10559, 10560, 10562
local TOO_LITTLE_GOLD = 344

local SHELF, GOLD, TICKETS = 1, 1, 2

-- Item id of the free chest.
local FREE = 201

-- Seconds between two purchases, so that a double click buys only once.
local PAUSE = 0.4

local items, chosen, wanted, bought, boughtAt = {}, nil, nil, nil, -PAUSE
local show

local function rowOf(item) return TableStoreScriptable.Get():GetData(item.commodity_id) end
local function nameOf(row) return Word(eStringTypeEnum.Item, row.GainDescription) end

local function showPrice(plate, kind, number) Lobby.ShowReward(plate, number > 0 and kind or nil, number) end

local function fill(key, item)
  local row = rowOf(item)
  Show(Part(key, "Stand/Icon"), Lobby.IconOf(row.Event))
  Say(Part(key, "Text"), nameOf(row))
  Say(Part(key, "Note"), row.Only and Word(eStringTypeEnum.UI, ONLY_ONCE) or row.V1 > 1 and Word(eStringTypeEnum.UI, SEVERAL_AT_ONCE, row.V1) or Word(eStringTypeEnum.Item, row.GainDescription + 1))
  showPrice(Part(key, "Prices/Gold"), GOLD, item.price.gold)
  showPrice(Part(key, "Prices/Tickets"), TICKETS, item.price.ticket)
  key:Get(KeyButton).IsChosen = item == chosen
end

local function showChosen()
  view.panel.Active = chosen ~= nil
  if not chosen then return end
  local row, price, before = rowOf(chosen), chosen.price, chosen.price_old
  Show(view.icon, Lobby.IconOf(row.Event))
  Say(view.count, row.V1 > 1 and "× " .. row.V1 or "")
  Say(view.name, nameOf(row))
  Say(view.text, Word(eStringTypeEnum.Item, row.GainDescription + 1))
  Say(view.before, before and before.gold > 0 and Word(eStringTypeEnum.UI, FORMER_PRICE, Lobby.Number(before.gold)) or "")
  view.buy.Active, view.buyForTickets.Active = price.gold > 0, price.ticket > 0
  Say(Part(view.buy, "Text"), Word(eStringTypeEnum.UI, PRICE_IN_GOLD, Lobby.Number(price.gold)))
  Say(Part(view.buyForTickets, "Text"), Word(eStringTypeEnum.UI, PRICE_IN_TICKETS, price.ticket))
  local me = Lobby.Player()
  Lock(view.buy, me.gold < price.gold and Word(eStringTypeEnum.Error, TOO_LITTLE_GOLD) or nil)
end

local function choose(item)
  if item ~= chosen then Pointers.Renew(view.panel) end
  chosen = item
  show(items)
  showChosen()
end

-- Shows the wares that the server offers, except those that this client does not know.
function panel.OnStore(store)
  if not Live(view.object) then return end
  local before = chosen and chosen.commodity_id
  items, chosen = {}, nil
  for _, item in ipairs(Lobby.List(store.item_list)) do
    if rowOf(item) then items[#items + 1] = item end
    if item.commodity_id == before or wanted and rowOf(item) and rowOf(item).Event == wanted then chosen = item end
  end
  wanted = nil
  view.none.Active = #items == 0
  choose(chosen or items[1])
end

-- Opens the shop with the tickets chosen. Called when the player has too few of them.
function panel.OpenTicketPanel()
  wanted = TICKETS
  if Live(view.object) then ProtoConst.SendStore(SHELF) else panel.Awake() end
end

function panel.OnMoney()
  if not Live(view.object) then return end
  Lobby.ShowMoney(view.gold, "gold")
  Lobby.ShowMoney(view.tickets, "ticket")
  showChosen()
end

-- Shows the player's money, and requests the wares.
function panel.Renew()
  panel.OnMoney()
  ProtoConst.SendStore(SHELF)
end

local function showFree()
  local chest = ChestModule.Instance
  local left = chest:GetCDTime()
  Say(view.left, chest.IsFreeChestReady and Word(eStringTypeEnum.UI, CHEST_WAITS)
    or Word(eStringTypeEnum.UI, CHEST_COMES_IN, string.format("%d:%02d:%02d", left / 3600, left / 60 % 60, left % 60)))
  Lock(view.take, not chest.IsFreeChestReady and Word(eStringTypeEnum.UI, CHEST_NOT_READY) or nil)
end

function panel.OnFirstCreate()
  items, chosen = {}, nil
  show = Rows(view, "list", "Ui/WareRow", fill, { [""] = choose })
  -- The chosen ware and the notice about an empty shop stay hidden until the server has sent its wares.
  view.panel.Active, view.none.Active = false, false
  panel.Renew()
  ChestModule.Instance:RefreshCdTime()
  Repeat(view, 0.5, showFree)
end

local function buy(money)
  if Clock.RealTime - boughtAt < PAUSE then return end
  bought, boughtAt = rowOf(chosen).Event, Clock.RealTime
  ProtoConst.SendBuy(SHELF, chosen.commodity_id, money)
end

function panel.clicks.buy() buy(GOLD) end
function panel.clicks.buyForTickets() buy(TICKETS) end

-- Takes the free chest and marks it as taken, so that a double click sends only one request. The server corrects that when the shop next opens.
function panel.clicks.take()
  local chest = ChestModule.Instance
  if not chest.IsFreeChestReady then return end
  chest:GetChest()
  chest.IsFreeChestReady = false
end

function panel.clicks.back() IntroUICtrl.Awake() end

-- Called when a purchase has succeeded. A chest is opened at once, but stays in the bag when the player has left the shop.
function panel.OnBought()
  if not Live(view.object) then return end
  if Lobby.IsChest(bought) then return TreasuryCtrl.Open(bought, panel) end
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, Lobby.TEXTS.YOURS))
  ProtoConst.SendStore(SHELF)
end

function panel.OnGetFreeChestSuc()
  if Live(view.object) then TreasuryCtrl.Open(FREE, panel) end
end

panel.hears.RefreshMallRedDotState = showFree
