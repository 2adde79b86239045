-- Dialog that asks whether to quit the client.
local panel, view = Panel("QuitGame", {
  panel = "Canvas/Question/Panel",
  stay = "Canvas/Question/Panel/Main",
  quit = "Canvas/Question/Panel/Other",
})

local quits = false

function panel.IsStartQuit() return DravUIManager.Ins:IExistPanel("QuitGamePanel") end
function panel.IsQuitGame() return quits end

function panel.clicks.stay() panel.Close() end

function panel.clicks.quit()
  quits = true
  UIQuitGame.QuitGame()
end
