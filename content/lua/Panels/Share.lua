-- Panel to share a picture of a result, hero or skin. All pictures belong to one object that is kept; this panel fills, shows and hides them.
local panel, view = Panel("Share", {})

-- Text ids.
local BEST_PLAYER, NOT_SAVED = 10108, 10768

local TEAM, SURVIVAL, GROWTH, SKIN, BEST, HERO, ACHIEVEMENT, THREE, OWN_SKIN = 0, 1, 2, 4, 5, 6, 7, 8, 9

-- The panel to which the player returns from a shared result, by the kind of its picture.
local FROM_MATCH = { [TEAM] = "FinishCtrl", [SURVIVAL] = "FinishCtrl", [GROWTH] = "FinishCtrl", [THREE] = "FinishCtrl", [BEST] = "ShowMVPCtrl" }

-- Text id of the slogan on all shared pictures.
local SLOGAN = 3

-- Text id of the words for the winner of a growth match.
local GROWN_MOST = 8

-- Number of phantoms (simulated players) who count as a team in a survival match.
local PHANTOMS_IN_TEAM = 3

local shown, isOpen, hasFailed = TEAM, false, false
local open, close = panel.Awake, panel.Close

local function cards()
  if not Live(SharePanelManager.instance) then SceneObject.Copy(Store.Load(SceneObject, "Prefabs/UI/ShareCards")) end
  return SharePanelManager.instance
end

local function own() return DravNetworkManager.Instance.BattleInfomation end

local function me()
  local battle = own()
  return battle.BattleMemInfoDic:get_Item(battle.CharacterMainCharIndex)
end

-- Returns the number of kills of the player's team, and of all others together.
local function kills()
  local ours, theirs = 0, 0
  for _, other in ipairs(Lobby.List(own().BattleMemInfoList)) do
    if other.Camp == me().Camp then ours = ours + other.KillCount else theirs = theirs + other.KillCount end
  end
  return ours, theirs
end

local function mode() return SettlementSystem.NameOf(SettlementSystem.Ins.m_LevelMode) end

local function showBest(all)
  local player, ours, theirs = me(), kills()
  all:SetMVPData(mode(), Word(eStringTypeEnum.UI, BEST_PLAYER), player.KillCount, player.DeathCount, player.AssistCount, ours, theirs,
    Lobby.PictureOf(Lobby.Skin(player.HeroID, player.SkinID).Avatar), "")
end

-- Fills the picture of a match of two teams. The client itself calls a ranked match a team battle.
local function showTeams(all)
  all:SetTeamWork()
  Say(Part(all.Object, "Cards/TeamWork/ModeBG/ModeInfo"), mode())
end

-- Fills the picture of a survival match, and tells how many players or teams took part. The client itself always counts players, and leaves out phantoms who
-- have fallen. As for the player's place, phantoms count as teams only if the player has team-mates.
local function showSurvival(all)
  all:SetSurvival()
  local camps, sides, mates, phantoms = {}, 0, -1, GameConst.PhantomCount.Whole
  for _, other in ipairs(Lobby.List(own().BattleMemInfoList)) do
    if not camps[other.Camp] then camps[other.Camp], sides = true, sides + 1 end
    if other.Camp == me().Camp then mates = mates + 1 end
  end
  if mates > 0 then phantoms = math.ceil(phantoms / PHANTOMS_IN_TEAM) end
  Say(Part(all.Object, "Cards/Chicken/RankingAndMode/Ranking/AllNumber"), tostring(sides + phantoms))
end

local function showSkin(all, id)
  local skin, player = TableSkinScriptable.Get():GetData(id), Lobby.Player()
  if not skin then return end
  all:SetNewSkinData(Lobby.NameOf(skin.CharID) .. " · " .. Word(eStringTypeEnum.Skin, skin.NameString), player and player:GetSkinCount() or 0, Lobby.PictureOf(skin.Avatar), "")
end

