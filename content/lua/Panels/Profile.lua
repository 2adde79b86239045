-- Panel with the player's rank, and to change how other players see the player: name, picture, and the tag for what the player looks for.
local panel, view = Panel("Profile", {
  panel = "Canvas/Panel",
  close = "Canvas/Panel/Close",
  name = "Canvas/Panel/Name",
  faces = "Canvas/Panel/Faces",
  wish = "Canvas/Panel/Wish/Switch",
  rank = "Canvas/Panel/Rank",
  leave = "Canvas/Panel/Leave",
  done = "Canvas/Panel/Done",
})

local LONGEST_NAME, NO_NAME, TAKEN_NAME = 24, 10613, 10370

-- Name that the player has last asked for.
local asked

local function showFaces()
  local player = Lobby.Player()
  Fill(view.faces, "Ui/FaceKey", Lobby.List(player.facelook_list), function(key, face)
    Lobby.ShowPlayerFace(Part(key, "Avatar"), face)
    key:Get(KeyButton).IsChosen = face == player.facelook
    view.behaviour:AddClick(key, function() ProtoConst.SendFace(face) end)
  end)
end

local function showRank()
  local rank = TableRankMedalScriptable.Get():GetData(Lobby.Player().rankLevel)
  view.rank.Active = rank ~= nil
  if not rank then return end
  Part(view.rank, "Badge"):Get(Image).Sprite = DravUIUtility.GetSpriteFromSheet(rank.MedalIcon)
  Say(Part(view.rank, "Name"), Word(eStringTypeEnum.RankMedal, rank.StringID))
  for star = 1, rank.MaxStar do Part(view.rank, "Stars/" .. star):Get(Image).Colour = Palette.Get(star <= rank.Star and "gold" or "deep") end
end

function panel.OnFirstCreate()
  local player, field, wish, words = Lobby.Player(), view.name:Get(InputField), view.wish:Get(OptionSwitch), {}
  field.Limit, field.Content = LONGEST_NAME, player.playerName
  Typed(view.name, panel.clicks.done)
  for tag, text in ipairs(Lobby.TAGS) do words[tag] = Word(eStringTypeEnum.UI, text) end
  wish:SetOptions(words)
  wish.OnChanged:Add(ProtoConst.SendSocialTag)
  showRank()
  panel.Renew()
end

function panel.Renew()
  view.wish:Get(OptionSwitch):SetQuietly(Lobby.Player().tag)
  showFaces()
  ProtoConst.SendFaceList()
end

-- Saves the name. The server may add a number to it, since names are unique.
function panel.clicks.done()
  local name = view.name:Get(InputField).Content
  if not name:find("%S") then
    SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, NO_NAME))
    return Pointers.Select(view.name)
  end
  if name ~= Lobby.Player().playerName then
    asked = name
    ProtoConst.SendName(name)
  end
  panel.Close()
end

-- Called when the server has changed the player's name. Explains a number that the player has not typed.
function panel.OnNamed(name)
  if asked and name:match("^(.*) %d+$") == asked then SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, TAKEN_NAME, Plain(name))) end
  asked = nil
end

function panel.clicks.close() panel.Close() end

-- Logs out, so that somebody else can play in this window.
function panel.clicks.leave() DravNetworkManager.Instance:Logout() end

-- Called when the server has changed the player's picture.
function panel.Refresh()
  if Live(view.object) then showFaces() end
end

panel.hears.FACELOOK_UPDATE = showFaces
