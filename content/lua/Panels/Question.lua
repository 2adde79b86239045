-- Popup with a question, for scripts. "main" and "other" are its buttons: text id and handler. Both close the popup before they call the
-- handler, which gets the text of the input field if there is one. The main button, in gold, should be the one that loses nothing.
--
--   Ask { title = TITLE, text = …, main = { STAY }, other = { LEAVE, function() … end } }
--   Ask { title = TITLE, text = …, hint = HINT, value = "", limit = 16, main = { DONE, function(name) … end }, other = { CANCEL } }
--
-- With "digits", the field takes only that many digits. With "waits" in "main", the popup stays open until the server has accepted the input.
local panel, view = Panel("Question", {
  panel = "Canvas/Question/Panel",
  title = "Canvas/Question/Panel/Title",
  text = "Canvas/Question/Panel/Text",
  field = "Canvas/Question/Panel/Field",
  close = "Canvas/Question/Panel/Close",
  main = "Canvas/Question/Panel/Main",
  other = "Canvas/Question/Panel/Other",
})

local HEIGHT, FIELD = 258, 62

local question

local function answer(key)
  local text = view.field:Get(InputField).Content
  if not key.waits then panel.Close() end
  if key[2] then key[2](text) end
end

-- Closes a question that waits for the server, which has accepted the input.
function panel.OnDone()
  if Live(view.object) and question.main.waits then panel.Close() end
end

-- Shows why the server has refused the input, and selects it for a correction. Returns false when no question waits for the server.
function panel.OnRefused(why)
  if not (Live(view.object) and question.main.waits) then return false end
  Say(view.text, why)
  view.text:Get(Text).Colour = Palette.Get("mine")
  Pointers.Select(view.field)
  view.field:Get(InputField):ChooseAll()
  return true
end

local function takeDigits(field, count)
  field.OnChanged:Add(function(text)
    local digits = text:gsub("%D", ""):sub(1, count)
    if digits ~= text then field.Content = digits end
  end)
end

function panel.OnFirstCreate()
  Say(view.title, Word(eStringTypeEnum.UI, question.title))
  Say(view.text, question.text)
  Say(Part(view.main, "Text"), Word(eStringTypeEnum.UI, question.main[1]))
  Say(Part(view.other, "Text"), Word(eStringTypeEnum.UI, question.other[1]))
  local hasField = question.hint ~= nil
  view.field.Active = hasField
  SetHeight(view.panel, HEIGHT + (hasField and FIELD or 0))
  if not hasField then return end
  local field = view.field:Get(InputField)
  Say(Part(view.field, "Hint"), Word(eStringTypeEnum.UI, question.hint))
  field.Limit, field.Content = question.limit or 0, question.value or ""
  if question.digits then takeDigits(field, question.digits) end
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