-- Fills the picture of a match of three teams. The client itself shows only the kills of the two other teams.
local function showThree(all)
  all:SetThreeBattle()
  local card = Part(all.Object, "Cards/TeamWork")
  Say(Part(card, "KillNumber"), tostring((kills())))
  Part(card, "KillNumber").Active, Part(card, "Detail").Active = true, true
end

-- Type of the picture for each occasion to share something, and the function that fills it.
local CARDS = {
  [TEAM] = { SharePanelType.TeamWork, showTeams },
  [THREE] = { SharePanelType.TeamWork, showThree },
  [BEST] = { SharePanelType.GodOfWar, showBest },
  [SURVIVAL] = { SharePanelType.Chicken, showSurvival },
  [GROWTH] = { SharePanelType.IO, function(all)
    local player, place = me(), SettlementSystem.Ins.BattleIOFocusPlayerRank
    local words = place == 1 and Word(eStringTypeEnum.Share, GROWN_MOST) or all:GetEatChickenSlogan(place)
    all:SetIOData(place, own().BattleMemInfoList.Count, SettlementSystem.NameOf(LevelMode.IO), words, player.KillCount, player.DeathCount)
  end },
  [SKIN] = { SharePanelType.GotNewSkin, function(all) showSkin(all, ShareSystem.Ins.skinID) end },
  [OWN_SKIN] = { SharePanelType.GotNewSkin, function(all) showSkin(all, ShareSystem.Ins.skinID) end },
  [HERO] = { SharePanelType.GotNewHero, function(all)
    local hero, player = ShareSystem.Ins.heroID, Lobby.Player()
    all:SetNewHeroData(Word(eStringTypeEnum.UI, Lobby.TEXTS.NEW_HERO), Lobby.NameOf(hero), player and player:GetHeroCount() or 0, Lobby.PictureOf(Lobby.Skin(hero).Avatar), "")
  end },
  [ACHIEVEMENT] = { SharePanelType.UnlockAchievement, function(all)
    local row = TableAchieveScriptable.Get():GetData(ShareSystem.Ins.achievementID)
    if row then all:SetAchievementData(Store.Load(Sprite, "Icon/" .. row.Icon), "", Word(eStringTypeEnum.Achieve, row.Name), Word(eStringTypeEnum.Achieve, row.Description)) end
  end },
}

-- Shows the picture to share, with the buttons of the platforms below it.
function panel.Awake(kind)
  shown, isOpen = kind or shown, true
  open()
  panel.ShowPanelByBattleModel(shown)
  cards().sharePlatform_Visible = true
end

function panel.ShowShareTips() panel.Awake(ShareSystem.Ins.currentShareType) end

-- Shows the picture to share without buttons, for the screenshot.
function panel.ShowPanelByBattleModel(kind)
  local all, player, card = cards(), FROM_MATCH[kind] and SettlementSystem.Ins.SettlePlayer or Lobby.Player(), CARDS[kind] or CARDS[TEAM]
  all:SwitchToPanel(card[1])
  card[2](all)
  all:SetSlogan(Word(eStringTypeEnum.Share, SLOGAN))
  if player then all:SetMyInfo(player.playerName, DravUIUtility.GetSpriteFromSheet("Images/StarAvatars/Lobby_head_" .. player.facelook)) end
end

function panel.ShowPlatformPanel()
  if isOpen then cards().sharePlatform_Visible = true end
end

-- Called when the picture could not be written.
function panel.Fail() hasFailed = true end

-- Tells of a failure. Otherwise the account service has opened a dialog that tells where the picture is.
function panel.FinishShare()
  if isOpen and hasFailed then
    cards():SetShareFinishText(Word(eStringTypeEnum.UI, NOT_SAVED))
    cards().shareFinished_Visible = true
  end
  hasFailed = false
end

-- Closes the shared picture. That of a result leads back to the result's panel, unless the client has closed all panels.
function panel.Close()
  if not isOpen then return end
  isOpen = false
  cards():CloseAllPanels(true)
  if not Live(view.object) then return end
  close()
  if FROM_MATCH[shown] then _G[FROM_MATCH[shown]].Awake() end
end

function panel.Back()
  panel.Close()
  return true
end
