-- What the panels of the lobby show in common.
Lobby = {}

local UNKNOWN, hero = "Avatar_Unknown", 1

function Lobby.Player() return DravNetworkManager.Instance.MainSocketPlayer end

-- Who is played next.
function Lobby.Hero()
  local player = Lobby.Player()
  return player and player.heroID or hero
end

function Lobby.Choose(id)
  local player = Lobby.Player()
  hero = id
  if player then player.heroID = id end
end

function Lobby.Skin(id)
  local row = TableCharacterScriptable.Get():GetData(id)
  return row and TableSkinScriptable.Get():GetData(row.OriginalSkinID)
end

function Lobby.ShowFace(part, id)
  local skin = Lobby.Skin(id)
  DravUIUtility.SetImageFormAtlas(part, skin and skin.Avatar or UNKNOWN)
end

-- In the middle of the island.
function Lobby.ShowHero(id)
  DravUIManager.Ins:CreateUIModel(id, Vec3.New(0, 2.1, -9.1), Vec3.New(10, 0, 0), true)
end

function Lobby.NameOf(id)
  local row = TableCharacterDescriptionScriptable.Get():GetData(id)
  return row and Word(eStringTypeEnum.Hero, tonumber(row.FirstName)) or ""
end
