-- Panel that shows how a ranked match has changed the player's rank.
local panel, view = Panel("RankFinish", {
  panel = "Canvas/Center",
  main = "Canvas/Center/Main",
})

-- Text id.
local WIN_FOR_STAR = 10128

local before, after

-- Sets the old and the new rank, which are ids of TableRankMedal. After a victory the client passes the next id, which the highest rank does not have.
function panel.SetValue(old, new) before, after = old, new end

function panel.GetValue()
  local ranks, present = TableRankMedalScriptable.Get(), Lobby.Player().rankLevel
  local old = ranks:GetData(before or present)
  local new = ranks:GetData(after or present) or old
  Part(view.object, "Canvas"):Get(UIRankFinishPanel):PlayRankAnimation(old.MedalIcon, new.MedalIcon, old.Star, old.MaxStar, new.Star, new.MaxStar)
  local from, to = Word(eStringTypeEnum.RankMedal, old.StringID), Word(eStringTypeEnum.RankMedal, new.StringID)
  -- In the lowest rank a defeat changes nothing.
  local hint = old.ID == new.ID and old.Star < old.MaxStar and ": " .. Word(eStringTypeEnum.UI, WIN_FOR_STAR) or ""
  Say(Part(view.panel, "Note"), from == to and to .. hint or from .. " → " .. to)
  before, after = nil, nil
end

function panel.clicks.main()
  panel.Close()
  SettlementSystem.Ins:SwitchNextState()
end
