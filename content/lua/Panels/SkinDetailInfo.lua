-- Panel that presents a new hero or skin, from a chest or at the end of a lesson.
local panel, view = Panel("SkinDetailInfo", {
  title = "Canvas/Word/Title",
  name = "Canvas/Word/Name",
  share = "Canvas/Share",
  main = "Canvas/Main",
  next = "Canvas/Next",
})

-- Text ids.
local NEXT, WEAR_IT = 10113, 10720
local A_NEW_LOOK, LESSON_LEARNED = 10750, 10754
local OWNED_ALREADY, TICKETS_INSTEAD, WEARS_IT_NOW = 10752, 10753, 10755

local SKIN = 2

-- Kind of the picture that shares a new skin.
local NEW_SKIN = 4

-- Kind of the picture that shares a new hero.
local NEW_HERO = 6

local isLesson, shared = false, {}

-- Row of the new skin that the main button puts on; nil when the button only closes the panel.
local wearable

-- Row of the skin that the server has been asked to put on the hero; nil when it has answered.
local asked

local function showKeys()
  view.next.Active = wearable ~= nil
  Say(Part(view.main, "Text"), Word(eStringTypeEnum.UI, wearable and WEAR_IT or NEXT))
end

function panel.SetNewPlayerSettle() isLesson = true end

-- Shows or hides the opened chest, which stands where the hero is presented.
local function showChest(isShown)
  local chest = TreasuryModule.Instance.GameObj_TreasuryBox
  if Live(chest) then chest.Active = isShown end
end

function panel.ShowPanel(kind, id)
  panel.Awake()
  -- After the first lesson, a component of the panel knows which hero the player has got.
  if isLesson then id = Part(view.object, "Canvas"):Get(NewPlayerHeroUnlock).HeroID end
  local skin = kind == SKIN and TableSkinScriptable.Get():GetData(id)
  local hero = skin and skin.CharID or id
  Say(view.title, Word(eStringTypeEnum.UI, isLesson and LESSON_LEARNED or skin and A_NEW_LOOK or Lobby.TEXTS.NEW_HERO))
  view.share.Active = not isLesson
  Say(view.name, skin and Lobby.NameOf(hero) .. "  ·  " .. Word(eStringTypeEnum.Skin, skin.NameString) or Lobby.NameOf(hero))
  wearable = skin and Lobby.Player() and Lobby.Player():HaveSkinByID(id, hero) and skin or nil
  showKeys()
  shared = { skin and NEW_SKIN or NEW_HERO, id }
  showChest(false)
  DravUIManager.Ins:SetUIModelCam(Lobby.PLACE, Lobby.ANGLES)
  Lobby.ShowLook(skin and id or Lobby.Skin(hero).ID, true)
end

-- Shows what the player gets instead of a hero or skin that is already owned.
function panel.OnShowHeroFragment(_, number)
  Say(view.title, Word(eStringTypeEnum.UI, OWNED_ALREADY))
  Say(view.name, Word(eStringTypeEnum.UI, TICKETS_INSTEAD, number))
  wearable = nil
  showKeys()
end

function panel.OnHideAllButton() end

function panel.clicks.share() ShareSystem.Ins:ShowShareTips(shared[1], shared[2]) end

function panel.clicks.next()
  Lobby.HideLook()
  panel.Close()
  if isLesson then return SettlementSystem.Ins:SwitchNextState() end
  showChest(true)
  TreasuryModule.Instance:ReturnToTreasury()
end

function panel.clicks.main()
  if wearable then
    asked = wearable
    ProtoConst.SendSelectSkin(wearable.CharID, wearable.ID)
  end
  panel.clicks.next()
end

-- Tells the player that the hero wears the new skin. Called for each hero whose data the server has changed.
function panel.OnHeroUpdated(hero)
  if not asked or hero.character_id ~= asked.CharID or hero.skin_id ~= asked.ID then return end
  asked = nil
  SmallPopupCtrl.Show(Word(eStringTypeEnum.UI, WEARS_IT_NOW, Lobby.NameOf(hero.character_id)))
end

function panel.Back()
  panel.clicks.next()
  return true
end

-- Also called when the session ends while the panel is open. The next hero or skin may come from a chest.
function panel.OnDisable() isLesson = false end
