-- Panel to choose the game server. The client delivers each list of servers that the panel requests.
local panel, view = Panel("ChooseServer", {
  panel = "Canvas/Panel",
  yours = "Canvas/Panel/Tabs/Yours",
  best = "Canvas/Panel/Tabs/Best",
  all = "Canvas/Panel/Tabs/All",
  close = "Canvas/Panel/Close",
  rows = "Canvas/Panel/List/View/Rows",
  none = "Canvas/Panel/None",
  more = "Canvas/Panel/More",
})

-- Number of the list with the player's servers.
local YOURS = -1

-- Number of the list with the recommended servers. The pages of all servers have the numbers from 1.
local BEST = 0

-- Number of servers on a page.
local PAGE = 10
local LOADS, LAST_TIME, RECOMMENDED = { [0] = "Full", "Free", "Closed" }, 1, 2

-- Text ids of the notes beside servers, by the server's flag.
local NOTES = { [LAST_TIME] = 10084, [RECOMMENDED] = 10081 }

local count, shown, isOpening = 0, YOURS, false

function panel.InitTitleList(total) count, isOpening = total, true end

function panel.ClickTitle(title)
  shown = title
  Lobby.Mark({ [YOURS] = view.yours, [BEST] = view.best, [1] = view.all }, math.min(title, 1))
  view.more.Active = title > BEST and title * PAGE < count
  local servers = ServerListModule.Instance
  if title == YOURS then servers:ShowRegisteredServers()
  elseif title == BEST then servers:ShowRecommendServers()
  else servers:ShowPageServers(title) end
end

local function addServer(row, server)
  local info = server.info
  Say(Part(row, "Text"), info.Name)
  Part(row, LOADS[info.Payload] or "Closed").Active = true
  Say(Part(row, "Note"), NOTES[server.flag] and Word(eStringTypeEnum.UI, NOTES[server.flag]) or "")
  view.behaviour:AddClick(Part(row, "Choose"), function()
    ServerListModule.Instance:SelectServer(info.Id)
    panel.Close()
  end)
end

function panel.UpdateServerContent(servers)
  if not Live(view.object) then return end
  local isFirst = isOpening
  isOpening = false
  -- A new player has no servers yet, so the recommended ones are shown instead of an empty list.
  if isFirst and #servers == 0 then return panel.ClickTitle(BEST) end
  view.none.Active = #servers == 0
  Fill(view.rows, "Ui/ServerRow", Lobby.List(servers), addServer)
end

function panel.clicks.yours() panel.ClickTitle(YOURS) end
function panel.clicks.best() panel.ClickTitle(BEST) end
function panel.clicks.all() panel.ClickTitle(1) end
function panel.clicks.more() panel.ClickTitle(shown + 1) end
function panel.clicks.close() panel.Close() end
