-- A question of the lobby. "main" and "other" are the keys, each a text's number and what it does; both close the panel first, and get what was
-- typed where there is a field. The gold key is the one that loses nothing.
--
--   Ask { title = 10220, text = …, main = { 10221 }, other = { 10222, function() … end } }
--   Ask { title = 10223, text = …, hint = 10224, value = "", limit = 16, main = { 10225, function(name) … end }, other = { 10002 } }
local panel, view = Panel("Question", {
  panel = "Canvas/Question/Panel", title = "Canvas/Question/Panel/Title", text = "Canvas/Question/Panel/Text", field = "Canvas/Question/Panel/Field",
  close = "Canvas/Question/Panel/Close", main = "Canvas/Question/Panel/Main", other = "Canvas/Question/Panel/Other",
})

local HEIGHT, FIELD = 258, 62

local question

local function answer(key)
  local text = view.field:Get(InputField).Content
  panel.Close()
  if key[2] then key[2](text) end
end

function panel.OnFirstCreate()
  Say(view.title, Word(eStringTypeEnum.UI, question.title))
  Say(view.text, question.text)
  Say(Part(view.main, "Text"), Word(eStringTypeEnum.UI, question.main[1]))
  Say(Part(view.other, "Text"), Word(eStringTypeEnum.UI, question.other[1]))
  local hasField = question.hint ~= nil
  view.field.Active = hasField
  view.panel.Placement.SizeDelta = Vec2.New(view.panel.Placement.SizeDelta.X, HEIGHT + (hasField and FIELD or 0))
  if not hasField then return end
  local field = view.field:Get(InputField)
  Say(Part(view.field, "Hint"), Word(eStringTypeEnum.UI, question.hint))
  field.Limit, field.Content = question.limit or 0, question.value or ""
  -- Wide letters count twice.
  view.field:Get(UGUIInputFieldLimit).CharacterLimit = question.limit or 0
  Typed(view.field, panel.clicks.main)
  Pointers.Select(view.field)
end

function panel.clicks.main() answer(question.main) end
function panel.clicks.other() answer(question.other) end
function panel.clicks.close() panel.Close() end

function panel.Ask(what)
  panel.Close()
  question = what
  panel.Awake()
end
