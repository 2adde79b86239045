-- Panel that explains the game in pictures.
local panel, view = Panel("Guide", { panel = "Canvas/Panel" })

-- Text ids.
local WALKING, WALKING_TEXT = 10630, 10631
local SKILLS, SKILLS_TEXT = 10632, 10633
local SAFETY, SAFETY_TEXT = 10634, 10635

local PAGES = { { WALKING, WALKING_TEXT }, { SKILLS, SKILLS_TEXT }, { SAFETY, SAFETY_TEXT } }

function panel.OnFirstCreate()
  local guide, titles, texts = view.panel:Get(BattlePicGuide), {}, {}
  for i, page in ipairs(PAGES) do titles[i], texts[i] = Word(eStringTypeEnum.UI, page[1]), Word(eStringTypeEnum.UI, page[2]) end
  guide.titles, guide.deses, guide.OnGuidEnd = titles, texts, panel.Close
  -- Activated again, since the guide fills its first page when it is enabled.
  view.panel.Active = false
  view.panel.Active = true
end

function panel.Back()
  panel.Close()
  return true
end
